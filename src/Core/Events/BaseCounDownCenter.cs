using Saltmere.Core.App;
using Saltmere.Core.Time;

namespace Saltmere.Core.Events;

/// <summary>
/// Counts down to the ends of a feature's running items. It waits with one delayed call, for the earliest; the
/// derived centre then asks the server for the item's new state.
/// </summary>
public abstract class BaseCounDownCenter<T> : SingletonMono<T>
    where T : BaseCounDownCenter<T>, new()
{
    /// <summary>Seconds; game time falls behind the server's while the machine sleeps, so it looks again.</summary>
    private const int LongestWait = 10;

    /// <summary>Server time of the last <see cref="OnEndTimeReach"/>.</summary>
    protected long lastTime = -1;

    /// <summary>The items that it was called for in that second.</summary>
    private readonly HashSet<int> reached = [];

    protected readonly Dictionary<int, CountDownItem> dicNotificationTable = [];

    /// <summary>The item that is counted down, or that has just ended.</summary>
    protected int MinEndTimeId;

    /// <summary>Stays through all scenes: what began before the login ends in the port.</summary>
    public bool IsDontDestroy() => true;

    public override void OnAwake() => StopAllEndTime();

    /// <summary>The next player's items may have the same numbers.</summary>
    public override void OnPlayerLogout()
    {
        StopAllEndTime();
        (lastTime, MinEndTimeId) = (-1, 0);
        reached.Clear();
    }

    /// <summary>Adds an item, or removes it with an end time of 0, and counts on. An item that is there keeps its end time.</summary>
    public virtual void RegistrationCountDown(int id, int endTime)
    {
        if (Change(id, endTime))
            StartCountDown();
    }

    /// <summary>The same without counting on, for whole lists; <see cref="RefreshCountDown"/> follows.</summary>
    public void Registration(int id, int endTime)
    {
        if (id != 0)
            Change(id, endTime);
    }

    public void RefreshCountDown() => StartCountDown();

    public void StopEndTime(int shipId)
    {
        dicNotificationTable.Remove(shipId);
        StartCountDown();
    }

    public void StopAllEndTime()
    {
        CancelCalls(nameof(OnEndTime));
        dicNotificationTable.Clear();
    }

    public virtual void StartCountDown()
    {
        CancelCalls(nameof(OnEndTime));
        var next = GetMinEndTimeShipId();
        if (next <= 0)
            return;
        MinEndTimeId = next;
        var delta = dicNotificationTable[next].EndTime - TimeSync.Instance.GetServerTime();
        if (delta < 1)
            OnEndTime();
        else
            CallLater(nameof(OnEndTime), Math.Min(delta, LongestWait));
    }

    public void OnEndTime()
    {
        var id = MinEndTimeId;
        var now = TimeSync.Instance.GetServerTime();
        if (dicNotificationTable.TryGetValue(id, out var item) && item.EndTime > now)
        {
            StartCountDown();
            return;
        }
        // The device's clock can also be set back.
        if (now != lastTime)
            reached.Clear();
        // The server's answer may register the item again with an end that has passed by our clock.
        if (reached.Add(id))
        {
            OnEndTimeReach();
            lastTime = TimeSync.Instance.GetServerTime();
        }
        dicNotificationTable.Remove(id);
        StartCountDown();
    }

    /// <summary>An item has ended; <see cref="MinEndTimeId"/> names it.</summary>
    public virtual void OnEndTimeReach() { }

    public virtual int GetMinEndTimeShipId()
    {
        var (id, earliest) = (0, int.MaxValue);
        foreach (var item in dicNotificationTable.Values)
            if (item.EndTime < earliest)
                (id, earliest) = (item.Id, item.EndTime);
        return id;
    }

    private bool Change(int id, int endTime)
    {
        if (endTime == 0)
            return dicNotificationTable.Remove(id);
        return dicNotificationTable.TryAdd(id, new CountDownItem(id, endTime));
    }

    /// <summary>An item and the server time in seconds at which it ends.</summary>
    protected readonly record struct CountDownItem(int Id, int EndTime);
}
