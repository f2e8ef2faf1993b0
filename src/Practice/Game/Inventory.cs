using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>A kind of thing that players own: in which list of which feature it stands, and under which names.</summary>
/// <param name="Push">The event that tells of changes.</param>
internal sealed record Kind(
    string Feature,
    string List,
    string Id,
    string Push,
    string UsedBy = ""
);

/// <summary>The things that a player owns.</summary>
internal static class Inventory
{
    public static readonly Kind Gun = InBag("gun_list", "gun_id");
    public static readonly Kind Plane = InBag("plane_list", "plane_id");
    public static readonly Kind Equip = InBag("equip_list", "equip_id");
    public static readonly Kind Skin = InBag("ship_skin_list", "skin_id");
    public static readonly Kind Captain = new(
        "captain",
        "captain_list",
        "captain_id",
        ProtocolEvent.ON_CAPTAIN_CHANGE,
        "ship"
    );
    public static readonly Kind Sailor = new(
        "sailor",
        "sailor_list",
        "sailor_id",
        ProtocolEvent.ON_SAILOR_CHANGE,
        "ship"
    );
    public static readonly Kind Ship = new(
        "ship",
        "ship_list",
        "ship_id",
        ProtocolEvent.ON_SHIP_CHANGE
    );
    public static readonly Kind Building = new(
        "building",
        "build_list",
        "build_id",
        ProtocolEvent.ON_BUILD_CHANGE
    );

    public static readonly Kind Island = new(
        "building",
        "island_list",
        "island_id",
        ProtocolEvent.ON_BUILD_CHANGE
    );

    /// <summary>What ships carry.</summary>
    public static readonly Kind[] Carried = [Gun, Plane, Equip, Skin, Captain, Sailor];

    public static JsonData Unmodified =>
        new()
        {
            ["lv"] = 0,
            ["remaining_exp"] = 0,
            ["total_exp"] = 0,
        };

    /// <summary>Gives the player one of a type. Paints are known by their type; each is owned once.</summary>
    /// <param name="usedBy">The member that names the user: a ship unless a building is named.</param>
    /// <param name="user">0 puts it into the store.</param>
    public static JsonData Add(
        Player player,
        Kind kind,
        int type,
        string? usedBy = null,
        int user = 0
    )
    {
        var item = new JsonData
        {
            [kind.Id] = kind == Skin ? type : player.NextId(),
            ["type"] = type,
            ["lock_status"] = false,
        };
        if (kind.Feature == "bag")
        {
            item["transform"] = Unmodified;
            item["in_use"] = user != 0;
        }
        else
        {
            item["lv"] = 1;
            item["exp"] = 0;
            if (kind == Captain)
                item["star"] = 1;
        }
        item[usedBy ?? kind.UsedBy] = user;
        player[kind.Feature][kind.List]!.Add(item);
        return item;
    }

    /// <summary>The same for a list of types, numbers or objects with a "gun_type"; answers the ids.</summary>
    public static JsonData AddAll(
        Player player,
        Kind kind,
        JsonData? types,
        string usedBy,
        int user
    ) =>
        JsonData.NewArray(
            (types is { IsArray: true } ? types.Items : [])
                .Select(given =>
                    given.IsObject
                        ? given.Int("gun_type")
                        : int.Parse(given.ToString(), CultureInfo.InvariantCulture)
                )
                .Where(type => type != 0)
                .Select(type => Add(player, kind, type, usedBy, user)[kind.Id])
        );

    /// <summary>Whether a ship or a building has it.</summary>
    public static bool IsMounted(JsonData thing) =>
        thing.Int("ship_id") != 0 || thing.Int("build_id") != 0;

    /// <summary>Takes a thing from the player and tells the client.</summary>
    public static void Remove(Request request, Kind kind, JsonData thing)
    {
        var feature = request.Player[kind.Feature];
        feature[kind.List] = JsonData.NewArray(
            feature[kind.List]!.Items.Where(each => each != thing)
        );
        request.TellGone(kind, thing);
    }

    /// <summary>One thing by its id; null when the player hasn't got it.</summary>
    public static JsonData? Find(Player player, Kind kind, JsonData id) =>
        player[kind.Feature][kind.List]!.Items.FirstOrDefault(item =>
            item[kind.Id]!.ToString() == id.ToString()
        );

    /// <summary>Whether a ship or a building has it.</summary>
    public static bool IsUsed(Kind kind, JsonData thing) =>
        thing.Int(kind.UsedBy) != 0 || thing.Int("build_id") != 0;

    private static Kind InBag(string list, string id) =>
        new("bag", list, id, ProtocolEvent.ON_BAG_CHANGE, "ship_id");
}
