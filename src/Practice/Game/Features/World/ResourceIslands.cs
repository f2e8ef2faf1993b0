using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game.Features.Port;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>The islands that yield resources: their garrisons, the fight for them, and what they give.</summary>
internal sealed class ResourceIslands : IRouteGroup
{
    /// <summary>Role levels to a level of the garrisons.</summary>
    private const int LevelsToGarrison = 6;

    /// <summary>Garrisons have a player's number beyond those of all players.</summary>
    private const long GarrisonIds = 8_000_000_000;

    private const int MiddlePlace = 5;
    private const int Minute = 60;

    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.RES_ISLAND_GET_INFO,
            request => Reply.Ok("res_island", List(request))
        );
        routes.Add(ProtocolRoute.RES_ISLAND_FLEET_GET_INFO, GetFleet);
        routes.AddChange(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, SetGuard);
        routes.AddChange(ProtocolRoute.RES_ISLAND_ATTACK, Attack);
        routes.Add(ProtocolRoute.RES_ISLAND_FINISH, Raids.Leave);
        routes.AddChange(ProtocolRoute.RES_ISLAND_RES_RECEIVE, Receive);
    }

    /// <summary>Row and the time at which it was last emptied.</summary>
    private static JsonData Held(Player player) => player["res_island"]["held"] ??= new JsonData();

    private static IEnumerable<ConfigItemResIsland> Open(Request request) =>
        Seas.Open(request)
            .SelectMany(sea => FightItems.Ids(sea.ResIslandList))
            .Select(id => request.Server.Tables.ResIsland().GetItem(id))
            .OfType<ConfigItemResIsland>();

    private static ConfigItemResIsland? Find(Request request) =>
        Open(request).FirstOrDefault(island => island.Id == request.Int("island_id"));

    /// <summary>Always all islands of the open seas.</summary>
    private static JsonData List(Request request)
    {
        var (player, held) = (request.Player, Held(request.Player));
        var level = GarrisonLevel(request);
        return new JsonData
        {
            ["res_island_list"] = JsonData.NewArray(
                Open(request)
                    .Select(island =>
                    {
                        var isOwn = held.Has($"{island.Id}");
                        return new JsonData
                        {
                            ["island_id"] = island.Id,
                            ["island_type"] = island.Id,
                            ["island_level"] = level,
                            ["def_uid"] = isOwn
                                ? HeroInfo.MergeGcid(GuestLogin.Area, player.Id)
                                : 0,
                            ["def_lv"] = isOwn ? player["role"]["level"] : 0,
                            ["def_name"] = isOwn ? player["role"]["nick"] : "",
                            ["res_receive_time"] = JsonUtil.GetInt32(held, $"{island.Id}", 0),
                        };
                    })
            ),
            ["role_resisland_list"] = new JsonData
            {
                ["ship_list"] = JsonData.NewArray(Guard(player)),
            },
        };
    }

    private static IReadOnlyList<JsonData> Guard(Player player) =>
        JsonUtil.GetValues(player["res_island"], "guard");

    private static int GarrisonLevel(Request request) =>
        (JsonUtil.GetInt32(request.Player["role"], "level", 1) + LevelsToGarrison - 1)
        / LevelsToGarrison;

    private static ConfigItemResGroup? Garrison(Request request, ConfigItemResIsland island)
    {
        var rows = request.Server.Tables.ResGroup().GetListItem(island.ResGroup)?.Values;
        return rows?.FirstOrDefault(row => row.ResLevel == GarrisonLevel(request));
    }

    private static Reply GetFleet(Request request)
    {
        if (Find(request) is not { } island)
            return Reply.Refuse(Refusal.NothingThere);
        var isOwn = Held(request.Player).Has($"{island.Id}");
        return Reply.Ok(
            new JsonData
            {
                ["ship_data_list"] = JsonData.NewArray(
                    isOwn ? GuardPower(request.Player) : Ships(request, island).Select(Power)
                ),
                ["resisland_refresh_time"] = 0,
            }
        );

        static JsonData Power(JsonData ship) =>
            new() { ["type"] = ship["type"], ["fight_power"] = ship["fight_power"] };
    }

    private static IEnumerable<JsonData> GuardPower(Player player)
    {
        var all = player["ship"]["ship_list"]!.Items;
        foreach (var berth in Guard(player))
            if (all.FirstOrDefault(each => IsSame(each, berth)) is { } ship)
                yield return new JsonData
                {
                    ["ship_id"] = berth["ship_id"],
                    ["position"] = berth["position"],
                    ["type"] = ship["type"],
                    ["fight_power"] = ship["fight_power"],
                };
    }

    private static bool IsSame(JsonData ship, JsonData berth) =>
        JsonUtil.GetInt32(ship, "ship_id", 0) == JsonUtil.GetInt32(berth, "ship_id", -1);

    /// <summary>One fleet guards all islands of a player.</summary>
    private static Reply SetGuard(Request request)
    {
        var player = request.Player;
        var wanted =
            JsonUtil.GetJsonList(request.Data, "fleet_ship_list")
            ?? JsonUtil.GetJsonList(request.Data, "ship_list")
            ?? [];
        var guard = new List<JsonData>();
        foreach (var ship in player["ship"]["ship_list"]!.Items)
        {
            var berth = wanted.FirstOrDefault(each => IsSame(ship, each));
            if (berth != null)
                guard.Add(Fleets.Berth(ship, JsonUtil.GetInt32(berth, "position", 0)));
            if (Fleets.SetUse(ship, ShipUse.ResourceIsland, berth != null))
                request.Tell(Inventory.Ship, ship);
        }
        player["res_island"]["guard"] = JsonData.NewArray(guard);
        request.Changes.Tell(ProtocolEvent.ON_RES_ISLAND_CHANGE, List(request));
        return Reply.Ok();
    }

    private static IEnumerable<JsonData> Ships(Request request, ConfigItemResIsland island)
    {
        var tables = request.Server.Tables;
        var ships = new FightShips(tables);
        var rows = tables.ResIslandShip().GetListItem(Garrison(request, island)?.ResIslandId ?? 0);
        foreach (var row in rows?.Values.ToArray() ?? [])
            if (ships.Make(row.ShipType) is { } ship)
                yield return ship;
    }

    private static Reply Attack(Request request)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        if (
            Find(request) is not { } island
            || Held(player).Has($"{island.Id}")
            || Garrison(request, island) is not { } garrison
        )
            return Reply.Refuse(Refusal.NothingThere);
        var ships = new FightShips(tables);
        var fleet = OwnFleet.SetOut(request, request.Int("attack_index"), garrison.MyPoint, ships);
        if (fleet.Refused is { } refused)
            return refused;
        var side = new FightSide(isEnemy: true)
        {
            Id = GarrisonIds + island.Id,
            Name = garrison.Name,
            Level = GarrisonLevel(request) * LevelsToGarrison,
        };
        foreach (
            var row in tables.ResIslandShip().GetListItem(garrison.ResIslandId)?.Values.ToArray()
                ?? []
        )
            if (ships.Make(row.ShipType) is { } ship)
            {
                ship["position"] = MiddlePlace;
                side.AddGroup(row.Position, 0, [ship]);
            }
        foreach (
            var row in tables.ResBuild().GetListItem(garrison.ResIslandId)?.Values.ToArray() ?? []
        )
            if (
                ships.Building(
                    row.BuildType,
                    row.BuildLv,
                    row.BuildPos,
                    row.BuildRotation,
                    FightItems.Ids(row.GunId),
                    FightItems.Ids(row.PlaneId)
                ) is
                { } building
            )
                side.Buildings.Add(building);
        PlayedFight played = null!;
        player.Fight = played = new PlayedFight(request)
        {
            Referee = new DuelReferee(
                player.Id,
                fleet.Side.Units.Concat(side.Units),
                message => played.Send(message),
                end => Finish(played.Request, island, end)
            ),
            Skills = fleet.Skills,
        };
        var islands = new JsonData { ["island_list"] = garrison.Islands };
        foreach (var message in fleet.Side.Messages().Concat(side.Messages()))
            played.Send(message);
        played.Send(
            new(
                enumLuaOpCodeGame.M2C_BATTLE_ISLAND_DATA,
                new JsonData { ["island_data"] = islands }
            )
        );
        var scene = player.NextId();
        return Reply.Ok(
            new JsonData
            {
                ["record_id"] = scene,
                ["scene_id"] = scene,
                ["island_type"] = island.Id,
            }
        );
    }

    private static JsonData Finish(Request request, ConfigItemResIsland island, DuelEnd end)
    {
        if (end.IsVictory)
            request.Player.Change(() =>
            {
                Held(request.Player)[$"{island.Id}"] = ServerTime.Now;
                request.Changes.Tell(ProtocolEvent.ON_RES_ISLAND_CHANGE, List(request));
                return Reply.Ok();
            });
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }

    /// <summary>Empties all islands of a kind; what the port has no room for stays there.</summary>
    private static Reply Receive(Request request)
    {
        if (MinedResource.OfReward(request.Int("res_type")) is not { } resource)
            return Reply.Refuse("resource");
        var (role, held) = (request.Player["role"], Held(request.Player));
        var room = Mines.Capacity(request, resource) - JsonUtil.GetInt64(role, resource.Member, 0);
        var research = new ShipSums(request);
        var taken = 0L;
        foreach (var island in Open(request))
        {
            if (island.ResType != resource.Reward || !held.Has($"{island.Id}"))
                continue;
            var emptied = JsonUtil.GetInt32(held, $"{island.Id}", 0);
            var rate =
                island.Production
                + research.GetOfGovernment(TechnologyDefineType.ResIslandYield, island.Production);
            var made = Math.Min(
                (long)rate * (ServerTime.Now - emptied) / Minute,
                Const.RESLSLAND_RES_STORAGE
            );
            var part = Math.Clamp(made, 0, Math.Max(0, room - taken));
            if (part == 0)
                continue;
            held[$"{island.Id}"] = ServerTime.Now - (made - part) * Minute / rate;
            taken += part;
        }
        if (taken == 0)
            return Reply.Refuse(room <= 0 ? Refusal.StoresFull : Refusal.NothingThere);
        Wallet.Gain(request, resource.Member, taken);
        request.Changes.Tell(ProtocolEvent.ON_RES_ISLAND_CHANGE, List(request));
        return Reply.Ok("res_num", taken);
    }
}
