using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.Island;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>States of a port from which a lesson may begin.</summary>
internal sealed class PortStates
{
    private const int Day = 86400;

    public PortStates()
    {
        using var _ = new WindowGame();
        WindowGame.LoadTables();
        var port = new GrownPort();
        port.Grow(16);
        var half = port.Describe(8);
        port.Grow(60);
        var full = port.Describe(30);
        All =
        [
            ("as it began", _ => { }),
            ("half built", player => Build(player, half, 16)),
            ("all built", player => Build(player, full, 60)),
            ("all at work", BeAtWork),
            ("no money", player => Have(player, 0)),
            ("stores full", Fill),
            ("ships sold", SellShips),
            ("ships sunk", SinkShips),
        ];
    }

    public (string Name, Action<Player> Bring)[] All { get; }

    private static void Build(Player player, JsonData port, int level)
    {
        foreach (var (list, all) in JsonData.Parse(port.ToJson())!.Members)
            player["building"][list] = all;
        player["role"]["level"] = level;
    }

    /// <summary>A building, a research, both slips and all benches are taken for a day.</summary>
    private static void BeAtWork(Player player)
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
                    ["type"] = player["ship"]["ship_list"]![0]!["type"],
                    ["product_end_time"] = end,
                }
            );
            player["bag"]["gun_schedule_list"]!.Add(
                new JsonData
                {
                    ["gun_id"] = player.NextId(),
                    ["product_index"] = slot,
                    ["type"] = player["bag"]["gun_list"]![0]!["type"],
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

    private static void SellShips(Player player)
    {
        player["ship"]["ship_list"] = JsonData.NewArray();
        foreach (var fleet in player["fleet"]["fleet_list"]!.Items)
            fleet["ship_list"] = JsonData.NewArray();
    }

    private static void SinkShips(Player player)
    {
        foreach (var ship in player["ship"]["ship_list"]!.Items)
            ship["hp"] = 0;
    }
}
