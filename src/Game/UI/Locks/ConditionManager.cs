using Saltmere.Core.Data;
using Saltmere.Core.Text;

namespace Saltmere.Game.UI;

/// <summary>Knows what is open to the player, by the rows of the table Unlock.</summary>
public sealed class ConditionManager
{
    /// <summary>Whether a row's conditions hold; otherwise comes the reason, and whether what is locked is hidden.</summary>
    public bool CheckConditionValid(int unlockId, out string? tip, out bool isHide)
    {
        tip = null;
        isHide = true;
        if (ConfigManager.GetInstance().Unlock().GetItem(unlockId) is not { } row)
            return true;
        isHide = row.IsHide > 0;
        foreach (var condition in row.Conditions?.Items ?? [])
            if (!CheckSingleCondition(ConditionDetail.Read(condition), out tip))
                return false;
        return true;
    }

    /// <summary>The player's level for which a row waits; 0 when it waits for something else.</summary>
    public static int LevelOf(int unlockId) =>
        (ConfigManager.GetInstance().Unlock().GetItem(unlockId)?.Conditions?.Items ?? [])
            .Select(ConditionDetail.Read)
            .Where(condition => condition.condition == ConditionType.RoleLevel)
            .Select(condition => condition.value)
            .FirstOrDefault();

    public bool CheckSingleCondition(ConditionDetail detail, out string? tip)
    {
        tip = null;
        var data = DataPool.Instance;
        var holds = detail.condition switch
        {
            ConditionType.RoleLevel => data.roleDataMgr.Lv >= detail.value != detail.less,
            ConditionType.DuckLevel => data.buildDataMgr.GetBuildItemData(BUILD_TYPE.DOCK)
                is { } dock
                && dock.Lv >= detail.value != detail.less,
            ConditionType.BuildCreate => data.buildDataMgr.IsBuildExist(detail.value),
            _ => true,
        };
        if (holds)
            return true;
        var row = ConfigManager.GetInstance().Condition().GetItem(detail.condition);
        // The columns are named for what the player has: less than he needs, or more than he may have.
        var text = detail.less ? row?.GreaterTip : row?.LessTip;
        if (text != null)
            tip = Spelling.Fill(text, detail.value);
        return false;
    }
}
