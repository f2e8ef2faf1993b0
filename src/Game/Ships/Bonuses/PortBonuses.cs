using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Ships;

/// <summary>What the ornaments on the player's islands and his battle pass give, whoever it is for.</summary>
internal static class PortBonuses
{
    private static readonly ShipBonuses bonuses = new();
    private static List<JsonData>? all;

    public static IReadOnlyList<JsonData> All =>
        all ??= [.. OfOrnaments().Concat(OfPass()).Where(IsKnown)];

    /// <summary>Begins anew at the next question.</summary>
    public static void Forget() => all = null;

    /// <summary>A server that is ahead of this client may send some that it can't tell.</summary>
    private static bool IsKnown(JsonData bonus)
    {
        var id = ShipBonuses.GetId(bonus);
        var isKnown = ConfigManager.GetInstance().Buff().GetItem(id) != null;
        if (!isKnown)
            DebugHelp.LogError("not find this buffID:{0}", id);
        return isKnown;
    }

    private static IEnumerable<JsonData> OfOrnaments() =>
        DataPool
            .Instance.buildDataMgr.GetBuffBuildList()
            .SelectMany(ornament => bonuses.OfOrnament(ornament.BuildId));

    private static IEnumerable<JsonData> OfPass() =>
        DataPool
            .Instance.roleDataMgr.BattleBuffLsit.Select(record => record.buffData)
            .OfType<JsonData>();
}
