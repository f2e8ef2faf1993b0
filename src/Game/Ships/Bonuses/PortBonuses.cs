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
        JsonUtil
            .GetValues(DataPool.Instance.buildDataMgr.Data, "ornament_build")
            .Where(ornament => JsonUtil.GetInt32(ornament, "position", -1) != -1)
            .SelectMany(ornament => bonuses.OfOrnament(JsonUtil.GetInt32(ornament, "type", 0)));

    private static IEnumerable<JsonData> OfPass() =>
        JsonUtil
            .GetValues(DataPool.Instance.roleDataMgr.BattlePass, "battle_pass_buff")
            .SelectMany(buff => bonuses.OfPass(JsonUtil.GetInt32(buff, "buff_conf_id", 0)));
}
