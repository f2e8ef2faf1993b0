using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.Chance.Weeks;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>
/// Finds by chance what Anna has to say so that a route accepts it and much comes of it, and what she has to do first where it takes
/// more than one order.
/// </summary>
internal sealed partial class WordSearch
{
    private const int Tries = 8;
    private const int TriesOnTheWay = 12;
    private const int Walks = 60;
    private const int Steps = 150;
    private const int Day = 86400;

    /// <summary>The outcome of what was accepted and changed nothing.</summary>
    private const string Nothing = "nothing";

    private readonly GrownPlayers world;
    private readonly Random random = new(1);
    private readonly Hints hints;
    private readonly Dictionary<string, JsonData> told = [];
    private readonly Dictionary<string, List<(HashSet<string> Outcome, Errand Errand)>> found = [];
    private readonly List<Saying> trail = [];
    private GameServer server;
    private Records? records;

    public WordSearch(GrownPlayers world)
    {
        this.world = world;
        server = world.Open();
        hints = new Hints(random, server.Tables, new Luck());
    }

    public IEnumerable<Errand> Find(IReadOnlyList<string> routes)
    {
        foreach (var route in routes)
        {
            Begin();
            for (var tries = 0; tries < Tries; tries++)
                if (Try(route, TriesOnTheWay))
                    Begin();
            File.AppendAllText("/tmp/progress.txt", $"{DateTime.Now:T} {route} {found.GetValueOrDefault(route)?.Count}\n");
        }
        var changes = server.Routes.AllChanges.ToList();
        for (var walks = 0; walks < Walks; walks++)
        {
            var wanted = routes.Where(IsWanted).ToList();
            if (wanted.Count == 0)
                break;
            File.AppendAllText("/tmp/progress.txt", $"{DateTime.Now:T} {walks} {wanted.Count}\n");
            Begin();
            for (var steps = 0; steps < Steps; steps++)
                if (random.Next(8) == 0)
                    Wait();
                else
                    Try(Choose(random.Next(2) == 0 ? wanted : changes), TriesOnTheWay);
        }
        File.WriteAllLines("/tmp/raw.txt", found.Values.SelectMany(Select).Select(e => $"{e}"));
        File.AppendAllText("/tmp/progress.txt", string.Join(" ", routes.Where(IsWanted)) + "\n");
        return found.Values.SelectMany(Select).Select(Shorten);
    }

    private bool IsWanted(string route) =>
        !found.TryGetValue(route, out var known)
        || server.Routes.AllChanges.Contains(route)
            && known.TrueForAll(each => each.Outcome.Contains(Nothing));

    /// <summary>The one of which most comes, and another one that has the most to add.</summary>
    private static IEnumerable<Errand> Select(
        List<(HashSet<string> Outcome, Errand Errand)> choices
    )
    {
        var first = choices.MaxBy(each => each.Outcome.Count);
        yield return first.Errand;
        var second = choices.MaxBy(each => each.Outcome.Except(first.Outcome).Count());
        if (second.Outcome.Except(first.Outcome).Any())
            yield return second.Errand;
    }

    /// <summary>Who has begun something mostly goes on with it.</summary>
    private string Choose(List<string> routes)
    {
        var former = hints.Former?.Route ?? "";
        var near = routes.FindAll(each =>
            each.StartsWith(former[..(former.LastIndexOf('.') + 1)], StringComparison.Ordinal)
        );
        return hints.Any(near.Count > 0 && random.Next(2) == 0 ? near : routes);
    }

    private void Begin()
    {
        server = world.Open();
        trail.Clear();
        LookAround();
    }

    /// <summary>Mostly until something ends.</summary>
    private void Wait()
    {
        var ends = Times().Where(time => time > ServerTime.Now && time < ServerTime.Now + Day).ToList();
        var seconds =
            ends.Count > 0 && random.Next(4) > 0 ? hints.Any(ends) - ServerTime.Now : random.Next(Day);
        world.Wait(seconds);
        trail.Add(Saying.Wait((int)seconds));
        LookAround();
    }

