/*
 * Keeps a player's two arena fleets in the fleet_list of his arena data and marks the ships that
 * serve in them. Set has a wanted fleet checked and arranged, stores it and then calls UpdateUse,
 * which reads both fleets back, so the marks follow what is stored. ShipsOf reads one fleet, and
 * Group turns one into its stored form of places and ship ids.
 */
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>The fleets with which a player attacks and is defended while he is away.</summary>
internal static class ArenaOwnFleets
{
    public const int Attack = 1;
    public const int Defence = 2;

    /// <summary>How much the heavier of the player's fleets carries too much.</summary>
    public static int OverloadOf(Request request) =>
        new[] { Attack, Defence }.Max(group =>
            Fleets.OverloadOf(request, ShipsOf(request.Player, group))
        );

    /// <summary>
    /// Groups count from 1 and the list from 0, so Attack is entry 0 and Defence entry 1.
    /// </summary>
    public static List<(JsonData Ship, int Place)> ShipsOf(Player player, int group) =>
        Fleets.ShipsIn(player, player[ArenaLadder.Feature]["fleet_list"]?[group - 1]);

    public static JsonData Group(List<(JsonData Ship, int Place)> ships) =>
        new()
        {
            ["ship_list"] = JsonData.NewArray(
                ships.Select(each => new JsonData
                {
                    ["position"] = each.Place,
                    ["ship_id"] = each.Ship["ship_id"],
                })
            ),
        };

    public static Reply Set(Request request)
    {
        var (player, group) = (request.Player, request.Int("fleet_type"));
        if (
            group is not (Attack or Defence)
            || JsonUtil.GetJsonList(request.Data, "ship_list") is not { } wanted
        )
            return Reply.Refuse("fleet");
        if (
            Formations.Arrange(request, wanted, ShipsOf(player, group), out var after) is
            { } refused
        )
            return refused;
        // The whole list is rebuilt in the order that ShipsOf counts on; the fleet that wasn't
        // asked about is read back and written again.
        request.Player[ArenaLadder.Feature]["fleet_list"] = JsonData.NewArray(
            new[] { Attack, Defence }.Select(each =>
                Group(each == group ? after : ShipsOf(player, each))
            )
        );
        UpdateUse(request);
        return Reply.Ok();
    }

    public static void UpdateUse(Request request)
    {
        // Both fleets are gathered, since looking at the changed one alone would clear the mark of
        // ships that serve in the other.
        var used = new[] { Attack, Defence }
            .SelectMany(group => ShipsOf(request.Player, group))
            .Select(each => each.Ship)
            .ToHashSet();
        foreach (var ship in request.Player["ship"]["ship_list"]!.Items)
            if (Fleets.SetUse(ship, ShipUse.Arena, used.Contains(ship)))
                request.Tell(Inventory.Ship, ship);
    }
}
