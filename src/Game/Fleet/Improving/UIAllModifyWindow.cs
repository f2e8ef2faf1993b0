/*
 * Opens the window that improves a ship or a piece of arms and tells its bottom panel which one
 * that is. Open pushes the window, finds the thing by kind and id, passes it on through one of the
 * two setters and sets the title. The window keeps no copy of the thing: its two properties look
 * it up again from Bottom.Main at each read.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Makes one ship, or one piece of arms, better with others of its class.</summary>
public sealed class UIAllModifyWindow : UIWindow
{
    public UITopPanelTempBase? TopControl;

    /// <summary>The materials, and what they bring.</summary>
    public UIAllEquipModifyBottomCtrl? Bottom;

    /// <summary>The ship that is made better; null for arms.</summary>
    public ShipItemData? ShipItemData =>
        Bottom!.Main is { Kind: BagType.Type.Ship } main
            ? DataPool.Instance.shipDataMgr.GetShipItemData(main.Id)
            : null;

    /// <summary>The piece of arms; null for a ship.</summary>
    public BagAllItemData? BagAllItemData =>
        Bottom!.Main is { Kind: not BagType.Type.Ship } main
            ? DataPool.Instance.bagDataMgr.GetAllById(main.Id)
            : null;

    public static void Open(int kind, int id)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIALLEQUIPMODIFY, nameof(UIAllModifyWindow))
            ?.Get<UIAllModifyWindow>();
        if (window == null)
            return;
        if (kind == BagType.Type.Ship)
        {
            // An id that isn't found leaves the panel without a main thing, but the window stays
            // open and still gets its title.
            if (DataPool.Instance.shipDataMgr.GetShipItemData(id) is { } ship)
                window.SetShipDisplayData(ship);
        }
        else if (DataPool.Instance.bagDataMgr.GetAllById(id) is { } item)
            window.SetEquipDisplayData(item);
        window.SetTitleName(
            Localization.Instance.GetString(
                kind == BagType.Type.Ship ? Language.MODIFY_SHIP_DES : Language.MODIFY_EQUIP_DES
            )
        );
    }

    public void SetEquipDisplayData(BagAllItemData data) =>
        Bottom!.SetEquipType(data.bag_type, data.Id);

    /// <summary>
    /// A ship goes in under the kind Ship, which is what the ShipItemData property checks before it
    /// looks the id up.
    /// </summary>
    public void SetShipDisplayData(ShipItemData data) =>
        Bottom!.SetEquipType(BagType.Type.Ship, data.ShipId);

    public void SetTitleName(string title) => TopControl!.TitleName = title;

    public override bool IsHideMainCamera() => true;
}
