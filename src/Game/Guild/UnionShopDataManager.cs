using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>What the guild's shop offers today. The table of the shop tells what an offer gives and costs.</summary>
public sealed class UnionShopDataManager() : DataManager(ProtocolFeature.OnUnionShop)
{
    public List<UnionShopItemData> ListUnionShopItemData { get; } = [];

    /// <summary>When other offers come.</summary>
    public int RefreshTime { get; private set; }

    /// <summary>Whether there is no offer yet.</summary>
    public bool IsUnionShopInit => ListUnionShopItemData.Count == 0;

    /// <summary>Null for what isn't offered.</summary>
    public UnionShopItemData? GetUnionShopItemData(int id) =>
        ListUnionShopItemData.Find(item => item.Id == id);

    /// <summary>Takes a whole new offer; without a list the old one stays.</summary>
    public void InitCommodityJsonArrayData(JsonData? list)
    {
        if (list is not ({ IsArray: true } or { IsObject: true }))
            return;
        ListUnionShopItemData.Clear();
        foreach (var sent in JsonUtil.GetValues(list))
        {
            var item = new UnionShopItemData();
            item.Init(sent);
            ListUnionShopItemData.Add(item);
        }
    }

    protected override void Read(JsonData jo)
    {
        RefreshTime = JsonUtil.GetInt32(jo, "unionshop_refresh_time", RefreshTime);
        InitCommodityJsonArrayData(JsonUtil.GetObj(jo, "unionshop_commodity_list"));
    }
}

/// <summary>An offer, and how often it can still be bought.</summary>
public sealed class UnionShopItemData
{
    public int Id { get; private set; }

    public int RemainNum { get; private set; }

    public void Init(JsonData? jsonObj)
    {
        Id = JsonUtil.GetInt32(jsonObj, "id", Id);
        RemainNum = JsonUtil.GetInt32(jsonObj, "remain_num", RemainNum);
    }
}
