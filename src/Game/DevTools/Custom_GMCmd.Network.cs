using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Game.Campaigns;

namespace Saltmere.Game.DevTools;

public static partial class Custom_GMCmd
{
    private static void RegisterNetworkCommands()
    {
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr("reconnect", processGMCmd_Reconnect);
        ClientGMCmdHdlrMgr.RegisterGMCmdHdlr("fight", processGMCmd_Fight);
    }

    /// <summary>Sends the first fleet into a campaign stage, or into the next one that isn't cleared.</summary>
    private static void processGMCmd_Fight(string name, string[] arguments) =>
        CampaignAttack.Begin(
            int.TryParse(arguments.FirstOrDefault(), out var stage)
                ? stage
                : CampaignAttack.NextStage,
            1
        );

    /// <summary>Drops the connection, which comes back by itself where the settings allow it.</summary>
    private static void processGMCmd_Reconnect(string name, string[] arguments)
    {
        DebugHelp.LogApp("processGMCmd_Reconnect");
        var game = GameClient.Instance;
        game.EnableAutoReconnect(true, "gm reconnect");
        game.session?.Link?.Close();
    }
}
