using System.Text.RegularExpressions;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>What the client knows is what the server tells a client that knows nothing.</summary>
internal sealed partial class ALoginChangesNothing : PlayRule
{
    private Dictionary<string, string> known = [];

    public override IEnumerable<string> InPort(WholeGame game)
    {
        known = Read();
        return [];
    }

    public override IEnumerable<string> AfterLogin(WholeGame game)
    {
        var fresh = Read();
        var (oldLists, freshLists) = (Lists(known), Lists(fresh));
        var items = fresh.Keys.Select(ItemOf).ToHashSet();
        foreach (var (name, value) in known)
            if (
                fresh.TryGetValue(name, out var now)
                    ? now != value && !IsNothing(now)
                    : freshLists.Contains(ListOf(name)) && !items.Contains(ItemOf(name))
            )
                yield return $"{name} was {value}, and is {now}";
        foreach (var (name, value) in fresh)
            if (!known.ContainsKey(name) && oldLists.Contains(ListOf(name)))
                yield return $"{name} wasn't, and is {value}";
    }

    private static Dictionary<string, string> Read() =>
        Knowledge.Read().Where(pair => !Passing().IsMatch(pair.Key)).ToDictionary();

    /// <summary>Much is asked for only when the player wants to see it.</summary>
    private static bool IsNothing(string value) => value is "" or "0" or "False";

    private static HashSet<string> Lists(Dictionary<string, string> values) =>
        [.. values.Keys.Select(ListOf)];

    /// <summary>
    /// What a value belongs to, nothing for the player himself: an item that is still there may tell less until it is looked at, as
    /// he hears of his corps when he opens the map.
    /// </summary>
    private static string ItemOf(string name) => name[..(name.LastIndexOf(']') + 1)];

    private static string ListOf(string name) => name[..(name.LastIndexOf('[') + 1)];

    /// <summary>
    /// What time changes, what was told of others, how often something was told, what the client claims as it comes in, and
    /// what only its windows go by.
    /// </summary>
    [GeneratedRegex(
        "Left|Enemy|login|init|agreed|unfini|updated|block|battlepass|taskinfo|finishedtask|refreshend|lasttime|newship|shipclient|signdata",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Passing();
}
