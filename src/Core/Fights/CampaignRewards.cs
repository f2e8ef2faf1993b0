/*
 * Adds up the reward rows of a campaign into one list with a single entry for each pair of type
 * and id, in the order in which the pairs first appear. A campaign without rows gives an empty
 * list.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>What a victory in a campaign stage brings.</summary>
public static class CampaignRewards
{
    /// <summary>The first victory brings more.</summary>
    public static JsonData Of(ConfigManager tables, int campaign, bool isFirst)
    {
        var sums = new OrderedDictionary<(int Type, int Id), int>();
        if (isFirst && tables.CarbonReward().GetListItem(campaign) is { } once)
            foreach (var row in once.Values)
                Add(row.RewardType, row.RewardId, row.RewardNum);
        if (tables.CarbonFixedReward().GetListItem(campaign) is { } always)
            foreach (var row in always.Values)
                Add(row.RewardType, row.RewardId, row.RewardNum);
        return JsonData.NewArray(
            sums.Select(sum => new JsonData
            {
                ["reward_type"] = sum.Key.Type,
                ["reward_id"] = sum.Key.Id,
                ["reward_num"] = sum.Value,
            })
        );

        // With 100 of a thing for the first victory and 50 for each, the first brings one entry of
        // 150, later ones 50.
        void Add(int type, int id, int count) =>
            sums[(type, id)] = sums.GetValueOrDefault((type, id)) + count;
    }
}
