using Saltmere.Core.Json;

namespace Saltmere.Game.Tests.Answers;

/// <summary>A value of a thing that differs, such as "hp 90 → 100" of "ship.ship_list[12]".</summary>
internal sealed record Difference(string Thing, string Change)
{
    /// <summary>Of what is new or gone.</summary>
    private const int MostTold = 3;

    /// <summary>They change with everything else or are new each time, and tell nothing.</summary>
    private static readonly string[] silent =
    [
        "last_id",
        "detail_list",
        "detail_list_weekly",
        "tonnage_overload_alarm",
        "told_day",
        "settled",
        "replay_id",
    ];

    public static IEnumerable<Difference> Find(
        JsonData before,
        JsonData after,
        string thing = "",
        string name = ""
    )
    {
        var path = $"{thing}{(thing == "" || name.StartsWith('[') ? "" : ".")}{name}";
        if (before.IsObject && after.IsObject)
            return Compare(before.Members.ToDictionary(), after.Members.ToDictionary(), path);
        if (before.IsArray && after.IsArray && IdOf(before, after) is { } id)
            return id == "" && before.Count != after.Count
                ? Compare(List(before), List(after), path)
                : Compare(Number(before, id), Number(after, id), path);
        return before.ToJson() == after.ToJson()
            ? []
            : [new Difference(thing, $"{name} {Brief.Tell(before)} → {Brief.Tell(after)}")];
    }

    /// <summary>A line for each thing, and only one for several things that change alike.</summary>
    public static IEnumerable<string> Tell(IEnumerable<Difference> differences) =>
        differences
            .GroupBy(each => each.Thing)
            .Select(thing =>
                (thing.Key, Text: string.Join(", ", thing.Select(each => each.Change)))
            )
            .GroupBy(each => (each.Key.Split('[')[0], each.Text))
            .Select(alike =>
                $"{alike.First().Key}{(alike.Count() > 1 ? $" and {alike.Count() - 1} others" : "")}: {alike.Key.Text}"
            );

    private static IEnumerable<Difference> Compare(
        Dictionary<string, JsonData> before,
        Dictionary<string, JsonData> after,
        string path
    )
    {
        foreach (var (key, old) in before)
            if (!silent.Contains(key) && after.TryGetValue(key, out var now))
                foreach (var difference in Find(old, now, path, key))
                    yield return difference;
        foreach (var change in Count("-", before, after).Concat(Count("+", after, before)))
            yield return new Difference(path, change);
    }

    /// <summary>What only the one has; of many only some.</summary>
    private static IEnumerable<string> Count(
        string sign,
        Dictionary<string, JsonData> one,
        Dictionary<string, JsonData> other
    )
    {
        var own = one.Where(each =>
                !other.ContainsKey(each.Key)
                && !silent.Contains(each.Key)
                // Whoever looks for a part of a player makes it.
                && !(each.Value.IsObject && each.Value.Count == 0)
            )
            .ToList();
        var told = own.Take(own.Count > MostTold ? 1 : MostTold)
            .Select(each =>
                $"{sign}{(each.Key.StartsWith('{') ? "" : each.Key + " ")}{Brief.Tell(each.Value)}"
            );
        return own.Count > MostTold ? told.Append($"{sign}{own.Count - 1} others") : told;
    }

    /// <summary>By what the things of both lists are told apart; null for plain values.</summary>
    private static string? IdOf(JsonData before, JsonData after)
    {
        var items = before.Items.Concat(after.Items).ToList();
        return items.Count == 0 || items.Exists(item => !item.IsObject)
            ? null
            : items[0]
                .Members.Select(member => member.Key)
                .FirstOrDefault(name =>
                    name.EndsWith("id") && IsUnique(before, name) && IsUnique(after, name)
                )
                ?? "";
    }

    private static bool IsUnique(JsonData list, string id) =>
        list.Items.Select(item => $"{item[id]}").Distinct().Count() == list.Count;

    /// <summary>Things without an id go by their places.</summary>
    private static Dictionary<string, JsonData> Number(JsonData list, string id) =>
        list
            .Items.Index()
            .ToDictionary(
                each => $"[{(id == "" ? each.Index : each.Item[id])}]",
                each => each.Item
            );

    /// <summary>Things without an id that may have moved up are told apart by all that they say.</summary>
    private static Dictionary<string, JsonData> List(JsonData list) =>
        list.Items.DistinctBy(item => item.ToJson()).ToDictionary(item => item.ToJson());
}
