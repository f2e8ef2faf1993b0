namespace Saltmere.Core.Data.Services;

/// <summary>Finds the arena's rewards; their Ids run from the best step, 1, to the worst.</summary>
public sealed class ConfigRankRewardService
{
    private static ConfigRankRewardService? s_instance;
    private Dictionary<int, List<ConfigItemRankReward>>? classifyedRankRewardDic;

    public static ConfigRankRewardService Instance => s_instance ??= new();

    private static ConfigRankReward Table => ConfigManager.GetInstance().RankReward();

    /// <summary>The steps of a section; they are sorted out once.</summary>
    public List<ConfigItemRankReward> GetRankRewardList(int rankLevel)
    {
        classifyedRankRewardDic ??= Table
            .GetConfig()
            .Values.GroupBy(row => row.RankLevel)
            .ToDictionary(section => section.Key, section => section.ToList());
        return classifyedRankRewardDic.GetValueOrDefault(rankLevel) ?? [];
    }

    /// <summary>The next better step than the one that a rank has reached; null when it has the best.</summary>
    public ConfigItemRankReward? GetFirstAvailableRankReward(int section, int number)
    {
        var count = Table.GetConfig().Count;
        if (IsReached(1))
            return null;
        for (var step = 1; step < count; step++)
            if (IsReached(step + 1) && !IsReached(step))
                return Table.GetItem(step);
        return Table.GetItem(count);

        bool IsReached(int step) =>
            Table.GetItem(step) is { } reward && CheckValid(section, number, reward);
    }

    public bool CheckValid(int section, int number, ConfigItemRankReward reward) =>
        reward.RankLevel > section || reward.RankLevel == section && reward.RankNum >= number;
}
