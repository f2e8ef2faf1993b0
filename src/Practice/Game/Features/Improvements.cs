using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game.Features;

/// <summary>Makes ships and arms better with others of their class, and breaks spare ones down into material.</summary>
internal sealed class Improvements : IRouteGroup
{
    /// <summary>By the names that requests use.</summary>
    private static readonly (string Name, string Route, Kind Kind, int Type)[] kinds =
    [
        ("ship", ProtocolRoute.SHIP_MIXHANDLER_SET, Inventory.Ship, BagType.Type.Ship),
        ("equip", ProtocolRoute.EQUIP_MIXHANDLER_SET, Inventory.Equip, BagType.Type.Equip),
        ("gun", ProtocolRoute.GUN_MIXHANDLER_SET, Inventory.Gun, BagType.Type.Gun),
        ("plane", ProtocolRoute.PLANE_MIXHANDLERR_SET, Inventory.Plane, BagType.Type.Plane),
    ];

    public void AddTo(Routes routes)
    {
        foreach (var (name, route, kind, type) in kinds)
            routes.AddChange(route, request => Improve(request, name, kind, type));
        routes.AddChange(ProtocolRoute.BAG_MATERILASHANDLER_BREAKDOWN, BreakDown);
    }

    private static Reply Improve(Request request, string name, Kind kind, int type)
    {
        var tables = request.Server.Tables;
        if (
            request.Data[$"main_{name}_id"] is not { } id
            || Inventory.Find(request.Player, kind, id) is not { } main
            || Improvable.Of(tables, type, TypeOf(main)) is not { } its
        )
            return Reply.Refuse(kind.Id);
        if (FindFree(request, kind, request.Data[$"mix_{name}_id_list"]) is not { } spare)
            return Reply.Refuse("material");
        if (spare.Contains(main) || spare.Any(each => !its.Class.Contains(TypeOf(each))))
            return Reply.Refuse("class");
        var known = main["transform"] ??= Inventory.Unmodified;
        var level = known.Int("lv");
        if (level >= its.Top)
            return Reply.Refuse(Refusal.FullyImproved);
        var gain = spare.Sum(each =>
            Improvable.Of(tables, type, TypeOf(each))!.Exp + each["transform"].Int("total_exp")
        );
        var (reached, left) = its.Raise(level, known.Int("remaining_exp") + gain);
        main["transform"] = new JsonData
        {
            ["lv"] = reached,
            ["remaining_exp"] = left,
            ["total_exp"] = known.Int("total_exp") + gain,
        };
        GiveUp(request, kind, spare);
        request.Tell(kind, main);
        var carrier = kind == Inventory.Ship ? id : main[kind.UsedBy];
        if (carrier != null && Inventory.Find(request.Player, Inventory.Ship, carrier) is { } ship)
            ShipOutfit.Refresh(request, ship);
        if (reached > level)
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE.IMPROVED, type, times: reached - level);
        return Reply.Ok();
    }

    private static Reply BreakDown(Request request)
    {
        var tables = request.Server.Tables;
        foreach (var (name, _, kind, type) in kinds)
        {
            if (request.Data[$"{name}_id_list"] is not { } ids)
                continue;
            if (FindFree(request, kind, ids) is not { } spare)
                return Reply.Refuse("material");
            Wallet.Gain(
                request,
                "material",
                spare.Sum(each => Improvable.Of(tables, type, TypeOf(each))?.Material ?? 0)
            );
            GiveUp(request, kind, spare);
            return Reply.Ok();
        }
        return Reply.Refuse("list");
    }

    /// <summary>The things of some ids; null when there are none, when one is missing or named twice, and when one isn't free.</summary>
    private static List<JsonData>? FindFree(Request request, Kind kind, JsonData? ids)
    {
        var found = new List<JsonData>();
        foreach (var id in ids.Elements())
        {
            if (
                Inventory.Find(request.Player, kind, id) is not { } thing
                || found.Contains(thing)
                || JsonUtil.GetBool(thing, "lock_status", false)
                || (kind == Inventory.Ship ? Shipyard.IsInUse(thing) : Inventory.IsMounted(thing))
            )
                return null;
            found.Add(thing);
        }
        return found.Count == 0 ? null : found;
    }

    private static void GiveUp(Request request, Kind kind, List<JsonData> spare)
    {
        foreach (var thing in spare)
            if (kind == Inventory.Ship)
                Shipyard.GiveUp(request, thing);
            else
                Inventory.Remove(request, kind, thing);
        if (kind == Inventory.Ship)
            new Shipyard(request.Server.Tables).CountStrength(request.Player);
    }

    private static int TypeOf(JsonData thing) => thing.Int("type");
}
