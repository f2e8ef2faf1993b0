using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Fleets and the repair of ships.</summary>
internal sealed class Ships : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.FLEET_SET, SetFleet);
        routes.AddChange(ProtocolRoute.SHIP_DIRECT_REPAIR, RepairAtOnce);
        routes.AddChange(ProtocolRoute.SHIP_REPAIR_END_REFRESH, EndRepair);
    }

    /// <summary>Fleets count from 1 here. A ship may stand in several.</summary>
    private static Reply SetFleet(Request request)
    {
        var player = request.Player;
        var fleets = player["fleet"]["fleet_list"]!;
        var wanted = JsonUtil.GetJsonList(request.Data, "fleet_ship_list");
        if (fleets[request.Int("fleet_index") - 1] is not { } fleet || wanted == null)
            return Reply.Refuse("fleet");
        var ships = JsonData.NewArray();
        var places = new HashSet<int>();
        foreach (var entry in wanted)
        {
            var place = JsonUtil.GetInt32(entry, "position", 0);
            var ship = Find(player, JsonUtil.GetInt32(entry, "ship_id", 0));
            if (ship == null || Holds(ships, ship))
                return Reply.Refuse("ship");
            if (place < 1 || place > Const.FLEET_SHIP_NUM || !places.Add(place))
                return Reply.Refuse("place");
            ships.Add(Fleets.Berth(ship, place));
        }
        fleet["ship_list"] = ships;
        foreach (var ship in player["ship"]["ship_list"]!.Items)
        {
            var isUsed = fleets.Items.Any(each => Holds(each["ship_list"]!, ship));
            if (Fleets.SetUse(ship, ShipUse.Fleet, isUsed))
                request.Tell(Inventory.Ship, ship);
        }
        request.TellFleets();
        return Reply.Ok();
    }

    private static Reply RepairAtOnce(Request request)
    {
        var player = request.Player;
        if (Find(player, request.Int("ship_id")) is not { } ship)
            return Reply.Refuse("ship");
        var end = JsonUtil.GetInt64(ship, "repair_end_time", 0);
        if (end == 0)
            return Reply.Refuse("no repair");
        var left = Math.Max(0, end - ServerTime.Now);
        if (!Wallet.PayTime(request, "military_accelerate_time", left))
            return Reply.Refuse(Refusal.Diamonds);
        ship["repair_end_time"] = ServerTime.Now;
        return EndRepair(request);
    }

    private static Reply EndRepair(Request request)
    {
        // Clients also count down to the end of ships that have left them.
        if (Find(request.Player, request.Int("ship_id")) is not { } ship)
            return Reply.Ok();
        var end = JsonUtil.GetInt64(ship, "repair_end_time", 0);
        if (end != 0 && end <= ServerTime.Now)
        {
            ship["repair_end_time"] = 0;
            ship["hp"] = ship["total_hp"];
        }
        request.Tell(Inventory.Ship, ship);
        return Reply.Ok("ship_info", ship);
    }

    private static JsonData? Find(Player player, int id) =>
        player["ship"]["ship_list"]!.Items.FirstOrDefault(ship => Id(ship) == id);

    private static bool Holds(JsonData ships, JsonData ship) =>
        ships.Items.Any(each => Id(each) == Id(ship));

    private static int Id(JsonData ship) => JsonUtil.GetInt32(ship, "ship_id", 0);
}
