/*
 * Reports works, guild wars, corps and fleets whose end has passed by more than the allowed delay.
 * FindBroken goes from each player whom the server finds to his own state, then to his guild's
 * state and its war. FindLate searches the states for end times, and IsLate judges all of them
 * alike.
 */
using Saltmere.Core.Json;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>What takes its time is over then, as soon as somebody looks on.</summary>
public sealed class WorksEnd : ServerRule
{
    /// <summary>Clients ping every ten seconds, and that brings them what is due.</summary>
    private const int Patience = 30;

    protected override IEnumerable<string> FindBroken(GameServer server)
    {
        // A guild is looked at once for each such player in it, so the same late work can be
        // reported several times.
        foreach (var player in server.Players.All.Where(each => server.Find(each.Id) != null))
        {
            foreach (var work in FindLate(player.State, ""))
                yield return $"player {player.Id}: {work}";
            if (server.Guilds.Of(player) is not { } guild)
                continue;
            foreach (var work in FindLate(guild.State, ""))
                yield return $"guild {guild.Id}: {work}";
            var war = new WarState(guild);
            if (war.IsOn && IsLate(war.Until))
                yield return $"guild {guild.Id}: its war goes on since {war.Until}";
            foreach (var corps in war.Corps.Where(corps => IsLate(corps.End)))
                yield return $"guild {guild.Id}: a corps is late, status {corps.Status}";
            foreach (var fleet in war.Fleets.Where(fleet => IsLate(fleet.End)))
                yield return $"guild {guild.Id}: a fleet is late, status {fleet.Status}";
        }
    }

    /// <summary>
    /// Goes down through the whole tree. Member names make up the path but places in an array
    /// don't, so two late items of one list are told apart only by their times.
    /// </summary>
    private static IEnumerable<string> FindLate(JsonData data, string path)
    {
        if (data.IsArray)
            return data.Items.SelectMany(item => FindLate(item, path));
        return data.Members.SelectMany(member =>
            member.Key is "up_end_time" or "repair_end_time"
                ? IsLate(member.Value.ToInt64())
                    ? [$"{path} since {member.Value}"]
                    : []
                : FindLate(member.Value, $"{path} {member.Key}")
        );
    }

    /// <summary>
    /// An end of 0 means that nothing is under way. When it is 1000 now, 969 is late and 970 isn't
    /// yet.
    /// </summary>
    private static bool IsLate(long end) => end != 0 && end < ServerTime.Now - Patience;
}
