using System.Runtime.CompilerServices;
using Saltmere.ContentBuilder.Tables;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What the game's own tables make of a new player.</summary>
public sealed class NewPlayerTests : IDisposable
{
    private readonly TestCore core = new();

    [Fact]
    public void The_game_s_start_is_a_port_with_a_fleet_ready_to_sail()
    {
        var tables = new ConfigManager();
        var complaints = new List<string>();
        TableBuilder.Build(Source(), core.Folder, (at, what) => complaints.Add($"{at}: {what}"));
        Assert.Empty(complaints);
        foreach (
            var table in (ICsvTable[])
                [
                    tables.InitIsland(),
                    tables.InitBuild(),
                    tables.InitShip(),
                    tables.Ship(),
                    tables.Gun(),
                ]
        )
        {
            var name = table.GetType().Name["Config".Length..].ToLowerInvariant();
            table.LoadFromConfig(
                File.ReadAllText(Path.Combine(core.Folder, "config_csv", $"cfg_{name}.csv"))
            );
        }
        var player = new PlayerStore(core.Folder).Get(5);
        new NewPlayer(tables).Create(player, "Ann", 0);

        var home = player["building"];
        Assert.NotEmpty(home["island_list"]!.Items);
        Assert.Contains(home["build_list"]!.Items, each => Number(each, "type") == 10012);
        var ships = player["ship"]["ship_list"]!.Items;
        var fleet = player["fleet"]["fleet_list"]![0]!["ship_list"]!.Items;
        Assert.Equal(ships.Select(Id), fleet.Select(Id));
        Assert.Contains(ships, ship => Number(ship, "captain") != 0);
        Assert.Equal(
            ships.Sum(ship => Number(ship, "fight_power")),
            Number(player["role"], "fight_power")
        );
        Assert.All(
            ships,
            ship =>
            {
                Assert.True(Number(ship, "hp") > 0);
                Assert.NotEmpty(ship["main_gun_list"]!.Items);
                Assert.All(
                    ship["main_gun_list"]!.Items,
                    gun => Assert.NotNull(tables.Gun().GetItem(Number(gun, "type")))
                );
            }
        );
    }

    [Fact]
    public void Every_refusal_has_a_text_that_the_player_sees()
    {
        var codes = new ConfigManager().Code();
        TableBuilder.Build(Source(), core.Folder, (at, what) => Assert.Fail($"{at}: {what}"));
        codes.LoadFromConfig(
            File.ReadAllText(Path.Combine(core.Folder, "config_csv", "cfg_code.csv"))
        );
        Assert.All(
            Enum.GetValues<Refusal>(),
            why => Assert.Equal(1, codes.GetItem((int)why)?.Alert)
        );
    }

    public void Dispose() => core.Dispose();

    private static int Id(JsonData ship) => Number(ship, "ship_id");

    private static int Number(JsonData item, string name) => JsonUtil.GetInt32(item, name, 0);

    private static string Source([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(file, "../../../../content/tables"));
}
