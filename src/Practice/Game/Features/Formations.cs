using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Puts the player's fleets together. They count from 1 here, and a ship may stand in several.</summary>
internal sealed class Formations : IRouteGroup
{
    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.FLEET_SET, SetFleet);

    private static Reply SetFleet(Request request)
    {
        var player = request.Player;
        var number = request.Int("fleet_index");
        var wanted = JsonUtil.GetJsonList(request.Data, "fleet_ship_list");
        if (player["fleet"]["fleet_list"]![number - 1] is not { } fleet || wanted == null)
            return Reply.Refuse("fleet");
        var before = Fleets.ShipsOf(player, number);
        if (Arrange(request, wanted, before, out var after) is { } refused)
            return refused;
        if (
            after
                .Select(each => each.Ship)
                .Except(before.Select(each => each.Ship))
                .Any(ship => Fleets.IsUsed(ship, ShipUse.GuildFleet))
        )
            return Reply.Refuse(Refusal.AtSea);
        fleet["ship_list"] = JsonData.NewArray(
            after.Select(each => Fleets.Berth(each.Ship, each.Place))
        );
        Fleets.UpdateUse(request);
        request.TellFleets();
        return Reply.Ok();
    }

    /// <summary>
    /// Works out what a fleet becomes, or why it can't. With "is_install" only the wanted ships come (1) or go (0); without
    /// it they are the whole fleet.
    /// </summary>
    internal static Reply? Arrange(
        Request request,
        IReadOnlyList<JsonData> wanted,
        List<(JsonData Ship, int Place)> before,
        out List<(JsonData Ship, int Place)> after
    )
    {
        var player = request.Player;
        after = request.Data.Has("is_install") ? [.. before] : [];
        var isLeaving = request.Data.Has("is_install") && request.Int("is_install") == 0;
        var named = new List<(JsonData Ship, int Place)>();
        foreach (var entry in wanted)
        {
            var place = entry.Int("position");
            if (
                entry["ship_id"] is not { } id
                || Inventory.Find(player, Inventory.Ship, id) is not { } ship
            )
                return Reply.Refuse("ship");
            if (place < 1 || place > Const.FLEET_SHIP_NUM)
                return Reply.Refuse("place");
            named.Add((ship, place));
        }
        if (isLeaving)
            after.RemoveAll(each => named.Exists(one => one.Ship == each.Item1));
        else if (request.Data.Has("is_install"))
            Place(after, named);
        else
            after = named;
        if (
            after.DistinctBy(each => each.Item1).Count() != after.Count
            || after.DistinctBy(each => each.Item2).Count() != after.Count
        )
            return Reply.Refuse("twice");
        var overload = Fleets.OverloadOf(request, after);
        return overload > 0 && overload > Fleets.OverloadOf(request, before)
            ? Reply.Refuse(Refusal.FleetTooHeavy, overload)
            : null;
    }

    /// <summary>
    /// The first ship takes a place. Who stands there gets hers, or leaves when she comes from outside; clients name that
    /// ship too, at the same place.
    /// </summary>
    private static void Place(
        List<(JsonData Ship, int Place)> fleet,
        List<(JsonData Ship, int Place)> named
    )
    {
        foreach (var (ship, place) in named.DistinctBy(each => each.Place))
        {
            var former = fleet.Find(each => each.Ship == ship).Place;
            fleet.RemoveAll(each => each.Ship == ship);
            var there = fleet.FindIndex(each => each.Place == place);
            if (there >= 0 && former != 0)
                fleet[there] = (fleet[there].Ship, former);
            else if (there >= 0)
                fleet.RemoveAt(there);
            fleet.Add((ship, place));
        }
    }
}
