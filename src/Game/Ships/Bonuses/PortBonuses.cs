using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Ships;

/// <summary>What the ornaments on the player's islands and his battle pass give, whoever it is for.</summary>
internal sealed class PortBonuses
{
    private readonly ShipBonuses bonuses = new();
    private List<JsonData>? all;

    public IReadOnlyList<JsonData> All =>
        all ??= [.. OfOrnaments().Concat(OfPass()).Where(IsKnown)];

    /// <summary>Begins anew at the next question.</summary>
    public void Forget() => all = null;

    /// <summary>A server that is ahead of this client may send some that it can't tell.</summary>
    private static bool IsKnown(JsonData bonus)
    {
        var id = ShipBonuses.GetId(bonus);
        var isKnown = ConfigManager.GetInstance().Buff().GetItem(id) != null;
        if (!isKnown)
            DebugHelp.LogError("not find this buffID:{0}", id);
        return isKnown;
    }

    private IEnumerable<JsonData> OfOrnaments() =>
        DataPool
            .Instance.buildDataMgr.GetBuffBuildList()
            .SelectMany(ornament => bonuses.OfOrnament(ornament.BuildId));

    private static IEnumerable<JsonData> OfPass() =>
        DataPool
            .Instance.roleDataMgr.BattleBuffLsit.Select(record => record.buffData)
            .OfType<JsonData>();
}
