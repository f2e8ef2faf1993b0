using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>How many things a player has room for. Mounted ones count too, so each place for a ship brings some.</summary>
internal static class BagRoom
{
    private const int Basic = 100;
    private const int ForEachShip = 10;

    public static int Count(ConfigManager tables, Player player)
    {
        var bought = player["bag"].Int("buy_storage");
        return Math.Min(
            Basic + ForEachShip * CountBerths(tables, player) + bought,
            Const.EQUIP_DOCK_MAXLIMIT
        );
    }

    /// <summary>How much of that is taken; paints lie there, too.</summary>
    public static int CountThings(Player player) =>
        new[] { Inventory.Gun, Inventory.Equip, Inventory.Plane, Inventory.Skin }.Sum(kind =>
            player[kind.Feature][kind.List]!.Count
        );

    /// <summary>How many ships the docks have room for.</summary>
    public static int CountBerths(ConfigManager tables, Player player)
    {
        var home = player["building"];
        var berths = home.Int("buy_dock_storage");
        foreach (var building in JsonUtil.GetJsonList(home, "build_list") ?? [])
            if (building.Int("type") == BUILD_TYPE.DOCK)
                berths +=
                    tables
                        .BuildLevel()
                        .GetListItem(BUILD_TYPE.DOCK)
                        ?.GetValueOrDefault(building.Int("lv"))
                        ?.ShipNum
                    ?? 0;
        return berths;
    }

    /// <summary>Tells the client when there is more room than before.</summary>
    public static void Grow(Request request)
    {
        var bag = request.Player["bag"];
        var room = Count(request.Server.Tables, request.Player);
        if (room <= bag.Int("capacity"))
            return;
        bag["capacity"] = room;
        request.Changes.TellValue(ProtocolEvent.ON_BAG_CHANGE, "capacity", room);
    }
}
