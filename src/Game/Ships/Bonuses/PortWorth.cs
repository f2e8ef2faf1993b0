/*
 * Gathers the port's present state into a new PortValues on each read of Now: the tables, the
 * building levels, the research, the cards in force and the bonuses that ShipWorth keeps up to
 * date.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Ships;

/// <summary>What the player's port gives him.</summary>
public static class PortWorth
{
    /// <summary>As the port is now. Cards run out without a word, so nobody should keep it.</summary>
    public static PortValues Now
    {
        get
        {
            // Only the bonuses come from a kept list, which ShipWorth checks for changes when
            // OfPort is read. The rest is read and copied here, so a month card that is no longer
            // in use drops out at the next read.
            var (pool, ships) = (DataPool.Instance, ShipWorth.Instance);
            return new(
                ConfigManager.GetInstance(),
                ships.Bonuses,
                new()
                {
                    Buildings =
                    [
                        .. pool.buildDataMgr.ListBuildItem.Select(building =>
                            (building.Type, building.Lv)
                        ),
                    ],
                    Bonuses = ships.OfPort,
                    Research = TechnologyCalculationManager.Instance.OfPort,
                    MonthCards =
                    [
                        .. pool
                            .roleDataMgr.ListMonthCard.Where(card => card.IsInUse)
                            .Select(card => card.CardId),
                    ],
                    ShopCards = [.. pool.roleShopDataMgr.InForce],
                }
            );
        }
    }
}
