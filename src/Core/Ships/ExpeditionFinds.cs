using Saltmere.Core.Data;

namespace Saltmere.Core.Ships;

/// <summary>What fleets may find on an expedition, as the window tells it and the server draws it.</summary>
public static class ExpeditionFinds
{
    /// <summary>What lies on the way from a base.</summary>
    public static IReadOnlyList<ConfigItemexpeditionReward> Of(
        ConfigManager tables,
        ConfigItemExpedition row
    ) =>
        [
            .. tables
                .expeditionReward()
                .GetConfig()
                .Values.Where(find => find.GroupId == row.RewardId),
        ];

    /// <summary>How often a fleet looks out for something on its whole way.</summary>
    public static int CountLooks(ConfigItemExpedition row) =>
        row.RandomInterval < 1 ? 0 : row.Time / row.RandomInterval;

    /// <summary>The chance of each find at a single look.</summary>
    public static IEnumerable<(ConfigItemexpeditionReward Find, double Chance)> Weigh(
        ConfigManager tables,
        ConfigItemExpedition row
    )
    {
        var finds = Of(tables, row);
        var all = finds.Sum(find => find.Probability);
        return finds.Select(find =>
            (find, row.TriggerProbability / 100d * find.Probability / Math.Max(1, all))
        );
    }
}
