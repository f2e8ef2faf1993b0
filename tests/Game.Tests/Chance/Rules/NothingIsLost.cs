using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.Road;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nobody loses a thing for nothing: it is sold, or makes another one better.</summary>
internal sealed class NothingIsLost : PlayRule
{
    /// <summary>More of it is no gain.</summary>
    private static readonly string[] worthless = ["time", "_id", "power", "position"];

    private int owner;
    private Dictionary<string, long> owned = [];

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (FindPlayer(game) is not { } player)
            yield break;
        var (before, now) = (owned, Read(player));
        owned = now;
        if (owner != player.Id)
        {
            owner = player.Id;
            yield break;
        }
        var lost = before
            .Keys.Where(name => name.EndsWith(" type") && !now.ContainsKey(name))
            .ToList();
        if (lost.Count > 0 && !now.Any(each => each.Value > before.GetValueOrDefault(each.Key)))
            yield return $"He got nothing for {string.Join(", ", lost)}";
    }

    /// <summary>All that is counted of a player's money and things.</summary>
    private static Dictionary<string, long> Read(Player player)
    {
        var values = new Dictionary<string, long>();
        Add("role", player["role"]);
        foreach (var kind in Inventory.Carried.Append(Inventory.Ship))
        foreach (var thing in player[kind.Feature][kind.List].Elements())
            Add($"{kind.List} {thing[kind.Id]}", thing);
        return values;

        void Add(string name, JsonData data)
        {
            foreach (var (member, value) in data.Members)
                if (value.Kind == JsonKind.Integer && !worthless.Any(member.Contains))
                    values[$"{name} {member}"] = value.ToInt64();
                else if (value.Kind == JsonKind.Object)
                    Add($"{name} {member}", value);
        }
    }
}
