using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>
/// Owns the Lua state of the hot fixes: it loads their scripts, tells the game when a load is through, and looks up
/// what they define.
/// </summary>
[KeptAtLogout]
public sealed class HotLuaLoader : Singleton<HotLuaLoader>
{
    private LuaState? luaenv;

    /// <summary>Starts a load; without the setting there is no state, and nobody hears of the end of a load.</summary>
    public void LoadHotLuaScripts(bool bReload, bool bForceReloadAll)
    {
        DebugHelp.WriteLogLoginStep("LoadHotLuaScripts !!");
        var isOn = GameClientConfigEx.Instance.ENABLE_HOTLUA;
        DebugHelp.LogApp(
            "ENABLE_HOTLUA:{0} HOTFIX_ENABLE_MACRO:{1} bReload:{2} bForceReloadAll:{3}",
            isOn,
            true,
            bReload,
            bForceReloadAll
        );
        if (!isOn && !QUILLON_MACRO.isEditor())
            DebugHelp.LogError(
                "ENABLE_HOTLUA(ini) HOTFIX_ENABLE(macro) both must be defined for standalone!"
            );
        if (!isOn)
            return;
        luaenv ??= new LuaState(GameClasses.All, line => DebugHelp.LogDebug(line), canPatch: true);
        HotLuaInterface.Instance.LoadHotLuaScripts(
            HotLua_DoString,
            AfterHotLuaLoadFinished,
            bReload,
            bForceReloadAll
        );
    }

    /// <summary>Runs one chunk; a failing one is logged, and the load goes on.</summary>
    public object?[]? HotLua_DoString(byte[] chunk, string chunkName)
    {
        var begin = Stopwatch.GetTimestamp();
        try
        {
            SignedScripts.Run(luaenv!, chunk, chunkName);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "error run script:{0}.", chunkName);
        }
        var milliseconds = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (milliseconds > 10)
            DebugHelp.LogApp("hotlua dostring time:{0}>10ms name:{1}", milliseconds, chunkName);
        return null;
    }

    public LuaFunction? GetHotLuaFunction(string name) => GetGlobal(name) as LuaFunction;

    public LuaTable? GetHotLuaTable(string name) => GetGlobal(name) as LuaTable;

    public LuaTable? HotLuaNewTable() => luaenv?.NewTable();

    public bool IsLuaEnvValid() => luaenv is { IsClosed: false };

    /// <summary>Raises an error in the script that called.</summary>
    public void LuaError(string format, params object?[] args) =>
        throw new LuaException(HotLuaAux.StringFormat(format, args));

    /// <summary>Tells everyone who holds on to script functions that there may be new ones.</summary>
    public void AfterHotLuaLoadFinished(bool bReload, bool bForceReloadAll)
    {
        HotLua_FunctionList.Instance.AfterLuaScriptsLoaded(bReload, bForceReloadAll);
        LuaSceneBehaviourEx.AfterLuaScriptsLoaded(bReload, bForceReloadAll);
        ErrorCodeHdlr.Instance.AfterLuaScriptsLoaded(bReload, bForceReloadAll);
        OrbekCore.Instance.GetAppInstance().AfterLuaScriptsLoaded(bReload, bForceReloadAll);
    }

    /// <summary>Ends the state; nobody keeps functions of it that could still be called.</summary>
    public void OnDestroy()
    {
        luaenv?.Dispose();
        luaenv = null;
        HotLua_FunctionList.Forget();
        LuaSceneBehaviourEx.AfterLuaScriptsLoaded(false, false);
        ErrorCodeHdlr.Forget();
    }

    internal object? GetGlobal(string name) => luaenv?[name];
}
