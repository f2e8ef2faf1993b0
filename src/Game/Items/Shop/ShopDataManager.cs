using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The shop's gift offers.</summary>
public sealed class ShopDataManager() : DataManager()
{
    /// <summary>Asks the server for the offers.</summary>
    public void OnPlayerLoginSucess()
    {
        var request = new BaseRequest();
        request.OnSuccess = reply => Init(JsonUtil.GetJsonArray(reply.JsonObject, "gift_list"));
        request.Request(ProtocolRoute.SHOP_GIFT_GET_ITEM_LIST, BaseRequest.empty_JO);
    }

    /// <summary>Timed offers that the player hasn't seen yet.</summary>
    public Queue<(int Id, int SubId, int EndTime)> Gifts { get; } = new();

    /// <summary>When the offer of each id ends, in server seconds.</summary>
    public Dictionary<int, int> GiftEndTimes { get; } = [];

    public void EnqueueGiftData(int id, int subid, int endTime) =>
        Gifts.Enqueue((id, subid, endTime));

    public void AddShopInfo(int id, int subid, int endTime)
    {
        GiftEndTimes[id] = endTime;
        EventEmitter.Instance.Emit(UIEventType.SHOP_GIFTTIME_REFRESH, null);
    }
}
