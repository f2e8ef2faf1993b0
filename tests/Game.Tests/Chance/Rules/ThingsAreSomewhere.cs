/*
 * Looks through each player's state for ids that stand twice in a list, and for ships or buildings
 * that are named but not in his lists.
 */
using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nothing is there twice, and nothing names what is gone.</summary>
public sealed class ThingsAreSomewhere : ServerRule
{
    protected override IEnumerable<string> FindBroken(GameServer server) =>
        server.Players.All.SelectMany(FindBroken);

    private static IEnumerable<string> FindBroken(Player player)
    {
        var ships = Ids(player, Inventory.Ship);
        var buildings = Ids(player, Inventory.Building);
        // The ids 3, 5, 3 count three but only two distinct, so that list is reported once,
        // however many things are doubled.
        foreach (var kind in Inventory.Carried.Append(Inventory.Ship).Append(Inventory.Building))
            if (Ids(player, kind) is var ids && ids.Count != ids.Distinct().Count())
                yield return $"{kind.List} has something twice";
        foreach (var kind in Inventory.Carried)
        foreach (var thing in player[kind.Feature][kind.List]!.Items)
        {
            // A ship_id of 0 names no ship and is passed over; any other number must be among the
            // player's ships.
            if (
                JsonUtil.GetInt32(thing, "ship_id", 0) is not 0 and var ship
                && !ships.Contains(ship)
            )
                yield return $"{kind.List}: no ship {ship}";
            if (
                JsonUtil.GetInt32(thing, "build_id", 0) is not 0 and var building
                && !buildings.Contains(building)
            )
                yield return $"{kind.List}: no building {building}";
        }
        // Here 0 isn't passed over as it is above: each berth listed in a fleet must name a ship
        // that the player has.
        foreach (var fleet in player["fleet"]["fleet_list"]!.Items)
        foreach (var berth in fleet["ship_list"]!.Items)
            if (!ships.Contains(berth["ship_id"]!.ToInt32()))
                yield return $"a fleet has the lost ship {berth["ship_id"]}";
    }

    private static List<int> Ids(Player player, Kind kind) =>
        [.. player[kind.Feature][kind.List]!.Items.Select(thing => thing[kind.Id]!.ToInt32())];
}
