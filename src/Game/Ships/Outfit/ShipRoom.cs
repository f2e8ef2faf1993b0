using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Ships;

/// <summary>What a ship carries and could carry, while she is being outfitted.</summary>
/// <param name="Most">With all that adds to it, technologies too.</param>
internal sealed record ShipRoom(
    ShipItemData Ship,
    ConfigItemShip Row,
    ShipAdditionData Addition,
    int Carried,
    int Most
)
{
    /// <summary>Null when the player has no such ship.</summary>
    public static ShipRoom? Of(int shipId) =>
        Of(DataPool.Instance.shipDataMgr.GetShipItemData(shipId));

    public static ShipRoom? Of(ShipItemData? ship)
    {
        if (ship?.ShipConfig is not { } row)
            return null;
        var assembly = UIShipAssembleManage.Instance;
        assembly.ShipId = ship.ShipId;
        if (assembly.GetShipInfo(ship) is not { } info)
            return null;
        var addition = TechnologyCalculationManager.Instance.GetShipAddition(row)!;
        return new(
            ship,
            row,
            addition,
            info.OwnLoad,
            info.MayLoad + info.AddLoad + addition.ShipTonnage
        );
    }
}
