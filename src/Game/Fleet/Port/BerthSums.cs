using Saltmere.Game.Island;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>What the ships of a military port weigh and are worth together, and what it can carry.</summary>
public readonly record struct BerthSums(int Load, int Limit, int Power)
{
    public static BerthSums Of(BuildItemData port)
    {
        var values = ShipDataInfoManager.Instance;
        return new(
            port.ListShip.Sum(values.GetNowShipLoad),
            PortWorth.Now.Of(port.Type, port.Lv)?.FleetCost ?? 0,
            port.ListShip.Sum(values.GetShipPower)
        );
    }
}
