using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// What those whom nobody plays do in the guilds of those who play here: they come three times a day, hasten works and begin
/// some, apply, decide and talk. It is worked out whenever a player's dues are settled.
/// </summary>
internal sealed class GuildLife : IRouteGroup
{
    private const int Day = 86400;
    private const int MostDays = 7;
    private const int Step = Day / 4;

    /// <summary>Minutes after its first player has come in which applicants find a guild, and how often others do.</summary>
    private static readonly int[] firstArrivals = [2, 5, 9];
    private const int ArrivalPause = 16 * 3600;

    private const int MostApplicants = 10;
    private const int LevelsApart = 5;

    /// <summary>Members with a say have so long to begin the next work themselves.</summary>
    private const int WorkPause = 2 * 3600;
    private const int DecisionTime = 600;

    /// <summary>One of so many visits hastens what is under way.</summary>
    private const int VisitsToHelp = 8;

    /// <summary>How many of the visits end in a remark.</summary>
    private const int VisitsToRemark = 8;

    private const string Settled = "settled";
    private const string Played = "played";

    public void AddTo(Routes routes) => routes.Dues.Add(Settle);

    /// <summary>From now on somebody plays in it.</summary>
    public static void Begin(Guild guild)
    {
        if (!guild.IsPlayed)
            guild.State.Remove(Played);
        if (guild.State.Has(Played))
            return;
        guild.State[Played] = ServerTime.Now;
        guild.State[Settled] = ServerTime.Now;
        guild.State["built"] = ServerTime.Now;
        guild.State["researched"] = ServerTime.Now;
    }

    private static void Settle(Request request)
    {
        var id = request.Player.Id;
        foreach (var guild in request.Server.Guilds.All.ToList())
            if (guild.Has(id) || guild.Applicants.Any(each => each.Id == id))
            {
                Decide(request, guild, ServerTime.Now);
                if (guild.Has(id))
                    CatchUp(request, guild);
            }
        Membership.Arrive(request);
    }

    private static void CatchUp(Request request, Guild guild)
    {
        Begin(guild);
        var now = ServerTime.Now;
        var from = Math.Max(JsonUtil.GetInt64(guild.State, Settled, now), now - MostDays * Day);
        for (var time = from; time < now; time += Step)
        {
            var until = Math.Min(time + Step, now);
            var events = Events(request, guild, time, until).OrderBy(each => each.Time).ToList();
            foreach (var (moment, happens) in events)
            {
                GuildWorks.EndDue(request, guild, moment);
                Decide(request, guild, moment);
                happens(moment);
            }
            // Where nothing happens, nothing needs to be written.
            if (events.Count > 0)
                guild.State[Settled] = until;
        }
        GuildWorks.EndDue(request, guild, now);
        GuildTalk.Answer(request, guild);
    }

    private static IEnumerable<(long Time, Action<long> Happens)> Events(
        Request request,
        Guild guild,
        long after,
        long until
    )
    {
        foreach (var time in Arrivals(JsonUtil.GetInt64(guild.State, Played, until), after, until))
            yield return (time, at => Arrive(request, guild, at));
        foreach (var member in guild.Members.Where(member => !member.Person.IsPlayed))
        foreach (var time in Person.VisitsOf(member.Id, after, until))
            yield return (time, at => Visit(request, guild, member, at));
        var monday = ServerDay.BeginOf(ServerDay.MondayOf(ServerDay.Of(until)));
        if (monday > after && monday <= until)
            yield return (monday, at => BeginWeek(request, guild, at));
    }

    private static IEnumerable<long> Arrivals(long played, long after, long until)
    {
        foreach (var minutes in firstArrivals)
            if (played + minutes * 60 is var first && first > after && first <= until)
                yield return first;
        for (var time = played + ArrivalPause; time <= until; time += ArrivalPause)
            if (time > after)
                yield return time;
    }

    /// <summary>Somebody without a guild, of about the level of its strongest player, wants to join.</summary>
    private static void Arrive(Request request, Guild guild, long time)
    {
        var level = guild
            .Members.Where(member => member.Person.IsPlayed)
            .Select(member => member.Person.Level)
            .DefaultIfEmpty()
            .Max();
        var (book, captains) = (request.Server.Guilds, request.Server.Captains);
        var taken = book
            .All.SelectMany(each => each.Members.Select(member => member.Id))
            .Concat(guild.Applicants.Select(each => each.Id))
            .ToHashSet();
        var free = captains
            .All.Where(captain =>
                !taken.Contains(captain.Id)
                && Math.Abs(captain.Level - level) <= LevelsApart
                && captain.PrizeAt(time) >= guild.CupsNeeded
                && captain.Level >= guild.LevelNeeded
            )
            .ToArray();
        if (free.Length == 0 || guild.IsFull || guild.Applicants.Count >= MostApplicants)
            return;
        var captain = ServerDice.Shared.GetItems(free, 1)[0];
        if (guild.IsReviewed)
            guild.Apply(captain.Id, time);
        else
            Membership.Join(request, guild, captain.Id, time);
    }

