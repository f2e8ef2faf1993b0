/*
 * Adds up what the ships listed in a port weigh and are worth, asking ShipDataInfoManager about
 * each id, and sets the weight against a limit made of a configured base plus a technology
 * addition. Nothing is cached, so each call reads the current data.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Ships;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Fleet;

/// <summary>What the ships of a military port weigh and are worth together, and what it can carry.</summary>
public readonly record struct PortSums(int Load, int Limit, int Power)
{
    public static PortSums Of(BuildItemData port)
    {
        var values = ShipDataInfoManager.Instance;
        // Without a configured row for this type and level the base is 0. It goes in twice below:
        // as the start of the sum and as the value the addition is worked out from.
        var limit =
            ConfigBuildLevelService.Instance.GetBuildLvInfo(port.Type, port.Lv)?.FleetCost ?? 0;
        return new(
            port.ListShip.Sum(values.GetNowShipLoad),
            limit
                + TechnologyCalculationManager.Instance.GetGovernmentAddition(
                    TechnologyDefineType.MilitaryExpansion,
                    0,
                    limit
                ),
            port.ListShip.Sum(values.GetShipPower)
        );
    }
}
