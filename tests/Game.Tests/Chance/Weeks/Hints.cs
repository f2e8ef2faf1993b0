using System.Collections;
using System.Text.RegularExpressions;
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>
/// What a player could name in an order: all that he has and has heard of, the rows of the tables, numbers and words. Each value
/// has a place, such as "ship ship_list hp". Places that sound like what is asked for are likelier, and so are those that have led
/// to accepted orders.
/// </summary>
internal sealed partial class Hints
{
    private const string Numbers = "";
    private const string Words = " ";
    private const int Newest = 5;
    private const double Hopeless = 3_000;

    /// <summary>So end the names of what stands for a thing or a person.</summary>
    private const string Id = "id";

    /// <summary>Most of what counts something is low.</summary>
    private static readonly JsonData[] numbers =
    [
        .. Enumerable.Repeat((JsonData)0, 20),
        .. Enumerable.Range(0, 40).Select(at => (JsonData)(1 + at * at * at / 5_000)),
    ];

    private static readonly JsonData[] words = ["ABC", "Anna's", "Hello", "", "Über 9"];

    /// <summary>They stand in so many names that they tell nothing.</summary>
    private static readonly HashSet<string> silent =
    [
        "id",
        "list",
        "user",
        "handler",
        "get",
        "type",
        "num",
        "index",
        "time",
        "pos",
    ];

    /// <summary>So end the names of what counts something.</summary>
    private static readonly string[] counts = ["num", "index", "pos", "times", "star", "pagenum"];

    private readonly Random random;
    private readonly Luck luck;
    private readonly Dictionary<string, List<JsonData>> common = [];

    /// <summary>How likely a place is for a question, as it sounds.</summary>
    private readonly Dictionary<string, Dictionary<string, double>> sounds = [];

    /// <summary>The values that a player can see now, each with the thing that it belongs to.</summary>
    private readonly Dictionary<string, List<(JsonData Value, JsonData? Thing)>> seen = [];

    /// <summary>What each thing is a part of.</summary>
    private readonly Dictionary<JsonData, JsonData> wholes = new(
        ReferenceEqualityComparer.Instance
    );

    /// <param name="luck">For whole questions and for their last words. Who plays later goes on with it.</param>
    public Hints(Random random, ConfigManager tables, Luck luck)
    {
        (this.random, this.luck) = (random, luck);
        common[Numbers] = [.. numbers];
        common[Words] = [.. words];
        foreach (var method in typeof(ConfigManager).GetMethods())
            if (
                method.GetParameters().Length == 0
                && typeof(ICsvTable).IsAssignableFrom(method.ReturnType)
                && method.Invoke(tables, null) is { } table
                && table.GetType().GetMethod("GetConfig")?.Invoke(table, null)
                    is IDictionary { Count: > 0 } rows
            )
                common[method.Name] = [.. rows.Keys.Cast<int>().Select(id => (JsonData)id)];
    }

    /// <summary>What went well last for the player: who has begun something mostly goes on with the same thing.</summary>
    public Order? Former { get; set; }

    public void Forget()
    {
        seen.Clear();
        wholes.Clear();
    }

    /// <summary>What is known of a thing, or of what it is a part of: the report that tells of a battle has the number, not the battle.</summary>
    public JsonData? Tell(JsonData? thing, string name)
    {
        for (; thing != null; thing = wholes.GetValueOrDefault(thing))
            if (thing[name] is { IsArray: false, IsObject: false } own)
                return own;
        return null;
    }

    /// <summary>What the former order said about something of a like name.</summary>
    public JsonData? Recall(string name)
    {
        var words = Split(name);
        return Former
            ?.Body.Members.FirstOrDefault(member =>
                member.Value.Kind == JsonKind.Integer && Split(member.Key).Overlaps(words)
            )
            .Value;
    }

    /// <summary>Takes in all that the parts of some data name.</summary>
    public void See(JsonData? data)
    {
        foreach (var (part, content) in data?.Members ?? [])
            See(content, part, "");
    }

    /// <summary>The same for an answer. What a route tells is meant for those beside it.</summary>
    public void Hear(string route, JsonData? answer)
    {
        foreach (var (part, content) in answer?.Members ?? [])
            See(content, $"{route}.{part}", "");
    }

    /// <summary>The same for the data of one part.</summary>
    public void See(JsonData data, string part, string list = "")
    {
        foreach (var item in data.IsArray ? data.Items : [])
            if (item.IsObject || item.IsArray)
                SeePart(item, list);
            else
                Note($"{part} {list}", item, data);
        foreach (var (member, value) in data.Members)
        {
            // What is kept by number, or by two: the name of its list tells what the number means.
            var isNumber = char.IsAsciiDigit(member.FirstOrDefault());
            if (int.TryParse(member, out var number))
                Note($"{part} {list}", number, value);
            if (value.IsObject || value.IsArray)
                SeePart(value, isNumber ? list : member);
            else if (!isNumber)
                Note($"{part} {list} {member}", value, data);
        }

        void SeePart(JsonData inner, string name)
        {
            wholes[inner] = data;
            See(inner, part, name);
        }
    }

    /// <summary>Where to look for what somebody asks for: where it sounds so, and now and then right beside that.</summary>
    public string FindPlace(string route, string name)
    {
        var place = Choose(route, name, [.. seen.Keys, .. common.Keys]);
        if (!seen.ContainsKey(place) || random.Next(8) > 0)
            return place;
        // Who attacked stands beside who defended.
        var thing = place[..(place.LastIndexOf(' ') + 1)];
        var kind = place[(place.LastIndexOfAny([' ', '_']) + 1)..];
        return Any([
            .. seen.Keys.Where(each =>
                each.StartsWith(thing, StringComparison.Ordinal)
                && each.EndsWith(kind, StringComparison.Ordinal)
            ),
        ]);
    }

