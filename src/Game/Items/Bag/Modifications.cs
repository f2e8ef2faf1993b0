using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Items;

/// <summary>Adds up in a copy of a row what the ship that carries it and its own modification give.</summary>
internal static class Modifications
{
    /// <param name="row">A copy: all bonuses change it one after another.</param>
    /// <param name="bagType">The kind of the piece, and which one of that kind.</param>
    public static void Apply<T>(
        T row,
        int shipId,
        JsonData? buffs,
        int level,
        int bagType,
        int detailType
    )
        where T : class, IBuffedItem
    {
        var worth = ShipWorth.Instance;
        if (DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is { ShipConfig: { } hull } ship)
            worth.Bonuses.Raise(
                row,
                worth.Bonuses.GetForArms(worth.GetBonuses(ship, hull)),
                BagType.Type.Ship,
                hull.Kind
            );
        worth.Bonuses.Raise(row, ShipBonuses.OfLevels(buffs, level), bagType, detailType);
    }
}
