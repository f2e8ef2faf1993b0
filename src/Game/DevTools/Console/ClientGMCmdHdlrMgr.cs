using Saltmere.Core.Net;

namespace Saltmere.Game.DevTools;

/// <summary>Gets a console command's name and its arguments.</summary>
public delegate void GMCmdHandler(string name, string[] arguments);

/// <summary>The console commands that the client itself handles.</summary>
public static class ClientGMCmdHdlrMgr
{
    private static readonly Dictionary<string, GMCmdHandler> m_mapMethod2Hdrl = [];

    /// <summary>Has each command of the console looked at here, and by the scripts before, until one takes it.</summary>
    public static void Connect()
    {
        if (!ControlGmCmd.ClientCommands.Contains(IsForServer))
            ControlGmCmd.ClientCommands.Add(IsForServer);
    }

    /// <summary>The last handler of a name is the one that counts.</summary>
    public static void RegisterGMCmdHdlr(string name, GMCmdHandler handler) =>
        m_mapMethod2Hdrl[name] = handler;

    /// <summary>0 when there was a handler, 1 when the command is for someone else.</summary>
    public static int ProcessGMHdlr(string name, string[] arguments)
    {
        if (!m_mapMethod2Hdrl.TryGetValue(name, out var handler))
            return 1;
        handler(name, arguments);
        return 0;
    }

    private static bool IsForServer(string name, ref string arguments) =>
        ClientGMCmdHdlrSimple.ProcessSimpleCmd(name, ref arguments) != 0
        && ProcessGMHdlr(name, arguments.Split(' ')) != 0;
}
