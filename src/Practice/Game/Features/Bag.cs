using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Locks and sells the player's arms.</summary>
internal sealed class Bag : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.BAG_GUN_LOCK, request => Lock(request, Inventory.Gun));
        routes.AddChange(ProtocolRoute.BAG_EQUIP_LOCK, request => Lock(request, Inventory.Equip));
        routes.AddChange(ProtocolRoute.BAG_PLANE_LOCK, request => Lock(request, Inventory.Plane));
        routes.AddChange(
            ProtocolRoute.BAG_GUN_SELL,
            request =>
                Sell(request, Inventory.Gun, (tables, id) => tables.Gun().GetItem(id)?.SellGetRes)
        );
        routes.AddChange(
            ProtocolRoute.BAG_EQUIP_SELL,
            request =>
                Sell(
                    request,
                    Inventory.Equip,
                    (tables, id) => tables.Equip().GetItem(id)?.SellGetRes
                )
        );
        routes.AddChange(
            ProtocolRoute.BAG_PLANE_SELL,
            request =>
                Sell(
                    request,
                    Inventory.Plane,
                    (tables, id) => tables.Plane().GetItem(id)?.SellGetRes
                )
        );
    }

    private static Reply Lock(Request request, Kind kind)
    {
        if (Inventory.Find(request.Player, kind, request.Int(kind.Id)) is not { } thing)
            return Reply.Refuse(kind.Id);
        thing["lock_status"] = request.Int("lock_status") != 0;
        request.Tell(kind, thing);
        return Reply.Ok();
    }

    private static Reply Sell(
        Request request,
        Kind kind,
        Func<ConfigManager, int, JsonData?> worthOf
    )
    {
        if (Inventory.Find(request.Player, kind, request.Int(kind.Id)) is not { } thing)
            return Reply.Refuse(kind.Id);
        if (JsonUtil.GetBool(thing, "lock_status", false) || Inventory.IsMounted(thing))
            return Reply.Refuse("in use");
        Inventory.Remove(request, kind, thing);
        var worth = worthOf(request.Server.Tables, thing.Int("type"));
        foreach (var (resource, amount) in worth?.Members ?? [])
            Wallet.Gain(request, resource, amount.ToInt64());
        return Reply.Ok();
    }
}
