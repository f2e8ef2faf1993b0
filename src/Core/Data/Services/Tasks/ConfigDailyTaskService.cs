/*
 * Looks up daily tasks and daily rewards in two separate tables, with nothing kept between calls.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Finds the daily tasks and their rewards.</summary>
public sealed class ConfigDailyTaskService
{
    private static ConfigDailyTaskService? s_ConfigDailyTaskService;

    public static ConfigDailyTaskService Instance
    {
        get => s_ConfigDailyTaskService ??= new();
        set { }
    }

    public ConfigItemDailyTask? GetInfo(int id) =>
        ConfigManager.GetInstance().DailyTask().GetItem(id);

    /// <summary>
    /// Returns a list and not a single row, as one id can hold several rewards under their own
    /// keys.
    /// </summary>
    public OrderedDictionary<int, ConfigItemDailyTaskReward>? GetRewardInfo(int id) =>
        ConfigManager.GetInstance().DailyTaskReward().GetListItem(id);
}
