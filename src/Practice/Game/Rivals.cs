using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>
/// The captains who live around every port, one for each second level. They are players like others, but nobody plays
/// them and nothing of them is stored: each begins anew with the server.
/// </summary>
internal sealed class Rivals(ConfigManager tables)
{
    /// <summary>Rivals are the rows of fleets above this one.</summary>
    public const int FirstRow = 100;

    /// <summary>The member with the id of a rival's ship that doesn't guard his port.</summary>
    public const string Flagship = "flagship";

    private const int HoursInStore = 10;

    /// <summary>Levels to a further battery.</summary>
    private const int LevelsToGun = 12;

    private readonly Dictionary<int, Player> known = [];

    public IEnumerable<int> Ids =>
        tables
            .ArenaRobot()
            .GetConfig()
            .Values.Where(row => row.Id > FirstRow)
            .Select(row => row.Id - FirstRow);

    public static int LevelOf(int rival) => 2 * rival;

    /// <summary>The level of his buildings.</summary>
    private static int PortOf(int rival) => (LevelOf(rival) + 1) / 2;

    /// <summary>Null for a number that no rival has.</summary>
    public Player? Find(int rival)
    {
        if (known.TryGetValue(rival, out var player))
            return player;
        if (tables.ArenaRobot().GetItem(FirstRow + rival) is not { } row)
            return null;
        player = new Player(rival, Path.Combine(Path.GetTempPath(), "no-such-player", $"{rival}"));
        new NewPlayer(tables).Create(player, row.Name, Captain.HeadOf(rival));
        var (role, level) = (player["role"], LevelOf(rival));
        (role["level"], role["prize"]) = (level, 60 * rival);
        Build(player, rival, PortOf(rival));
        player["ship"]["ship_list"] = JsonData.NewArray();
        var yard = new Shipyard(tables);
        foreach (var ship in row.ShipList.Elements())
            yard.Build(player, ship.ToInt32());
        var power = role["fight_power"];
        if (FlagshipOf(rival) is { } type && yard.Build(player, type) is { } flagship)
        {
            player["ship"][Flagship] = flagship["ship_id"];
            Appoint(player, rival, flagship);
        }
        // Raiders don't meet her.
        role["fight_power"] = power;
        return known[rival] = player;
    }

    /// <summary>The best that a dock of his level builds, of one kind after the other.</summary>
    private int? FlagshipOf(int rival)
    {
        var yards = tables.ShipProductPoint().GetListItem(PortOf(rival))?.Values.ToList() ?? [];
        return yards.Count == 0
            ? null
            : yards[rival % yards.Count]
                .Item.Elements()
                .Select(id => tables.Ship().GetItem(id.ToInt32()))
                .OfType<ConfigItemShip>()
                .MaxBy(ship => ship.FightCapacity)
                ?.Id;
    }

    /// <summary>Gives a flagship one of those captains who like her kind, as far as her owner is.</summary>
    private void Appoint(Player player, int rival, JsonData flagship)
    {
        var kind = tables.Ship().GetItem(flagship["type"]!.ToInt32())!.Kind;
        var fitting = tables
            .Captain()
            .GetItems()
            .Where(row => FightItems.Ids(row.Adaptability).Contains(kind))
            .ToList();
        if (fitting.Count == 0)
            return;
        var captain = Inventory.Add(
            player,
            Inventory.Captain,
            fitting[rival % fitting.Count].Id,
            user: flagship["ship_id"]!.ToInt32()
        );
        captain["lv"] = LevelOf(rival);
        captain["star"] = 1 + LevelOf(rival) / CaptainSkills.LevelsOfStar;
        new CaptainSkills(tables).Teach(captain);
        flagship["captain"] = captain["captain_id"];
        new ShipSums(tables, player).Refresh(flagship);
    }

    /// <summary>
    /// Raises his buildings, adds batteries, and fills his stores with what all the mines give in some hours that a player
    /// of his level has. Most of them aren't there to be shot at: a raid has only three minutes.
    /// </summary>
    private void Build(Player player, int rival, int level)
    {
        var buildings = player["building"]["build_list"]!;
        foreach (var building in buildings.Items)
            building["lv"] = level;
        var values = PortSums.Of(tables, player);
        foreach (var resource in MinedResource.All)
        {
            var mines = Math.Max(
                values.GetAllowed(resource.Building, LevelOf(rival)),
                buildings.Items.Count(each => each.Int("type") == resource.Building)
            );
            var row = tables
                .BuildLevel()
                .GetListItem(resource.Building)
                ?.Values.FirstOrDefault(each => each.Level == level);
            if (row != null && mines > 0)
                player["role"][resource.Member] = resource.Hourly(row) * HoursInStore * mines;
        }
        var batteries = tables.PvpBuild().GetConfig().Values.SelectMany(rows => rows.Values);
        var guns = JsonData.NewArray(tables.BuildEquip().GetItem(rival)?.GunType ?? 0);
        foreach (var row in batteries.Take(1 + LevelOf(rival) / LevelsToGun))
        {
            var id = player.NextId();
            buildings.Add(
                new JsonData
                {
                    ["build_id"] = id,
                    ["type"] = row.BuildType,
                    ["lv"] = level,
                    ["position"] = row.BuildPos,
                    ["rotation"] = row.BuildRotation,
                    ["gun_id_list"] = Inventory.AddAll(player, Inventory.Gun, guns, "build_id", id),
                }
            );
        }
    }
}
