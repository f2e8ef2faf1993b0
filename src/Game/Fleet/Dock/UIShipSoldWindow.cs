using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Shows what a ship's sale brings.</summary>
public sealed class UIShipSoldWindow : UIWindow
{
    public SceneObject? resCell;
    public SceneObject? resListPanel;

    /// <summary>Says what becomes of all that she carries; one from the yard carries nothing yet.</summary>
    public Label? keeps;

    public Button? btnYes;
    public Button? btnCancel;

    /// <summary>The ship, or one that still lies in the yard.</summary>
    [Derived]
    public int ShipId { get; set; }

    /// <summary>Runs with the window closed; it tells the gains when the ship is sold.</summary>
    [Derived]
    public Action? OnSellConfirmEvent { get; set; }

    /// <summary>The gains in words.</summary>
    public string CellTip { get; private set; } = "";

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    public void InitDockShip()
    {
        InitSellJsonObject(Ships.GetShipItemData(ShipId)?.ShipConfig?.SellGetRes);
        keeps!.Object.SetActive(true);
    }

    public void InitPreciseShipProduct() =>
        InitSellJsonObject(
            Core.Data.Services.ConfigShipService.Instance.GetShipInfo(
                Ships.GetProductTypeId(ShipId)
            )?.SellGetRes
        );

    public void TellGains() =>
        UITipUtil.Show($"{Localization.Instance.GetString(Language.TIP_SELLSHIPGET)} {CellTip}");

    public void OnBtnYesClick()
    {
        if (OnSellConfirmEvent == null)
            return;
        UIManager.Instance.PopWindow(this);
        OnSellConfirmEvent();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnYes.onClickAddListener(OnBtnYesClick);
        btnCancel.onClickAddListener(() => UIManager.Instance.PopWindow(this));
    }

    private void InitSellJsonObject(JsonData? gains) =>
        CellTip += ResourceCells.Make(resCell!, resListPanel!, gains);
}
