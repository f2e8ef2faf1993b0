using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Items;

namespace Saltmere.Game.Activities;

/// <summary>A reward as the table of the pass names it.</summary>
public sealed class BattlePassRewardInfo
{
    public int reward_type;
    public int reward_id;
    public int reward_num;
    public int reward_lv;

    public static List<BattlePassRewardInfo> Read(JsonData? rewards) =>
        [
            .. rewards
                .Elements()
                .Select(reward => new BattlePassRewardInfo
                {
                    reward_type = JsonUtil.GetInt32(reward, "reward_type", 0),
                    reward_id = JsonUtil.GetInt32(reward, "reward_id", 0),
                    reward_num = JsonUtil.GetInt32(reward, "reward_num", 0),
                    reward_lv = JsonUtil.GetInt32(reward, "reward_lv", 0),
                }),
        ];

    public GoodsItemBase MakeGoods() =>
        GoodsDataManager.Instance.Make(reward_type, reward_id, reward_lv, reward_num);
}

/// <summary>A level of the pass with its rewards. One without an icon isn't there.</summary>
public sealed class BattlePassRewardCellData
{
    public GoodsItemBase freeReward = new();
    public GoodsItemBase vipReward1 = new();
    public GoodsItemBase vipReward2 = new();
    public int UnlockLevel;

    /// <summary>The level's row, by which its rewards are claimed.</summary>
    public int battlePassRewardId;

    /// <summary>Null for a row without rewards of the higher pass.</summary>
    public static BattlePassRewardCellData? Read(ConfigItembattlePassRewardList row)
    {
        var higher = BattlePassRewardInfo.Read(row.HighReward);
        if (higher.Count == 0)
            return null;
        var data = new BattlePassRewardCellData
        {
            UnlockLevel = row.Id % 1000,
            battlePassRewardId = row.Id,
            vipReward1 = higher[0].MakeGoods(),
        };
        if (BattlePassRewardInfo.Read(row.NormalReward) is [var free, ..])
            data.freeReward = free.MakeGoods();
        if (higher.Count > 1)
            data.vipReward2 = higher[1].MakeGoods();
        return data;
    }
}
