/*
 * Sells a ship for the resources that the tables name for its type, unless it is locked or in use.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Sells ships.</summary>
internal sealed class Ships : IRouteGroup
{
    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.SHIP_SELL, Sell);

    private static Reply Sell(Request request)
    {
        var player = request.Player;
        if (Inventory.Find(player, Inventory.Ship, request.Int("ship_id")) is not { } ship)
            return Reply.Refuse("ship");
        if (JsonUtil.GetBool(ship, "lock_status", false) || Shipyard.IsInUse(ship))
            return Reply.Refuse(Refusal.Taken);
        // Null when the type has no row; the ship is then given up without any gain.
        var gains = request.Server.Tables.Ship().GetItem(ship.Int("type"))?.SellGetRes;
        Shipyard.GiveUp(request, ship);
        foreach (var (resource, amount) in gains?.Members ?? [])
            Wallet.Gain(request, resource, amount.ToInt64());
        // Counted after the ship is given up, so that she no longer adds to the player's strength.
        new Shipyard(request.Server.Tables).CountStrength(player);
        return Reply.Ok();
    }
}
