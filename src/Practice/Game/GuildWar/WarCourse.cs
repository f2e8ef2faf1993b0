using Saltmere.Core.Fights;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>Lets happen what the time brings to a war: fleets arrive, corps attack, captains decide, and one day it is over.</summary>
internal sealed class WarCourse(Request request, WarState war)
{
    /// <summary>Seconds from an attack's announcement to the fight.</summary>
    private const int ToAttack = 300;

    /// <summary>Seconds that a fleet needs for a row of the map.</summary>
    private const int ToNextRow = 60;

    private const int CallEndedMail = 16001;
    private const int WonMail = 16005;
    private const int LostMail = 16006;
    private const int LostByDamageMail = 16007;

    private readonly WarFights fights = new(request, war);

    public WarNews News { get; } = new(request, war);

    public WarFights Fights => fights;

    public void Run(long now)
    {
        while (war.IsOn && Next() is var next && next <= now)
        {
            war.Time = next;
            Happen(next);
        }
    }

    /// <summary>Seconds between two places for a side's ships.</summary>
    public int Travel(WarSide side, int from, int to) =>
        fights
            .DefencesOf(side)
            .Shorten(WarMap.Distance(from, to) * ToNextRow, Defences.TravelTechnology);

    public void Send(WarFleet fleet, int to, int status, long time)
    {
        fleet.Sail(to, status, time, time + Travel(fleet.Side, fleet.At, to));
        News.Note(fleet);
        News.Stir();
    }

    /// <summary>Leads a corps with all its fleets to a stronghold.</summary>
    public void Send(WarCorps corps, int to, int status, long time)
    {
        var end = time + Travel(corps.Side, corps.At, to);
        corps.Set(status, to, time, end);
        foreach (var fleet in war.FleetsOf(corps))
        {
            fleet.Sail(to, status, time, end);
            News.Note(fleet);
        }
        News.Note(corps);
    }

    /// <summary>Announces an attack.</summary>
    public void Attack(WarCorps corps, Stronghold hold, long time)
    {
        var end = time + fights.DefencesOf(corps.Side).Shorten(ToAttack, Defences.AttackTechnology);
        corps.Set(UnitStatus.ATTACK, hold.Id, time, end);
        News.Note(corps);
    }

    /// <summary>Ends at once what a corps does.</summary>
    public void End(WarCorps corps, long time)
    {
        switch (corps.Status)
        {
            case UnitStatus.CALL:
                corps.Set(UnitStatus.STAND);
                News.Note(corps);
                foreach (var uid in war.FleetsOf(corps).Select(fleet => fleet.Uid).Distinct())
                    Tell(uid, CallEndedMail, corps.Name);
                break;
            case UnitStatus.ATTACK:
                Strike(corps, war.Hold(corps.Target)!, time);
                break;
            case UnitStatus.MOVE or UnitStatus.BACK:
                corps.At = Haven(corps.Side, corps.Target);
                corps.Set(UnitStatus.STAND);
                foreach (var fleet in war.FleetsOf(corps))
                    Land(fleet, corps.At);
                News.Note(corps);
                break;
        }
    }

    /// <summary>Writes to a player; captains read no mail.</summary>
    public void Tell(int uid, int mail, params string[] values)
    {
        if (Person.Of(request.Server, uid) is { IsPlayed: true } person)
            Mailbox.Notify(request, person.Port, mail, values);
    }

    /// <summary>Lets go of a corps. Its fleets stay where they lie.</summary>
    public void Dissolve(WarCorps corps)
    {
        var fleets = war.FleetsOf(corps).ToList();
        war.Remove(corps);
        foreach (var fleet in fleets)
        {
            if (!fleet.IsUnderWay)
                fleet.Rest(fleet.At);
            News.Note(fleet);
            News.NoteLeft(fleet.Uid);
        }
        News.Stir();
    }

    /// <summary>Its owner has left the guild.</summary>
    public void Dismiss(WarFleet fleet)
    {
        if (fleet.Corps != 0)
            Release(fleet);
        war.Remove(fleet);
    }

    /// <summary>Takes a fleet out of its corps, which ends with its last one or with its leader's.</summary>
    public void Release(WarFleet fleet)
    {
        var corps = war.FindCorps(fleet.Corps);
        fleet.Corps = 0;
        if (corps?.Status is UnitStatus.STAND or UnitStatus.CALL or UnitStatus.ATTACK)
            fleet.Rest(fleet.At);
        News.Note(fleet);
        if (corps == null)
            return;
        News.NoteDropped(corps, fleet.Uid);
        var left = war.FleetsOf(corps).ToList();
        if (left.TrueForAll(each => each.Uid != fleet.Uid))
            News.NoteLeft(fleet.Uid);
        if (left.TrueForAll(each => each.Uid != corps.Uid))
            Dissolve(corps);
        else
            News.Note(corps);
    }

