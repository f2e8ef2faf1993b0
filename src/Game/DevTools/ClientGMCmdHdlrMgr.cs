namespace Saltmere.Game.DevTools;

/// <summary>Gets a console command's name and its arguments.</summary>
public delegate void GMCmdHandler(string name, string[] arguments);

/// <summary>The console commands that the client itself handles.</summary>
public static class ClientGMCmdHdlrMgr
{
    private static readonly Dictionary<string, GMCmdHandler> m_mapMethod2Hdrl = [];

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
}
