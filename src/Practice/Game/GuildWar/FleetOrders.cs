using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>Members put fleets together for their guild and send them about.</summary>
internal sealed class FleetOrders : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.UNION_FLEET_INFO, WarRequest.Order(Info, isWar: false));
        routes.AddChange(ProtocolRoute.UNION_FLEET_SET, WarRequest.Order(Set, isWar: false));
        routes.AddChange(ProtocolRoute.UNION_FLEET_REPAIR, WarRequest.Order(Repair, isWar: false));
        routes.AddChange(
            ProtocolRoute.UNION_FLEET_MOVE,
            WarRequest.Order(order => Sail(order, TargetOf(order), UnitStatus.MOVE))
        );
        routes.AddChange(
            ProtocolRoute.UNION_FLEET_SUPPORT,
            WarRequest.Order(order => Sail(order, TargetOf(order), UnitStatus.SUPPORT))
        );
        routes.AddChange(
            ProtocolRoute.GUILD_FLEET_MOVE_DEF,
            WarRequest.Order(order => Sail(order, TargetOf(order), UnitStatus.SUPPORT))
        );
        routes.AddChange(
            ProtocolRoute.UNION_FLEET_BACK_CAPITAL,
            WarRequest.Order(order => Sail(order, WarMap.Capital, UnitStatus.BACK))
        );
        routes.AddChange(
            ProtocolRoute.UNION_FLEET_SET_DEF,
            WarRequest.Order(order => Lie(order, UnitStatus.DEF))
        );
        routes.AddChange(
            ProtocolRoute.UNION_FLEET_QUIT_DEF,
            WarRequest.Order(order => Lie(order, UnitStatus.STAND))
        );
        routes.AddChange(ProtocolRoute.UNION_FLEET_BEGIN_CALL, WarRequest.Order(Join));
        routes.AddChange(ProtocolRoute.GUILD_SUPPORT_CORPS, WarRequest.Order(Join));
        routes.AddChange(
            ProtocolRoute.GUILD_FLEET_STRONGHOLD_POS,
            WarRequest.Order(Places, isWar: false)
        );
        routes.AddChange(ProtocolRoute.UNION_FLEET_QUIT_CORPS, WarRequest.Order(Leave));
        routes.AddChange(ProtocolRoute.UNION_CORPSHANDLER_QUIT_CORPS, WarRequest.Order(Leave));
        // What is due is settled ahead of each change.
        foreach (
            var refresh in (string[])
                [
                    ProtocolRoute.UNION_FLEET_REFRESH_MOVE,
                    ProtocolRoute.UNION_FLEET_REFRESH_CALL,
                    ProtocolRoute.UNION_FLEET_REFRESH_SUPPORT,
                    ProtocolRoute.GUILD_REFRESH_FLEET_MOVING_DEF,
                ]
        )
            routes.AddChange(refresh, _ => Reply.Ok());
    }

    private static Reply Info(WarRequest order) =>
        Reply.Ok(
            "union_fleet",
            new JsonData
            {
                ["fleet_list"] = JsonData.NewArray(
                    order
                        .War.Fleets.Where(fleet => fleet.Uid == order.Uid)
                        .OrderBy(fleet => fleet.Index)
                        .Select(order.Course.News.Describe)
                ),
            }
        );

    /// <summary>Where a member's fleets lie.</summary>
    private static Reply Places(WarRequest order) =>
        Reply.Ok(
            "fleet_list",
            JsonData.NewArray(
                order
                    .War.Fleets.Where(fleet =>
                        fleet.Side == WarSide.Own && fleet.Uid == order.Request.Int("user_id")
                    )
                    .Select(fleet => new JsonData
                    {
                        ["fleet_index"] = fleet.Index,
                        ["stronghold"] = fleet.At,
                    })
            )
        );

    /// <summary>Two kinds of requests come on the same routes.</summary>
    private static int TargetOf(WarRequest order) =>
        order.Request.Int(order.Request.Data.Has("end_pos") ? "end_pos" : "stronghold_target");

    /// <summary>A fleet without ships is none any more.</summary>
    private static Reply Set(WarRequest order)
    {
        var index = order.Request.Int("fleet_index");
        var fleet = order.Fleet;
        if (
            index < 1
            || index > Const.UNION_FLEET_NUM
            || JsonUtil.GetJsonList(order.Request.Data, "fleet_ship_list") is not { } wanted
        )
            return Reply.Refuse("fleet");
        if (fleet is { IsFree: false } || fleet != null && fleet.At != WarMap.Capital)
            return Reply.Refuse(Refusal.NotInCapital);
        var ids = wanted.Select(id => id.ToInt32()).Distinct().ToList();
        if (ids.Count > Const.UNION_FLEET_SHIP_NUM)
            return Reply.Refuse(Refusal.PlacesFilled);
        foreach (var id in ids)
        {
            if (Inventory.Find(order.Request.Player, Inventory.Ship, id) is not { } ship)
                return Reply.Refuse("ship");
            if (fleet?.Ships.Contains(id) != true && Shipyard.IsInUse(ship))
                return Reply.Refuse(Refusal.Busy);
        }
        fleet ??= order.War.AddFleet(order.Uid, index, WarSide.Own);
        fleet.Ships = ids;
        fleet.Rest(WarMap.Capital);
        order.Course.News.Note(fleet);
        order.Course.News.Stir();
        return Reply.Ok();
    }

    private static Reply Repair(WarRequest order) =>
        order.Fleet is { } fleet
            ? Repairs.Repair(
                order.Request,
                fleet
                    .Ships.Select(id => Inventory.Find(order.Request.Player, Inventory.Ship, id))
                    .OfType<JsonData>()
            )
            : Reply.Refuse("fleet");

    private static Reply Sail(WarRequest order, int to, int status)
    {
        if (order.Fleet is not { } fleet)
            return Reply.Refuse(Refusal.NotReady);
        if (!order.IsOwn(to))
            return Reply.Refuse(Refusal.HoldLost);
        if (!fleet.IsFree)
            return Reply.Refuse(Refusal.Busy);
        if (status != UnitStatus.BACK && !order.IsReady(fleet))
            return Reply.Refuse(Refusal.NotReady);
        if (fleet.At != to)
            order.Course.Send(fleet, to, status, ServerTime.Now);
        return Reply.Ok();
    }

    private static Reply Lie(WarRequest order, int status)
    {
        if (order.Fleet is not { IsFree: true } fleet)
            return Reply.Refuse(Refusal.Busy);
        fleet.Rest(fleet.At, status);
        order.Course.News.Note(fleet);
        return Reply.Ok();
    }

    /// <summary>Answers a call: the fleet sails to where the corps comes together.</summary>
    private static Reply Join(WarRequest order)
    {
        if (order.Fleet is not { } fleet)
            return Reply.Refuse(Refusal.NotReady);
        if (
            order.War.FindCorps(order.Request.Int("corps_id"))
            is not { Side: WarSide.Own, Status: UnitStatus.CALL } corps
        )
            return Reply.Refuse(Refusal.CorpsGone);
        if (!fleet.IsFree)
            return Reply.Refuse(Refusal.Busy);
        if (!order.IsReady(fleet))
            return Reply.Refuse(Refusal.NotReady);
        if (!order.Captains.GiveWay(corps))
            return Reply.Refuse(Refusal.CorpsFull);
        fleet.Corps = corps.Id;
        if (fleet.At == corps.At)
            fleet.Rest(corps.At, UnitStatus.IN_CORPS);
        else
            order.Course.Send(fleet, corps.At, UnitStatus.MOVE, ServerTime.Now);
        order.Course.News.Note(fleet);
        order.Course.News.Note(corps);
        return Reply.Ok();
    }

    private static Reply Leave(WarRequest order)
    {
        if (order.Fleet is not { Corps: not 0 } fleet)
            return Reply.Refuse(Refusal.NotInCorps);
        order.Course.Release(fleet);
        return Reply.Ok();
    }
}
