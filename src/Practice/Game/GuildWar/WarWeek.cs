using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>
/// Each guild that somebody plays in has a war from Monday to Thursday: on Monday its fleets set out, and from Tuesday on they
/// fight. All of it is worked out with the dues of its members.
/// </summary>
internal sealed class WarWeek : IRouteGroup
{
    private const int FirstDay = 1;
    private const int LastDay = 4;

    /// <summary>A player's ships that count when an enemy of the like is looked for.</summary>
    private const int ShipsToMatch = 2 * 5;

    /// <summary>The enemy is a stronger guild mostly, whose port guards its strongholds better: so fewer of its fleets sail.</summary>
    private const int FairPercent = 88;

    private const int ShareMail = 17302;
    private const int BegunMail = 17303;

    public void AddTo(Routes routes) => routes.Dues.Add(Settle);

    private static void Settle(Request request)
    {
        var guild = request.Server.Guilds.Of(request.Player);
        var war = guild == null ? null : new WarState(guild);
        if (war != null)
        {
            CatchUp(request, war);
            // Whoever comes when it is over only hears how it ended.
            if (war.IsOn && war.Tell(request.Player.Id))
                Mailbox.Notify(request, request.Player, BegunMail, war.EnemyName);
        }
        WarPay.Settle(request, war);
        PlayerFleets.Settle(request, war);
    }

    /// <summary>Fleets go with their owner: if he comes back, their ships may have other tasks.</summary>
    public static void Leave(Request request, Guild guild, int member)
    {
        var war = new WarState(guild);
        var course = new WarCourse(request, war);
        foreach (var fleet in war.Fleets)
            if (fleet.Uid == member)
                course.Dismiss(fleet);
        if (WarPay.Leave(request.Server, war, member) is > 0 and var coins)
            course.Tell(member, ShareMail, $"{coins}");
        PlayerFleets.Forget(war, member);
        WarReports.Forget(war, member);
        course.News.Send();
    }

    internal static void CatchUp(Request request, WarState war)
    {
        var now = ServerTime.Now;
        var course = new WarCourse(request, war);
        foreach (var fleet in war.Fleets)
            if (fleet.IsPlayed && !war.Guild.Has(fleet.Uid))
                course.Dismiss(fleet);
        course.Run(now);
        if (Begin(request.Server, war, now))
        {
            course.News.Stir();
            course.Run(now);
        }
        course.News.Send();
    }

    /// <summary>Begins this week's war; false when it has begun already or comes too late.</summary>
    private static bool Begin(GameServer server, WarState war, long now)
    {
        var monday = ServerDay.MondayOf(ServerDay.Of(now));
        if (war.Week == monday.DayNumber || war.IsOn)
            return false;
        war.Week = monday.DayNumber;
        // Whoever comes later in the week has a day to prepare.
        var played = ServerDay.Of(JsonUtil.GetInt64(war.Guild.State, "played", now));
        var first = monday.AddDays(FirstDay);
        var begin = played >= monday && played.AddDays(1) > first ? played.AddDays(1) : first;
        return begin < monday.AddDays(LastDay)
            && FindEnemy(server, war) is { } enemy
            && Begin(
                server,
                war,
                enemy,
                ServerDay.BeginOf(begin),
                ServerDay.BeginOf(monday.AddDays(LastDay))
            );
    }

    internal static bool Begin(GameServer server, WarState war, Guild enemy, long begin, long until)
    {
        war.Reset();
        WarPay.Clear(war);
        (war.EnemyId, war.EnemyName) = (enemy.Id, enemy.Name);
        (war.Begin, war.Until, war.Decided) = (begin, until, 0);
        (war.IsOn, war.IsAnnounced, war.Winner) = (true, false, WarSide.Nobody);
        var own = 0L;
        foreach (var member in war.Guild.Members)
            if (server.Captains.Find(member.Id) is { } captain)
            {
                war.AddFleet(member.Id, 1, WarSide.Own).Rest(WarMap.Capital);
                own += PowerOf(server, captain);
            }
            else
                own += PowerOf(member.Person.Port);
        Match(server, war, enemy, own * FairPercent / 100);
        return true;
    }

    /// <summary>
    /// The nearest in power of those who can make a match, but not the last one again: captains can stay at home, but none can come in
    /// addition.
    /// </summary>
    internal static Guild? FindEnemy(GameServer server, WarState war)
    {
        var power = war.Guild.Power;
        return server
            .Guilds.All.Where(guild =>
                guild.Id != war.Guild.Id && guild.Id != war.EnemyId && !guild.IsPlayed
            )
            .MinBy(guild => (guild.Power < power, Math.Abs(guild.Power - power)));
    }

    /// <summary>
    /// Of the enemy's captains only as many sail as make a match, those first who are like the own members: a few strong fleets
    /// can't be everywhere.
    /// </summary>
    private static void Match(GameServer server, WarState war, Guild enemy, long power)
    {
        var usual = power / war.Guild.Count;
        var left = power;
        foreach (
            var (id, strength) in enemy
                .Members.Select(member => server.Captains.Find(member.Id))
                .OfType<Captain>()
                .Select(captain => (captain.Id, PowerOf(server, captain)))
                .OrderBy(captain => Math.Abs(captain.Item2 - usual))
        )
            // One more as long as that brings both sides closer.
            if (left == power || strength < 2 * left)
            {
                war.AddFleet(id, 1, WarSide.Enemy).Rest(WarMap.EnemyCapital);
                left -= strength;
            }
    }

    private static long PowerOf(GameServer server, Captain captain) =>
        server.WarShips.OfCaptain(captain).Sum(ship => (long)ship.Power);

    private static long PowerOf(Player player) =>
        player["ship"]
            ["ship_list"]
            .Elements()
            .Select(ship => JsonUtil.GetInt64(ship, "fight_power", 0))
            .OrderDescending()
            .Take(ShipsToMatch)
            .Sum();
}
