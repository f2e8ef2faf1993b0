using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>States of a port from which a lesson may begin.</summary>
internal static class PortStates
{
    private const int Day = 86400;

    public static readonly (string Name, Action<Player, GameServer> Bring)[] All =
    [
        ("as it began", (_, _) => { }),
        ("all built", (player, server) => Build(player, server, level: 30)),
        ("half built", (player, server) => Build(player, server, level: 8)),
        ("all at work", BeAtWork),
        ("no money", (player, _) => Have(player, 0)),
        ("stores full", (player, _) => Fill(player)),
        ("ships sold", SellShips),
        ("ships sunk", SinkShips),
    ];

    /// <summary>The port of a captain of that level; the player's own command post stays where it was on the list.</summary>
    private static void Build(Player player, GameServer server, int level)
    {
        var building = JsonData.Parse(server.Rivals.Find(level)!["building"].ToJson())!;
        player["building"] = building;
        foreach (var each in building["build_list"]!.Items)
            each["build_id"] = player.NextId();
        player["role"]["level"] = Math.Max(player["role"].Int("level"), level);
    }

    /// <summary>A building, a research, both slips and all benches are taken for a day.</summary>
    private static void BeAtWork(Player player, GameServer server)
    {
        var end = ServerTime.Now + Day;
        var dock = player["building"]["build_list"]!.Items.First(each =>
            each.Int("type") == BUILD_TYPE.DOCK
        );
        (dock["up_end_time"], dock["need_time"]) = (end, Day);
        for (var slot = 1; slot <= 3; slot++)
        {
            player["ship"]["ship_schedule_list"]!.Add(
                new JsonData
                {
                    ["ship_id"] = player.NextId(),
                    ["product_index"] = slot,
                    ["type"] = 4011,
                    ["product_end_time"] = end,
                }
            );
            player["bag"]["gun_schedule_list"]!.Add(
                new JsonData
                {
                    ["gun_id"] = player.NextId(),
                    ["product_index"] = slot,
                    ["type"] = server.Tables.Gun().GetItems().First().Id,
                    ["product_end_time"] = end,
                }
            );
        }
    }

    private static void Have(Player player, int amount)
    {
        foreach (
            var name in (string[])
                [
                    "gold",
                    "steel",
                    "oil",
                    "aluminum",
                    "diamond",
                    "medal",
                    "recruit_silver",
                    "recruit_golden",
                    "government_accelerate_time",
                    "military_accelerate_time",
                ]
        )
            player["role"][name] = amount;
    }

    /// <summary>Neither a resource nor a ship nor a gun finds room.</summary>
    private static void Fill(Player player)
    {
        Have(player, 10_000_000);
        var ship = player["ship"]["ship_list"]![0]!;
        var gun = player["bag"]["gun_list"]![0]!;
        for (var i = 0; i < 60; i++)
        {
            Copy("ship", "ship_list", ship, "ship_id");
            Copy("bag", "gun_list", gun, "gun_id");
        }

        void Copy(string feature, string list, JsonData thing, string id)
        {
            var copy = JsonData.Parse(thing.ToJson())!;
            copy[id] = player.NextId();
            if (list == "gun_list")
                copy["ship_id"] = 0;
            player[feature][list]!.Add(copy);
        }
    }

    private static void SellShips(Player player, GameServer server)
    {
        player["ship"]["ship_list"] = JsonData.NewArray();
        foreach (var fleet in player["fleet"]["fleet_list"]!.Items)
            fleet["ship_list"] = JsonData.NewArray();
    }

    private static void SinkShips(Player player, GameServer server)
    {
        foreach (var ship in player["ship"]["ship_list"]!.Items)
            ship["hp"] = 0;
    }
}
