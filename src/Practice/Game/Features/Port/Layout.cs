using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>Keeps where islands, buildings and ornaments stand; whether they may is the client's business.</summary>
internal sealed class Layout : IRouteGroup
{
    private const int InStore = -1;

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.BUILDING_MOVE, Move);
        routes.AddChange(ProtocolRoute.BUILDING_ISLAND_BUILD, AddIsland);
        routes.AddChange(ProtocolRoute.BUILDING_CHANGE_ISLAND_BUILD, ChangeIsland);
        routes.AddChange(ProtocolRoute.BUILDING_ORNAMENT_PLACE, PlaceOrnament);
        routes.AddChange(ProtocolRoute.BUILDING_ORNAMENT_UNPLACE, StoreOrnament);
    }

    /// <summary>Puts a new ornament into the store; there is one of each kind.</summary>
    public static void AddOrnament(Request request, int type)
    {
        if (Find(Ornaments(request), type) != null)
            return;
        Ornaments(request)
            .Add(
                new JsonData
                {
                    ["build_id"] = type,
                    ["type"] = type,
                    ["lv"] = 1,
                    ["position"] = InStore,
                    ["rotation"] = 0,
                }
            );
        TellOrnaments(request);
    }

    private static Reply Move(Request request) =>
        Put(request, Inventory.Island, "island_list")
        && Put(request, Inventory.Building, "build_list")
            ? Moved(request, Reply.Ok())
            : Reply.Refuse("unknown island or building");

    private static Reply AddIsland(Request request)
    {
        var type = request.Int("island_type");
        var group = type / 1000;
        var islands = request.Player["building"]["island_list"]!;
        if (request.Server.Tables.Island().GetItem(type) == null)
            return Reply.Refuse("island type");
        var allowed =
            request
                .Server.Tables.RoleLevel()
                .GetItem(JsonUtil.GetInt32(request.Player["role"], "level", 1))
                ?.IslandGroup.NumberWhere("island_group", group, "num")
            ?? 0;
        if (islands.Items.Count(each => each.Int("type") / 1000 == group) >= allowed)
            return Reply.Refuse(Refusal.TooMany);
        var island = new JsonData
        {
            ["island_id"] = request.Player.NextId(),
            ["type"] = type,
            ["position"] = request.Int("position"),
            ["rotation"] = request.Int("rotation"),
        };
        islands.Add(island);
        request.Tell(Inventory.Island, island);
        return Reply.Ok("island_info", island);
    }

    private static Reply ChangeIsland(Request request)
    {
        var type = request.Int("island_type");
        if (
            Inventory.Find(request.Player, Inventory.Island, request.Int("island_id"))
                is not { } island
            || request.Server.Tables.Island().GetItem(type) == null
            || island.Int("type") / 1000 != type / 1000
        )
            return Reply.Refuse("island");
        if (!Wallet.Pay(request, "diamond", Const.ISLAND_CHANGE_DIAMOND))
            return Reply.Refuse(Refusal.Diamonds);
        if (!PutAll(request))
            return Reply.Refuse("unknown building");
        island["type"] = type;
        island["position"] = request.Int("position");
        island["rotation"] = request.Int("rotation");
        request.Tell(Inventory.Island, island);
        return Moved(request, Reply.Ok("island_info", island));
    }

    /// <summary>Clients name ornaments among the buildings of an island.</summary>
    private static bool PutAll(Request request)
    {
        var (buildings, ornaments) = (JsonData.NewArray(), Ornaments(request));
        var hasOrnaments = false;
        foreach (var moved in request.Data["build_list"].Elements())
            if (Find(ornaments, moved.Int("build_id")) is { } ornament)
            {
                ornament["position"] = moved.Int("position");
                hasOrnaments = true;
            }
            else
                buildings.Add(moved);
        if (hasOrnaments)
            TellOrnaments(request);
        request.Data["build_list"] = buildings;
        return Put(request, Inventory.Building, "build_list");
    }

    private static Reply PlaceOrnament(Request request)
    {
        var ornaments = Ornaments(request);
        if (Find(ornaments, request.Int("build_type")) is not { } ornament)
            return Reply.Refuse(Refusal.NothingThere);
        var post = Construction.LevelOf(request.Player, BUILD_TYPE.COMMAND_POST);
        var allowed =
            Construction.Row(request, BUILD_TYPE.COMMAND_POST, post)?.OrnamentBuildNum ?? 0;
        if (
            ornament.Int("position") == InStore
            && ornaments.Items.Count(each => each.Int("position") != InStore) >= allowed
        )
            return Reply.Refuse(Refusal.TooMany);
        return PutOrnament(request, ornament, request.Int("position"));
    }

    private static Reply StoreOrnament(Request request) =>
        Find(Ornaments(request), request.Int("build_type")) is { } ornament
            ? PutOrnament(request, ornament, InStore)
            : Reply.Refuse(Refusal.NothingThere);

    private static Reply PutOrnament(Request request, JsonData ornament, int position)
    {
        ornament["position"] = position;
        TellOrnaments(request);
        foreach (var ship in new ShipSums(request).Refresh())
            request.Tell(Inventory.Ship, ship);
        return Reply.Ok("build_info", ornament);
    }

    /// <summary>The client takes the list for all that there are.</summary>
    private static void TellOrnaments(Request request) =>
        request.Changes.TellValue(
            ProtocolEvent.ON_BUILD_CHANGE,
            "ornament_build",
            Ornaments(request)
        );

    private static JsonData Ornaments(Request request) =>
        request.Player["building"]["ornament_build"]!;

    /// <summary>There is one of each kind, known by the kind.</summary>
    private static JsonData? Find(JsonData ornaments, int type) =>
        ornaments.Items.FirstOrDefault(each => each.Int("build_id") == type);

    /// <summary>The roads follow only when the client is told so, and that comes before the buildings.</summary>
    private static Reply Moved(Request request, Reply reply)
    {
        request.Connection.SendJson((int)enumLuaOpCodeGame.M2C_BUILD_RELOAD_ROAD, new JsonData());
        return reply;
    }

    /// <summary>Stores the places that a list names; false when it names something unknown.</summary>
    private static bool Put(Request request, Kind kind, string list)
    {
        foreach (var moved in request.Data[list].Elements())
        {
            if (
                moved[kind.Id] is not { } id
                || Inventory.Find(request.Player, kind, id) is not { } thing
            )
                return false;
            thing["position"] = moved.Int("position");
            thing["rotation"] = moved.Int("rotation");
            request.Tell(kind, thing);
        }
        return true;
    }
}
