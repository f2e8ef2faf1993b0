using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>What a victory in a campaign stage brings.</summary>
public static class CampaignRewards
{
    /// <summary>The first victory brings more.</summary>
    public static JsonData Of(ConfigManager tables, int campaign, bool isFirst)
    {
        var rewards = JsonData.NewArray();
        if (isFirst && tables.CarbonReward().GetListItem(campaign) is { } once)
            foreach (var row in once.Values)
                rewards.Add(Reward(row.RewardType, row.RewardId, row.RewardNum));
        if (tables.CarbonFixedReward().GetListItem(campaign) is { } always)
            foreach (var row in always.Values)
                rewards.Add(Reward(row.RewardType, row.RewardId, row.RewardNum));
        return rewards;
    }

    private static JsonData Reward(int type, int id, int count) =>
        new()
        {
            ["reward_type"] = type,
            ["reward_id"] = id,
            ["reward_num"] = count,
        };
}
