/*
 * Answers a request to look at a ship, whether its owner is a captain of the server or a player.
 * Show finds owner and ship, Describe puts the guns, planes and other things in place of their
 * ids, and the owner's technology trees are added. The answer is built from copies, because
 * members are set on them that must not get into the owner's record.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game.Features;

/// <summary>Shows players each other's ships, with the things themselves where an owner's record has their ids.</summary>
internal sealed class ShipViews : IRouteGroup
{
    /// <summary>
    /// Tactics is left out: its levels go to the skills, not to the sums of the ships.
    /// </summary>
    private static readonly int[] Trees =
    [
        TechnologyType.AircraftCarrier,
        TechnologyType.War,
        TechnologyType.Cruise,
        TechnologyType.Chaser,
    ];

    public void AddTo(Routes routes) => routes.Add(ProtocolRoute.SHIP_VIEW_GETINFO, Show);

    private static Reply Show(Request request)
    {
        var (server, id) = (request.Server, request.Int("uid"));
        // Captains are looked up first, so an id that is known as a captain's is not looked up
        // among the players.
        var owner = server.Captains.Find(id) is { } captain
            ? server.Captains.PortOf(captain)
            : server.Players.Get(id);
        if (!owner.HasCharacter)
            return Reply.Refuse(Refusal.NobodyThere);
        if (Inventory.Find(owner, Inventory.Ship, request.Int("ship_id")) is not { } ship)
            return Reply.Refuse(Refusal.NothingThere);
        var seen = new JsonData { ["ship_info"] = Describe(owner, ship) };
        // A tree in which the owner has no record yet is left out of the answer.
        foreach (var key in Trees.Select(TechnologyType.GetKey))
            if (owner["technology_info"][key] is { } tree)
                seen[key] = tree;
        return Reply.Ok(seen);
    }

    private static JsonData Describe(Player owner, JsonData ship)
    {
        // Starts with all members of the ship; those not replaced below are shown as they are.
        var seen = Copy(ship);
        foreach (var list in new[] { "main_gun_list", "secondary_gun_list", "torpedo_list" })
            seen[list] = JsonData.NewArray(
                ship[list]
                    .Elements()
                    .Select(mount =>
                    {
                        // A mount whose gun isn't found still appears, with its own members alone.
                        // The mount's members are written last and win over the gun's where names
                        // are equal.
                        var gun = Find(Inventory.Gun, mount["gun_id"]) ?? new JsonData();
                        foreach (var (name, value) in mount.Members)
                            gun[name] = value;
                        return gun;
                    })
            );
        seen["plane_list"] = All(Inventory.Plane, "plane_id_list");
        seen["equip_list"] = All(Inventory.Equip, "equip_id_list");
        seen["sailor_list"] = All(Inventory.Sailor, "sailor_id_list");
        // Her turbines are known by their type alone.
        seen["turbine_list"] = JsonData.NewArray(
            All(Inventory.Equip, "turbine_list").Items.Select(turbine => turbine["type"])
        );
        // The id gives way to the captain's record, or is removed when there is none, so that a
        // bare id is not shown.
        if (Find(Inventory.Captain, ship["captain"]) is { } captain)
            seen["captain"] = captain;
        else
            seen.Remove("captain");
        return seen;

        JsonData All(Kind kind, string ids)
        {
            var things = JsonData.NewArray();
            foreach (var (place, id) in ship[ids].Elements().Index())
            {
                if (Find(kind, id) is not { } thing)
                    continue;
                // Positions count from 1 in the list of ids, including those that were skipped: if
                // the second of three isn't found, the others keep 1 and 3.
                thing["position"] = place + 1;
                things.Add(thing);
            }
            return things;
        }

        // Copies what it finds, since callers write positions and mount members into the result.
        JsonData? Find(Kind kind, JsonData? id) =>
            id != null && Inventory.Find(owner, kind, id) is { } thing ? Copy(thing) : null;
    }

    /// <summary>
    /// Copies one level only. Callers may set members of the copy, but should not change what lies
    /// inside them.
    /// </summary>
    private static JsonData Copy(JsonData thing)
    {
        var copy = new JsonData();
        foreach (var (name, value) in thing.Members)
            copy[name] = value;
        return copy;
    }
}
