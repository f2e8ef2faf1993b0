/*
 * Registers the commands that compare the clock with the server's and that drop the connection,
 * and offers scripts a way to act out a silent server. SyncTime only sends a request; its output
 * comes later, from the callback.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands around the connection.</summary>
public static partial class Custom_GMCmd
{
    /// <summary>For scripts: as when the server has been silent for too long.</summary>
    public static void processGMCmd_TestOnPingEchoExpired(string name, string[] arguments) =>
        App.Instance?.OnPingEchoExpired();

    private static void RegisterNetworkCommands()
    {
        Add("timesync", SyncTime);
        Add("reconnect", processGMCmd_Reconnect);
    }

    /// <summary>Drops the connection, which comes back by itself where the settings allow it.</summary>
    public static void processGMCmd_Reconnect()
    {
        DebugHelp.LogApp("processGMCmd_Reconnect");
        var game = GameClient.Instance;
        // Reconnecting is switched on before the link is closed, so that the setting already holds
        // when the connection drops.
        game.EnableAutoReconnect(true, "gm reconnect");
        game.session?.Link?.Close();
    }

    private static void SyncTime() =>
        new UserRoleRequest
        {
            OnSuccess = reply =>
            {
                // Taken first, so the logging below doesn't add to the difference.
                var now = TimeSync.Instance.GetServerTime();
                DebugHelp.LogApp(
                    "result:{0}",
                    JsonUtil.GetJsonObject(reply.JsonObject, "result") ?? reply.JsonObject
                );
                // The difference is the reply's server_time minus the client's idea of server
                // time: 1500 against 1200 gives 300, so a positive value means that the client is
                // behind.
                DebugHelp.LogApp(
                    "*Timecalibration Succeed nowTime:* {0} realtimeSinceStartup:{1} timeDiff:{2}",
                    now,
                    (float)Clock.Real,
                    JsonUtil.GetInt64(reply.JsonObject, "server_time", 0) - now
                );
            },
        }.Timecalibration();
}
