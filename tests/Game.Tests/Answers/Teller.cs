/*
 * Plays one errand on a server and describes the outcome in lines for the kept answers. Tell opens
 * a server on which the errand's first sayings have been said, gives the order, and compares the
 * Records before and after it. Refuse, Vary and Await then add what happens to others, with other
 * words, and after time has passed. Refuse starts on the server that has just carried out the
 * order; the trials without money or room, Vary and Await get theirs from world.Open.
 */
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

    /// <summary>
    /// Members of "role" that AskPoor sets to 0. A change in "role" that starts with one of these
    /// names is what calls for that trial.
    /// </summary>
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
        var (first, order) = (errand.First, errand.Order);
        var server = world.Open(first);
        // With nothing said first the starting state is the same for each errand, so one record of
        // it is taken and used again.
        var before = first.Count == 0 ? fresh ??= new Records(server) : new Records(server);
        var (reply, told) = Counter.Say(server, GrownPlayers.Anna, order);
        // Taken before Refuse gives further orders on this server, or their effects would be told
        // as those of the order.
        var after = new Records(server);
        var changes = before.Until(after).ToList();
        // Tells the world whether this server is still as it was opened. Finding no difference is
        // not enough: messages and routes listed in AllChanges count as touching it regardless.
        world.IsUntouched =
            first.Count == 0
            && changes.Count == 0
            && !order.IsMessage
            && !server.Routes.AllChanges.Contains(order.Route);
        List<string> lines = [$"{errand}", .. Tell(order, reply, told), .. Shorten(changes)];
        if (order.IsSinking)
            return lines;
        // Null when the order brought no new time within the next 30 days; then there is nothing
        // to wait for.
        var end = after.NextTime(before);
        if (!order.IsMessage)
            lines.AddRange(Refuse(errand, server, changes));
        lines.AddRange(Vary(errand, before));
        if (changes.Count > 0 && end != null)
            lines.AddRange(Await(errand, end.Value, changes));
        return lines;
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

    private static IEnumerable<string> Tell(Saying order, Reply reply, List<JsonData> told)
    {
        // An accepted order with an empty result gets no line.
        if (!reply.IsOk || reply.Result!.Count > 0)
            yield return $"    {Describe(reply)}";
        // News is all there is to see of a message, so each piece is told in full. For an order
        // the news is only counted by route, with one sum over all of it.
        if (order.IsMessage)
            foreach (var news in told)
                yield return $"    hears {news["route"]} {(news["body"] is { } body ? Brief.Tell(body) : Brief.Sum(news))}";
        else if (told.Count > 0)
            yield return $"    hears {string.Join(", ", told.CountBy(news => $"{news["route"]}").Select(Count))} {Brief.Sum(told)}";
    }

    /// <summary>Whom the server refuses the same, and why.</summary>
    private IEnumerable<string> Refuse(Errand errand, GameServer server, List<Difference> changes)
    {
        // The orders are given in the sequence Cleo, Anna, Ben on the same server, each after what
        // the one before did. Inserting at the front makes the list read Ben, again, Cleo.
        List<(string Whom, Reply Reply)> others = [("Cleo", Ask(GrownPlayers.Cleo))];
        if (changes.Count > 0)
            others.Insert(0, ("again", Ask(GrownPlayers.Anna)));
        if (errand.Order.Route.StartsWith("union."))
            others.Insert(0, ("Ben", Ask(GrownPlayers.Ben)));
        if (changes.Exists(each => each.Thing == "role" && purse.Any(each.Change.StartsWith)))
            others.Add(("without money", AskPoor(errand)));
        // A change that starts with '+' in one of these lists stands for a new ship or gun, which
        // needs room.
        if (
            changes.Exists(each =>
                each.Thing is "ship.ship_list" or "bag.gun_list" && each.Change[0] == '+'
            )
        )
            others.Add(("without room", AskFull(errand)));
        // Only refusals are told; whoever is accepted drops out without a word.
        others.RemoveAll(other => other.Reply.IsOk);
        return others.Count > 0
            ? [$"    refused {Group(others.Select(other => (Describe(other.Reply), other.Whom)))}"]
            : [];

        Reply Ask(int player) => Counter.Say(server, player, errand.Order).Reply;
    }

    private Reply AskPoor(Errand errand)
    {
        // A server of its own, so that the money is there for the first sayings and gone just
        // before the order.
        var server = world.Open(errand.First);
        var role = server.Players.Get(GrownPlayers.Anna)["role"];
        foreach (var name in purse)
            role[name] = 0;
        return Counter.Say(server, GrownPlayers.Anna, errand.Order).Reply;
    }

    /// <summary>The same where the last berth and the last place in the bag are taken.</summary>
    private Reply AskFull(Errand errand)
    {
        var server = world.Open(errand.First);
        var player = server.Players.Get(GrownPlayers.Anna);
        // With 40 berths and 37 ships, 3 copies are added. Where the room is used up already the
        // count is 0 or less and Fill adds nothing.
        Fill(
            Inventory.Ship,
            BagRoom.CountBerths(server.Tables, player) - player["ship"]["ship_list"]!.Count
        );
        Fill(Inventory.Gun, BagRoom.Count(server.Tables, player) - BagRoom.CountThings(player));
        return Counter.Say(server, GrownPlayers.Anna, errand.Order).Reply;

        void Fill(Kind kind, int count)
        {
            var things = player[kind.Feature][kind.List]!;
            // Counting up from -count gives each copy an id of its own: -3, -2, -1 for three.
            for (var id = -count; id < 0; id++)
            {
                // Going through text makes a real copy, so the new id doesn't end up on the first
                // thing. The list must hold at least one thing to copy.
                var thing = JsonData.Parse(things[0]!.ToJson());
                thing[kind.Id] = id;
                things.Add(thing);
            }
        }
    }

    /// <summary>What comes of the same order with one word changed, a line for each, until one is accepted.</summary>
    private IEnumerable<string> Vary(Errand errand, Records before)
    {
        // Opened only when a word has a variant to try, and kept across refused ones. It is let go
        // after an accepted order that changed something, so that the next word starts from the
        // same state again.
        GameServer? server = null;
        foreach (var (name, word) in errand.Order.Body.Members)
        {
            var outcomes = new List<(string Outcome, string Word)>();
            foreach (var other in Others(word))
            {
                server ??= world.Open(errand.First);
                // A copy, as the errand's own body must stay whole for the next variant, which
                // again differs in one word only.
                var body = JsonData.Parse(errand.Order.Body.ToJson());
                body[name] = other;
                var order = errand.Order with { Body = body };
                var (reply, told) = Counter.Say(server, GrownPlayers.Anna, order);
                if (!reply.IsOk)
                {
                    // A refusal leads on to the next variant. For the number 5 these are -1,
                    // 10000000 and 6; if the second is accepted, 6 is not tried.
                    outcomes.Add((Describe(reply), Brief.Tell(other)));
                    continue;
                }
                // Compared with the state before the original order, which is where this server
                // started.
                var changes = before.Until(new Records(server)).ToList();
                var sum = Brief.Sum([Describe(reply), .. told, .. changes]);
                outcomes.Add(($"ok {sum}", Brief.Tell(other)));
                if (changes.Count > 0)
                    server = null;
                break;
            }
            if (outcomes.Count > 0)
                yield return $"    {name} {Group(outcomes)}";
        }
        // Runs only once the caller has read the lines to the end, as AddRange does. A server
        // still held here has shown no change.
        world.IsUntouched = server != null && errand.First.Count == 0;
    }

    /// <summary>Such as "-1, 2: NothingThere; 3: ok".</summary>
    private static string Group(IEnumerable<(string Outcome, string Of)> outcomes) =>
        string.Join(
            "; ",
            outcomes
                .GroupBy(each => each.Outcome, each => each.Of)
                .Select(alike => $"{string.Join(", ", alike)}: {alike.Key}")
        );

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
        // One second past the end, so that the thing is surely due: 60 seconds ahead gives a wait
        // of 61. NextTime looks no further than 30 days, so the cast to int can't overflow.
        var wait = Saying.Wait((int)(end - ServerTime.Now) + 1);
        // Both servers go through the same first sayings and the same wait, so what time brings
        // anyway is equal in both and only the order's share differs.
        var without = new Records(world.Open([.. errand.First, wait]));
        var with = new Records(world.Open([.. errand.First, errand.Order, wait]));
        // Leaves out what the order had changed at once, since Tell has told that already.
        var later = without.Until(with).Except(known).ToList();
        return later.Count == 0
            ? []
            : Shorten(later).Prepend($"    after {TimeSpan.FromSeconds(wait.Seconds):g}");
    }

    private static string Count(KeyValuePair<string, int> news) =>
        news.Value > 1 ? $"{news.Value}× {news.Key}" : news.Key;

    /// <summary>
    /// The code is shown by its name in Refusal, followed by the values and the error where the
    /// reply has them; TrimEnd takes off the space when it has neither.
    /// </summary>
    private static string Describe(Reply reply) =>
        reply.IsOk
            ? Brief.Tell(reply.Result!)
            : $"{(Refusal)reply.Code} {reply.Result?["values"]?.ToJson()}{reply.Error}".TrimEnd();
}
