using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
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
            new ShipSellNoReceiveRequest { OnSuccess = _ => window.TellGains() }.OnSell(ProductId);
    }

    /// <summary>Offers more room first when the harbour is full.</summary>
    public void OnBtnTakeClick()
    {
        var port = DataPool.Instance.buildDataMgr;
        var bought = port.BuyDockStorage;
        var need = DataPool.Instance.shipDataMgr.ListShipItem.Count + 1 - bought - CountBerths();
        if (need < 1)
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
        if (Const.SHIP_DOCK_ADD_NUM + bought > Const.SHIP_DOCK_MAXLIMIT)
        {
            UITipUtil.ShowEx(Language.MAX_DOCK_BUY_NUM);
            return;
        }
        var places = Math.Min(need, Const.SHIP_DOCK_MAXLIMIT - bought);
        var steps = (places + Const.SHIP_DOCK_ADD_NUM - 1) / Const.SHIP_DOCK_ADD_NUM;
        SpaceOffer.Show(
            Language.BUY_DOCK_WAREHOUSE_SPACE,
            steps * Const.SHIP_DOCK_ADD_NUM,
            steps * Const.SHIP_DOCK_ADD_COST,
            () => new BuildingDockAddStorageRequest().AddDockSpace(steps)
        );

        int CountBerths() =>
            port
                .ListBuildItem.Where(building => building.Type == BUILD_TYPE.DOCK)
                .Sum(dock =>
                    ConfigBuildLevelService.Instance.GetBuildLvInfo(dock.Type, dock.Lv)?.ShipNum
                    ?? 0
                );
    }

    protected override void OnStarted()
    {
        FinishTitle!.Text = Localization.Instance.GetString(Language.FACTORY_COMPLETE);
        btnLook.onClickAddListener(OnBtnLookClick);
        btnSell.onClickAddListener(OnBtnSellClick);
        btnTake.onClickAddListener(OnBtnTakeClick);
    }
}