    private long Next()
    {
        var next = Math.Min(war.Until, Math.Max(war.Begin, WarCaptains.NextDecision(war)));
        foreach (var fleet in war.Fleets)
            if (fleet.IsUnderWay)
                next = Math.Min(next, fleet.End);
        foreach (var corps in war.Corps)
            if (corps.End != 0)
                next = Math.Min(next, corps.End);
        return next;
    }

    private void Happen(long time)
    {
        foreach (var corps in war.Corps)
            if (war.IsOn && corps.End != 0 && corps.End <= time)
                End(corps, time);
        foreach (var fleet in war.Fleets)
            if (fleet.IsUnderWay && fleet.End <= time)
                Land(fleet, Haven(fleet.Side, fleet.Target));
        if (!war.IsOn)
            return;
        if (time >= war.Until)
        {
            Finish(WarSide.Nobody);
            return;
        }
        if (time < war.Begin)
            return;
        if (!war.IsAnnounced)
        {
            war.IsAnnounced = true;
            GuildNews.Note(request, war.Guild, GuildEvent.WarBegun, time, war.EnemyName);
            News.Stir();
        }
        if (time >= WarCaptains.NextDecision(war))
            new WarCaptains(request.Server, war, this).Decide(time);
    }

    /// <summary>Where a fleet is taken in: a place that was lost meanwhile sends it home.</summary>
    private int Haven(WarSide side, int to) =>
        war.Hold(to)?.Owner == side ? to : WarState.CapitalOf(side);

    private void Land(WarFleet fleet, int at)
    {
        fleet.Rest(at, fleet.Corps != 0 ? UnitStatus.IN_CORPS : UnitStatus.DEF);
        News.Note(fleet);
        if (fleet.Corps != 0 && war.FindCorps(fleet.Corps) is { } corps)
            News.Note(corps);
        else
            News.Stir();
    }

    private void Strike(WarCorps corps, Stronghold hold, long time)
    {
        var isOwn = hold.Owner == corps.Side;
        if (isOwn || fights.Fight(corps, hold, time))
        {
            var loser = hold.Owner;
            if (!isOwn)
                Take(corps, hold, time);
            corps.At = hold.Id;
            corps.Set(UnitStatus.STAND);
            foreach (var fleet in war.FleetsOf(corps))
                if (!fleet.IsUnderWay)
                    Land(fleet, hold.Id);
            News.Note(corps);
            if (!isOwn && hold.Id == WarState.CapitalOf(loser))
                Finish(corps.Side);
        }
        else
            Send(corps, WarState.CapitalOf(corps.Side), UnitStatus.BACK, time);
        // Captains come together anew for each attack.
        if (war.IsOn && Person.IsPlayedBy(request.Server, corps.Uid) == false)
            Dissolve(corps);
    }

    /// <summary>The beaten sail home. The new owner's garrison needs its time to come.</summary>
    private void Take(WarCorps corps, Stronghold hold, long time)
    {
        var loser = hold.Owner;
        var guards = war.Guards(hold).ToList();
        hold.Owner = corps.Side;
        hold.Wounds.Set(
            request.Server.WarShips.OfTeam(fights.DefencesOf(corps.Side).ShipTeam).Select(_ => 0),
            time
        );
        foreach (var beaten in war.Corps)
            if (beaten.Side == loser && beaten.At == hold.Id && beaten.Status != UnitStatus.MOVE)
                Send(beaten, WarState.CapitalOf(loser), UnitStatus.BACK, time);
        foreach (var fleet in guards)
            if (!fleet.IsUnderWay)
                Send(fleet, WarState.CapitalOf(loser), UnitStatus.BACK, time);
    }

    /// <param name="taker">Who has taken the other's capital.</param>
    private void Finish(WarSide taker)
    {
        var own = war.Holds.Count(hold => hold.Owner == WarSide.Own);
        var theirs = war.Holds.Count(hold => hold.Owner == WarSide.Enemy);
        var isEven = taker == WarSide.Nobody && own == theirs;
        war.Winner =
            taker != WarSide.Nobody ? taker
            : isEven
                ? war.DamageOf(WarSide.Own) >= war.DamageOf(WarSide.Enemy) ? WarSide.Own
                    : WarSide.Enemy
            : own > theirs ? WarSide.Own
            : WarSide.Enemy;
        var mail =
            war.Winner == WarSide.Own ? WonMail
            : isEven ? LostByDamageMail
            : LostMail;
        war.IsOn = false;
        foreach (var corps in war.Corps)
            Dissolve(corps);
        foreach (var fleet in war.Fleets)
        {
            fleet.Rest(WarState.CapitalOf(fleet.Side));
            News.Note(fleet);
        }
        foreach (var (uid, coins) in WarPay.End(request.Server, war))
            Tell(uid, mail, war.EnemyName, $"{coins}");
        News.Stir();
    }
}
