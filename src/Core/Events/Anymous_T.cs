using Saltmere.HotFix;

namespace Saltmere.Core.Events;

/// <summary>One timer of the <see cref="TimerManager"/>.</summary>
[NoHotFix]
public sealed class Anymous_T
{
    /// <summary>What a late frame may carry over; beyond it the next interval begins afresh.</summary>
    private const float LargestRest = 0.03f;

    /// <summary>Seconds.</summary>
    public float interval;

    /// <summary>Calls left; 0 goes on without end.</summary>
    public int repeat;

    public TimerCallback? callback;
    public object? param;
    public float elapsed;

    /// <summary>It leaves at the end of the pass, unless it is started again before.</summary>
    public bool deleted;

    public void set(float interval, int repeat, TimerCallback callback, object? param)
    {
        this.interval = interval;
        this.repeat = repeat;
        this.callback = callback;
        this.param = param;
    }

    /// <summary>Takes a frame's time in and answers whether the callback's turn has come; the last turn marks the timer as deleted.</summary>
    internal bool IsDue(float delta)
    {
        elapsed += delta;
        if (elapsed < interval)
            return false;
        elapsed -= interval;
        if (elapsed is > LargestRest or < 0)
            elapsed = 0;
        if (repeat > 0 && --repeat == 0)
            deleted = true;
        return true;
    }

    internal void Clear()
    {
        callback = null;
        param = null;
        elapsed = 0;
        deleted = false;
    }
}
