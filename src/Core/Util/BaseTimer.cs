using Saltmere.Core.Time;

namespace Saltmere.Core.Util;

/// <summary>Fires at an interval of the local wall clock, for whoever asks often enough.</summary>
public sealed class BaseTimer
{
    public long m_lTicksInterval;
    public long m_lTicksDelayBegin;
    public long m_lTicksBegin;
    public long m_lNextTimer;

    public BaseTimer(float fInterval)
        : this(fInterval, fInterval) { }

    public BaseTimer(float fInterval, float fDelayBegin) => InitTimer(fInterval, fDelayBegin);

    public void InitTimer(float fInterval, float fDelayBegin)
    {
        m_lTicksInterval = ToTicks(fInterval);
        m_lTicksDelayBegin = ToTicks(fDelayBegin);
        ResetTimer();
    }

    /// <summary>Arms it from now; without a delay it is due at once.</summary>
    public void ResetTimer()
    {
        m_lTicksBegin = m_lNextTimer = 0;
        if (m_lTicksDelayBegin > 0)
            m_lTicksBegin = m_lNextTimer = Now + m_lTicksDelayBegin;
    }

    public bool ToNext(bool bAutoResetTimer) => ToNext(out _, bAutoResetTimer);

    /// <summary>Whether it fires now, and how many seconds late. It counts on from this call, so that late calls don't pile up.</summary>
    public bool ToNext(out float fTimeEplapsed, bool bAutoResetTimer)
    {
        var now = Now;
        // The clock was set back, and would hold it up for as long.
        if (m_lNextTimer - now > Math.Max(m_lTicksInterval, m_lTicksDelayBegin))
            m_lNextTimer = now + m_lTicksInterval;
        var late = now - m_lNextTimer;
        fTimeEplapsed = 0;
        if (late <= 0)
            return false;
        if (bAutoResetTimer)
            m_lNextTimer = now + m_lTicksInterval;
        fTimeEplapsed = (float)late / TimeSpan.TicksPerSecond;
        return true;
    }

    private static long Now => TimeSync.DeviceClock.GetLocalNow().Ticks;

    private static long ToTicks(float seconds) =>
        (long)MathF.Round(seconds * TimeSpan.TicksPerSecond);
}
