using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>What is built, researched or improved takes as long as a window has told him who begins it.</summary>
internal sealed class TimesAreSeen : PlayRule
{
    /// <summary>Seconds that an order may be under way.</summary>
    private const double Longest = 60;

    /// <summary>Where the server keeps works that players begin.</summary>
    private static readonly string[] features = ["building", "technology_info", "skill_list"];

    private readonly Queue<(double Time, List<string> Texts)> seen = new();
    private Dictionary<string, long> works = [];

    public override void BeforeAct(WholeGame game)
    {
        // Nothing has changed since he looked after his last act.
        if (seen.LastOrDefault().Time == Clock.Now)
            return;
        seen.Enqueue(
            (
                Clock.Now,
                [
                    .. game
                        .Core.World.FindAll<Label>()
                        .Select(label => label.Text)
                        .Where(text => text.Any(char.IsDigit)),
                ]
            )
        );
    }

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        var seconds = (int)(Clock.Now - seen.LastOrDefault().Time) + 1;
        BeforeAct(game);
        while (seen.Peek().Time < Clock.Now - Longest)
            seen.Dequeue();
        var before = works;
        works = [];
        foreach (var feature in features)
            if (FindPlayer(game) is { } player)
                Find(feature, player[feature]);
        // Nothing is known of him before his login.
        if (before.Count == 0)
            yield break;
        foreach (var (work, end) in works)
            if (
                end > Math.Max(before.GetValueOrDefault(work), ServerTime.Now)
                && !IsSeen((int)(end - ServerTime.Now), seconds)
            )
                yield return $"{work}: {end - ServerTime.Now} s unseen";
    }

    private void Find(string name, JsonData data)
    {
        if (data.IsArray)
            foreach (var item in data.Items)
                Find($"{name} {NothingIsLost.IdOf(item)}", item);
        else if (data.Kind == JsonKind.Object)
            foreach (var (member, value) in data.Members)
                if (member == "up_end_time")
                    works[$"{name} {member}"] = value.ToInt64();
                else
                    Find($"{name} {member}", value);
    }

    /// <param name="left">Seconds until it ends.</param>
    /// <param name="since">Seconds since which it may have begun.</param>
    private bool IsSeen(int left, int since)
    {
        var times = Enumerable
            .Range(left - 1, since + 2)
            .Select(Timestamp.TimeToString)
            .Distinct()
            .ToList();
        return seen.Any(sight => sight.Texts.Exists(text => times.Exists(text.Contains)));
    }
}
