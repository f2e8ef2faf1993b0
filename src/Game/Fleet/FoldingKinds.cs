using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the bars with a button that shows the chosen kind of ships, and unfolds the others.</summary>
public abstract class FoldingKinds : UnfoldingPanel, INeedsRect
{
    public static string GetShipTypeName(int iShipType) =>
        iShipType == ShipType.All
            ? Localization.Instance.GetString(Language.SHARE_SHIP_ALL)
            : GoodsDataManager.GetShipTypeLocalizationName(iShipType) ?? "";

    /// <summary>None for what is no kind.</summary>
    public static Sprite? GetStaffTypeIcon(int iShipType) =>
        iShipType is < ShipType.AircraftCarrier or > ShipType.All
            ? null
            : UIQualityIconManage.Instance.GetShipType(
                iShipType,
                UIQualityIconManage.GoodTypeSpriteColorKind.White
            );

    /// <summary>Shows the chosen kind, with the panel folded.</summary>
    protected void ShowKind(int kind)
    {
        if (isTypePanelShow)
            OnBtnTypeClick();
        btnType!.Object.Find("TypeIcon")!.Get<Image>().SetSprite(GetStaffTypeIcon(kind));
        btnType.Object.Find("TypeName")!.Get<Label>()!.Text = GetShipTypeName(kind);
    }
}
