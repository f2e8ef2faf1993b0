using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;

namespace Saltmere.Game.Items;

/// <summary>What the player has bought in the shop.</summary>
public sealed class RoleShopDataManager() : DataManager()
{
    private readonly List<ShopCardItemData> listCardItemData = [];

    /// <summary>From when to when fleets may be heavier, in server seconds; 0 when they never could.</summary>
    public int ShipBuffStartTime { get; private set; }

    public int ShipBuffEndTime { get; private set; }

    /// <summary>The cards that do something at present.</summary>
    public IEnumerable<int> InForce =>
        listCardItemData
            .Where(card => card.EndTime > TimeSync.Instance.GetServerTime())
            .Select(card => card.CardId);

    public ShopCardItemData? GetCardItemData(int id) =>
        listCardItemData.Find(card => card.CardId == id);

    /// <summary>The card of a type that is in force now; of several the first in the shop.</summary>
    public ShopCardItemData? GetNowUseCradItemData(int type) =>
        ConfigRoleShopService
            .Instance.GetListInfo(type)
            .Select(row => GetCardItemData(row.Id))
            .FirstOrDefault(card => card?.EndTime > TimeSync.Instance.GetServerTime());

    public int GetNowUseCradId(int type) => GetNowUseCradItemData(type)?.CardId ?? 0;

    public bool IsInUseCrad(int type) => GetNowUseCradItemData(type) != null;

    /// <summary>How many cards of an id wait to be used.</summary>
    public int GetCradNum(int id) => GetCardItemData(id)?.CardNum ?? 0;

    public bool IsYesUseCrad(int id) => GetCradNum(id) > 0;

    /// <summary>How long the cards for heavier fleets still last, of all their seconds together. For scripts.</summary>
    public void GetShipBufferData(out long endTime, out long totalTime)
    {
        (endTime, totalTime) = (0, 0);
        foreach (var row in ConfigRoleShopService.Instance.GetListInfo(CardType.DockCost))
            if (
                GetCardItemData(row.Id)?.EndTime - TimeSync.Instance.GetServerTime()
                is > 0
                    and var left
            )
                (endTime, totalTime) = (endTime + left, totalTime + row.Time * 60);
    }

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        if (JsonUtil.GetInt32(jo, "tonnage_card_end_time", 0) is not 0 and var end)
            (ShipBuffStartTime, ShipBuffEndTime) = (
                JsonUtil.GetInt32(jo, "tonnage_card_start_time", 0),
                end
            );
        if (JsonUtil.GetObj(jo, "roleshop_card_list") is not { } cards)
            return;
        if (cards.IsArray)
            InitJsonArray(cards);
        else
            InitJsonHash(cards);
    }

    /// <summary>Takes over cards; those that aren't named stay as they are.</summary>
    public void InitJsonArray(JsonData? list) => Take(list);

    /// <summary>The same from servers that name each card by a key.</summary>
    public void InitJsonHash(JsonData? list)
    {
        DebugHelp.LogDebug("InitJsonHash:{0}", list);
        Take(list);
    }

    private void Take(JsonData? cards)
    {
        foreach (var sent in JsonUtil.GetValues(cards))
        {
            var id = JsonUtil.GetInt32(sent, "card_id", 0);
            if (GetCardItemData(id) is not { } card)
                listCardItemData.Add(card = new ShopCardItemData(id));
            card.CardNum = JsonUtil.GetInt32(sent, "num", card.CardNum);
            card.EndTime = JsonUtil.GetInt32(sent, "end_time", card.EndTime);
        }
    }
}

/// <summary>A card that the player owns.</summary>
public sealed class ShopCardItemData(int cardId)
{
    public int CardId => cardId;

    /// <summary>How many wait to be used.</summary>
    public int CardNum { get; set; }

    /// <summary>Server seconds until which the card used last is in force.</summary>
    public int EndTime { get; set; }
}
