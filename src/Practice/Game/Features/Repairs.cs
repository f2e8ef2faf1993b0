using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Costs = Saltmere.Core.Ships.Repairs;

namespace Saltmere.Practice.Game.Features;

/// <summary>Repairs ships: in their time, or at once for stored time and diamonds.</summary>
internal sealed class Repairs : IRouteGroup
{
    private const string Store = "military_accelerate_time";

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.SHIP_REPAIR, RepairOne);
        routes.AddChange(ProtocolRoute.SHIP_REPAIR_ALL, request => Repair(request, All(request)));
        routes.AddChange(
            ProtocolRoute.SHIP_REPAIR_FLEET_ALL,
            request => Repair(request, OfFleet(request))
        );
        routes.AddChange(ProtocolRoute.SHIP_DIRECT_REPAIR, FinishOne);
        routes.AddChange(
            ProtocolRoute.SHIP_DIRECT_REPAIR_ALL,
            request => Finish(request, All(request))
        );
        routes.AddChange(
            ProtocolRoute.SHIP_DIRECT_REPAIR_FLEET_ALL,
            request => Finish(request, OfFleet(request))
        );
        routes.AddChange(
            ProtocolRoute.SHIP_DIRECT_REPAIR_FLEET_ALL_NEW,
            request => Finish(request, OfFleet(request))
        );
        routes.AddChange(ProtocolRoute.SHIP_REPAIR_END_REFRESH, Refresh);
        routes.Dues.Add(EndDue);
    }

    private static Reply RepairOne(Request request)
    {
        if (Find(request) is not { } ship)
            return Reply.Refuse("ship");
        if (!IsHurt(ship) || EndOf(ship) != 0)
            return Reply.Refuse("no repair");
        var reply = Repair(request, [ship]);
        return reply.IsOk ? Reply.Ok("ship_info", ship) : reply;
    }

    /// <summary>Begins the repair of those that are hurt and not being repaired yet.</summary>
    internal static Reply Repair(Request request, IEnumerable<JsonData> ships)
    {
        var due = new List<(JsonData Ship, JsonData Cost)>();
        foreach (var ship in ships)
            if (IsHurt(ship) && EndOf(ship) == 0 && Cost(request, ship) is { } cost)
                due.Add((ship, cost));
        var sum = Costs.Add(due.Select(each => each.Cost));
        if (
            !Wallet.Pay(
                request,
                new ResourceAmounts(
                    JsonUtil.GetInt64(sum, "gold", 0),
                    JsonUtil.GetInt64(sum, "steel", 0),
                    JsonUtil.GetInt64(sum, "oil", 0),
                    JsonUtil.GetInt64(sum, "aluminum", 0)
                )
            )
        )
            return Reply.Refuse(Refusal.Diamonds);
        foreach (var (ship, cost) in due)
        {
            ship["repair_end_time"] = ServerTime.Now + Math.Max(1, cost.Int("repair_time"));
            request.Tell(Inventory.Ship, ship);
        }
        return Reply.Ok();
    }

    private static Reply FinishOne(Request request)
    {
        if (Find(request) is not { } ship)
            return Reply.Refuse("ship");
        if (EndOf(ship) == 0)
            return Reply.Refuse("no repair");
        var reply = Finish(request, [ship]);
        return reply.IsOk ? Reply.Ok("ship_info", ship) : reply;
    }

    private static Reply Finish(Request request, IEnumerable<JsonData> ships)
    {
        var due = ships.Where(ship => EndOf(ship) != 0).ToList();
        var left = due.Sum(ship => Math.Max(0, EndOf(ship) - ServerTime.Now));
        if (!Wallet.PayTime(request, Store, left))
            return Reply.Refuse(Refusal.Diamonds);
        foreach (var ship in due)
            MakeWhole(request, ship);
        return Reply.Ok();
    }

    /// <summary>Clients ask when their countdown ends, also for ships that have left them.</summary>
    private static Reply Refresh(Request request)
    {
        if (Find(request) is not { } ship)
            return Reply.Ok();
        if (EndOf(ship) is not 0 and var end && end <= ServerTime.Now)
            MakeWhole(request, ship);
        else
            request.Tell(Inventory.Ship, ship);
        return Reply.Ok("ship_info", ship);
    }

    /// <summary>Clients ask for it, but not while their player is away, and what they ask as a line breaks is lost.</summary>
    internal static void EndDue(Request request)
    {
        foreach (var ship in All(request))
            if (EndOf(ship) is not 0 and var end && end <= ServerTime.Now)
                MakeWhole(request, ship);
    }

    private static void MakeWhole(Request request, JsonData ship)
    {
        ship["repair_end_time"] = 0;
        ship["hp"] = ship["total_hp"];
        request.Tell(Inventory.Ship, ship);
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_REPAIR);
    }

    private static JsonData? Cost(Request request, JsonData ship) =>
        request.Server.Tables.Ship().GetItem(ship.Int("type")) is { } row
            ? Costs.GetCost(row, Hp(ship), ship.Int("total_hp"))
            : null;

    private static JsonData? Find(Request request) =>
        Inventory.Find(request.Player, Inventory.Ship, request.Int("ship_id"));

    private static IEnumerable<JsonData> All(Request request) =>
        request.Player["ship"]["ship_list"]!.Items;

    private static IEnumerable<JsonData> OfFleet(Request request) =>
        Fleets.ShipsOf(request.Player, request.Int("fleet_index")).Select(each => each.Ship);

    private static bool IsHurt(JsonData ship) => Hp(ship) < ship.Int("total_hp");

    private static int Hp(JsonData ship) => ship.Int("hp");

    private static long EndOf(JsonData ship) => JsonUtil.GetInt64(ship, "repair_end_time", 0);
}
