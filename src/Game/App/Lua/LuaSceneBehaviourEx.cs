/*
 * Passes a component's creation, start and destruction on to three script functions. The functions
 * sit in static fields that all instances share, and AfterLuaScriptsLoaded fills them by name.
 * Until that has run, or where the look-up gives null, the matching call is skipped without a log
 * entry.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>Tells three global functions of the hot-fix scripts about the life of its object.</summary>
public sealed class LuaSceneBehaviourEx : Component
{
    private static LuaFunction? LuaSceneBehaviour_OnAwake;
    private static LuaFunction? LuaSceneBehaviour_OnStart;
    private static LuaFunction? LuaSceneBehaviour_OnDestroy;

    /// <summary>For hot-fix scripts to turn the look-up off.</summary>
    private static bool isOn = true;

    public static void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll)
    {
        // When turned off, the functions found earlier stay in place and go on being called.
        if (!isOn)
            return;
        var scripts = HotLuaLoader.Instance;
        // The field's own name is the name looked up in the scripts, so renaming a field also
        // changes which script function it binds to.
        LuaSceneBehaviour_OnAwake = scripts.GetHotLuaFunction(nameof(LuaSceneBehaviour_OnAwake));
        LuaSceneBehaviour_OnStart = scripts.GetHotLuaFunction(nameof(LuaSceneBehaviour_OnStart));
        LuaSceneBehaviour_OnDestroy = scripts.GetHotLuaFunction(
            nameof(LuaSceneBehaviour_OnDestroy)
        );
    }

    protected override void OnCreated()
    {
        DebugHelp.LogApp("LuaSceneBehaviourEx:{0} {1}", Object.Name, this);
        LuaSceneBehaviour_OnAwake?.Call(this, ObjectId, Object.Name);
        DebugHelp.LogApp("LuaSceneBehaviourEx:{0}.", Object.Name);
    }

    protected override void OnStarted()
    {
        DebugHelp.LogDebug("LuaSceneBehaviourEx:{0} start.", Object.Name);
        LuaSceneBehaviour_OnStart?.Call(this, ObjectId);
    }

    protected override void OnDestroyed()
    {
        DebugHelp.LogDebug("LuaSceneBehaviourEx:{0} destroy.", Object.Name);
        // Objects can outlive the script environment, so it is checked before the call into it.
        if (HotLuaLoader.Instance.IsLuaEnvValid())
            LuaSceneBehaviour_OnDestroy?.Call(this, ObjectId);
    }
}
