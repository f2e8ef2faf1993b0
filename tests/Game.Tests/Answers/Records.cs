/*
 * Keeps the state of the players and the guild file as JSON text, so that two moments of a server
 * can be compared. Until pairs two records by position and has Difference.Find look into those
 * whose text differs; OwnUntil narrows that down, and NextTime searches the same text for times.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>All that a server keeps at one moment.</summary>
internal sealed partial class Records(GameServer server)
{
    private const int Month = 30 * 86400;

    /// <summary>
    /// Being text, it stays as it was when the server goes on. The label is empty for Anna and the
    /// guilds and "nick: " for others, and OwnUntil tells them apart by that colon.
    /// </summary>
    private readonly List<(string Of, string State)> all =
    [
        .. server.Players.All.Select(player =>
            (
                player.Id == GrownPlayers.Anna ? "" : $"{player["role"]["nick"]}: ",
                player.State.ToJson()
            )
        ),
        ("", server.Guilds.File.Content.ToJson()),
    ];

    /// <summary>When the first thing comes due that wasn't there before.</summary>
    public long? NextTime(Records before)
    {
        var known = before.Times().ToHashSet();
        // The cast to long? makes the result null when nothing is found, where a plain long would
        // give 0.
        return Times()
            .Where(time =>
                time > ServerTime.Now && time < ServerTime.Now + Month && !known.Contains(time)
            )
            .Order()
            .Select(time => (long?)time)
            .FirstOrDefault();
    }

    private IEnumerable<long> Times() =>
        all.SelectMany(record => Time().Matches(record.State))
            .Select(time => long.Parse(time.ValueSpan, CultureInfo.InvariantCulture));

    /// <summary>
    /// Exactly ten digits, as seconds since 1970 have them today; longer numbers don't match in
    /// part. Other ten-digit numbers match too, and NextTime drops those outside the coming 30
    /// days.
    /// </summary>
    [GeneratedRegex(@"(?<!\d)\d{10}(?!\d)")]
    private static partial Regex Time();

    /// <summary>What differs later of Anna's and her guild's things.</summary>
    public IEnumerable<Difference> OwnUntil(Records later) =>
        Until(later).Where(each => !each.Thing.Contains(": "));

    /// <summary>What differs later.</summary>
    public IEnumerable<Difference> Until(Records later) =>
        from pair in all.Zip(later.all)
        where pair.First.State != pair.Second.State
        from difference in Difference.Find(
            JsonData.Parse(pair.First.State),
            JsonData.Parse(pair.Second.State)
        )
        select difference with
        {
            Thing = pair.First.Of + difference.Thing,
        };
}
