using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

public sealed class UIFactoryShipInBuildingControl : FactoryInControl
{
    public Label? costValue;
    public Button? btnView;

    private UIFactoryInfoPanelWindow? view;

    /// <summary>Shows the ship while she grows, with the same offer to finish her.</summary>
    public void OnViewClick()
    {
        view = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIFactoryViewInfoPanel", false)
            ?.Get<UIFactoryInfoPanelWindow>();
        if (view == null)
            return;
        view.Id = ProductId;
        view.OnSellEvent = _ => CloseView();
        view.OnTakeEvent = _ => OnBtnFastClick();
    }

    public override void OnInfoBtn() => ShipProducts.ShowDetails(ProductType);

    protected override void Finish()
    {
        CloseView();
        base.Finish();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnView.onClickAddListener(OnViewClick);
    }

    protected override void Tick()
    {
        base.Tick();
        costValue!.Text = $"{valueCost}";
    }

    private void CloseView()
    {
        if (view != null && view.Object == UIManager.Instance.GetTopWindowSceneObject())
            UIManager.Instance.PopWindow(view);
        view = null;
    }
}
