using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.Road;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>
/// Nobody loses anything for nothing: a thing is sold or makes another one better, and who pays gets what he didn't have.
/// </summary>
internal sealed class NothingIsLost : PlayRule
{
    /// <summary>More of it is no gain.</summary>
    private static readonly string[] worthless = ["time", "_id", "power", "position"];

    /// <summary>Parts that only count what he does.</summary>
    private static readonly string[] counting =
    [
        "achievement",
        "activity",
        "daily_task",
        "dues",
        "last_id",
        "online",
    ];

    /// <summary>What he has sent away, and how often.</summary>
    private static readonly string[] spent = ["refresh", "sent"];

    private int owner;
    private long seenAt;
    private object? fight;
    private JsonData state = new();

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (FindPlayer(game) is not { } player || player.SavedAt < seenAt)
            yield break;
        var (before, last) = (state, fight);
        (state, seenAt) = (JsonData.Parse(player.State.ToJson()), ServerTime.Now);
        fight = player.Fight ?? (object?)player.Raid;
        if (owner != player.Id)
        {
            owner = player.Id;
            yield break;
        }
        foreach (var fault in FindLost(Count(before), Count(state)))
            yield return fault;
        var paid = PricesAreSeen
            .Currencies.Keys.Where(each => Owned(state, each) < Owned(before, each))
            .ToList();
        if (
            paid.Count > 0
            && (fight == null || fight == last)
            && !PricesAreSeen.Currencies.Keys.Any(each => Owned(state, each) > Owned(before, each))
            && Read(state).IsSubsetOf(Read(before))
        )
            yield return $"He paid {string.Join(", ", paid)} for nothing";
    }

    private static long Owned(JsonData state, string currency) =>
        JsonUtil.GetInt64(state["role"], currency, 0);

    private static IEnumerable<string> FindLost(
        Dictionary<string, long> before,
        Dictionary<string, long> now
    )
    {
        var lost = before
            .Keys.Where(name => name.EndsWith(" type") && !now.ContainsKey(name))
            .ToList();
        if (lost.Count > 0 && !now.Any(each => each.Value > before.GetValueOrDefault(each.Key)))
            yield return $"He got nothing for {string.Join(", ", lost)}";
    }

    /// <summary>All that is counted of a player's money and things.</summary>
    private static Dictionary<string, long> Count(JsonData state)
    {
        var values = new Dictionary<string, long>();
        Add("role", state["role"]);
        foreach (var kind in Inventory.Carried.Append(Inventory.Ship))
        foreach (var thing in state[kind.Feature]?[kind.List].Elements() ?? [])
            Add($"{kind.List} {thing[kind.Id]}", thing);
        return values;

        void Add(string name, JsonData? data)
        {
            foreach (var (member, value) in data?.Members ?? [])
                if (value.Kind == JsonKind.Integer && !worthless.Any(member.Contains))
                    values[$"{name} {member}"] = value.ToInt64();
                else if (value.Kind == JsonKind.Object)
                    Add($"{name} {member}", value);
        }
    }

    /// <summary>All that is so of him but his money, whatever its order.</summary>
    private static HashSet<string> Read(JsonData state)
    {
        var values = new HashSet<string>();
        foreach (var (feature, part) in state.Members)
            if (!counting.Contains(feature))
                Add(feature, part);
        // Some activities are only for those who pay.
        if (state["activity"]?["activity_joined"] is { } joined)
            Add("joined", joined);
        return values;

        void Add(string name, JsonData data)
        {
            if (data.IsArray)
                foreach (var item in data.Items)
                    Add($"{name} {IdOf(item)}", item);
            else if (data.Kind == JsonKind.Object)
                foreach (
                    var (member, value) in data.Members.Where(each => !spent.Any(each.Key.Contains))
                )
                    Add($"{name} {member}", value);
            else if (!PricesAreSeen.Currencies.Keys.Any(each => name == $"role {each}"))
                values.Add($"{name} {data}");
        }
    }

    /// <summary>What tells an item of a list from the others.</summary>
    public static JsonData? IdOf(JsonData item) =>
        item.Kind == JsonKind.Object
            ? item.Members.FirstOrDefault(member => member.Key.EndsWith("_id")).Value
            : null;
}
