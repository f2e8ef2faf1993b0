using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Game.Items;

namespace Saltmere.Game.Activities;

/// <summary>What a day of the calendar gives.</summary>
public sealed class SignRewardItemData
{
    /// <summary>The effect's name where a day has none.</summary>
    public const string NoEffect = "null";

    public int Reward_Type { get; private set; }

    public string UIFxName { get; private set; } = NoEffect;

    public int Reward_ID { get; private set; }

    public int Reward_Num { get; private set; }

    public int Reward_Lv { get; private set; }

    /// <summary>The rewards of a group by their days.</summary>
    public static Dictionary<int, SignRewardItemData> OfGroup(int group)
    {
        var days = new Dictionary<int, SignRewardItemData>();
        foreach (var row in ConfigManager.GetInstance().DailyCheckIn().GetConfig().Values)
        {
            if (row.Group != group)
                continue;
            var reward = new SignRewardItemData();
            reward.Init(row.Reward, row.DailyFx);
            days.TryAdd(row.Day, reward);
        }
        return days;
    }

    /// <summary>Only the first of the rewards is shown.</summary>
    public void Init(JsonData? array, string pUIFxName)
    {
        var reward = array?.Count > 0 ? array[0] : null;
        Reward_Type = JsonUtil.GetInt32(reward, "reward_type", 0);
        Reward_ID = JsonUtil.GetInt32(reward, "reward_id", 0);
        Reward_Num = JsonUtil.GetInt32(reward, "reward_num", 0);
        Reward_Lv = JsonUtil.GetInt32(reward, "reward_lv", 0);
        UIFxName = pUIFxName;
    }

    public GoodsItemBase MakeGoods() =>
        GoodsDataManager.Instance.Make(Reward_Type, Reward_ID, Reward_Lv, Reward_Num);

    /// <summary>An amount as rewards show it: stored time as a duration, all else short.</summary>
    public static string CountOf(int type, int count) =>
        type is RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME
            ? Timestamp.AccelerateTimeToString(count)
            : ShortNumber.Short(count);
}
