using Saltmere.Core.Data;

namespace Saltmere.Game.Activities;

/// <summary>Finds the battle pass's rewards, and the rows of the tasks that the player has finished.</summary>
public sealed class ConfigBattlePassRewardListService
{
    private static ConfigBattlePassRewardListService? s_configBattlePassRewardListService;

    public static ConfigBattlePassRewardListService Instance
    {
        get => s_configBattlePassRewardListService ??= new();
        set { }
    }

    private static ConfigbattlePassRewardList Table =>
        ConfigManager.GetInstance().battlePassRewardList();

    public ConfigItembattlePassRewardList? GetRewardList(int id) => Table.GetItem(id);

    public ConfigItembattlePassRewardList? GetRewardListBySeason(int seasonId, int bpLevel) =>
        Table
            .GetConfig()
            .Values.FirstOrDefault(row => row.SeasonId == seasonId && row.BpLevel == bpLevel);

    /// <summary>The stars that a level needs.</summary>
    public int GetMaxStartNumByLv(int lv) =>
        Table.GetConfig().Values.FirstOrDefault(row => row.Level == lv)?.Star ?? 0;

    public OrderedDictionary<int, ConfigItemactiveDayTasks> GetFInishedDailyTaskList() =>
        Finished(ConfigManager.GetInstance().activeDayTasks());

    public OrderedDictionary<int, ConfigItemactiveWeekTasks> GetFinishedDWeeklyTaskList() =>
        Finished(ConfigManager.GetInstance().activeWeekTasks());

    /// <summary>The rows of finished tasks in the order in which they were finished.</summary>
    private static OrderedDictionary<int, TRow> Finished<TRow>(IdTable<TRow> tasks)
        where TRow : CsvConfigItem, new()
    {
        var rows = new OrderedDictionary<int, TRow>();
        foreach (var id in DataPool.Instance.activityDataMgr.GetFinishedTaskidList())
            if (tasks.GetItem(id) is { } row)
                rows.TryAdd(id, row);
        return rows;
    }
}
