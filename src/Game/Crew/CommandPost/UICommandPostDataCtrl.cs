using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// The window in which one thing is shown in full. Its opener takes the panel out of it, and fills that once.
/// </summary>
public sealed class UICommandPostDataCtrl : UIAnimationWindow
{
    private UICommandPostEquipShipInfoNew? equipShipInfoNew;

    /// <summary>Opens the window of ships, arms and paints over the present one, and gives its panel.</summary>
    public static UICommandPostEquipShipInfoNew? Open() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostAllEquipShip", false)
            ?.Get<UICommandPostDataCtrl>()
            ?.GetEquipShipDataNew();

    public void GetComponentCommand() =>
        equipShipInfoNew = Object.Find("Window/Dym")?.Get<UICommandPostEquipShipInfoNew>();

    /// <summary>The panel, ready to be filled; null in a window for something else.</summary>
    public UICommandPostEquipShipInfoNew? GetEquipShipDataNew()
    {
        if (equipShipInfoNew == null)
            GetComponentCommand();
        equipShipInfoNew?.SetStart();
        return equipShipInfoNew;
    }
}
