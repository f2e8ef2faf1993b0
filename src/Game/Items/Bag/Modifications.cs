using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Game.Items;

/// <summary>Adds up in a copy of a row what its own modification gives and that of the ship which carries it.</summary>
internal static class Modifications
{
    /// <param name="row">A copy: all levels change it one after another.</param>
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
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is { ShipConfig: { } config } ship
        )
            ApplyLevels(
                row,
                config.StrengthenBuffId,
                ship.Modify_Lv,
                BagType.Type.Ship,
                config.Kind
            );
        ApplyLevels(row, buffs, level, bagType, detailType);
    }

    private static void ApplyLevels<T>(
        T row,
        JsonData? buffs,
        int highest,
        int ownerType,
        int detailType
    )
        where T : class, IBuffedItem
    {
        for (var level = 1; level <= highest; level++)
            ConfigBuffService.Instance.AddBuffArributeToConfigItem(
                row,
                row,
                buffs,
                level,
                ownerType,
                detailType
            );
    }
}
