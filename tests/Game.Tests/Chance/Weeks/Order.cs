using Saltmere.Core.Json;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>Something that a player asks of the server. What it says is made up at the moment when the server wants to know it.</summary>
internal sealed class Order
{
    private const string List = "_list";
    private const int MostInList = 6;

    /// <summary>What it counts that the server went on to ask for something else.</summary>
    private const double Passed = 0.2;

    private const string Values = "values";
    private const string Map = "map";
    private static readonly string[] forms = [Values, Values, Values, Map, "things"];

    private readonly Hints hints;
    private readonly Random random;
    private readonly JsonData known = new();
    private readonly HashSet<(string Name, string Place)> choices = [];

    /// <param name="known">What it says in any case.</param>
    /// <param name="subject">What it may be about; else the same as what went well last.</param>
    public Order(
        string route,
        Hints hints,
        Random random,
        IEnumerable<KeyValuePair<string, JsonData>>? known = null,
        JsonData? subject = null
    )
    {
        (Route, this.hints, this.random) = (route, hints, random);
        foreach (var (name, value) in known ?? [])
            this.known[name] = value;
        Subject = random.Next(2) == 0 ? subject ?? hints.Former?.Subject : null;
        Body = Describe(Subject, isWhole: true);
    }

    public string Route { get; }

    public JsonData Body { get; }

    /// <summary>The thing that it is about.</summary>
    public JsonData? Subject { get; private set; }

    /// <summary>Whether it has words, lists or long numbers where the server may look for others, as no client of ours does.</summary>
    public bool IsOfGuessedKind { get; private set; }

    public override string ToString() => $"{Route} {Body.ToJson()}";

    /// <summary>One like it, once it was refused. The server asks for one thing after the other, so it was the last one that it didn't like.</summary>
    public Order Otherwise() => After(Body.Members.SkipLast(1));

    /// <summary>The same once more; only what the server didn't ask for yet is still to be made up.</summary>
    public Order Again() => After(Body.Members);

    /// <summary>The same about what comes next: the fourth stage after the third, or one more.</summary>
    public Order Further()
    {
        var raised = random.Next(Math.Max(1, Body.Count));
        return After(
            Body.Members.Select(
                (member, at) =>
                    at == raised && member.Value.Kind == JsonKind.Integer
                        ? new(member.Key, member.Value.ToInt64() + 1)
                        : member
            )
        );
    }

    /// <summary>Remembers what was of use, and what wasn't.</summary>
    public void Learn(bool isAccepted)
    {
        var last = Body.Members.LastOrDefault().Key ?? "";
        foreach (var (name, place) in choices)
            hints.Learn(
                Route,
                name,
                place,
                isAccepted ? 1
                    : last.StartsWith(name, StringComparison.Ordinal) ? 0
                    : Passed
            );
    }

    private Order After(IEnumerable<KeyValuePair<string, JsonData>> known) =>
        new(Route, hints, random, known, Subject) { IsOfGuessedKind = IsOfGuessedKind };

    /// <summary>Mostly it is about one thing, and what else it says of that is true.</summary>
    private JsonData Describe(JsonData? subject, bool isWhole = false)
    {
        return JsonData.NewObject(name =>
        {
            if (known[name] is { } accepted)
                return accepted;
            if (name.EndsWith(List, StringComparison.Ordinal))
                return DescribeAll(name[..^List.Length], subject);
            if (hints.Tell(subject, name) is { } own && random.Next(4) > 0)
                return own;
            if (random.Next(4) == 0 && hints.Recall(name) is { } same)
                return same;
            var (value, thing) = Choose(name, 1).Single();
            subject ??= thing;
            if (isWhole)
                Subject = subject;
            // Often the next one is due: the wave after the last that was beaten.
            return value.Kind == JsonKind.Integer && random.Next(8) == 0
                ? value.ToInt64() + 1
                : value;
        });
    }

    private JsonData DescribeAll(string name, JsonData? subject)
    {
        var form = hints.Choose(Route, name, forms);
        choices.Add((name, form));
        IsOfGuessedKind = true;
        if (form == Map)
            return Describe(null);
        var chosen = Choose(name, random.Next(1 + random.Next(MostInList + 1)), subject);
        return JsonData.NewArray(
            chosen.Select(each => form == Values ? each.Value : Describe(each.Thing))
        );
    }

    private List<(JsonData Value, JsonData? Thing)> Choose(
        string name,
        int count,
        JsonData? like = null
    )
    {
        var place = hints.FindPlace(Route, name);
        choices.Add((name, place));
        var chosen = hints.Take(place, count, like).ToList();
        IsOfGuessedKind |= chosen.Exists(each =>
            each.Value.Kind != JsonKind.Integer || each.Value.ToInt64() > int.MaxValue
        );
        return chosen;
    }
}
