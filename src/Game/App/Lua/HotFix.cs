using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Lua;

/// <summary>Loads the hot fixes when the resource check is through, and ends their state with the application.</summary>
public sealed class HotFix : Component
{
    protected override void OnStarted()
    {
        DebugHelp.LogApp("HotFix Start.");
        Object.KeepAcrossScenes();
        HotLuaLoader.Instance.LoadHotLuaScripts(false, false);
    }

    protected override void OnDestroyed() => HotLuaLoader.Destroy();
}

/// <summary>A method for hot-fix scripts to patch; the game itself never calls it.</summary>
public sealed class HotLuaCallBack
{
    public static HotLuaCallBack Instance { get; } = new();

    public void OnLuaReload() { }
}
