using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Game.Lua;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands around the hot-fix scripts.</summary>
public static partial class Custom_GMCmd
{
    /// <summary>Lets a command go to the scripts' function "hotlua_ProcessGMCmd".</summary>
    public static void RegisterHotLuaGMCmd(string name) =>
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr(name, processGMCmd_HotLua);

    /// <summary>Registers the commands that load the hot fixes again: what has changed, or everything.</summary>
    private static void RegisterScriptCommands()
    {
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr("reloadhotlua", processGMCmd_ReloadHotLua);
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr("hotlua", processGMCmd_ReloadHotLua);
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr("hotluaall", processGMCmd_ReloadHotLuaAll);
    }

    private static void processGMCmd_HotLua(string name, string[] arguments) =>
        HotLua_FunctionList.Instance.hotlua_ProcessGMCmd?.Call(name, arguments);

    private static void processGMCmd_ReloadHotLua(string name, string[] arguments)
    {
        DebugHelp.LogApp("reload_hotlua");
        TakeNewBuild();
        HotLuaLoader.Instance.LoadHotLuaScripts(true, false);
    }

    private static void processGMCmd_ReloadHotLuaAll(string name, string[] arguments)
    {
        DebugHelp.LogApp("reload_hotlua_all");
        TakeNewBuild();
        HotLuaLoader.Instance.LoadHotLuaScripts(true, true);
    }

    /// <summary>Lets scripts that were built since the start take the place of their copies in the player's folder.</summary>
    internal static void TakeNewBuild() => AssetProfile.Instance.CopyMd5FromSAToLocal();
}
