using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>What ships carry, who serves on them, their paint, name and lock.</summary>
internal sealed class Outfitting : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        AddPlaces(routes, ProtocolRoute.SHIP_SET_EQUIP_MAIN_GUN, ShipPlaces.MainGuns, "gun_list");
        AddPlaces(
            routes,
            ProtocolRoute.SHIP_SET_EQUIP_SECONDARY_GUN,
            ShipPlaces.SecondaryGuns,
            "gun_list"
        );
        AddPlaces(routes, ProtocolRoute.SHIP_SET_EQUIP_TORPEDO, ShipPlaces.Torpedoes, "gun_list");
        AddPlaces(routes, ProtocolRoute.SHIP_SET_EQUIP_PLANE, ShipPlaces.Planes, "plane_list");
        AddPlaces(routes, ProtocolRoute.SHIP_SET_EQUIP_EQUIP, ShipPlaces.Equipment, "equip_list");
        Add(routes, ProtocolRoute.SHIP_SET_EQUIP, FitAll);
        Add(routes, ProtocolRoute.SHIP_SET_EQUIP_ONEKEY, FitAll);
        Add(routes, ProtocolRoute.SHIP_RESET_EQUIP_ONEKEY, RemoveAll);
        Add(
            routes,
            ProtocolRoute.SHIP_SET_CAPTAIN,
            (request, outfit) => outfit.Finish(outfit.Appoint(request.Int("captain_id")))
        );
        Add(
            routes,
            ProtocolRoute.SHIP_SETSAILOR,
            (request, outfit) => outfit.Finish(outfit.Enlist(request.Data["sailor_list"]))
        );
        Add(
            routes,
            ProtocolRoute.SHIP_REMOVE_SAILOR,
            (request, outfit) =>
            {
                outfit.Dismiss(request.Int("sailor_type"));
                return outfit.Finish(null);
            }
        );
        Add(
            routes,
            ProtocolRoute.SHIP_SKIN_SET,
            (request, outfit) => outfit.Finish(outfit.Paint(request.Int("skin_id")))
        );
        Add(routes, ProtocolRoute.SHIP_SKIN_REFRESH, EndPaint);
        Add(
            routes,
            ProtocolRoute.SHIP_SET_LOCK_STATE,
            (request, outfit) =>
            {
                outfit.Ship["lock_status"] = request.Int("lock_status") != 0;
                return outfit.Finish(null);
            }
        );
        Add(routes, ProtocolRoute.SHIP_SET_NAME, SetName);
    }

    private static void Add(Routes routes, string route, Func<Request, ShipOutfit, Reply> answer) =>
        routes.AddChange(
            route,
            request =>
                ShipOutfit.Of(request) is { } outfit
                    ? answer(request, outfit)
                    : Reply.Refuse("ship")
        );

    private static void AddPlaces(Routes routes, string route, ShipPlaces places, string list) =>
        Add(
            routes,
            route,
            (request, outfit) =>
            {
                if (request.Int("is_install") == 0)
                {
                    outfit.Remove(places, request.Data[places.Kind.Id]);
                    return outfit.Finish(null);
                }
                var overload = outfit.GetOverload();
                return outfit.Finish(outfit.Fit(places, request.Data[list]), overload);
            }
        );

    /// <summary>The crew comes first, since it lets the ship carry more.</summary>
    private static Reply FitAll(Request request, ShipOutfit outfit)
    {
        var overload = outfit.GetOverload();
        var refused = request.Int("captain_id") is not 0 and var captain
            ? outfit.Appoint(captain)
            : null;
        refused ??= outfit.Enlist(request.Data["sailor_list"]);
        foreach (var places in ShipPlaces.All)
            refused ??= outfit.Fit(places, request.Data[places.List]);
        return outfit.Finish(refused, overload);
    }

    private static Reply RemoveAll(Request request, ShipOutfit outfit)
    {
        foreach (var places in ShipPlaces.All)
            outfit.Remove(places, null);
        outfit.Dismiss(0);
        return outfit.Finish(outfit.Appoint(0));
    }

    /// <summary>A paint that has lasted its time comes off.</summary>
    private static Reply EndPaint(Request request, ShipOutfit outfit)
    {
        var end = JsonUtil.GetInt64(outfit.Ship["skin_list"]?[0], "end_time", 0);
        return outfit.Finish(end != 0 && end <= ServerTime.Now ? outfit.Paint(0) : null);
    }

    private static Reply SetName(Request request, ShipOutfit outfit)
    {
        var name = request.Text("name");
        if (!PlayerStore.IsNameFit(name))
            return Reply.Refuse(Refusal.UnfitName);
        outfit.Ship["name"] = name;
        return outfit.Finish(null);
    }
}
