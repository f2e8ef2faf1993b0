using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What an expedition gathers, as windows promise it and the server pays it.</summary>
public static class ExpeditionIncome
{
    public const int FleetSize = 5;

    /// <summary>The resources by their names in the table and in the player's role.</summary>
    public static readonly string[] Resources = ["gold", "steel", "oil", "aluminum"];

    /// <summary>What each condition adds that the fleet meets.</summary>
    private const float Bonus = 0.2f;

    /// <summary>So much a second.</summary>
    public static float RateOf(ConfigItemExpedition row, string resource) =>
        JsonUtil.GetFloat(row.Resources, resource, 0);

    /// <summary>What is there after some seconds, without the bonus. Nothing comes after the end.</summary>
    public static int Gather(ConfigItemExpedition row, float rate, int seconds) =>
        (int)(Math.Clamp(seconds, 0, row.Time) * rate);

    public static int AddBonus(int amount, int met) => (int)(amount + amount * met * Bonus);

    /// <summary>How many conditions a fleet meets; one that isn't complete meets none.</summary>
    public static int CountMet(
        IEnumerable<ExpeditionConditionItem> conditions,
        IReadOnlyCollection<ConfigItemShip> fleet
    ) => fleet.Count < FleetSize ? 0 : conditions.Count(condition => condition.IsMetBy(fleet));
}
