using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Events;

/// <summary>
/// Tells components that player data have changed. An observer is called by its method, or its script's function,
/// of the feature's name, until it is destroyed. What is registered or removed during a firing takes effect when the outermost one ends.
/// </summary>
public sealed class PushEventNotifyCenter : Singleton<PushEventNotifyCenter>
{
    private const string SendFailed =
        "FireChangeEvent  SendMessage exception: feature：{0} component:{1} ";
    private const string CallFailed = "FireChangeEvent exception: feature：{0} component:{1} ";

    private readonly Dictionary<string, Dictionary<Component, string>> pushEventListener = [];
    private readonly Dictionary<Component, HashSet<string>> component_event_notify_list = [];
    private readonly List<ADD_NOTIFY> addNotifyPool = [];
    private readonly List<Component> removeNotifyPool = [];
    private readonly HashSet<Component> setComponent_Lua = [];
    private static readonly Dictionary<string, int> counts = [];
    private int firings;

    private bool is_in_iterator => firings > 0;

    public void OnInit()
    {
        pushEventListener.Clear();
        component_event_notify_list.Clear();
        addNotifyPool.Clear();
        removeNotifyPool.Clear();
        setComponent_Lua.Clear();
    }

    /// <summary>An observer may log out; the firing that called it still has to end.</summary>
    public override void OnPlayerLogout() => OnInit();

    public bool AddNotification(string feature, Component observer)
    {
        if (is_in_iterator)
        {
            addNotifyPool.Add(new ADD_NOTIFY(feature, observer));
            return true;
        }
        if (!pushEventListener.TryGetValue(feature, out var observers))
            pushEventListener[feature] = observers = [];
        observers.TryAdd(observer, $"{observer.GetType().Name}.{observer.Object.Name}");
        if (!component_event_notify_list.TryGetValue(observer, out var features))
        {
            component_event_notify_list[observer] = features = [];
            observer.WhenDestroyed += RemoveAllEventNotifyByObserver;
        }
        if (observer.Object.Get<IScriptBehaviour>() != null)
            setComponent_Lua.Add(observer);
        features.Add(feature);
        return true;
    }

    /// <summary>Registers the script behaviour of an object; false when it has none.</summary>
    public bool AddNotificationLua(string feature, SceneObject go) =>
        go.Get<IScriptBehaviour>() is Component script && AddNotification(feature, script);

    public void RemoveAllEventNotifyByObserver(Component observer)
    {
        if (is_in_iterator)
        {
            removeNotifyPool.Add(observer);
            return;
        }
        if (!component_event_notify_list.Remove(observer, out var features))
            return;
        foreach (var feature in features)
            if (pushEventListener.TryGetValue(feature, out var observers))
                observers.Remove(observer);
    }

    /// <summary>Drops all registrations at a login, before the home scene makes its own.</summary>
    public void RemoveAllListener()
    {
        DebugHelp.LogApp("RemoveAllListener");
        pushEventListener.Clear();
    }

    /// <summary>
    /// How often a feature has changed. Whoever keeps what he has worked out from it compares this before he answers, so
    /// that observers never hear of a change and get old answers.
    /// </summary>
    public static int GetCount(string feature) => counts.GetValueOrDefault(feature);

    public void FireChangeEvent(string feature)
    {
        counts[feature] = GetCount(feature) + 1;
        if (!pushEventListener.TryGetValue(feature, out var observers))
            return;
        firings++;
        try
        {
            foreach (var (observer, display) in observers)
                Notify(observer, display, feature);
        }
        finally
        {
            firings--;
        }
        if (!is_in_iterator)
            ApplyDeferred();
        if (DebugHelp.AreHintsOn)
            DebugHelp.LogDebugHint("FireChangeEvent feature:{0} end.", feature);
    }

    private void Notify(Component observer, string display, string feature)
    {
        if (observer.IsGone())
            DebugHelp.LogApp(
                "[ERROR] FireChangeEvent obj null.strFeature:{0} comp info:{1} ",
                feature,
                display
            );
        // It goes at the end of the frame, and what it shows may have gone already.
        else if (observer.Object.IsDoomed)
            return;
        else if (setComponent_Lua.Contains(observer))
            CallScript(observer, display, feature);
        else if (observer.Object.IsActiveInTree)
        {
            var components = observer.Object.Components;
            for (var i = 0; i < components.Count; i++)
                Call(components[i], display, feature, SendFailed);
        }
        // An inactive object gets no messages, but its observer still has to know.
        else if (!Call(observer, display, feature, CallFailed))
            DebugHelp.LogError("Current Component is Notcontain this methdInfo:{0}", feature);
    }

    private static void CallScript(Component observer, string display, string feature)
    {
        try
        {
            observer.Object.Get<IScriptBehaviour>()?.CallLuaFunc(feature);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "FireChangeEvent CallLuaFunc exception: feature：{0} component:{1} strFeature:{2} ",
                feature,
                display,
                feature
            );
        }
    }

    /// <summary>Calls the method of the feature's name; false when there is none.</summary>
    private static bool Call(Component target, string display, string feature, string failed)
    {
        var method = Methods.Find(target.GetType(), feature, []);
        if (method == null)
            return false;
        try
        {
            Methods.Invoke(method, target, []);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, failed, feature, display);
        }
        return true;
    }

    private void ApplyDeferred()
    {
        foreach (var (feature, observer) in addNotifyPool)
            if (!observer.IsGone())
                AddNotification(feature, observer);
        addNotifyPool.Clear();
        foreach (var observer in removeNotifyPool)
            RemoveAllEventNotifyByObserver(observer);
        removeNotifyPool.Clear();
    }

    private readonly record struct ADD_NOTIFY(string feature, Component observer);
}
