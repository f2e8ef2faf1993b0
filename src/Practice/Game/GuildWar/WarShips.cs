using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Fights;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>A ship as she goes into the war's fights, with what she is worth when she is whole.</summary>
/// <param name="Whole">What she brings into a fight then.</param>
internal sealed record WarShip(JsonData Data, int Power, BattleMight Whole)
{
    public int Hp => Data.Int("remain_hp");

    public int TotalHp => Data.Int("total_hp");

    /// <summary>What is left of it.</summary>
    public long Strength => TotalHp == 0 ? 0 : (long)Power * Hp / TotalHp;

    public BattleMight Might => Whole.Hurt(TotalHp == 0 ? 0 : (double)Hp / TotalHp);

    public static WarShip Of(JsonData ship)
    {
        var sum = BattleForces.Sum(ship);
        return new WarShip(sum, ship.Int("fight_power"), BattleMight.Of(sum));
    }

    public WarShip Hurt(int hp)
    {
        var copy = new JsonData();
        foreach (var (name, value) in Data.Members)
            copy[name] = value;
        copy["remain_hp"] = Math.Clamp(hp, 0, TotalHp);
        return this with { Data = copy };
    }
}

/// <summary>The ships of all who take part: captains' fleets, players' own and garrisons. What doesn't change is made once.</summary>
internal sealed class WarShips(GameServer server)
{
    private readonly Dictionary<int, WarShip[]> captains = [];
    private readonly Dictionary<int, WarShip[]> garrisons = [];

    /// <summary>A captain's fleet when it is whole: his rival's strongest ships.</summary>
    public WarShip[] OfCaptain(Captain captain)
    {
        if (!captains.TryGetValue(captain.Rival, out var ships))
            captains[captain.Rival] = ships = [
                .. new GuardedPort(server, server.Captains.PortOf(captain))
                    .Line(new FightShips(server.Tables))
                    .Select(WarShip.Of)
                    .OrderByDescending(ship => ship.Power)
                    .Take(Const.UNION_FLEET_SHIP_NUM),
            ];
        return ships;
    }

    /// <summary>The ships of a row of garrisons.</summary>
    public WarShip[] OfTeam(int team)
    {
        if (garrisons.TryGetValue(team, out var ships))
            return ships;
        var making = new FightShips(server.Tables);
        var row = server.Tables.UnionShipTeam().GetItem(team);
        (int Type, int Count)[] kinds =
            row == null
                ? []
                :
                [
                    (row.AircraftCarrier, row.AircraftCarrierNum),
                    (row.BattleShip, row.BattleShipNum),
                    (row.Cruiser, row.CruiserNum),
                    (row.Destroyer, row.DestroyerNum),
                ];
        return garrisons[team] = [
            .. kinds
                .SelectMany(kind => Enumerable.Repeat(kind.Type, kind.Count))
                .Select(making.Make)
                .OfType<JsonData>()
                .Select(WarShip.Of),
        ];
    }

    /// <summary>A fleet's ships as they are at a time. A player's ship that is being repaired stays in the dock.</summary>
    public IReadOnlyList<WarShip> Of(WarState war, WarFleet fleet, long time)
    {
        if (server.Captains.Find(fleet.Uid) is { } captain)
            return Hurt(OfCaptain(captain), fleet.Wounds.At(time));
        if (server.Players.Find(fleet.Uid) is not { } player)
            return [];
        var sums = new ShipSums(server.Tables, player);
        var making = new FightShips(server.Tables);
        var line = new List<WarShip>();
        foreach (var id in fleet.Ships)
            if (
                Inventory.Find(player, Inventory.Ship, id) is { } ship
                && making.OfPlayer(player.State, ship, sums.Count(ship)) is { } made
            )
            {
                var ready = WarShip.Of(made);
                var repaired = JsonUtil.GetInt64(ship, "repair_end_time", 0);
                line.Add(
                    repaired > time ? ready.Hurt(0)
                    : PlayerFleets.WoundOf(war, fleet.Uid, id) is { } hp ? ready.Hurt(hp)
                    // Her owner hasn't been here since.
                    : repaired != 0 ? ready.Hurt(ready.TotalHp)
                    : ready
                );
            }
        return line;
    }

    public long PowerOf(WarState war, WarFleet fleet, long time) =>
        Of(war, fleet, time).Sum(ship => ship.Strength);

    public static IReadOnlyList<WarShip> Hurt(WarShip[] whole, IReadOnlyList<int>? hp) =>
        hp == null || hp.Count != whole.Length
            ? whole
            : [.. whole.Select((ship, at) => ship.Hurt(hp[at]))];
}
