using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>A kind of thing that players own: in which list of which feature it stands, under which id.</summary>
internal sealed record Kind(string Feature, string List, string Id, string UsedBy);

/// <summary>The things that a player owns.</summary>
internal static class Inventory
{
    public static readonly Kind Gun = new("bag", "gun_list", "gun_id", "ship_id");
    public static readonly Kind Plane = new("bag", "plane_list", "plane_id", "ship_id");
    public static readonly Kind Equip = new("bag", "equip_list", "equip_id", "ship_id");
    public static readonly Kind Captain = new("captain", "captain_list", "captain_id", "ship");
    public static readonly Kind Sailor = new("sailor", "sailor_list", "sailor_id", "ship");

    public static JsonData Unmodified =>
        new()
        {
            ["lv"] = 0,
            ["remaining_exp"] = 0,
            ["total_exp"] = 0,
        };

    /// <summary>Gives the player one of a type, in use by a ship or building; answers its id.</summary>
    public static int Add(Player player, Kind kind, int type, string? user = null, int userId = 0)
    {
        var id = player.NextId();
        var item = new JsonData
        {
            [kind.Id] = id,
            ["type"] = type,
            ["lock_status"] = false,
        };
        if (kind.Feature == "bag")
        {
            item["transform"] = Unmodified;
            item["in_use"] = userId != 0;
        }
        else
        {
            item["lv"] = 1;
            item["exp"] = 0;
            if (kind == Captain)
                item["star"] = 1;
        }
        item[user ?? kind.UsedBy] = userId;
        (player[kind.Feature][kind.List] ??= JsonData.NewArray()).Add(item);
        return id;
    }

    /// <summary>The same for a list of types, numbers or objects with a "gun_type"; answers the ids.</summary>
    public static JsonData AddAll(
        Player player,
        Kind kind,
        JsonData? types,
        string user,
        int userId
    )
    {
        var ids = JsonData.NewArray();
        foreach (var given in types is { IsArray: true } ? types.Items : [])
        {
            var type = given.IsObject
                ? JsonUtil.GetInt32(given, "gun_type", 0)
                : int.Parse(given.ToString(), CultureInfo.InvariantCulture);
            if (type != 0)
                ids.Add(
                    Add(player, kind, type, kind.Feature == "bag" ? user : kind.UsedBy, userId)
                );
        }
        return ids;
    }

    public static JsonData? Find(Player player, Kind kind, JsonData id) =>
        player[kind.Feature][kind.List]!.Items.FirstOrDefault(item =>
            item[kind.Id]!.ToString() == id.ToString()
        );
}
