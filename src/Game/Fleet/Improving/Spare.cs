using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship or a piece of arms of the player's, as something that can be made better or given for it.</summary>
/// <param name="Kind">See <see cref="BagType.Type"/>; torpedoes are guns.</param>
/// <param name="Level">Of its modification.</param>
/// <param name="Collected">For the next level.</param>
/// <param name="Total">All that was put into it.</param>
internal sealed record Spare(
    int Kind,
    int Id,
    int Type,
    int Level,
    int Collected,
    int Total,
    bool IsUsed,
    bool IsLocked
)
{
    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    /// <summary>All that the player has of a kind, in the order of its list.</summary>
    public static IEnumerable<Spare> All(int kind) =>
        kind switch
        {
            BagType.Type.Equip => Bag.ListEquipsItem.Select(item => Of(item, kind)),
            BagType.Type.Gun or BagType.Type.Torpedo => Bag.ListGunsItem.Select(item =>
                Of(item, BagType.Type.Gun)
            ),
            BagType.Type.Plane => Bag.ListPlaneItem.Select(item => Of(item, kind)),
            BagType.Type.Ship => DataPool.Instance.shipDataMgr.ListShipItem.Select(Of),
            _ => [],
        };

    public ItemDetails? Describe() =>
        Kind switch
        {
            BagType.Type.Equip when ConfigEquipService.Instance.GetEquipInfo(Type) is { } row =>
                ItemDetails.Of(row),
            BagType.Type.Gun when ConfigGunService.Instance.GetGunInfo(Type) is { } row =>
                ItemDetails.Of(row),
            BagType.Type.Plane when ConfigPlaneService.Instance.GetPlaneInfo(Type) is { } row =>
                ItemDetails.Of(row),
            BagType.Type.Ship when ConfigShipService.Instance.GetShipInfo(Type) is { } row =>
                ItemDetails.Of(row),
            _ => null,
        };

    private static Spare Of(BagItemData item, int kind) =>
        new(
            kind,
            item.Id,
            item.TypeId,
            item.Modify_Lv,
            item.Modify_RemainingExp,
            item.Modify_HasedCostShipExp,
            item.InUse,
            item.IsLock
        );

    private static Spare Of(ShipItemData ship) =>
        new(
            BagType.Type.Ship,
            ship.ShipId,
            ship.Type,
            ship.Modify_Lv,
            ship.Modify_RemainingExp,
            ship.Modify_HasedCostShipExp,
            ship.IsUse(),
            ship.IsLock
        );
}
