using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Features.World;

namespace Saltmere.Practice.Game;

/// <summary>What a ship can be bound to, as the places of its use flags.</summary>
internal enum ShipUse
{
    Fleet,
    ResourceIsland,
    GuildFleet,
    Port,
    Arena,
}

/// <summary>Ships in fleets.</summary>
internal static class Fleets
{
    /// <summary>The flags of a ship that is free.</summary>
    public static JsonData Unused =>
        JsonData.NewArray(Enum.GetValues<ShipUse>().Select(_ => (JsonData)false));

    /// <summary>A ship at a place of a fleet, from 1.</summary>
    public static JsonData Berth(JsonData ship, int position, bool withPower = false)
    {
        var berth = new JsonData
        {
            ["ship_id"] = ship["ship_id"],
            ["position"] = position,
            ["type"] = ship["type"],
        };
        if (withPower)
            berth["fight_power"] = ship["fight_power"];
        return berth;
    }

    /// <summary>False when it was so already.</summary>
    public static bool SetUse(JsonData ship, ShipUse use, bool isUsed)
    {
        var flags = ship["use_status"]!.Items;
        if (flags[(int)use].ToBoolean() == isUsed)
            return false;
        ship["use_status"] = JsonData.NewArray(
            flags.Select((flag, at) => at == (int)use ? isUsed : flag)
        );
        return true;
    }

    public static bool IsUsed(JsonData ship, ShipUse use) =>
        ship["use_status"]?[(int)use]?.ToBoolean() == true;

    /// <summary>
    /// Whether a ship is away with an expedition or serves her guild: she fights nowhere else then. Whoever guards a port or an
    /// island may sail.
    /// </summary>
    public static bool IsElsewhere(JsonData ship) =>
        Expeditions.IsAway(ship) || IsUsed(ship, ShipUse.GuildFleet);

    /// <summary>
    /// Whether a ship can't come to a military port: she serves her guild, or guards a port or the islands. Those of the
    /// player's own fleets may.
    /// </summary>
    public static bool HasPost(JsonData ship) =>
        IsUsed(ship, ShipUse.GuildFleet)
        || IsUsed(ship, ShipUse.Port)
        || IsUsed(ship, ShipUse.ResourceIsland);

    /// <summary>Brings the flags of all ships in line with the fleets.</summary>
    public static void UpdateUse(Request request)
    {
        var used = request
            .Player["fleet"]["fleet_list"]
            .Elements()
            .SelectMany(fleet => fleet["ship_list"].Elements())
            .Select(berth => berth.Int("ship_id"))
            .ToHashSet();
        foreach (var ship in request.Player["ship"]["ship_list"]!.Items)
            if (SetUse(ship, ShipUse.Fleet, used.Contains(ship.Int("ship_id"))))
                request.Tell(Inventory.Ship, ship);
    }

    /// <summary>The ships of a fleet with their places in it; fleets count from 1.</summary>
    public static List<(JsonData Ship, int Place)> ShipsOf(Player player, int fleet) =>
        ShipsIn(player, player["fleet"]["fleet_list"]?[fleet - 1]);

    /// <summary>The same for any list of berths; ships that are gone are left out.</summary>
    public static List<(JsonData Ship, int Place)> ShipsIn(Player player, JsonData? fleet)
    {
        var all = player["ship"]["ship_list"]!.Items;
        var found = new List<(JsonData, int)>();
        foreach (var berth in JsonUtil.GetJsonList(fleet, "ship_list") ?? [])
        {
            var id = berth.Int("ship_id");
            if (all.FirstOrDefault(ship => ship.Int("ship_id") == id) is { } ship)
                found.Add((ship, berth.Int("position")));
        }
        return found;
    }

    /// <summary>
    /// What a fleet carries beyond what the port's dock allows; below 1 when there is room. Without a dock nothing limits it.
    /// </summary>
    public static int OverloadOf(Request request, IEnumerable<(JsonData Ship, int Place)> fleet)
    {
        var limit = PortSums.Of(request).FleetLoad;
        return limit == 0 ? 0 : Loads(request, fleet.Select(each => each.Ship)).Sum() - limit;
    }

    /// <summary>What each ship carries, with her own weight.</summary>
    public static List<int> Loads(Request request, IEnumerable<JsonData> ships)
    {
        var sums = new ShipSums(request);
        return [.. ships.Select(ship => sums.Count(ship)?.CarriedLoad ?? 0)];
    }
}
