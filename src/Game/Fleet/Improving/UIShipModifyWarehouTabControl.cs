/*
 * Swaps the list of materials when another kind is picked. TypeChange removes the list that is
 * there, then loads the one for the new kind by its name and hangs it under this object.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Holds the <see cref="MaterialPicker"/> of the chosen kind.</summary>
public sealed class UIShipModifyWarehouTabControl : UIWarehouseTableControlBase
{
    public override void TypeChange(int bag_type)
    {
        CurrentType = bag_type;
        // Walks over a copy, because destroying a child can change the collection under the loop.
        foreach (var old in Object.Children.ToArray())
            old.DestroyNow();
        var name = bag_type switch
        {
            BagType.Type.Equip => "UIShipModifyEquipHou",
            BagType.Type.Gun => "UIShipWeaponHouse",
            BagType.Type.Plane => "UIShipModifyPlaneHou",
            BagType.Type.Torpedo => "UIShipModifyTorpedaoHou",
            BagType.Type.Ship => "UIShipModifyShipHou",
            _ => null,
        };
        // The old list is already gone here, so an unknown kind or a failed load leaves the place
        // empty.
        if (name != null)
            AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIWAREHOUSE, name)
                ?.SetParent(Object, keepWorld: false);
    }

    protected override void OnCreated() { }
}

/// <summary>
/// The tags are the kinds that TypeChange turns into a list's name, so a new kind needs an entry in
/// both.
/// </summary>
public sealed class UIShipModifyWarehouseTypeControl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (BagType.Type.Gun, Language.WAREHOUSE_EQUIP_WEAPON),
            (BagType.Type.Equip, Language.UNION_STORE_TPYE_EQUIP),
            (BagType.Type.Torpedo, Language.SHARE_EQUIP_TORPEDO),
            (BagType.Type.Plane, Language.SHARE_PLANES),
            (BagType.Type.Ship, Language.SHIP_TITLEDEC),
        ];
}
