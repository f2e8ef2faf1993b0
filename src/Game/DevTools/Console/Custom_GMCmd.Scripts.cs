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

    /// <summary>Shows a script's author how failures of the game's own code arrive.</summary>
    public static void processGMCmd_xcpt_test_csharp_throw(string name, string[] arguments) =>
        throw new InvalidOperationException("xcpt_test_csharp_throw !xxx");

    public static void processGMCmd_xcpt_test_csharp_null(string name, string[] arguments) =>
        throw new NullReferenceException();

    /// <summary>Registers the commands that load the hot fixes again: what has changed, or everything.</summary>
    private static void RegisterScriptCommands()
    {
        Add("reloadhotlua", processGMCmd_ReloadHotLua);
        Add("hotlua", processGMCmd_ReloadHotLua);
        Add("hotluaall", processGMCmd_ReloadHotLuaAll);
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
