using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>A finished ship, which the player looks at, sells, or takes into the harbour.</summary>
public sealed class UIFactoryShipFinishBuildingControl : FactoryProductControl
{
    public Label? FinishTitle;
    public Button? btnLook;
    public Button? btnSell;
    public Button? btnTake;

    public void OnBtnLookClick() => ShipProducts.ShowDetails(ProductType);

    public void OnBtnSellClick()
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIDOCK, "UIShipSold", false)
            ?.Get<UIShipSoldWindow>();
        if (window == null)
            return;
        window.ShipId = ProductId;
        window.InitPreciseShipProduct();
        window.OnSellConfirmEvent = () =>
            new ShipSellNoReceiveRequest { Always = _ => window.TellGains() }.OnSell(ProductId);
    }

    /// <summary>Offers more room first when the harbour is full.</summary>
    public void OnBtnTakeClick()
    {
        var missing = Berths.Taken + 1 - Berths.Count;
        if (missing < 1)
        {
            var name = ConfigShipService.Instance.GetShipName(ProductType);
            new ShipProductReceiveRequest
            {
                OnSuccess = _ =>
                    UITipUtil.Show(
                        Localization.Instance.GetStringFormat(Language.FACTORY_SHIP_TAKEN, name)
                    ),
            }.ProductReceive(ProductId);
            return;
        }
        Berths.Offer(missing);
    }

    protected override void OnStarted()
    {
        FinishTitle!.Text = Localization.Instance.GetString(Language.FACTORY_COMPLETE);
        btnLook.onClickAddListener(OnBtnLookClick);
        btnSell.onClickAddListener(OnBtnSellClick);
        btnTake.onClickAddListener(OnBtnTakeClick);
    }
}
