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

    /// <summary>Seconds that are over before anybody asks for them, as in the first lessons.</summary>
    private const int Moment = 10;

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
        var before = works;
        works = [];
        foreach (var feature in features)
            if (FindPlayer(game) is { } player)
                Find(feature, player[feature]);
        // Now the window counts the true time down.
        var unseen = works
            .Where(work =>
                work.Value > Math.Max(before.GetValueOrDefault(work.Key), ServerTime.Now + Moment)
            )
            .Select(work => (work.Key, Left: (int)(work.Value - ServerTime.Now)))
            .Where(work => !IsSeen(work.Left))
            .ToList();
        BeforeAct(game);
        while (seen.Peek().Time < Clock.Now - Longest)
            seen.Dequeue();
        // Nothing was known of him before his login.
        return before.Count == 0 ? [] : unseen.Select(work => $"{work.Key}: {work.Left} s unseen");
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

    /// <param name="left">Seconds until it ends. It may have begun at any time of the last act.</param>
    private bool IsSeen(int left)
    {
        var act = (int)(Clock.Now - seen.LastOrDefault().Time);
        var times = Enumerable
            .Range(left - 1, act + 3)
            .Select(Timestamp.TimeToString)
            .Distinct()
            .ToList();
        return seen.Any(sight => sight.Texts.Exists(text => times.Exists(text.Contains)));
    }
}
