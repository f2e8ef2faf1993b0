using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>What a player could pay with, by name.</summary>
internal sealed class Wealth
{
    private static readonly Kind[] kinds = [.. Inventory.Carried, Inventory.Ship];

    private readonly Dictionary<string, long> owned = [];

    public static Wealth Of(Player player)
    {
        var wealth = new Wealth();
        foreach (var (name, value) in player["role"].Members)
            if (value.Kind == JsonKind.Integer)
                wealth.owned[name] = value.ToInt64();
        foreach (var kind in kinds)
            wealth.owned[kind.List] = player[kind.Feature][kind.List]!.Count;
        return wealth;
    }

    /// <summary>Whether something came since, and nothing went.</summary>
    public bool IsGiftAfter(Wealth before) =>
        owned.Any(each => each.Value > before.owned.GetValueOrDefault(each.Key))
        && !before.owned.Any(each => each.Value > owned.GetValueOrDefault(each.Key));
}
