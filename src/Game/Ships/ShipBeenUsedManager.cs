using Saltmere.Core.App;

namespace Saltmere.Game.Ships;

/// <summary>The ships that stand in fleets.</summary>
public sealed class ShipBeenUsedManager : Singleton<ShipBeenUsedManager>
{
    private readonly Dictionary<int, int> listShipBeenUsed = [];

    private ShipBeenUsedManager() { }

    public void OnInit() => listShipBeenUsed.Clear();

    public void AddShipBeenUsedShip(int shipId)
    {
        if (shipId != 0)
            listShipBeenUsed[shipId] = 0;
    }

    public void ClearShipBeenUsedData(int shipId) => listShipBeenUsed.Remove(shipId);

    /// <summary>Always 0: the fleets don't say which of them holds a ship.</summary>
    public int IsShipBeenUsed(int shipId) => listShipBeenUsed.GetValueOrDefault(shipId);

    public int GetShipBeUsedOfFleetIndex(int shipId) => IsShipBeenUsed(shipId);
}
