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

    public JsonData? GetDailyActiveTaskGroup(int cmd_build_level, int daily_group_index) =>
        Find(cmd_build_level)?.OfDay(daily_group_index);

    public JsonData? GetWeekActiveTaskGroup(int cmd_build_level, int week_group_index) =>
        Find(cmd_build_level)?.OfWeek(week_group_index);

    private static ConfigItemActiveTaskGroup? Find(int level) =>
        ConfigManager.GetInstance().ActiveTaskGroup().GetItem(level);
}

/// <summary>Finds the boxes of a group by their places, counted from 0; null beyond the last.</summary>
public static class TaskBoxColumns
{
    public static JsonData? OfDay(this ConfigItemActiveTaskGroup group, int index) =>
        index switch
        {
            0 => group.DayReward1,
            1 => group.DayReward2,
            2 => group.DayReward3,
            3 => group.DayReward4,
            4 => group.DayReward5,
            _ => null,
        };

    public static JsonData? OfWeek(this ConfigItemActiveTaskGroup group, int index) =>
        index switch
        {
            0 => group.WeekReward1,
            1 => group.WeekReward2,
            _ => null,
        };
}
