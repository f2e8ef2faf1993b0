using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Core.Events;

public delegate void TimerCallback(object? param);

/// <summary>
/// Runs callbacks after an interval of real time, a number of times or in every frame. The callback is the key of its
/// timer; what changes while callbacks run takes effect at the end of the frame's pass.
/// </summary>
[NoHotFix]
public sealed class TimerManager : BaseManager
{
    /// <summary>Calls that the timer being called has left.</summary>
    public int repeat;

    /// <summary>Free for scripts.</summary>
    public float time;

    /// <summary>Whether a timer whose callback fails is taken out.</summary>
    public bool catchCallbackExceptions;

    private const float NextPass = 0.001f;

    private readonly Dictionary<TimerCallback, Anymous_T> _items = [];
    private readonly Dictionary<TimerCallback, Anymous_T> _toAdd = [];
    private readonly List<Anymous_T> _toRemove = [];
    private readonly Stack<Anymous_T> _pool = new(128);

    /// <summary>Starts a timer, or starts it anew with these values; a repeat of 0 goes on without end.</summary>
    public void Add(
        float interval,
        int repeat,
        TimerCallback? callback,
        object? callbackParam = null
    )
    {
        if (callback == null)
        {
            DebugHelp.LogError("timer callback is nul  interval={0} repeat={1} ", interval, repeat);
            return;
        }
        if (_items.TryGetValue(callback, out var timer))
        {
            timer.elapsed = 0;
            timer.deleted = false;
        }
        else if (!_toAdd.TryGetValue(callback, out timer))
            _toAdd[callback] = timer = _pool.TryPop(out var free) ? free : new Anymous_T();
        timer.set(interval, repeat, callback, callbackParam);
    }

    public void CallLater(TimerCallback callback, object? callbackParam = null) =>
        Add(NextPass, 1, callback, callbackParam);

    public void AddUpdate(TimerCallback callback, object? callbackParam = null) =>
        Add(NextPass, 0, callback, callbackParam);

    public bool Exists(TimerCallback callback) =>
        _toAdd.ContainsKey(callback)
        || (_items.TryGetValue(callback, out var timer) && !timer.deleted);

    public void Remove(TimerCallback callback)
    {
        if (_toAdd.Remove(callback, out var waiting))
            Release(waiting);
        if (_items.TryGetValue(callback, out var timer))
            timer.deleted = true;
    }

    public void RemoveAllTiemr()
    {
        foreach (var timer in _items.Values)
            timer.deleted = true;
    }

    public override void OnLogOut() => RemoveAllTiemr();

    public Routine StartQuillonRoutine(IEnumerator routine) => StartRoutine(routine);

    protected override void OnFrame()
    {
        foreach (var timer in _items.Values)
        {
            if (!timer.deleted && timer.IsDue(Clock.RealDelta))
                Call(timer);
            if (timer.deleted)
                _toRemove.Add(timer);
        }
        foreach (var timer in _toRemove)
        {
            // A later callback of this pass may have started it again.
            if (!timer.deleted)
                continue;
            _items.Remove(timer.callback!);
            Release(timer);
        }
        _toRemove.Clear();
        foreach (var (callback, timer) in _toAdd)
            _items[callback] = timer;
        _toAdd.Clear();
    }

    private void Call(Anymous_T timer)
    {
        repeat = timer.repeat;
        try
        {
            timer.callback!(timer.param);
        }
        catch (Exception failure)
        {
            if (!catchCallbackExceptions)
            {
                DebugHelp.LogException(failure, "TimerManager");
                return;
            }
            timer.deleted = true;
            DebugHelp.LogError(
                "TimerManager: timer(internal={0}, repeat={1}) callback error > {2}",
                timer.interval,
                timer.repeat,
                Log.Describe(failure)
            );
        }
    }

    private void Release(Anymous_T timer)
    {
        timer.Clear();
        _pool.Push(timer);
    }
}
