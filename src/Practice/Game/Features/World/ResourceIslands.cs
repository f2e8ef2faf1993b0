using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Features.Port;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>The islands that yield resources: who holds them, the fleet that guards the player's, and what they give.</summary>
internal sealed class ResourceIslands : IRouteGroup
{
    private const int Hour = 3600;

    public void AddTo(Routes routes)
    {
        routes.AddChange(
            ProtocolRoute.RES_ISLAND_GET_INFO,
            request => Reply.Ok("res_island", List(request))
        );
        routes.Add(ProtocolRoute.RES_ISLAND_FLEET_GET_INFO, GetFleet);
        routes.AddChange(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, SetGuard);
        routes.AddChange(ProtocolRoute.RES_ISLAND_CHANGE_ENEMY, ChangeRival);
        routes.AddChange(ProtocolRoute.RES_ISLAND_RES_RECEIVE, Receive);
    }

    /// <summary>The one that a request names.</summary>
    public static SeaIsland? Find(Request request) =>
        SeaIsland.Open(request).FirstOrDefault(each => each.Row.Id == request.Int("island_id"));

    /// <summary>The ships that guard the player's islands, with their places.</summary>
    public static List<(JsonData Ship, int Place)> Guard(Player player)
    {
        var ships = player["ship"]["ship_list"]!.Items;
        var guard = new List<(JsonData, int)>();
        foreach (var berth in JsonUtil.GetValues(player["res_island"], "guard"))
            if (ships.FirstOrDefault(each => Id(each) == Id(berth)) is { } ship)
                guard.Add((ship, berth.Int("position")));
        return guard;

        static int Id(JsonData ship) => ship.Int("ship_id");
    }

    public static void TellAll(Request request) =>
        request.Changes.Tell(ProtocolEvent.ON_RES_ISLAND_CHANGE, List(request));

    /// <summary>Always all islands of the open seas.</summary>
    private static JsonData List(Request request)
    {
        var islands = SeaIsland.Open(request).ToList();
        islands.ForEach(island => island.Settle());
        return new JsonData
        {
            ["res_island_list"] = JsonData.NewArray(islands.Select(island => island.Describe())),
            ["role_resisland_list"] = new JsonData
            {
                ["ship_list"] = JsonData.NewArray(
                    JsonUtil.GetValues(request.Player["res_island"], "guard")
                ),
            },
        };
    }

    private static Reply GetFleet(Request request)
    {
        if (Find(request) is not { } island)
            return Reply.Refuse(Refusal.NothingThere);
        var ships = island.IsOwn
            ? Guard(request.Player).Select(each => Fleets.Berth(each.Ship, each.Place, true))
            : island
                .Defend(new Core.Fights.FightShips(request.Server.Tables))
                ?.Ships.Select(ship => new JsonData
                {
                    ["type"] = ship["type"],
                    ["fight_power"] = ship["fight_power"],
                })
                ?? [];
        var list = JsonData.NewArray(ships);
        return Reply.Ok(
            new JsonData
            {
                ["ship_data_list"] = list,
                ["res_fight_power"] = list.Items.Sum(ship =>
                    JsonUtil.GetInt64(ship, "fight_power", 0)
                ),
                ["resisland_refresh_time"] = island.RefreshTime,
            }
        );
    }

    /// <summary>One fleet guards all islands of a player.</summary>
    private static Reply SetGuard(Request request)
    {
        var player = request.Player;
        var wanted =
            JsonUtil.GetJsonList(request.Data, "fleet_ship_list")
            ?? JsonUtil.GetJsonList(request.Data, "ship_list")
            ?? [];
        var before = Guard(player);
        if (Formations.Arrange(request, wanted, before, out var after) is { } refused)
            return refused;
        if (
            after.Exists(each =>
                Fleets.IsUsed(each.Ship, ShipUse.Port)
                && !before.Exists(guard => guard.Ship == each.Ship)
            )
        )
            return Reply.Refuse(Refusal.HasPost);
        foreach (var ship in player["ship"]["ship_list"]!.Items)
        {
            var isGuard = after.Exists(each => each.Ship == ship);
            if (Fleets.SetUse(ship, ShipUse.ResourceIsland, isGuard))
                request.Tell(Inventory.Ship, ship);
        }
        var guard = after.Select(each => Fleets.Berth(each.Ship, each.Place));
        player["res_island"]["guard"] = JsonData.NewArray(guard);
        TellAll(request);
        // The window can't work it out while another change is under way.
        return Reply.Ok("ship_data_list", player["res_island"]["guard"]);
    }

    /// <summary>Another rival comes to an island, now and then.</summary>
    private static Reply ChangeRival(Request request)
    {
        if (Find(request) is not { Rival: not null, Row.HeatValue: > 1 } island)
            return Reply.Refuse(Refusal.NobodyThere);
        if (island.RefreshTime > ServerTime.Now)
            return Reply.Refuse(Refusal.Busy);
        if (!island.ChangeRival())
            return Reply.Refuse(Refusal.NobodyThere);
        island.Rest(Const.RESISLAND_REFRESH_COOLING_TIME);
        return Reply.Ok("res_island", List(request));
    }

    /// <summary>Empties all islands of a kind; what the port has no room for stays there.</summary>
    private static Reply Receive(Request request)
    {
        if (MinedResource.OfReward(request.Int("res_type")) is not { } resource)
            return Reply.Refuse("resource");
        var port = PortSums.Of(request);
        var room = PortSums.RoomFor(request, resource);
        var taken = 0L;
        foreach (var island in SeaIsland.Open(request))
        {
            if (island.Row.ResType != resource.Reward || !island.IsOwn)
                continue;
            long hourly = port.GetYield(island.Row);
            var made = MinedResource.Held(hourly, ServerTime.Now - island.Emptied);
            var part = Math.Clamp(made, 0, room - taken);
            if (part == 0)
                continue;
            island.Emptied = ServerTime.Now - (made - part) * Hour / hourly;
            taken += part;
        }
        if (taken == 0)
            return Reply.Refuse(room == 0 ? Refusal.StoresFull : Refusal.NothingThere);
        Wallet.Gain(request, resource.Member, taken);
        TellAll(request);
        return Reply.Ok("res_num", taken);
    }
}
