using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Game;

/// <summary>
/// What a player begins with: the numbers and lists of "newplayer.json", and the islands, buildings and ships of the
/// game's own tables.
/// </summary>
internal sealed class NewPlayer(ConfigManager tables)
{
    /// <summary>Seconds that a new player's mines have worked.</summary>
    private const int MinesAhead = 3600;

    private static readonly string StartFile = Path.Combine(
        AppContext.BaseDirectory,
        "practice",
        "newplayer.json"
    );

    /// <summary>The kinds of things that a player's file has.</summary>
    internal static JsonData Sample { get; } = ReadStart();

    /// <summary>Gives a player all that the start has and the player lacks; features added later come in this way.</summary>
    public static void Complete(Player player)
    {
        AddSeaAround(player);
        Skills.BringUpToDate(player);
        foreach (var (feature, start) in ReadStart().Members)
        foreach (var (name, value) in start.Members.DefaultIfEmpty())
            if (name == null)
                _ = player[feature];
            else if (!player[feature].Has(name))
                player[feature][name] = value;
    }

    private static JsonData ReadStart() => JsonData.Parse(File.ReadAllText(StartFile));

    /// <summary>Ports from before islands had sea in their squares: the land stays where it is.</summary>
    private static void AddSeaAround(Player player)
    {
        const int cells = 4;
        var home = player["building"];
        if (home.Has("sea_around"))
            return;
        foreach (var island in home["island_list"].Elements())
            island["position"] = island.Int("position") - cells - cells * Const.MAP_WIDTH;
        home["sea_around"] = cells;
    }

    /// <summary>Whether the tables have what every port begins with.</summary>
    public static bool CanSettle(ConfigManager tables) =>
        tables.InitIsland().GetConfig().Count > 0
        && tables.InitBuild().GetConfig().Count > 0
        && tables.InitShip().GetConfig().Count > 0;

    public void Create(Player player, string nick, int head)
    {
        Complete(player);
        var role = player["role"];
        role["uid"] = player.Id;
        role["nick"] = nick;
        if (head != 0)
            role["head"] = head;
        role["account_creat_timestamp"] = ServerTime.Now;
        Settle(player);
        foreach (var row in tables.InitShip().GetConfig().Values.SelectMany(rows => rows.Values))
            Launch(player, row);
        player["bag"]["capacity"] = BagRoom.Count(tables, player);
        Mailbox.Greet(player, tables);
    }

    private void Settle(Player player)
    {
        var home = player["building"];
        foreach (var row in tables.InitIsland().GetConfig().Values)
            home["island_list"]!.Add(
                new JsonData
                {
                    ["island_id"] = player.NextId(),
                    ["type"] = row.IslandType,
                    ["position"] = row.Position,
                    ["rotation"] = row.Rotation,
                }
            );
        foreach (var row in tables.InitBuild().GetConfig().Values)
        {
            var building = player.NextId();
            home["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = building,
                    ["type"] = row.BuildType,
                    ["lv"] = row.BuildLv,
                    ["position"] = row.Position,
                    ["rotation"] = row.Rotation,
                    ["up_end_time"] = 0,
                    // So that there is something to collect.
                    ["gain_time"] = ServerTime.Now - MinesAhead,
                    ["gun_id_list"] = Inventory.AddAll(
                        player,
                        Inventory.Gun,
                        row.GunId,
                        "build_id",
                        building
                    ),
                }
            );
        }
    }

    /// <summary>Puts a ship of the start into the first fleet.</summary>
    private void Launch(Player player, ConfigItemInitShip row)
    {
        if (tables.Ship().GetItem(row.ShipType) is not { } type)
            return;
        var ship = new Shipyard(tables).Build(
            player,
            type,
            new ShipFit(
                row.InitMainGun,
                row.InitSecondaryGun,
                row.InitTorpedo,
                row.InitPlane,
                row.InitEquip,
                row.InitTurbine,
                row.InitCaptain,
                row.InitSailor
            )
        );
        if (row.HpPercent > 0)
            ship["hp"] = ship["total_hp"]!.ToInt32() * row.HpPercent / 100;
        Fleets.SetUse(ship, ShipUse.Fleet, true);
        player["fleet"]["fleet_list"]![0]!["ship_list"]!.Add(Fleets.Berth(ship, row.Position));
    }
}
