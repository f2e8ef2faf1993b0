using Saltmere.Core.Json;
using Saltmere.Core.Net;

namespace Saltmere.Game.Items;

/// <summary>The shop's gift offers.</summary>
public sealed class ShopDataManager() : DataManager()
{
    /// <summary>Asks the server for the offers.</summary>
    public void OnPlayerLoginSucess()
    {
        var request = new BaseRequest();
        request.OnSuccess = reply => Init(JsonUtil.GetJsonArray(reply.JsonObject, "gift_list"));
        request.Request("user.giftshop.getItemList", BaseRequest.empty_JO);
    }
}
