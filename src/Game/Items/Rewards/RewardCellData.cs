using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>A reward as the server describes it, with what was in it if it is a chest.</summary>
public sealed class RewardCellData
{
    /// <summary>See <see cref="RewardType"/>.</summary>
    public int rewardBagType;

    public int reward_id;
    public int rewardlevel;
    public int rewardNum;

    /// <summary>The chest of its list that it came out of, from 1; 0 for none.</summary>
    public int chestCellId;

    public List<RewardCellData> chestRewardCellDatas = [];

    public void Init(JsonData? json)
    {
        reward_id = JsonUtil.GetInt32(json, "reward_id", 0);
        rewardlevel = JsonUtil.GetInt32(json, "reward_lv", 0);
        rewardNum = JsonUtil.GetInt32(json, "reward_num", 0);
        rewardBagType = JsonUtil.GetInt32(json, "reward_type", 0);
        if (rewardBagType != RewardType.CHEST)
            return;
        foreach (var content in JsonUtil.GetValues(json, "chest_reward_list"))
        {
            var inside = new RewardCellData();
            inside.Init(content);
            if (inside.rewardBagType != RewardType.EXP)
                chestRewardCellDatas.Add(inside);
        }
    }
}

/// <summary>A reward of a fight, with the buffs that come with it.</summary>
public sealed class RewardListData
{
    /// <summary>Null until a list has come.</summary>
    public List<int>? BuffList;

    public int RewardLv;
    public int RewardNum;
    public int RewardType;
    public int RewardId;

    public RewardListData(JsonData? json) => Init(json);

    /// <summary>What is missing stays as it was; buffs are added to those before.</summary>
    public void Init(JsonData? json)
    {
        RewardId = JsonUtil.GetInt32(json, "reward_id", RewardId);
        RewardLv = JsonUtil.GetInt32(json, "reward_lv", RewardLv);
        RewardNum = JsonUtil.GetInt32(json, "reward_num", RewardNum);
        RewardType = JsonUtil.GetInt32(json, "reward_type", RewardType);
        if (JsonUtil.GetJsonArray(json, "buff_list") is { } buffs)
            (BuffList ??= []).AddRange(buffs.Elements().Select(buff => buff.ToInt32()));
    }
}

/// <summary>A reward that is only an amount.</summary>
public sealed class RewardMathData
{
    /// <summary>See <see cref="RewardType"/>.</summary>
    public int rewardMathType;

    public int typeID;
    public int rewardNumber;

    public RewardMathData(JsonData? json) => Init(json);

    public void Init(JsonData? json)
    {
        rewardMathType = JsonUtil.GetInt32(json, "reward_type", 0);
        rewardNumber = JsonUtil.GetInt32(json, "reward_num", 0);
        typeID = JsonUtil.GetInt32(json, "reward_id", 0);
    }
}

/// <summary>For scripts.</summary>
public sealed class RewardItemData
{
    public int rewardId;
    public string rewardName = "";
    public int quality;
    public string icon = "";
    public int typeIconKind;
    public int level;

    /// <summary>See <see cref="RewardType"/>.</summary>
    public int Item_Type;
}

/// <summary>For scripts.</summary>
public struct GetFunctionEventStruct
{
    public int functionID;
    public int param;
}
