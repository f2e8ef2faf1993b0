using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Features.World;

namespace Saltmere.Practice.Game.Features;

/// <summary>Sells ships.</summary>
internal sealed class Ships : IRouteGroup
{
    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.SHIP_SELL, Sell);

    /// <summary>Her arms and her crew stay with the player.</summary>
    private static Reply Sell(Request request)
    {
        var player = request.Player;
        if (Inventory.Find(player, Inventory.Ship, request.Int("ship_id")) is not { } ship)
            return Reply.Refuse("ship");
        if (
            JsonUtil.GetBool(ship, "lock_status", false)
            || Fleets.IsKept(ship)
            || Expeditions.IsAway(ship)
        )
            return Reply.Refuse(Refusal.Taken);
        foreach (var kind in Inventory.Carried)
        foreach (var thing in player[kind.Feature][kind.List].Elements())
            if (JsonUtil.GetInt32(thing, kind.UsedBy, 0) == request.Int("ship_id"))
            {
                thing[kind.UsedBy] = 0;
                if (kind.Feature == "bag")
                    thing["in_use"] = false;
                request.Tell(kind, thing);
            }
        var gains = request
            .Server.Tables.Ship()
            .GetItem(JsonUtil.GetInt32(ship, "type", 0))
            ?.SellGetRes;
        Inventory.Remove(request, Inventory.Ship, ship);
        foreach (var (resource, amount) in gains?.Members ?? [])
            Wallet.Gain(request, resource, amount.ToInt64());
        new Shipyard(request.Server.Tables).CountStrength(player);
        return Reply.Ok();
    }
}
