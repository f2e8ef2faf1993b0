using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>Has corps and strongholds fight, and keeps what is needed to see it again.</summary>
internal sealed class WarFights(Request request, WarState war)
{
    /// <summary>The island that stands behind the defenders.</summary>
    private const int Island = 3001;
    private const int Ranks = 3;

    private readonly Dictionary<WarSide, (long Power, BattleMight Might)> sides = [];

    private GameServer Server => request.Server;

    /// <summary>The garrison's ships as they are at a time.</summary>
    public IReadOnlyList<WarShip> Garrison(Stronghold hold, long time) =>
        WarShips.Hurt(
            Server.WarShips.OfTeam(DefencesOf(hold.Owner).ShipTeam),
            hold.Wounds.At(time)
        );

    /// <summary>
    /// The power with which a stronghold's attackers win every other time: what its ships, guns, planes and walls do against fleets
    /// like theirs.
    /// </summary>
    /// <param name="attacker">Nobody for whoever isn't its owner, the own side first.</param>
    public long PowerOf(Stronghold hold, long time, WarSide attacker = WarSide.Nobody)
    {
        if (attacker == WarSide.Nobody)
            attacker = hold.Owner == WarSide.Own ? WarSide.Enemy : WarSide.Own;
        var (power, might) = Of(attacker);
        // Nobody's power is no measure.
        if (power == 0)
            (power, might) = Of(WarState.Other(attacker));
        // Fleets without arms would have to come without end.
        return power == 0
            ? 0
            : (long)Math.Min(power * might.ToMatch(MightOf(hold, time)), int.MaxValue);
    }

    public Defences DefencesOf(WarSide side) =>
        new(
            Server.Tables,
            side switch
            {
                WarSide.Own => war.Guild,
                WarSide.Enemy => Server.Guilds.Find(war.EnemyId),
                _ => null,
            },
            Math.Max(1, war.Guild.FortLevel)
        );

    /// <summary>True when the corps has taken the stronghold, of which nothing is changed here.</summary>
    public bool Fight(WarCorps corps, Stronghold hold, long time)
    {
        var attackers = war.FleetsOf(corps).Where(fleet => !fleet.IsUnderWay).ToList();
        var defenders = war.Guards(hold).ToList();
        var garrison = Garrison(hold, time);
        var (attack, defence) = (DefencesOf(corps.Side), DefencesOf(hold.Owner));
        var forces = new BattleForces();
        var lines = new Dictionary<WarFleet, IReadOnlyList<WarShip>>();
        foreach (var fleet in attackers.Concat(defenders))
        {
            lines[fleet] = Server.WarShips.Of(war, fleet, time);
            var isEnemy = fleet.Side != corps.Side;
            forces.AddFleet(
                isEnemy,
                fleet.Uid,
                Person.Of(Server, fleet.Uid).Name,
                fleet.Index,
                lines[fleet].Select((ship, at) => Numbered(ship, at)),
                (isEnemy ? defence : attack).FleetGains
            );
        }
        forces.AddFleet(
            true,
            0,
            NameOf(hold.Owner),
            0,
            garrison.Select(Numbered),
            defence.GarrisonGains
        );
        forces.AddIsland(
            Island,
            NameOf(hold.Owner),
            GunsOf(hold, defence),
            defence.Planes(),
            defence.GarrisonGains,
            WallsOf(hold, defence)
        );
        var seed = ServerDice.Shared.Next(1, int.MaxValue);
        var fight = new FleetBattle(forces.Data, seed);
        foreach (var (fleet, line) in lines)
            Wound(fleet, line, fight, time);
        foreach (var uid in attackers.Select(fleet => fleet.Uid).Distinct())
            if (war.Guild.Find(uid) is { } member)
            {
                member.CountAttack(fight.IsVictory);
                if (member.Person.IsPlayed)
                    WarPay.CountAttack(war, uid, fight.IsVictory);
            }
        hold.Wounds.Set(Left(garrison, fight, 0, 0), time);
        Count(fight, corps.Side);
        var report = Report(corps, hold, fight, forces.Data, seed, time);
        foreach (
            var own in lines.Keys.Where(fleet => fleet.IsPlayed).DistinctBy(fleet => fleet.Uid)
        )
            Mailbox.TellOfFight(
                request,
                Person.Of(Server, own.Uid).Port,
                fight.IsVictory == (own.Side == corps.Side),
                (hold.Id, report, time),
                fight.Ships.Count(ship => ship.Uid == own.Uid && ship.IsSunk)
            );
        return fight.IsVictory;
    }

    /// <summary>All fleets of a side when they are whole.</summary>
    private (long Power, BattleMight Might) Of(WarSide side)
    {
        if (sides.TryGetValue(side, out var known))
            return known;
        var ships = war
            .Fleets.Where(fleet => fleet.Side == side)
            .SelectMany(fleet => Server.WarShips.Of(war, fleet, war.Until + 1))
            .ToList();
        return sides[side] = (
            ships.Sum(ship => (long)ship.Power),
            Sum(ships.Select(ship => ship.Whole)).With(DefencesOf(side).FleetGains)
        );
    }

