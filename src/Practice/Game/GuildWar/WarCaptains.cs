using Saltmere.Core.Fights;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>How those whom nobody plays lead their fleets, the same for both guilds.</summary>
internal sealed class WarCaptains(GameServer server, WarState war, WarCourse course)
{
    private const int Pause = 4 * 3600;

    /// <summary>As few as can take the place attack, but not fewer than these.</summary>
    private const int FleetsToAttack = 3;

    /// <summary>Defenders with so much of the attackers' power feel safe.</summary>
    private const int SafePercent = 125;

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
        // Who helps has to know of all attacks, lest he leaves a place that is attacked itself.
        foreach (var (corps, target) in attacks)
            course.Attack(corps, target, time);
        foreach (var (corps, target) in attacks)
            Help(corps, target, time);
    }

    /// <summary>
    /// Fleets nearby hasten to a place that is to be attacked, the strongest first, until it holds out. As many stay where they lie.
    /// </summary>
    public void Help(WarCorps attackers, Stronghold hold, long time)
    {
        var power = war.FleetsOf(attackers).Sum(fleet => server.WarShips.PowerOf(war, fleet, time));
        var missing = power * SafePercent / 100 - course.Fights.PowerOf(hold, time, attackers.Side);
        foreach (var place in war.Holds)
        {
            if (
                place.Owner != hold.Owner
                || !WarMap.AreBeside(place.Id, hold.Id)
                || war.Corps.Any(corps =>
                    corps.Status == UnitStatus.ATTACK && corps.Target == place.Id
                )
            )
                continue;
            var free = Free(hold.Owner, time).Where(fleet => fleet.At == place.Id).ToList();
            foreach (var fleet in free.Take(free.Count / 2))
                if (
                    missing > 0
                    && time + course.Travel(fleet.Side, place.Id, hold.Id) < attackers.End
                )
                {
                    missing -= server.WarShips.PowerOf(war, fleet, time);
                    course.Send(fleet, hold.Id, UnitStatus.SUPPORT, time);
                }
        }
    }

    /// <summary>Half of the free captains answer a player's call, one after another.</summary>
    public void Answer(WarCorps corps)
    {
        var free = Free(corps.Side, corps.Start).ToList();
        var room = WarMap.FleetsInCorps - war.FleetsOf(corps).Count();
        var coming = free.Take(Math.Min((free.Count + 1) / 2, room)).ToList();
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

    /// <summary>
    /// Makes room for a player's fleet: a captain's gives way, one that is still on its way before the weakest that has come. False when
    /// all of them are players'.
    /// </summary>
    public bool GiveWay(WarCorps corps)
    {
        var fleets = war.FleetsOf(corps).ToList();
        if (fleets.Count < WarMap.FleetsInCorps)
            return true;
        var leaving = fleets
            .Where(fleet => !fleet.IsPlayed && fleet.Uid != corps.Uid)
            .OrderByDescending(fleet => fleet.End)
            .ThenBy(fleet => server.WarShips.PowerOf(war, fleet, ServerTime.Now))
            .FirstOrDefault();
        if (leaving == null)
            return false;
        course.Release(leaving);
        return true;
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
            .MinBy(hold => course.Fights.PowerOf(hold, time, side));
        if (target == null)
            return null;
        var (needed, fleets) = (course.Fights.PowerOf(target, time, side), new List<WarFleet>());
        foreach (var fleet in Free(side, time).Take(WarMap.FleetsInCorps))
        {
            fleets.Add(fleet);
            needed -= server.WarShips.PowerOf(war, fleet, time);
            if (needed < 0 && fleets.Count >= FleetsToAttack)
                return (fleets, target);
        }
        return null;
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