    /// <summary>One of some places or forms of what somebody asks for.</summary>
    public string Choose(string route, string name, IReadOnlyList<string> places)
    {
        var question = $"{route} {name}";
        if (!sounds.TryGetValue(question, out var known))
            sounds.Add(question, known = []);
        var chances = new double[places.Count];
        for (var i = 0; i < chances.Length; i++)
            if (!known.TryGetValue(places[i], out chances[i]))
                known.Add(places[i], chances[i] = Compare(question, name, places[i]));
        // Luck can't make up for what sounds like nothing at all.
        var least = chances.Max() / Hopeless;
        for (var i = 0; i < chances.Length; i++)
            chances[i] *=
                chances[i] < least ? 1 : luck.Of(question, places[i]) * luck.Of(name, places[i]);
        var at = random.NextDouble() * chances.Sum();
        var chosen = 0;
        while (chosen < places.Count - 1 && (at -= chances[chosen]) > 0)
            chosen++;
        return places[chosen];
    }

    /// <summary>
    /// Some of the values of a place, often the newest, each with the thing that it belongs to; tables and numbers have none.
    /// </summary>
    /// <param name="like">Several things are often others of the same type that are free.</param>
    public IEnumerable<(JsonData Value, JsonData? Thing)> Take(
        string place,
        int count,
        JsonData? like = null
    )
    {
        IReadOnlyList<(JsonData, JsonData?)> values = seen.TryGetValue(place, out var own)
            ? random.Next(3) == 0
                ? [.. own.TakeLast(Newest)]
                : own
            : common[place].ConvertAll(value => (value, (JsonData?)null));
        if (like?["type"] is { } type && random.Next(2) == 0)
            values =
            [
                .. values.Where(each =>
                    each.Item2 != like
                    && each.Item2?["type"]?.ToString() == type.ToString()
                    && !JsonUtil.GetBool(each.Item2, "in_use", false)
                ),
            ];
        return values.Count <= count ? values
            : count == 1 ? [Any(values)]
            : random.GetItems([.. values], count).Distinct();
    }

    /// <summary>What has led somewhere comes more often, and what hasn't more seldom.</summary>
    /// <param name="gain">From 0 for a refusal to 1.</param>
    public void Learn(string route, string name, string place, double gain)
    {
        luck.Note($"{route} {name}", place, gain);
        luck.Note(name, place, gain);
    }

    public T Any<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    private void Note(string place, JsonData value, JsonData thing)
    {
        if (!seen.TryGetValue(place, out var values))
            seen.Add(place, values = []);
        values.Add((value, thing));
    }

    /// <summary>Each word that a place shares with the question makes it likelier, and each other one less so.</summary>
    private double Compare(string question, string name, string place)
    {
        var isCount = counts.Contains(name[(name.LastIndexOf('_') + 1)..]);
        var isType = name.EndsWith("type", StringComparison.Ordinal);
        var isId = name.EndsWith(Id, StringComparison.Ordinal);
        if (place is Numbers)
            return isCount ? 500
                : isType ? 100
                : isId ? 0.1
                : 5;
        if (place is Words)
            return name.Contains('_') || char.IsDigit(name[0]) ? 0.03 : 50;
        var (asked, around, there) = (Split(name), Split(question), Split(place));
        var member = place[(place.LastIndexOf(' ') + 1)..];
        var last = Split(member);
        // The index of one of the fleets is a fleet's index.
        if (last.Count == 0)
            last = Split(place[..^member.Length].TrimEnd().Split(' ')[^1]);
        // Lists and tables are kept by the ids of what is in them.
        var hasIds =
            member.EndsWith(Id, StringComparison.Ordinal)
            || place.Count(letter => letter == ' ') < 2;
        var soundsAlike = last.Any(word => IsIn(word, asked));
        // A guild's skills aren't the player's own.
        var part = question[..(question.IndexOf('.') + 1)].TrimEnd('.');
        var isPart = part.Length > 0 && place.StartsWith(part, StringComparison.Ordinal);
        return Math.Pow(
            3,
            (
                isId && soundsAlike != hasIds ? -5
                : soundsAlike ? 0
                : -8
            )
                // What he has is likelier than what there is, unless a kind is asked for.
                + (common.ContainsKey(place) == isType ? 0 : -2)
                + (isPart ? 2 : 0)
                + last.Sum(word => IsIn(word, asked) ? 3 : -1)
                + there.Sum(word => IsIn(word, around) ? 1 : -0.5)
        );
    }

    /// <summary>Names write words together or apart, and in the plural or not.</summary>
    private static bool IsIn(string word, HashSet<string> words) =>
        words.Contains(word) || word.Length > 3 && words.Any(each => each.Contains(word));

    private static HashSet<string> Split(string name) =>
        [
            .. Word()
                .Matches(name)
                .Select(word => word.Value.ToLowerInvariant())
                .Where(word => !silent.Contains(word))
                .Select(word =>
                    word.EndsWith("ies", StringComparison.Ordinal) ? $"{word[..^3]}y"
                    : word.EndsWith('s') && word.Length > 3 ? word[..^1]
                    : word
                ),
        ];

    [GeneratedRegex("[A-Z]?[a-z]+")]
    private static partial Regex Word();
}
