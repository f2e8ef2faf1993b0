using Saltmere.Core.Json;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>Something that a player asks of the server. What it says is made up at the moment when the server wants to know it.</summary>
internal sealed class Order
{
    private const string List = "_list";
    private const int MostInList = 6;

    private const string Values = "values";
    private const string Map = "map";
    private static readonly string[] forms = [Values, Map, "things"];

    private readonly Hints hints;
    private readonly Random random;
    private readonly HashSet<(string Name, string Place)> choices = [];

    public Order(string route, Hints hints, Random random)
    {
        (Route, this.hints, this.random) = (route, hints, random);
        Body = Describe(null);
    }

    public string Route { get; }

    public JsonData Body { get; }

    /// <summary>Whether it has words, lists or long numbers where the server may look for others, as no client of ours does.</summary>
    public bool IsOfGuessedKind { get; private set; }

    public override string ToString() => $"{Route} {Body.ToJson()}";

    /// <inheritdoc cref="Hints.Learn"/>
    public void Learn(double factor)
    {
        foreach (var (name, place) in choices)
            hints.Learn(Route, name, place, factor);
    }

    /// <summary>Mostly it is about one thing, and what else it says of that is true.</summary>
    private JsonData Describe(JsonData? subject)
    {
        return JsonData.NewObject(name =>
        {
            if (name.EndsWith(List, StringComparison.Ordinal))
                return DescribeAll(name[..^List.Length]);
            if (subject?[name] is { IsArray: false, IsObject: false } known && random.Next(4) > 0)
                return known;
            var (value, thing) = Choose(name, 1).Single();
            subject ??= thing;
            return value;
        });
    }

    private JsonData DescribeAll(string name)
    {
        var form = hints.Choose(Route, name, forms);
        choices.Add((name, form));
        IsOfGuessedKind = true;
        if (form == Map)
            return Describe(null);
        var chosen = Choose(name, random.Next(MostInList + 1));
        return JsonData.NewArray(
            chosen.Select(each => form == Values ? each.Value : Describe(each.Thing))
        );
    }

    private List<(JsonData Value, JsonData? Thing)> Choose(string name, int count)
    {
        var place = hints.FindPlace(Route, name);
        choices.Add((name, place));
        var chosen = hints.Take(place, count).ToList();
        IsOfGuessedKind |= chosen.Exists(each =>
            each.Value.Kind != JsonKind.Integer || each.Value.ToInt64() > int.MaxValue
        );
        return chosen;
    }
}
