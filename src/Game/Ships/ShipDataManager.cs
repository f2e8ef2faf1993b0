namespace Saltmere.Game.Ships;

/// <summary>The player's ships.</summary>
public sealed class ShipDataManager() : DataManager("OnShip")
{
    public List<ShipItemData> ListShipItem { get; } = [];

    public ShipItemData? GetShipItemData(int shipId) =>
        ListShipItem.Find(ship => ship.ShipId == shipId);
}
