using Saltmere.Core.Fights;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>How those whom nobody plays lead their fleets, the same for both guilds.</summary>
internal sealed class WarCaptains(GameServer server, WarState war, WarCourse course)
{
    private const int Pause = 4 * 3600;
    private const int FleetsToAttack = 3;

    public static long NextDecision(WarState war) =>
        war.Decided == 0 ? war.Begin : war.Decided + Pause;

    /// <summary>Each side sends its strongest fleets against the weakest place beside its own, if they are stronger.</summary>
    public void Decide(long time)
    {
        war.Decided = time;
        Muster();
        // Both decide by what they see now. Who is first takes turns.
        var plans = new List<(WarSide Side, List<WarFleet> Fleets, Stronghold Target)>();
        foreach (var side in (WarSide[])[WarSide.Own, WarSide.Enemy])
            if (Plan(side, time) is { } plan)
                plans.Add((side, plan.Fleets, plan.Target));
        if (ServerDice.Shared.Next(2) == 1)
            plans.Reverse();
        var attacks = new List<(WarCorps Corps, Stronghold Target)>();
        foreach (var (side, fleets, target) in plans)
        {
            var from = war.Holds.First(hold =>
                hold.Owner == side && WarMap.AreBeside(hold.Id, target.Id)
            );
            var corps = war.AddCorps(
                fleets[0].Uid,
                Person.Of(server, fleets[0].Uid).Name,
                side,
                from.Id
            );
            foreach (var fleet in fleets)
            {
                fleet.Rest(from.Id, UnitStatus.IN_CORPS);
                fleet.Corps = corps.Id;
            }
            attacks.Add((corps, target));
        }
        // An attack calls the other side's free fleets to help, which shall not thwart its own.
        foreach (var (corps, target) in attacks)
            course.Attack(corps, target, time);
    }

    /// <summary>Half of the free captains answer a player's call, one after another.</summary>
    public void Answer(WarCorps corps)
    {
        var free = Free(corps.Side, corps.Start).ToList();
        var coming = free.Take(Math.Min((free.Count + 1) / 2, WarMap.FleetsInCorps - 1)).ToList();
        foreach (var (place, fleet) in coming.Index())
        {
            fleet.Corps = corps.Id;
            fleet.Sail(
                corps.At,
                UnitStatus.MOVE,
                corps.Start,
                corps.Start + (corps.End - corps.Start) * (place + 1) / (coming.Count + 1)
            );
        }
    }

    /// <summary>Has the guild's captains of today take part, and nobody who has left it.</summary>
    public void Muster()
    {
        var members = war.Guild.Members.Select(member => member.Id).ToHashSet();
        foreach (var fleet in war.Fleets)
            if (fleet.Side == WarSide.Own && !members.Contains(fleet.Uid))
                course.Dismiss(fleet);
        foreach (var member in members)
            if (!Person.IsPlayedBy(server, member) && war.Fleet(member, 1) == null)
                war.AddFleet(member, 1, WarSide.Own).Rest(WarMap.Capital);
    }

    private (List<WarFleet> Fleets, Stronghold Target)? Plan(WarSide side, long time)
    {
        var own = war.Holds.Where(hold => hold.Owner == side).ToList();
        var target = war
            .Holds.Where(hold =>
                hold.Owner != side && own.Exists(each => WarMap.AreBeside(each.Id, hold.Id))
            )
            .MinBy(hold => course.Fights.PowerOf(hold, time));
        var fleets = Free(side, time).Take(FleetsToAttack).ToList();
        return
            target != null
            && fleets.Sum(fleet => server.WarShips.PowerOf(war, fleet, time))
                > course.Fights.PowerOf(target, time)
            ? (fleets, target)
            : null;
    }

    /// <summary>Whole fleets without a task, the strongest first.</summary>
    private IEnumerable<WarFleet> Free(WarSide side, long time) =>
        war
            .Fleets.Where(fleet =>
                !fleet.IsPlayed
                && fleet.Side == side
                && fleet.IsFree
                && fleet.Wounds.At(time) == null
            )
            .OrderByDescending(fleet => server.WarShips.PowerOf(war, fleet, time));
}
