using System.Globalization;
using System.Net.Sockets;
using System.Text;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>Says things to a server as a player's game does, and hears all that comes back.</summary>
internal static class Counter
{
    /// <summary>An answer to a message is all that the server sends.</summary>
    public static (Reply Reply, List<JsonData> Told) Say(
        GameServer server,
        int player,
        Saying saying
    )
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        var connection = new PlayerConnection(server, socket);
        var request = new Request(
            server.Players.Get(player),
            saying.Route,
            JsonData.Parse(saying.Body.ToJson()),
            connection,
            server
        );
        var reply = Reply.Ok();
        lock (server.Turn)
        {
            try
            {
                if (saying.IsSinking)
                    Sink(request);
                else if (saying.IsMessage)
                    server.Routes.Find(int.Parse(saying.Route, CultureInfo.InvariantCulture))!(
                        request
                    );
                else
                    reply = server.Routes.Find(saying.Route)!(request);
            }
            catch (Exception failure)
            {
                reply = Reply.Refuse($"{failure.GetType().Name}: {failure.Message}");
            }
            if (reply.IsOk)
                request.Changes.Send(connection);
        }
        return (reply, Hear(connection));
    }

    private static void Sink(Request request)
    {
        for (var unit = request.Int("from"); unit <= request.Int("to"); unit++)
            foreach (var kind in (int[])[FightUnit.Ship, FightUnit.Building])
                request.Player.Fight?.Tell(request, referee => referee.Die(unit, kind));
    }

    private static List<JsonData> Hear(PlayerConnection connection)
    {
        var told = new List<JsonData>();
        while (connection.Waiting.TryRead(out var packet))
            PacketCutter.Cut(
                packet.ByteArray.AsSpan(0, packet.Count),
                package =>
                {
                    if (
                        !JsonData.TryParse(Encoding.UTF8.GetString(package.os.Unread), out var body)
                    )
                        body = new JsonData();
                    if (package.pkg.luaOpCode != (int)luaOpCodesCore.M2C_RPC)
                        body = new JsonData
                        {
                            ["route"] = NameOf(package.pkg.luaOpCode),
                            ["body"] = body,
                        };
                    told.Add(body);
                    return true;
                }
            );
        return told;
    }

    /// <summary>Of a numbered message.</summary>
    public static string NameOf(int number) =>
        Enum.GetName((enumLuaOpCodeGame)number) ?? Enum.GetName((luaOpCodes)number) ?? $"{number}";
}
