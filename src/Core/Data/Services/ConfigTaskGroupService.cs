/*
 * Picks one reward column from the row that the ActiveTaskGroup table has for a command post
 * level. The index of the cell chooses the column, and Find gets the row.
 */
using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Finds the rewards of the daily and weekly activity cells by the level of the command post.</summary>
public sealed class ConfigTaskGroupService
{
    private static ConfigTaskGroupService? s_onfigTaskGroupService;

    public static ConfigTaskGroupService Instance
    {
        get => s_onfigTaskGroupService ??= new();
        set { }
    }

    /// <summary>
    /// Indexes count from 0 while the columns count from 1: index 0 gives DayReward1, 4 gives
    /// DayReward5. Null means an index outside that range, a level without a row or an empty
    /// column.
    /// </summary>
    public JsonData? GetDailyActiveTaskGroup(int cmd_build_level, int daily_group_index) =>
        daily_group_index switch
        {
            0 => Find(cmd_build_level)?.DayReward1,
            1 => Find(cmd_build_level)?.DayReward2,
            2 => Find(cmd_build_level)?.DayReward3,
            3 => Find(cmd_build_level)?.DayReward4,
            4 => Find(cmd_build_level)?.DayReward5,
            _ => null,
        };

    public JsonData? GetWeekActiveTaskGroup(int cmd_build_level, int week_group_index) =>
        week_group_index switch
        {
            0 => Find(cmd_build_level)?.WeekReward1,
            1 => Find(cmd_build_level)?.WeekReward2,
            _ => null,
        };

    private static ConfigItemActiveTaskGroup? Find(int level) =>
        ConfigManager.GetInstance().ActiveTaskGroup().GetItem(level);
}
