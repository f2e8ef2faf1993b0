/*
 * Times named pieces of work and reports them through DebugHelp. GuardBegin hands out the start
 * time; GuardEnd turns it into seconds, adds them to the tag's entry in a locked dictionary and
 * warns when the limit is passed. ProcessLoop, given the current time, logs those sums at the
 * interval from the settings and then clears them. GuardChainAdd is separate: it measures the gaps
 * between successive milestones with two fields of its own.
 */
using Saltmere.Core.Settings;

namespace Saltmere.Core.Logging;

/// <summary>Measures how long named pieces of work take, warns of slow ones and logs the sums now and then.</summary>
public sealed class PerfGuard
{
    /// <summary>Seconds; the smallest limit of a guard.</summary>
    public const float GUARD_TIME_DEFAULT = 0.01f;

    public static readonly PerfGuard Instance = new();

    private readonly Dictionary<string, CALL_INFO> m_dictName2CallInfo = [];
    private long m_guardChaninBegin;
    private long m_guardChaninLast;
    private double m_fNextDumpAllCallStat;

    /// <summary>Answers the id that ends the guard.</summary>
    public long GuardBegin(string tag) => DateTime.Now.Ticks;

    /// <summary>
    /// The id is the start time in ticks, so guards may nest or overlap, and the tag alone chooses
    /// the entry. The answer is always 0.
    /// </summary>
    public int GuardEnd(long guard_id, float fWarningSec, string tag)
    {
        var elapsed = Seconds(DateTime.Now.Ticks - guard_id);
        // The practice server loads tables on threads of its own.
        lock (m_dictName2CallInfo)
        {
            if (!m_dictName2CallInfo.TryGetValue(tag, out var call))
                m_dictName2CallInfo[tag] = call = new CALL_INFO();
            call.lCount++;
            call.tUsedSecondTotal += elapsed;
            call.tUsedMax = Math.Max(call.tUsedMax, elapsed);
        }
        // A limit of 0.005 is raised to 0.01, so a piece of 0.015 seconds warns and one of 0.008
        // doesn't.
        var limit = Math.Max(fWarningSec, GUARD_TIME_DEFAULT);
        if (elapsed > limit)
            DebugHelp.LogWarning(
                "[PerfGuard]GuardEnd {0}  timeOut: {1}>{2} Seconds",
                tag,
                elapsed,
                limit
            );
        return 0;
    }

    /// <summary>Logs a milestone with the time since the one before.</summary>
    public void GuardChainAdd(string format, params object?[] args)
    {
        var now = DateTime.Now.Ticks;
        // The first milestone only starts the chain; its text isn't logged.
        if (m_guardChaninBegin == 0)
            m_guardChaninBegin = now;
        else
        {
            var text = args.Length > 0 ? string.Format(format, args) : format;
            // Counted in ticks from the first milestone, while timeX is in seconds from the last
            // one.
            float timeOffset = now - m_guardChaninBegin;
            var timeX = Seconds(now - m_guardChaninLast);
            if (timeX >= 0.5f)
                DebugHelp.LogDebug(
                    "[PerfGuard] GuardChainAdd: {0} timeOffset:{1} timeX:{2} timeDelta>0.5s.",
                    text,
                    timeOffset,
                    timeX
                );
            else
                DebugHelp.LogDebugHint(
                    "[PerfGuard] GuardChainAdd: {0} timeOffset:{1} timeX:{2} .",
                    text,
                    timeOffset,
                    timeX
                );
        }
        m_guardChaninLast = now;
    }

    public void ProcessLoop(double tNow)
    {
        var interval = GameSettingEx.Instance.DUMP_PERF_GUARD_INTERVAL;
        // An interval of 0 or less turns the dump off. With 60, a dump at 5 sets the next one for
        // 65.
        if (interval <= 0 || tNow < m_fNextDumpAllCallStat)
            return;
        m_fNextDumpAllCallStat = tNow + interval;
        DumpAllCallStat();
        ClearAllCallStat();
    }

    public void DumpAllCallStat()
    {
        DebugHelp.LogApp("DumpAllCallStat begin .");
        KeyValuePair<string, CALL_INFO>[] calls;
        // Copying under the lock lets the loop log without holding it, and a tag added meanwhile
        // can't disturb the loop.
        lock (m_dictName2CallInfo)
            calls = [.. m_dictName2CallInfo];
        foreach (var (name, call) in calls)
            if (call.lCount >= 1 && call.tUsedSecondTotal >= 0.01f)
                DebugHelp.LogApp(
                    "{0} seconds avg:{1}  timeUseTotal:{2} count:{3} maxTime:{4}.",
                    name,
                    call.tUsedSecondTotal / call.lCount,
                    call.tUsedSecondTotal,
                    call.lCount,
                    call.tUsedMax
                );
        DebugHelp.LogApp("DumpAllCallStat end---- .");
    }

    public void ClearAllCallStat()
    {
        lock (m_dictName2CallInfo)
            m_dictName2CallInfo.Clear();
    }

    private static float Seconds(long ticks) => (float)ticks / TimeSpan.TicksPerSecond;

    /// <summary>
    /// A class, so the changes in GuardEnd reach the entry that the dictionary holds.
    /// </summary>
    private sealed class CALL_INFO
    {
        public long lCount;
        public float tUsedSecondTotal;
        public float tUsedMax;
    }
}
