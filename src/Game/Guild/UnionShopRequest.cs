using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

public sealed class UnionShopRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.UNION_SHOP_GET_INFO, empty_JO);

    public void Refresh() => Pay(ProtocolRoute.UNION_SHOP_REFRESH, empty_JO);

    public void Buy(int buyId) => Buy(ProtocolRoute.UNION_SHOP_BUY, buyId);

    public void BuyShip(int buyId) => Buy(ProtocolRoute.UNION_SHOP_BUY_SHIP, buyId);

    public void BuyEquip(int buyId) => Buy(ProtocolRoute.UNION_SHOP_BUY_EQUIP, buyId);

    public void BuyCrew(int buyId) => Buy(ProtocolRoute.UNION_SHOP_BUY_CREW, buyId);

    private void Buy(string route, int buyId) =>
        Request(route, new JsonData { ["buy_id"] = buyId });
}
