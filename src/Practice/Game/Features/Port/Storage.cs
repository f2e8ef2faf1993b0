using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>Sells room for ships and arms: an offer of the shop, or a few places at a time.</summary>
internal sealed class Storage : IRouteGroup
{
    private const int ForShips = 1;

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.BUILDING_ADDSTORAGE, Buy);
        routes.AddChange(
            ProtocolRoute.BAG_ADD_CAPACITY,
            request => BuyOffer(request, request.Int("buy_type"))
        );
    }

    private static Reply Buy(Request request)
    {
        var kind = request.Int("buy_type");
        if (request.Int("buy_id") is not 0 and var id)
            return BuyOffer(request, id, kind);
        var steps = Math.Max(request.Int("buy_num"), 1);
        return kind == ForShips
            ? Add(request, kind, Const.SHIP_DOCK_ADD_NUM, Const.SHIP_DOCK_ADD_COST, steps)
            : Add(request, kind, Const.EQUIP_DOCK_ADD_NUM, Const.EQUIP_DOCK_ADD_COST, steps);
    }

    /// <param name="kind">What the client takes the offer for; null leaves that to the offer.</param>
    private static Reply BuyOffer(Request request, int id, int? kind = null) =>
        request.Server.Tables.SpaceBuy().GetItem(id) is { } offer
        && offer.Type == (kind ?? offer.Type)
            ? Add(request, offer.Type, offer.AddNum, offer.DiamondCost)
            : Reply.Refuse("offer");

    /// <summary>
    /// Berths have a limit for those that were bought. Arms have one for all their room, also what the docks bring, so nobody
    /// pays for what he doesn't get.
    /// </summary>
    private static Reply Add(Request request, int kind, int places, int cost, int steps = 1)
    {
        var (tables, player) = (request.Server.Tables, request.Player);
        var (room, limit, reward) =
            kind == ForShips
                ? (
                    player["building"].Int("buy_dock_storage"),
                    Const.SHIP_DOCK_MAXLIMIT,
                    RewardType.SHIPSPACE
                )
                : (
                    BagRoom.Count(tables, player),
                    Const.EQUIP_DOCK_MAXLIMIT,
                    RewardType.WAREHOUSESPACE
                );
        if (room + (long)steps * places > limit)
            return Reply.Refuse(
                kind == ForShips ? Refusal.LargestHarbour : Refusal.LargestWarehouse
            );
        if (!Wallet.Pay(request, "diamond", (long)steps * cost))
            return Reply.Refuse(Refusal.Diamonds);
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE.BOUGHT);
        Rewards.Give(request, reward, 0, steps * places);
        return Reply.Ok();
    }
}
