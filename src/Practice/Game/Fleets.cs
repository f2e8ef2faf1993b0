using Saltmere.Core.Json;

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
    public static JsonData Berth(JsonData ship, int position) =>
        new()
        {
            ["ship_id"] = ship["ship_id"],
            ["position"] = position,
            ["type"] = ship["type"],
        };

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
}
