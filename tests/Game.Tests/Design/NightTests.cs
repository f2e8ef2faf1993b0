using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features.World;
using Saltmere.Practice.Game.Fights;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>What players find when they come back each morning, with the shipped tables.</summary>
public sealed class NightTests : IDisposable
{
    private const int Nights = 60;
    private const int Night = 10 * 3600;

    private static readonly string[] Stores = ["gold", "steel", "oil", "aluminum"];

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;
    private readonly GameServer server;

    public NightTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
        server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    /// <summary>The output shows the losses: <c>dotnet test --logger "console;verbosity=detailed"</c>.</summary>
    [Theory]
    [InlineData(8, 1)]
    [InlineData(25, 4)]
    [InlineData(60, 10)]
    public void Who_guards_well_loses_nothing_and_who_does_not_never_much(int level, int seas)
    {
        foreach (var isGuarded in (bool[])[false, true])
        {
            var player = Settle(level, seas, isGuarded);
            var full = Stores.ToDictionary(store => store, store => Number(player, store));
            var (lost, islandsLost, stars) = (new long[Stores.Length], 0, new int[4]);
            var raider = 0;
            for (var night = 0; night < Nights; night++)
            {
                foreach (var store in Stores)
                    player["role"][store] = full[store];
                player["role"]["protect_end_time"] = 0;
                player["pvp_island"]["seen"] = ServerTime.Now - Night;
                HoldIslands(player);
                var reports = Mailbox.Of(player, Mailbox.Reports).Count;
                NightRaids.WorkOut(new Request(player, "", new JsonData(), null!, server));
                var fresh = Mailbox.Of(player, Mailbox.Reports).Skip(reports).ToList();
                Assert.Equal(2, reports < 98 ? fresh.Count : 2);
                var raid = Mailbox.Of(player, Mailbox.Reports)[^1]["param_list"]!;
                stars[JsonUtil.GetInt32(raid, "pvp_star", 0)]++;
                Assert.NotEqual(raider, raider = player["pvp_island"]["raider"]!.ToInt32());
                islandsLost += 1 - player["res_island"]["held"]!.Count;
                for (var kind = 0; kind < Stores.Length; kind++)
                    lost[kind] += full[Stores[kind]] - Number(player, Stores[kind]);
            }
            output.WriteLine(
                $"level {level}, {(isGuarded ? "guarded" : "open")}: "
                    + string.Join(", ", Stores.Zip(lost, (store, sum) => $"{sum} {store}"))
                    + $", {islandsLost} islands, {Number(player, "prize")} trophies; nights by stars: {string.Join(' ', stars)}"
            );
            for (var kind = 0; kind < Stores.Length; kind++)
                Assert.InRange(lost[kind], 0, full[Stores[kind]] * Nights / 10);
            if (isGuarded)
                Assert.Equal(Nights, stars[0] + stars[1]);
            else
                Assert.True(lost[0] > 0);
        }
    }

    [Theory]
    [InlineData(100, 0)]
    [InlineData(99, 1)]
    [InlineData(67, 1)]
    [InlineData(66, 2)]
    [InlineData(34, 2)]
    [InlineData(33, 3)]
    public void Each_third_that_a_guard_is_weaker_costs_a_star(int guard, int stars) =>
        Assert.Equal(stars, NightRaids.Stars(guard, 100));

    [Theory]
    [InlineData(BUILD_TYPE.AIRPORT)]
    [InlineData(BUILD_TYPE.WATER_MINE)]
    [InlineData(BUILD_TYPE.RADAR)]
    public void All_that_guards_a_port_counts_against_raiders(int type)
    {
        var player = Settle(25, 4, isGuarded: false);
        var port = new GuardedPort(server, player);
        var before = port.Power;
        var plane = Inventory.Add(player, Inventory.Plane, FightRange.Plane(PlaneType.Bombing));
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = player.NextId(),
                ["type"] = type,
                ["lv"] = 10,
                ["plane_id_list"] = JsonData.NewArray(
                    type == BUILD_TYPE.AIRPORT ? plane["plane_id"]! : 0
                ),
            }
        );
        Assert.InRange(port.Power, before + 50, before * 2);
    }

    [Fact]
    public void Thicker_walls_count_against_raiders()
    {
        const int Walls = 23700;
        var player = Settle(25, 4, isGuarded: false);
        var port = new GuardedPort(server, player);
        var before = port.Power;
        player["technology_info"][TechnologyType.GetKey(TechnologyType.Government)] = new JsonData
        {
            [$"{Walls}"] = new JsonData { ["lv"] = 10 },
        };
        Assert.InRange(port.Power, before + 50, before * 3 / 2);
    }

    private static long Number(Player player, string name) =>
        JsonUtil.GetInt64(player["role"], name, 0);

    private static void HoldIslands(Player player)
    {
        player["res_island"]["rivals"] = new JsonData();
        player["res_island"]["held"] = new JsonData { ["11"] = 0 };
    }

    /// <summary>Somebody as far as the rival of his level, whose ships lie at home when he guards it.</summary>
    private Player Settle(int level, int seas, bool isGuarded)
    {
        var player = server.Players.Get(1000 + level * 2 + (isGuarded ? 1 : 0));
        var like = server.Rivals.Find(level / 2)!;
        foreach (var (feature, value) in like.State.Members)
            player.State[feature] = JsonData.Parse(value!.ToJson());
        player["role"]["uid"] = player.Id;
        foreach (var stage in ConfigManager.GetInstance().Carbon().GetConfig().Values)
            if (ShipsAtWork.Ids(stage.OpenFogList).Any(sea => sea <= seas + 1))
                player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = stage.Id });
        if (!isGuarded)
            return player;
        var ships = player["ship"]["ship_list"]!.Items;
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = player.NextId(),
                ["type"] = BUILD_TYPE.MILITARY_AIRPORT,
                ["ship_id_list"] = JsonData.NewArray(ships.Select(ship => ship["ship_id"])),
            }
        );
        player["res_island"]["guard"] = JsonData.NewArray(
            ships.Select((ship, at) => Fleets.Berth(ship, at + 1))
        );
        return player;
    }
}
