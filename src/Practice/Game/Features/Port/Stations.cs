using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>Guns on batteries and planes on airports. Each takes the first free place.</summary>
internal sealed class Stations : IRouteGroup
{
    private const string Guns = "gun_id_list";
    private const string Planes = "plane_id_list";
    internal const string Ships = "ship_id_list";
    private const int Berths = 3;

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.BUILDING_SET_GUN, SetGun);
        routes.AddChange(
            ProtocolRoute.BUILDING_REMOVE_GUN,
            request => Remove(request, Inventory.Gun, Guns)
        );
        routes.AddChange(ProtocolRoute.BUILDING_SET_PLANE, SetPlane);
        routes.AddChange(ProtocolRoute.BUILDING_SET_SHIP, SetShip);
    }

    private static Reply SetGun(Request request)
    {
        if (
            Construction.Find(request) is not { } building
            || !BUILD_TYPE.IsGunPlatform(building.Int("type"))
            || Inventory.Find(request.Player, Inventory.Gun, request.Int("gun_id")) is not { } gun
        )
            return Reply.Refuse("gun or battery");
        var row = request.Server.Tables.Gun().GetItem(gun.Int("type"));
        if (row?.GunPosition == BagType.GunPosition.Torpedo)
            return Reply.Refuse("torpedo tubes need a ship");
        var places = request.Server.Tables.Build().GetItem(building.Int("type"))?.GunNum ?? 0;
        return Put(request, Inventory.Gun, Guns, building, gun, places);
    }

    private static Reply SetPlane(Request request)
    {
        if (!JsonUtil.GetBool(request.Data, "is_Use", false))
            return Remove(request, Inventory.Plane, Planes);
        if (
            Construction.Find(request) is not { } building
            || building.Int("type") != BUILD_TYPE.AIRPORT
            || Inventory.Find(request.Player, Inventory.Plane, request.Int("plane_id"))
                is not { } plane
        )
            return Reply.Refuse("plane or airport");
        var places =
            Construction.Row(request, BUILD_TYPE.AIRPORT, building.Int("lv"))?.PlaneNum ?? 0;
        return Put(request, Inventory.Plane, Planes, building, plane, places);
    }

    /// <summary>Three ships lie in a military port, within what it can carry.</summary>
    private static Reply SetShip(Request request)
    {
        if (
            Construction.Find(request) is not { } port
            || port.Int("type") != BUILD_TYPE.MILITARY_AIRPORT
            || Inventory.Find(request.Player, Inventory.Ship, request.Int("ship_id"))
                is not { } ship
        )
            return Reply.Refuse("ship or port");
        var ids = Ids(port, Ships);
        ids.RemoveAll(id => id == 0);
        var isInstalled = request.Int("is_install") != 0;
        if (!isInstalled && !ids.Remove(request.Int("ship_id")))
            return Reply.Refuse("it isn't there");
        if (isInstalled)
        {
            if (Fleets.HasPost(ship))
                return Reply.Refuse(Refusal.HasPost);
            ids.Add(request.Int("ship_id"));
            if (ids.Count > Berths)
                return Reply.Refuse(Refusal.PlacesFilled);
            if (OverloadOf(request, port, ids) is > 0 and var overload)
                return Reply.Refuse(Refusal.BaseTooHeavy, overload);
        }
        Fleets.SetUse(ship, ShipUse.Port, isInstalled);
        return Told(request, Inventory.Ship, Ships, port, ship, ids);
    }

    /// <summary>What the ships of a port carry beyond what it can; below 0 when there is room.</summary>
    internal static int OverloadOf(Request request, JsonData port, IEnumerable<int> ships)
    {
        var limit =
            PortSums.Of(request).Of(BUILD_TYPE.MILITARY_AIRPORT, port.Int("lv"))?.FleetCost ?? 0;
        return Fleets
                .Loads(
                    request,
                    ships.Select(id => Inventory.Find(request.Player, Inventory.Ship, id)!)
                )
                .Sum() - limit;
    }

    private static Reply Put(
        Request request,
        Kind kind,
        string list,
        JsonData building,
        JsonData thing,
        int places
    )
    {
        if (JsonUtil.GetBool(thing, "in_use", false))
            return Reply.Refuse(Refusal.Taken);
        var ids = Ids(building, list);
        var free = ids.IndexOf(0);
        if (free < 0 && ids.Count >= places)
            return Reply.Refuse(Refusal.PlacesFilled);
        if (free < 0)
            ids.Add(thing.Int(kind.Id));
        else
            ids[free] = thing.Int(kind.Id);
        thing["in_use"] = true;
        thing["build_id"] = building["build_id"];
        return Told(request, kind, list, building, thing, ids);
    }

    private static Reply Remove(Request request, Kind kind, string list)
    {
        var id = request.Int(kind.Id);
        if (
            id == 0
            || Construction.Find(request) is not { } building
            || Ids(building, list) is var ids && !ids.Contains(id)
            || Inventory.Find(request.Player, kind, id) is not { } thing
        )
            return Reply.Refuse("it isn't there");
        ids[ids.IndexOf(id)] = 0;
        thing["in_use"] = false;
        thing["build_id"] = 0;
        return Told(request, kind, list, building, thing, ids);
    }

    private static Reply Told(
        Request request,
        Kind kind,
        string list,
        JsonData building,
        JsonData thing,
        List<int> ids
    )
    {
        building[list] = JsonData.NewArray(ids.Select(id => (JsonData)id));
        request.Tell(kind, thing);
        request.Tell(Inventory.Building, building);
        return Reply.Ok("build_info", building);
    }

    internal static List<int> Ids(JsonData building, string list) =>
        [.. (JsonUtil.GetJsonList(building, list) ?? []).Select(id => id.ToInt32())];
}