    /// <summary>Where a captain presides, applications are accepted after ten minutes.</summary>
    private static void Decide(Request request, Guild guild, long time)
    {
        if (guild.President is not { Person: { IsPlayed: false } president })
            return;
        foreach (var (person, since) in guild.Applicants)
            if (since + DecisionTime <= time && !guild.IsFull)
            {
                GuildNews.Note(
                    request,
                    guild,
                    GuildEvent.Accepted,
                    time,
                    president.Name,
                    Person.Of(request.Server, person).Name
                );
                Begin(guild);
                Membership.Join(request, guild, person, time);
            }
    }

    /// <summary>A member hastens what is under way, or begins something where nothing was for some hours.</summary>
    private static void Visit(Request request, Guild guild, GuildMember member, long time)
    {
        if (!guild.Has(member.Id))
            return;
        // They leave something to do for players.
        var helps = ServerDice.Shared.Next(VisitsToHelp) == 0;
        if (guild.Site != 0)
        {
            if (helps)
                Help(request, guild, member, isResearch: false);
        }
        else if (time - JsonUtil.GetInt64(guild.State, "built", 0) >= WorkPause)
            BeginCheapest(request, guild, member, time);
        if (guild.Subject != 0)
        {
            if (helps)
                Help(request, guild, member, isResearch: true);
        }
        else if (time - JsonUtil.GetInt64(guild.State, "researched", 0) >= WorkPause)
            BeginResearch(request, guild, member, time);
        if (ServerDice.Shared.Next(VisitsToRemark) == 0)
            GuildTalk.Remark(request, guild, member, time);
    }

    private static void Help(Request request, Guild guild, GuildMember member, bool isResearch)
    {
        var rows = request
            .Server.Tables.UnionContribute()
            .GetConfig()
            .Values.Select(times => times.Values.First())
            .ToArray();
        if (rows.Length == 0)
            return;
        var row = ServerDice.Shared.GetItems(rows, 1)[0];
        member.Contribute(row.Reward);
        GuildWorks.Hasten(request, guild, isResearch, row.Addtime);
        if (!isResearch)
            GuildNews.TellBuildings(request, guild);
        GuildNews.TellTechnologies(request, guild);
    }

    private static void BeginCheapest(Request request, Guild guild, GuildMember member, long time)
    {
        var steps = request
            .Server.Tables.UnionBuild()
            .GetConfig()
            .Keys.Select(building =>
                (Building: building, Step: GuildWorks.NextStep(guild, building))
            )
            .Where(each => each.Step != null)
            .ToList();
        if (steps.Count == 0)
            return;
        var (cheapest, step) = steps.MinBy(each => each.Step!.Value.Coins);
        GuildWorks.Begin(request, guild, cheapest, member.Person.Name, step!.Value, time);
    }

    private static void BeginResearch(Request request, Guild guild, GuildMember member, long time)
    {
        var row = request
            .Server.Tables.TechnologyUnion()
            .GetConfig()
            .Keys.Select(technology => GuildWorks.Researchable(guild, technology))
            .OfType<Core.Data.ConfigItemTechnologyUnion>()
            .MinBy(row => row.UpUnionCoin);
        if (row != null)
            GuildWorks.Begin(request, guild, row, member.Person.Name, time);
    }

    /// <summary>A captain who presides raises the best of each title, if the next one has room. Then all begin anew.</summary>
    private static void BeginWeek(Request request, Guild guild, long time)
    {
        var members = guild.Members;
        if (guild.President is { Person: { IsPlayed: false } president })
            for (var title = Core.Data.GuildPosition.VicePresident; title < Titles.Lowest; title++)
                if (
                    guild.HasRoomAt(title)
                    && members
                        .Where(member => member.Title == title + 1)
                        .MaxBy(member => member.Weekly)
                        is { Weekly: > 0 } best
                )
                {
                    best.Title = title;
                    Titles.Tell(request, guild, best, president.Name, isHigher: true, time);
                }
        foreach (var member in members)
            member.BeginWeek();
    }
}
