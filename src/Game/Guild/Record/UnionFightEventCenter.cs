/*
 * Plays queued record lines against its own clock. Lines go in through EnqueueEventLineData in the
 * order they are to be played, and handlers are registered by event kind. OnFrame moves the clock
 * on and, when the front line is due, has DispatchFrameEvent pass its events to the handlers.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Guild;

/// <summary>Holds the lines of a record that haven't been played, and hands out their events in time.</summary>
public sealed class UnionFightEventCenter
{
    /// <summary>
    /// Turns frame numbers into time: frame 25 is due at 2500 ms.
    /// </summary>
    private const int MillisecondsInFrame = 100;

    private Queue<UnionFightLineData>? allUnionFightEventQueue;
    private Dictionary<int, Action<UnionFightEvent>>? msgRegisterDic;

    /// <summary>The clock of the fight.</summary>
    public float msTimeCount { get; private set; }

    /// <summary>
    /// Also true before the first line is queued.
    /// </summary>
    public bool IsOver => allUnionFightEventQueue is not { Count: > 0 };

    /// <summary>
    /// One handler for each kind; a later one replaces it. Events without a handler are dropped.
    /// </summary>
    public void RegistUnionFightEvent(int kind, Action<UnionFightEvent> handler) =>
        (msgRegisterDic ??= [])[kind] = handler;

    public void UnRegisterUnionFightEvent(int kind) => msgRegisterDic?.Remove(kind);

    public void DisPatchFightEvent(int kind, UnionFightEvent happened) =>
        msgRegisterDic?.GetValueOrDefault(kind)?.Invoke(happened);

    public void EnqueueEventLineData(UnionFightLineData line) =>
        (allUnionFightEventQueue ??= []).Enqueue(line);

    /// <summary>One line a frame at most.</summary>
    public void OnFrame()
    {
        if (allUnionFightEventQueue is not { Count: > 0 } queue)
            return;
        msTimeCount += Clock.Delta * 1000;
        // Only the front line is looked at, so lines behind it wait even if their frame is due.
        var line = queue.Peek();
        var frame = line.GetFrame();
        if (frame < 0 || msTimeCount < frame * MillisecondsInFrame)
            return;
        // Told before it is removed, so IsOver is still false while handlers work on the last
        // line.
        DispatchFrameEvent(line);
        queue.Dequeue();
    }

    public void DispatchFrameEvent(UnionFightLineData line)
    {
        if (line.GetRealFrameData() is not { } frame)
            return;
        // Fire goes before damage and destroy, so handlers hear of a shot before anything that the
        // same frame does with it.
        Tell(UnionFightEventType.ShipFindTarget, frame.ship_find_target);
        Tell(UnionFightEventType.GunFindTarget, frame.gun_find_target);
        Tell(UnionFightEventType.Fire, frame.fire);
        Tell(UnionFightEventType.Damage, frame.damage);
        foreach (var id in frame.destroy ?? [])
            DisPatchFightEvent(
                UnionFightEventType.Destroy,
                new UnionFightEvent_Destroy { Id = id }
            );
    }

    private void Tell<T>(int kind, Dictionary<int, T>? events)
        where T : UnionFightEvent
    {
        foreach (var (id, happened) in events ?? [])
        {
            // The number is only the key in the record, so it is put into the event here. For a
            // shot this Id is apart from the field id, which names the gun.
            happened.SetObjId(id);
            DisPatchFightEvent(kind, happened);
        }
    }
}
