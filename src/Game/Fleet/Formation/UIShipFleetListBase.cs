using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>The ships below a fleet that is to fight.</summary>
public sealed class UIShipFleetListBase : ShipStripList
{
    /// <summary>The best ships can't be improved further.</summary>
    private const int HighestQuality = 4;

    /// <summary>0 keeps ships from the fleet that are in use or being repaired.</summary>
    public int shipListType;

    /// <summary>Whether a ship is in the fleet that is being put together.</summary>
    public static bool IsShipUsing(int shipId) => FleetPlan.IsShipUsing(shipId);

    protected override bool IsListed(ShipItemData ship) =>
        UIShipFleetManager.Instance.NowShipFleetType != ShipFleetType.ShipLevelUp
        || ship.ShipConfig?.Quality != HighestQuality;

    /// <summary>Ships that can fight come first, then the strongest.</summary>
    protected override IEnumerable<ShipItemData> Sort(IEnumerable<ShipItemData> ships)
    {
        var values = ShipDataInfoManager.Instance;
        return ships
            .OrderByDescending(ship => values.IsAssembleEquip(ship.ShipId))
            .ThenByDescending(ship => values.GetShipPower(ship.ShipId));
    }

    protected override void Prepare(ShipStripCell cell) =>
        ((UIShipFleetListCell)cell).IsCanDragALlCell = shipListType == 0;
}
