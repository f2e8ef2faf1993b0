using Saltmere.Core.Json;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>
/// Tells in a few lines what a server answers to an order of Anna's and what has changed, then whom it refuses the same, and what it
/// makes of other words.
/// </summary>
internal sealed class Teller(GrownPlayers world)
{
    private const int MostLines = 8;

    /// <summary>More than anybody has.</summary>
    private const int TooMuch = 10_000_000;

    private static readonly string[] purse =
    [
        "gold",
        "oil",
        "steel",
        "aluminum",
        "diamond",
        "medal",
        "material",
        "ticket",
        "union_coin",
    ];

    /// <summary>Before any order.</summary>
    private Records? fresh;

    public IEnumerable<string> Tell(Errand errand)
    {
        var server = world.Open(errand.First);
        var before = errand.First.Count == 0 ? fresh ??= new Records(server) : new Records(server);
        var (reply, told) = Counter.Say(server, GrownPlayers.Anna, errand.Order);
        var after = new Records(server);
        var changes = before.Until(after).ToList();
        yield return $"{errand}";
        if (!reply.IsOk || reply.Result!.Count > 0)
            yield return $"    {Describe(reply)}";
        if (errand.Order.IsMessage)
            foreach (var news in told)
                yield return $"    hears {news["route"]} {(news["body"] is { } body ? Brief.Tell(body) : Brief.Sum(news))}";
        else if (told.Count > 0)
            yield return $"    hears {string.Join(", ", told.CountBy(news => $"{news["route"]}").Select(Count))} {Brief.Sum(told)}";
        foreach (var line in Shorten(changes))
            yield return line;
        world.IsUntouched =
            errand.First.Count == 0 && changes.Count == 0 && !errand.Order.IsMessage;
        if (errand.Order.IsSinking)
            yield break;
        if (changes.Count > 0)
        {
            List<(string Whom, Reply Reply)> others = [("again", Ask(GrownPlayers.Anna))];
            if (errand.Order.Route.StartsWith("union."))
                others.Add(("Ben", Ask(GrownPlayers.Ben)));
            others.Add(("Cleo", Ask(GrownPlayers.Cleo)));
            if (
                changes.Exists(change =>
                    change.Thing == "role" && purse.Any(change.Change.StartsWith)
                )
            )
                others.Add(("without money", AskPoor(errand)));
            var refusals = others
                .Where(other => !other.Reply.IsOk)
                .GroupBy(other => Describe(other.Reply), other => other.Whom)
                .Select(alike => $"{string.Join(", ", alike)}: {alike.Key}")
                .ToList();
            if (refusals.Count > 0)
                yield return $"    refused {string.Join("; ", refusals)}";
        }
        foreach (var line in Vary(errand, before))
            yield return line;
        if (changes.Count > 0 && after.NextTime(before) is { } end)
            foreach (var line in Await(errand, end, changes))
                yield return line;

        Reply Ask(int player) => Counter.Say(server, player, errand.Order).Reply;
    }

    public static IEnumerable<string> Shorten(IEnumerable<Difference> changes, int most = MostLines)
    {
        var lines = Difference.Tell(changes).Select(line => $"    {line}").ToList();
        return lines.Count > most
            ? lines
                .Take(most)
                .Append($"    … {lines.Count - most} more {Brief.Sum(lines.Skip(most))}")
            : lines;
    }

    private Reply AskPoor(Errand errand)
    {
        var server = world.Open(errand.First);
        var role = server.Players.Get(GrownPlayers.Anna)["role"];
        foreach (var name in purse)
            role[name] = 0;
        return Counter.Say(server, GrownPlayers.Anna, errand.Order).Reply;
    }

    /// <summary>What comes of the same order with one word changed, a line for each, until one is accepted.</summary>
    private IEnumerable<string> Vary(Errand errand, Records before)
    {
        GameServer? server = null;
        foreach (var (name, word) in errand.Order.Body.Members)
        {
            var outcomes = new List<(string Word, string Outcome)>();
            foreach (var other in Others(word))
            {
                server ??= world.Open(errand.First);
                var body = JsonData.Parse(errand.Order.Body.ToJson());
                body[name] = other;
                var (reply, told) = Counter.Say(
                    server,
                    GrownPlayers.Anna,
                    errand.Order with
                    {
                        Body = body,
                    }
                );
                outcomes.Add((Brief.Tell(other), Outcome(reply, told, server)));
                if (!reply.IsOk)
                    continue;
                server = null;
                break;
            }
            if (outcomes.Count > 0)
                yield return $"    {name} {string.Join("; ", outcomes.GroupBy(each => each.Outcome, each => each.Word).Select(alike => $"{string.Join(", ", alike)}: {alike.Key}"))}";
        }
        world.IsUntouched = server != null && errand.First.Count == 0;

        string Outcome(Reply reply, List<JsonData> told, GameServer at) =>
            reply.IsOk
                ? $"ok {Brief.Sum([Describe(reply), .. told, .. before.Until(new Records(at))])}"
                : Describe(reply);
    }

    /// <summary>What somebody might say in place of a word: too little, too much, the next; nothing, or a part; the same twice.</summary>
    private static IEnumerable<JsonData> Others(JsonData word) =>
        word.Kind switch
        {
            JsonKind.Integer => [-1, TooMuch, word.ToInt64() + 1],
            JsonKind.Text => ["", $"{word}"[1..]],
            JsonKind.Array =>
            [
                JsonData.NewArray(word.Items.Concat(word.Items)),
                JsonData.NewArray(),
            ],
            _ => [],
        };

    /// <summary>What comes of it by itself once its time is over: all that would be otherwise without the order.</summary>
    private IEnumerable<string> Await(Errand errand, long end, List<Difference> known)
    {
        var wait = Saying.Wait((int)(end - ServerTime.Now) + 1);
        var without = new Records(world.Open([.. errand.First, wait]));
        var with = new Records(world.Open([.. errand.First, errand.Order, wait]));
        var later = without.Until(with).Except(known).ToList();
        return later.Count == 0
            ? []
            : Shorten(later).Prepend($"    after {TimeSpan.FromSeconds(wait.Seconds):g}");
    }

    private static string Count(KeyValuePair<string, int> news) =>
        news.Value > 1 ? $"{news.Value}× {news.Key}" : news.Key;

    private static string Describe(Reply reply) =>
        reply.IsOk
            ? Brief.Tell(reply.Result!)
            : $"{(Refusal)reply.Code} {reply.Result?["values"]?.ToJson()}{reply.Error}".TrimEnd();
}
