using System.Collections;
using System.Text.RegularExpressions;
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>
/// What a player could name in an order: all that he has and has heard of, the rows of the tables, numbers and words. Each value
/// has a place, such as "ship_list ship_id"; places that sound like what is asked for are likelier, and so are those that have led
/// to accepted orders.
/// </summary>
internal sealed partial class Hints
{
    private const string Numbers = "";
    private const string Words = "word";

    /// <summary>How likely a place of the very name is.</summary>
    private const int Exact = 50;

    private static readonly JsonData[] words = ["ABC", "Anna's", "Hello", "", "Über 9"];

    /// <summary>They stand in nearly every name.</summary>
    private static readonly HashSet<string> silent = ["id", "list", "user", "handler", "get"];

    private readonly Random random;
    private readonly Dictionary<string, List<JsonData>> common = [];
    private readonly Dictionary<(string Question, string Place), double> likely = [];

    /// <summary>The values that a player can see now, each with the thing that it belongs to.</summary>
    private readonly Dictionary<string, List<(JsonData Value, JsonData? Thing)>> seen = [];

    public Hints(Random random, ConfigManager tables)
    {
        this.random = random;
        common[Numbers] = [.. Enumerable.Range(0, 13).Select(number => (JsonData)number)];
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

    public void Forget() => seen.Clear();

    /// <summary>Takes in all that a piece of data names.</summary>
    public void See(JsonData? data, string name = "")
    {
        if (data is { IsArray: true })
            foreach (var item in data.Items)
                if (item.IsObject || item.IsArray)
                    See(item, name);
                else
                    Note(name, item, data);
        foreach (var (member, value) in data?.Members ?? [])
        {
            // What is kept by number: the name of its list tells what the number means.
            var isNumber = int.TryParse(member, out var number);
            if (isNumber)
                Note(name, number, value);
            if (value.IsObject || value.IsArray)
                See(value, isNumber ? name : member);
            else if (!isNumber)
                Note($"{name} {member}", value, data!);
        }
    }

    /// <summary>Where to look for what somebody asks for.</summary>
    public string FindPlace(string route, string name) =>
        Choose(route, name, [.. seen.Keys, .. common.Keys]);

    /// <summary>One of some places or forms of what somebody asks for.</summary>
    public string Choose(string route, string name, IReadOnlyList<string> places)
    {
        var question = $"{route} {name}";
        var chances = places.Select(place => ChanceOf(question, name, place)).ToList();
        var at = random.NextDouble() * chances.Sum();
        var chosen = 0;
        while (chosen < places.Count - 1 && (at -= chances[chosen]) > 0)
            chosen++;
        return places[chosen];
    }

    /// <summary>Some of the values of a place, each with the thing that it belongs to; tables and numbers have none.</summary>
    public IEnumerable<(JsonData Value, JsonData? Thing)> Take(string place, int count)
    {
        IReadOnlyList<(JsonData, JsonData?)> values = seen.TryGetValue(place, out var own)
            ? own
            : common[place].ConvertAll(value => (value, (JsonData?)null));
        return count == 1 ? [Any(values)]
            : values.Count <= count ? values
            : random.GetItems([.. values], count).Distinct();
    }

    /// <summary>What has led somewhere comes more often, and what hasn't more seldom.</summary>
    public void Learn(string route, string name, string place, bool isAccepted)
    {
        var question = $"{route} {name}";
        var guess = Guess(question, name, place);
        likely[(question, place)] = Math.Clamp(
            ChanceOf(question, name, place) * (isAccepted ? 2 : 0.8),
            guess / 30,
            Math.Max(guess, Exact) * 30
        );
    }

    public T Any<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    private void Note(string place, JsonData value, JsonData thing)
    {
        if (!seen.TryGetValue(place, out var values))
            seen.Add(place, values = []);
        values.Add((value, thing));
    }

    private double ChanceOf(string question, string name, string place)
    {
        if (!likely.TryGetValue((question, place), out var chance))
            likely[(question, place)] = chance = Guess(question, name, place);
        return chance;
    }

    private static double Guess(string question, string name, string place)
    {
        if (place is Numbers or Words)
            return 5;
        var (asked, around, there) = (Split(name), Split(question), Split(place));
        var common = there.Count(asked.Contains) * 2 + there.Count(around.Contains);
        return Math.Pow(3, common) / Math.Max(1, there.Count) / 10
            + (place.EndsWith(' ' + name) ? Exact * common : 0);
    }

    private static HashSet<string> Split(string name) =>
        [
            .. Word()
                .Matches(name)
                .Select(word => word.Value.ToLowerInvariant())
                .Where(word => !silent.Contains(word)),
        ];

    [GeneratedRegex("[A-Z]?[a-z]+")]
    private static partial Regex Word();
}