    private IEnumerable<long> Times() =>
        LongNumber().Matches(Anna.State.ToJson()).Select(number => long.Parse(number.Value));

    private Player Anna => server.Players.Get(GrownPlayers.Anna);

    private bool Try(string route, int tries)
    {
        var order = new Order(route, hints, random);
        for (; tries > 0; tries--)
        {
            var saying = new Saying(route, order.Body);
            var (reply, outcome) = Give(saying);
            order.Learn(outcome.Count > 0);
            if (reply.Result is { Count: > 0 } result)
                hints.Hear(route, told[route] = result);
            if (outcome.Count > 0)
            {
                var isNothing = outcome.Contains(Nothing);
                if (!found.TryGetValue(route, out var known))
                    found.Add(route, known = []);
                // What an order says is made up as it is asked for; this stays.
                var errand = Errand.Parse($"{new Errand(saying, trail)}");
                if (known.Count == 0 || trail.Count <= known[0].Errand.First.Count)
                    known.Add((outcome, errand));
                if (isNothing)
                    continue;
                trail.Add(errand.Order);
                hints.Former = order;
                LookAround();
                return true;
            }
            order =
                random.Next(4) > 0 && order.Body.Count > 0
                    ? order.Otherwise()
                    : new Order(route, hints, random);
        }
        return false;
    }

    /// <summary>In which ways something has changed; for a query, what it tells. None for a refusal.</summary>
    private (Reply Reply, HashSet<string> Outcome) Give(Saying saying)
    {
        var before = records ?? new Records(server);
        var (reply, heard) = Counter.Say(server, GrownPlayers.Anna, saying);
        // A refusal leaves no trace.
        records = reply.IsOk ? new Records(server) : before;
        if (!reply.IsOk)
            return (reply, []);
        var lines = before
            .Until(records)
            .Select(each => $"{each.Thing}.{each.Change}")
            .Concat(heard.Select(each => $"{each["route"]}"))
            .Concat(reply.Result!.Members.Where(each => each.Value.Count > 0).Select(each => each.Key));
        return (reply, [.. lines.Select(Generalise).DefaultIfEmpty(Nothing)]);
    }

    /// <summary>What has changed, and whether it is more now or less, whoever it is.</summary>
    private static string Generalise(string line)
    {
        var values = line.Split(" → ");
        var isMore =
            values.Length > 1
            && (long.TryParse(values[1], out var now) ? now : values[1].Length)
                > (long.TryParse(values[0][(values[0].LastIndexOf(' ') + 1)..], out var old) ? old : 0);
        return Word().Replace(values[0], "") + (isMore ? "+" : "");
    }

    private void LookAround()
    {
        GrownPlayers.Settle(server);
        records = null;
        hints.Forget();
        hints.See(Anna.State);
        if (server.Guilds.Of(Anna) is { } guild)
            hints.See(guild.State, "union");
        foreach (var (route, answer) in told)
            hints.Hear(route, answer);
    }

    /// <summary>Leaves out whatever it goes without, half of it at first and single orders at last.</summary>
    private Errand Shorten(Errand errand)
    {
        for (var size = errand.First.Count; size > 0; size /= 2)
            for (var at = errand.First.Count - size; at >= 0; at -= size)
            {
                var less = errand with
                {
                    First = [.. errand.First.Take(at), .. errand.First.Skip(at + size)],
                };
                server = world.Open(less.First);
                records = null;
                if (Give(less.Order).Outcome is { Count: > 0 } outcome && !outcome.Contains(Nothing))
                    errand = less;
            }
        return errand;
    }

    [GeneratedRegex(@"\d{10}")]
    private static partial Regex LongNumber();

    /// <summary>Ids and values.</summary>
    [GeneratedRegex(@"\[\d+\]| .*")]
    private static partial Regex Word();
}
