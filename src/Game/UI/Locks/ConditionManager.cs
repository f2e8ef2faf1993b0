using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Game.UI;

/// <summary>Knows what is open to the player, by the rows of the table Unlock.</summary>
public sealed class ConditionManager
{
    private const int Dock = 10001;

    /// <summary>Whether a row's conditions hold; otherwise comes the reason, and whether what is locked is hidden.</summary>
    public bool CheckConditionValid(int unlockId, out string? tip, out bool isHide)
    {
        tip = null;
        isHide = true;
        if (
            ConfigManager.GetInstance().Unlock().GetConfig().GetValueOrDefault(unlockId)
            is not { } row
        )
            return true;
        isHide = row.IsHide > 0;
        foreach (var condition in row.Conditions?.Items ?? [])
            if (!CheckSingleCondition(ConditionDetail.Read(condition), out tip))
                return false;
        return true;
    }

    public bool CheckSingleCondition(ConditionDetail detail, out string? tip)
    {
        tip = null;
        var data = DataPool.Instance;
        var holds = detail.condition switch
        {
            ConditionType.RoleLevel => data.roleDataMgr.Lv >= detail.value != detail.less,
            ConditionType.DuckLevel => LevelOf(Dock) is { } level
                && level >= detail.value != detail.less,
            ConditionType.BuildCreate => LevelOf(detail.value) != null,
            _ => true,
        };
        if (holds)
            return true;
        var row = ConfigManager
            .GetInstance()
            .Condition()
            .GetConfig()
            .GetValueOrDefault(detail.condition);
        // The columns are named for what the player has: less than he needs, or more than he may have.
        var text = detail.less ? row?.GreaterTip : row?.LessTip;
        if (text != null)
            tip = string.Format(CultureInfo.InvariantCulture, text, detail.value);
        return false;
    }

    /// <summary>The level of the first building of a type; null when none stands.</summary>
    private static int? LevelOf(int buildType)
    {
        foreach (var build in JsonUtil.GetValues(DataPool.Instance.buildDataMgr.Data, "build_list"))
            if (JsonUtil.GetInt32(build, "type", 0) == buildType)
                return JsonUtil.GetInt32(build, "level", 0);
        return null;
    }
}
