/*
 * Delivers events to components through two indexes that must agree: listeners by event id, and
 * event ids by component. Add writes both and hooks the component's destruction;
 * RemoveAllListenerByComponent uses the second to clear the first without searching every event.
 * Emit walks the listeners of one id and hands them to Call, which passes them to the
 * application's CallComponentCB. A component has one entry for an event, so registering it again
 * changes the method name instead of adding a second call.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Events;

/// <summary>
/// The bus of UI events: an id is emitted with one argument, and every component that listens is called by the name
/// of its one method for the id, until it is destroyed, or through the script function given with it.
/// </summary>
public sealed class EventEmitter
{
    /// <summary>
    /// Event id, then the component's ObjectId. An inner dictionary is made with the first listener
    /// of its event.
    /// </summary>
    private readonly Dictionary<int, Dictionary<int, COMP_INFO>> s_EventItems = [];
    /// <summary>
    /// By ObjectId, the events that a component listens to. An entry here also means that its
    /// WhenDestroyed is hooked.
    /// </summary>
    private readonly Dictionary<int, EVENT_INFO> s_EventInfos = [];

    /// <summary>The id whose debug lines are written: 0 none, -1 all.</summary>
    private static int s_eventIdDebug = -1;

    public static EventEmitter Instance { get; } = new();

    public static void SetDebugEventEmit(int eventId)
    {
        DebugHelp.LogDebug("[EventEmit] SetDebugEventEmit eventId:{0}", eventId);
        s_eventIdDebug = eventId;
    }

    /// <summary>
    /// Passes neither user data nor a script function, so both reach CallComponentCB as null;
    /// AddEventListenerEx puts the component in place of missing data.
    /// </summary>
    public void AddEventListener(int eventId, Component target, string methodName) =>
        Add(eventId, new COMP_INFO(target, methodName, null, null));

    /// <summary>Registers with a script function and user data; without data the component itself is the data.</summary>
    public void AddEventListenerEx(
        int eventId,
        Component target,
        string methodName,
        object? luaFnc,
        object? userData
    ) => Add(eventId, new COMP_INFO(target, methodName, userData ?? target, luaFnc));

    /// <summary>
    /// Runs by itself when the component is destroyed and can also be called earlier. It has no
    /// event id to compare, so it logs under any debug setting but 0.
    /// </summary>
    public void RemoveAllListenerByComponent(Component target)
    {
        if (s_eventIdDebug != 0)
            DebugHelp.LogDebug(
                "[EventEmit] RemoveAllListenerByComponent  target:{0}/{1} ",
                target.Object.Name,
                target.Object.Id
            );
        // Taking the entry out first makes a second call for the same component end here.
        if (!s_EventInfos.Remove(target.ObjectId, out var info))
            return;
        // Unhooked together with the entry, so that a later registration can hook again without
        // being called twice.
        target.WhenDestroyed -= RemoveAllListenerByComponent;
        // Drops an event's dictionary with its last listener, so Emit then reports that there is
        // no target.
        foreach (var eventId in info.dict.Keys)
            if (
                s_EventItems.TryGetValue(eventId, out var listeners)
                && listeners.Remove(target.ObjectId)
                && listeners.Count == 0
            )
                s_EventItems.Remove(eventId);
    }

    public void Emit(int eventId, object? data)
    {
        Trace(eventId, "[EventEmit] event Emit eventId:{0}");
        if (!s_EventItems.TryGetValue(eventId, out var listeners))
        {
            Trace(eventId, "[EventEmit] event Emit eventId:{0} no target.");
            return;
        }
        Trace(eventId, "[EventEmit] event Emit eventId:{0} compCount:{1}", listeners.Count);
        // Walks a copy of the keys, since listeners may register or remove others while they are
        // called. One that is added during the walk isn't in the copy and waits for the next Emit.
        foreach (var key in listeners.Keys.ToArray())
        {
            // An earlier listener may have removed it.
            if (!listeners.TryGetValue(key, out var listener))
                continue;
            // Catches a component that is gone but still listed; it is dropped here instead of
            // being called.
            if (listener.comp.IsGone())
            {
                DebugHelp.LogDebug(
                    "[EventEmit] Emit failed .null== it1.Current.Key value.compName:{0} methodName:{1}",
                    listener.compName,
                    listener.methodName
                );
                listeners.Remove(key);
                continue;
            }
            Call(eventId, listener, data);
        }
    }

    private static void Call(int eventId, COMP_INFO listener, object? data)
    {
        Trace(
            eventId,
            "[EventEmit] event Emit eventId:{0} CallComponentCB method:{1}",
            listener.methodName
        );
        // Catches per listener, so one that throws is logged and Emit goes on to the next.
        try
        {
            OrbekCore
                .Instance.GetAppInstance()
                .CallComponentCB(
                    listener.comp,
                    listener.methodName,
                    data,
                    listener.userData,
                    listener.luaFnc
                );
        }
        catch (Exception failure)
        {
            DebugHelp.LogError(
                "[EventEmit] exception encountered.compName:{0} methodName:{1} mesasge:{2}.",
                listener.compName,
                listener.methodName,
                Log.Describe(failure)
            );
        }
    }

    private void Add(int eventId, COMP_INFO added)
    {
        var (target, method) = (added.comp, added.methodName);
        if (IsTraced(eventId))
            DebugHelp.LogDebug(
                "[EventEmit] AddEventListener eventId:{0} methodName:{1} target:{2}/{3}",
                eventId,
                method,
                added.compName,
                target.Object.Id
            );
        // The new dictionary is assigned to both the index and the local, so the TryAdd below
        // fills the stored one.
        if (!s_EventItems.TryGetValue(eventId, out var listeners))
            s_EventItems[eventId] = listeners = [];
        // On a repeat the first COMP_INFO stays, along with its userData and luaFnc. A different
        // method name is logged as an error and still takes effect.
        if (!listeners.TryAdd(target.ObjectId, added))
        {
            var old = listeners[target.ObjectId];
            if (old.methodName != method)
                DebugHelp.LogError(
                    "[EventEmit] AddEventListener error.eventId:{0} target:{1} methodName:{2} !=methodOld:{3}",
                    eventId,
                    added.compName,
                    method,
                    old.methodName
                );
            old.methodName = method;
        }
        // Hooks the destruction only with the component's first event. With three events there is
        // still one handler, and it clears all three.
        if (!s_EventInfos.TryGetValue(target.ObjectId, out var info))
        {
            s_EventInfos[target.ObjectId] = info = new EVENT_INFO(added.compName);
            target.WhenDestroyed += RemoveAllListenerByComponent;
        }
        // Keeps the name of the first registration, so a later different one is logged here as
        // well. Removal uses just the keys.
        if (!info.dict.TryAdd(eventId, method) && info.dict[eventId] != method)
            DebugHelp.LogError(
                "[EventEmit] AddEventListener duplicated.methodName:{0} eventId:{1} target:{2} methodOld:{3}",
                method,
                eventId,
                info.comp_name,
                info.dict[eventId]
            );
    }

    /// <summary>
    /// With 12 set, only event 12 is traced; with -1, every event. With 0 nothing is, not even an
    /// event whose id is 0.
    /// </summary>
    private static bool IsTraced(int eventId) =>
        s_eventIdDebug == -1 || (s_eventIdDebug == eventId && eventId != 0);

    private static void Trace(int eventId, string format, object? more = null)
    {
        if (IsTraced(eventId))
            DebugHelp.LogDebug(format, eventId, more);
    }

    /// <summary>
    /// One listener of one event, as Emit needs it.
    /// </summary>
    private sealed class COMP_INFO(Component comp, string method, object? userData, object? luaFnc)
    {
        public readonly Component comp = comp;
        /// <summary>
        /// Copied at registration, so that the log can still name a component that is gone.
        /// </summary>
        public readonly string compName = comp.Object.Name;
        public readonly object? userData = userData;
        public readonly object? luaFnc = luaFnc;
        /// <summary>
        /// Not readonly, because Add replaces it when the component registers another method for
        /// the event.
        /// </summary>
        public string methodName = method;
    }

    /// <summary>
    /// What one component listens to: event ids with the method names first given for them.
    /// </summary>
    private sealed class EVENT_INFO(string comp_name)
    {
        public readonly string comp_name = comp_name;
        public readonly Dictionary<int, string> dict = [];
    }
}
