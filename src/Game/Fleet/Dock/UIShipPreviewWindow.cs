using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Over a ship that the shop offers: her name and the way back.</summary>
public sealed class UIShipPreviewWindow : UIWindow
{
    public Button? BackBtn;
    public Label? ShipName;

    /// <summary>The ship can be turned.</summary>
    public override bool IsCollide() => false;

    public override bool StepBack()
    {
        BackBtn!.Click();
        return true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BackBtn.onClickAddListener(OnClose);
        if (DockSceneParams.Instance.ShopSkinPreviewData is not { } offer)
            return;
        ShipName?.Text = ConfigManager.GetInstance().Ship().GetItem(offer.ShipType)?.ShipName ?? "";
        Object.World.FindFirst<UIDockShip>()?.ShowGiftShip(offer);
    }

    private void OnClose()
    {
        BackBtn!.IsInteractable = false;
        DockSceneParams.Instance.SetPreviewDataNull();
        WayBack.Back();
    }
}
