using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Ships;

/// <summary>What the ornaments on the player's islands and his battle pass give, whoever it is for.</summary>
internal static class PortBonuses
{
    private static readonly ShipBonuses bonuses = new();
    private static List<JsonData>? all;

    public static IReadOnlyList<JsonData> All => all ??= [.. OfOrnaments(), .. OfPass()];

    /// <summary>Begins anew at the next question.</summary>
    public static void Forget() => all = null;

    private static IEnumerable<JsonData> OfOrnaments() =>
        DataPool
            .Instance.buildDataMgr.GetBuffBuildList()
            .SelectMany(ornament => bonuses.OfOrnament(ornament.BuildId));

    private static IEnumerable<JsonData> OfPass() =>
        DataPool
            .Instance.roleDataMgr.BattleBuffLsit.Select(record => record.buffData)
            .OfType<JsonData>();
}
