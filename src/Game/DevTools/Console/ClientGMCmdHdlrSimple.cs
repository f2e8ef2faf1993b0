using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.DevTools;

/// <summary>Looks at each console command first: two names are its own, others are those that the game scripts have claimed.</summary>
public static class ClientGMCmdHdlrSimple
{
    private const int Handled = 0;
    private const int NotHandled = 1;

    /// <summary>What the scripts answer for a command that they took.</summary>
    private const long TakenByScript = 123;

    private static readonly HashSet<string> s_dictClientCmdToLua = [];
    private static LuaFunction? cb_on_ProcessClientCmd;

    public static void RegistertClientCmdToLua(string name) => s_dictClientCmdToLua.Add(name);

    public static void AfterReloadScripts() =>
        cb_on_ProcessClientCmd = LuaMgr.Instance.getLuaFunction(nameof(cb_on_ProcessClientCmd));

    /// <summary>For scripts: the same as the command "screenflip".</summary>
    public static void ProcesGMCmd_ScreenFlip(string[] arguments) =>
        ClientGMCmdHdlr_ScreenFlip.processGMCmd_ScreenFlip("screenflip", arguments);

    /// <summary>0 when the command is done, 1 when the next stage shall look at it.</summary>
    public static int ProcessSimpleCmd(string name, ref string arguments)
    {
        switch (name)
        {
            case "getservertime":
                GameClient.Instance.session?.SendPkgLuaCode(
                    (int)luaOpCodes.C2B_GET_SERVER_TIME,
                    null
                );
                return Handled;
            case "reloadlua":
                Custom_GMCmd.TakeNewBuild();
                LuaMgr.Instance.reload_scripts();
                AfterReloadScripts();
                return Handled;
        }
        if (cb_on_ProcessClientCmd is null or { IsClosed: true })
            AfterReloadScripts();
        if (cb_on_ProcessClientCmd == null || !s_dictClientCmdToLua.Contains(name))
            return NotHandled;
        return cb_on_ProcessClientCmd.Call(name, arguments.Split(' ')) is TakenByScript
            ? Handled
            : NotHandled;
    }

    /// <summary>The same for a whole line, for scripts.</summary>
    public static int ProcessSimpleCmdEx(string line)
    {
        if (line == "")
            return Handled;
        if (!ControlGmCmd.TryParse(line, out var name, out var arguments))
            return NotHandled;
        return ProcessSimpleCmd(name, ref arguments);
    }
}
