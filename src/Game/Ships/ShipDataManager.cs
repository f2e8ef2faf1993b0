using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Ships;

/// <summary>The player's ships.</summary>
public sealed class ShipDataManager() : DataManager(ProtocolFeature.OnShip)
{
    private readonly ListAhead ship_list_arr = new("ship_list");

    public List<ShipItemData> ListShipItem { get; } = [];

    public ShipItemData? GetShipItemData(int shipId) =>
        ListShipItem.Find(ship => ship.ShipId == shipId);

    /// <summary>Keeps a part of a long list for the next <see cref="DataManager.Init"/>.</summary>
    public void AddShipListToArr(JsonData jo)
    {
        for (var ships = JsonUtil.GetObjAsHash(jo, "ship_list"); ships?.MoveNext() == true; )
            ship_list_arr.Add(ships.Current!);
    }

    protected override void Read(JsonData jo)
    {
        ship_list_arr.PutInto(jo);
        base.Read(jo);
    }
}
