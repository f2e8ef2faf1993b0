using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The packages that the shop offers for some days.</summary>
public sealed class ShopDataManager
{
    /// <summary>The offers of this kind end.</summary>
    private const int ForTime = 1;

    private readonly Queue<GiftData> giftDataQueue = new();

    /// <summary>By the offers' rows, as they came; they stay until a new list comes, even if they have ended.</summary>
    private readonly OrderedDictionary<int, ShopTimeInfo> shopInfoDic = [];

    private static ConfigGiftShopService Table => ConfigGiftShopService.Instance;

    public void OnPlayerLoginSucess() => GetShopListSaveShopTimeInfo();

    /// <summary>Asks the server for the offers.</summary>
    public void GetShopListSaveShopTimeInfo() =>
        new RoleShopRequest
        {
            OnSuccess = reply =>
                AddShopInfoJson(JsonUtil.GetJsonArray(reply.JsonObject, "gift_list")),
        }.GetGiftShopItemList();

    public void AddShopInfoJson(JsonData? array)
    {
        shopInfoDic.Clear();
        foreach (var sent in array.Elements())
        {
            var offer = new ShopTimeInfo();
            offer.LoadFromJson(sent);
            if (Table.GetGiftGroup(offer.Id) == ForTime)
                shopInfoDic[offer.Id] = offer;
        }
        TellOfChange();
    }

    public void AddShopInfo(int id, int subid, int endTime)
    {
        if (Table.GetGiftGroup(id) == 0)
            return;
        shopInfoDic[id] = new ShopTimeInfo
        {
            Id = id,
            Subid = subid,
            EndTime = endTime,
        };
        TellOfChange();
    }

    /// <summary>Keeps an offer for the window that shows it as it comes.</summary>
    public void EnqueueGiftData(int id, int subid, int endTime)
    {
        if (MakeGift(id, subid, endTime) is { } gift)
            giftDataQueue.Enqueue(gift);
    }

    public GiftData? DequeueGiftData() => giftDataQueue.TryDequeue(out var gift) ? gift : null;

    public int DataCount() => giftDataQueue.Count;

    public void ClearQueue() => giftDataQueue.Clear();

    public OrderedDictionary<int, ShopTimeInfo> GetShopTimeInfo() => shopInfoDic;

    /// <summary>When the next offer ends, in server seconds; 0 when none runs.</summary>
    public int GetLessTimeInShopInfo()
    {
        var now = TimeSync.Instance.GetServerTime();
        return shopInfoDic
            .Values.Select(offer => offer.EndTime)
            .Where(end => end > now)
            .DefaultIfEmpty()
            .Min();
    }

    /// <summary>The offer that ends last, even if that is over.</summary>
    public ShopTimeInfo? GetLastTImeInfo() => shopInfoDic.Values.MaxBy(offer => offer.EndTime);

    /// <summary>What an offer holds; null for one that the game doesn't know.</summary>
    public static GiftData? MakeGift(int id, int subid, int endTime)
    {
        Table.GetGifData(id, subid, out var gift, out var worth, out var cost, out var type);
        return type == null ? null : new GiftData(id, subid, gift, worth, cost, type, endTime);
    }

    private static void TellOfChange() =>
        EventEmitter.Instance.Emit(UIEventType.SHOP_GIFTTIME_REFRESH, null);
}

/// <summary>An offer that ends.</summary>
public sealed class ShopTimeInfo
{
    /// <summary>Which of the offer's packages it is.</summary>
    public int Subid;

    /// <summary>In server seconds.</summary>
    public int EndTime;

    /// <summary>The offer's row.</summary>
    public int Id;

    public void LoadFromJson(JsonData? jsonObject) =>
        (Subid, EndTime, Id) = (
            JsonUtil.GetInt32(jsonObject, "subid", 0),
            JsonUtil.GetInt32(jsonObject, "end_time", 0),
            JsonUtil.GetInt32(jsonObject, "id", 0)
        );
}
