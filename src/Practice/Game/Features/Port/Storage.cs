using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>Sells room for ships and arms: an offer of the shop, or a few places at a time.</summary>
internal sealed class Storage : IRouteGroup
{
    private const int ForShips = 1;

    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.BUILDING_ADDSTORAGE, Buy);

    private static Reply Buy(Request request)
    {
        var isForShips = request.Int("buy_type") == ForShips;
        var steps = Math.Max(request.Int("buy_num"), 1);
        var (places, cost, limit) = isForShips
            ? (Const.SHIP_DOCK_ADD_NUM, Const.SHIP_DOCK_ADD_COST, Const.SHIP_DOCK_MAXLIMIT)
            : (Const.EQUIP_DOCK_ADD_NUM, Const.EQUIP_DOCK_ADD_COST, Const.EQUIP_DOCK_MAXLIMIT);
        if (request.Int("buy_id") is not 0 and var id)
        {
            var offer = request.Server.Tables.SpaceBuy().GetItem(id);
            if (offer?.Type != request.Int("buy_type"))
                return Reply.Refuse("offer");
            (steps, places, cost) = (1, offer.AddNum, offer.DiamondCost);
        }
        var bought = isForShips
            ? JsonUtil.GetInt32(request.Player["building"], "buy_dock_storage", 0)
            : JsonUtil.GetInt32(request.Player["bag"], "buy_storage", 0);
        if (bought + (long)steps * places > limit)
            return Reply.Refuse(Refusal.TooMany);
        if (!Wallet.Pay(request, "diamond", steps * cost))
            return Reply.Refuse(Refusal.Diamonds);
        Rewards.Give(
            request,
            isForShips ? RewardType.SHIPSPACE : RewardType.WAREHOUSESPACE,
            0,
            steps * places
        );
        return Reply.Ok();
    }
}
