using Saltmere.Game.Lua;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands that the hot-fix scripts handle.</summary>
public static partial class Custom_GMCmd
{
    public static void RegisterHotLuaGMCmd(string name) =>
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr(name, processGMCmd_HotLua);

    private static void processGMCmd_HotLua(string name, string[] arguments) =>
        HotLua_FunctionList.Instance.hotlua_ProcessGMCmd?.Call(name, arguments);
}
