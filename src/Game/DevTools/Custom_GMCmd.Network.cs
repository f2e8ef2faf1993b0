using Saltmere.Core.Logging;
using Saltmere.Core.Net;

namespace Saltmere.Game.DevTools;

public static partial class Custom_GMCmd
{
    private static void RegisterNetworkCommands() =>
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr("reconnect", processGMCmd_Reconnect);

    /// <summary>Drops the connection, which comes back by itself where the settings allow it.</summary>
    private static void processGMCmd_Reconnect(string name, string[] arguments)
    {
        DebugHelp.LogApp("processGMCmd_Reconnect");
        var game = GameClient.Instance;
        game.EnableAutoReconnect(true, "gm reconnect");
        game.session?.Link?.Close();
    }
}
