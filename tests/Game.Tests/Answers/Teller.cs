using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>Tells in a few lines what a server answers to an order of Anna's, whom it refuses the same, and what has changed.</summary>
internal sealed class Teller(GrownPlayers world)
{
    private const int MostLines = 8;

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
        if (told.Count > 0)
            yield return $"    hears {string.Join(", ", told.CountBy(news => $"{news["route"]}").Select(Count))}";
        if (changes.Count == 0)
        {
            world.IsUntouched = errand.First.Count == 0 && !errand.Order.IsMessage;
            yield break;
        }
        foreach (var line in Shorten(changes))
            yield return line;
        var refusals = new List<string>();
        Refuse("again", Counter.Say(server, GrownPlayers.Anna, errand.Order).Reply);
        Refuse("Cleo", Counter.Say(server, GrownPlayers.Cleo, errand.Order).Reply);
        if (changes.Exists(change => change.Thing == "role"))
            Refuse("without money", AskPoor(errand));
        if (refusals.Count > 0)
            yield return $"    refused {string.Join("; ", refusals)}";
        if (after.NextTime(before) is { } end)
            foreach (var line in Await(errand, end, changes))
                yield return line;

        void Refuse(string whom, Reply answer)
        {
            if (!answer.IsOk)
                refusals.Add($"{whom}: {Describe(answer)}");
        }
    }

    public static IEnumerable<string> Shorten(IEnumerable<Difference> changes, int most = MostLines)
    {
        var lines = Difference.Tell(changes).Select(line => $"    {line}").ToList();
        return lines.Count > most
            ? lines.Take(most).Append($"    … {lines.Count - most} more")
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