    private BattleMight MightOf(Stronghold hold, long time)
    {
        var defence = DefencesOf(hold.Owner);
        return Sum(Garrison(hold, time).Select(ship => ship.Might)).With(defence.GarrisonGains)
            + Sum(
                    war.Guards(hold)
                        .SelectMany(fleet => Server.WarShips.Of(war, fleet, time))
                        .Select(ship => ship.Might)
                )
                .With(defence.FleetGains)
            + BattleMight
                .OfShore(GunsOf(hold, defence), defence.Planes(), WallsOf(hold, defence))
                .With(defence.GarrisonGains);
    }

    private static BattleMight Sum(IEnumerable<BattleMight> all) =>
        all.Aggregate(default(BattleMight), (one, other) => one + other);

    /// <summary>Only capitals have any.</summary>
    private static IEnumerable<JsonData> GunsOf(Stronghold hold, Defences defence) =>
        hold.Id == WarState.CapitalOf(hold.Owner) ? defence.Guns() : [];

    private static int WallsOf(Stronghold hold, Defences defence) =>
        hold.Id == WarState.CapitalOf(hold.Owner) ? defence.Walls : 0;

    /// <summary>Ships are known by their place in their fleet here.</summary>
    private static JsonData Numbered(WarShip ship, int at)
    {
        var copy = ship.Hurt(ship.Hp).Data;
        copy["ship_id"] = at + 1;
        return copy;
    }

    /// <summary>What is left of each ship, without what technologies added.</summary>
    private static IEnumerable<int> Left(
        IReadOnlyList<WarShip> line,
        FleetBattle fight,
        int uid,
        int index
    )
    {
        var ships = fight
            .Ships.Where(ship => ship.Uid == uid && ship.FleetIndex == index)
            .ToDictionary(ship => ship.ShipId);
        return line.Select(
            (ship, at) =>
                ships.GetValueOrDefault(at + 1) is { TotalHp: > 0 } fought
                    ? (int)((long)fought.Hp * ship.TotalHp / fought.TotalHp)
                    : ship.Hp
        );
    }

    private void Wound(WarFleet fleet, IReadOnlyList<WarShip> line, FleetBattle fight, long time)
    {
        var left = Left(line, fight, fleet.Uid, fleet.Index).ToList();
        if (!fleet.IsPlayed)
        {
            fleet.Wounds.Set(left, time);
            return;
        }
        foreach (var (at, id) in fleet.Ships.Index())
            if (at < left.Count && left[at] < line[at].Hp)
                PlayerFleets.Wound(war, fleet.Uid, id, left[at]);
    }

    private void Count(FleetBattle fight, WarSide attacker)
    {
        foreach (var (uid, fleets) in fight.Tally.ResultDataTable)
        foreach (var fleet in fleets.Values)
        {
            war.AddDamage(
                fleet.IsEnemy ? WarState.Other(attacker) : attacker,
                (long)fleet.TotalHurt
            );
            if (uid != 0 && Server.Captains.Find((int)uid) == null)
                WarPay.Add(war, (int)uid, (long)fleet.TotalHurt);
        }
    }

    private int Report(
        WarCorps corps,
        Stronghold hold,
        FleetBattle fight,
        JsonData forces,
        int seed,
        long time
    )
    {
        var (guild, id) = (war.Guild.Id, war.NextReport());
        var isOwnAttack = corps.Side == WarSide.Own;
        var content = new JsonData
        {
            ["report_id"] = id,
            ["stronghold"] = hold.Id,
            ["time"] = time,
            ["atk_name"] = NameOf(corps.Side),
            ["def_name"] = NameOf(hold.Owner),
            ["is_atk"] = isOwnAttack,
            ["victory"] = fight.IsVictory,
            ["atk_ship_list"] = fight.Tally.DataToJsonArray(false),
            ["def_ship_list"] = fight.Tally.DataToJsonArray(true),
            ["rank_list"] = JsonData.NewArray(
                GuildFightResultData
                    .GetListData(fight.Tally.DataToRankJsonArray())
                    .Take(Ranks)
                    .Select(fleet => fleet.DataToJson())
            ),
            ["forces"] = forces,
            ["seed"] = seed,
        };
        request.Changes.OnceSaved(() => WarReports.Keep(Server, guild, id, content));
        GuildNews.Note(
            request,
            war.Guild,
            fight.IsVictory == isOwnAttack ? GuildEvent.BattleWon : GuildEvent.BattleLost,
            time,
            NameOf(isOwnAttack ? hold.Owner : corps.Side),
            GuildNews.Number(hold.Id),
            GuildNews.Number(id)
        );
        return id;
    }

    /// <summary>Nobody's garrison goes by the number of the text that names it.</summary>
    private string NameOf(WarSide side) =>
        side switch
        {
            WarSide.Own => war.Guild.Name,
            WarSide.Enemy => war.EnemyName,
            _ => "",
        };
}
