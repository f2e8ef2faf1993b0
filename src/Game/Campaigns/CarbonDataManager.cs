using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>A campaign stage that the player has cleared.</summary>
public sealed class CarbonItemData
{
    public int CarbonId { get; private set; }

    public void Init(JsonData json) => CarbonId = JsonUtil.GetInt32(json, "carbon_id", CarbonId);
}

/// <summary>The two forms of each campaign island.</summary>
public static class CarbonDiffcultMode
{
    public const int Normal = 0;
    public const int Hard = 1;
}

/// <summary>How far the player has come in the campaigns.</summary>
public sealed class CarbonDataManager()
    : DataManager(ProtocolFeature.OnCarbon, scripts => scripts.CB_OnCarbonChange)
{
    private const int Boxes = 4;

    private readonly List<CarbonItemData> listCarbonItem = [];
    private readonly Dictionary<int, int[]> carbonRewardStateDic = [];

    /// <summary>The cleared stages, in the order in which they came.</summary>
    public List<int> ListCarbonId { get; } = [];

    public CarbonItemData? GetCarbonItemData(int carbonId) =>
        listCarbonItem.Find(item => item.CarbonId == carbonId);

    /// <summary>For each campaign island, counted from 1, whether its four boxes were opened: 1 when so.</summary>
    public Dictionary<int, int[]> GetCarbonRewardStateDic() => carbonRewardStateDic;

    public bool IsComplete(int id) => ListCarbonId.Contains(id);

    /// <summary>Whether the player is far enough for a stage; what he has cleared stays open.</summary>
    public bool IsLevelEnough(int stage) =>
        IsComplete(stage)
        || DataPool.Instance.roleDataMgr.Lv
            >= (ConfigCarbonService.Instance.GetCarbonItemByID(stage)?.NeedRoleLv ?? 0);

    /// <summary>Names the level that a stage needs; null for a player who has it.</summary>
    public string? WhyTooYoung(int stage) =>
        IsLevelEnough(stage)
            ? null
            : Localization.Instance.GetStringFormat(
                Language.COMM_POST_LV_DISSATISFY,
                ConfigCarbonService.Instance.GetCarbonItemByID(stage)!.NeedRoleLv,
                DataPool.Instance.roleDataMgr.Lv
            );

    public bool IsHaveSubCarbonComplete(JsonData? array) =>
        array.Elements().Any(id => IsComplete(id.ToInt32()));

    public void CallCB_CarbonData() => base.Tell();

    protected override void Tell() => CallCB_CarbonData();

    protected override void Read(JsonData jo)
    {
        InitCarbonList(JsonUtil.GetObjAsHash(jo, "carbon_list"));
        InitRewardState(JsonUtil.GetObjAsHash(jo, "carbon_group_reward_get_state"));
    }

    /// <summary>Takes over cleared stages. It only adds: a stage stays cleared.</summary>
    public void InitCarbonList(IEnumeratorJsonObj? jsonCarbonList)
    {
        if (jsonCarbonList == null)
            return;
        foreach (var stage in jsonCarbonList)
        {
            var id = JsonUtil.GetInt32(stage, "carbon_id", 0);
            if (GetCarbonItemData(id) != null)
                continue;
            var item = new CarbonItemData();
            item.Init(stage);
            listCarbonItem.Add(item);
            ListCarbonId.Add(id);
        }
    }

    /// <summary>Takes over which boxes were opened, of all islands.</summary>
    public void InitRewardState(IEnumeratorJsonObj? jsonRewardState)
    {
        if (jsonRewardState == null)
            return;
        carbonRewardStateDic.Clear();
        foreach (var island in jsonRewardState)
        {
            var boxes = new int[Boxes];
            foreach (var (at, state) in island.Elements().Take(Boxes).Index())
                boxes[at] = state.ToInt32();
            carbonRewardStateDic[carbonRewardStateDic.Count + 1] = boxes;
        }
    }
}
