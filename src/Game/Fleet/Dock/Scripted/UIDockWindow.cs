/*
 * Runs the dock screen: it wires the strip of cards, the type tabs and the berth counter to
 * handlers, which pass the work on to ShipCare or open other windows. OnStarted sets the
 * callbacks, and OnEnter signs up for ship, build and role news. OnShip redraws the cards, berths
 * and repair button, OnBuild the berths and then the stores, OnRole the stores alone. IsNeedReload
 * links a sale to the ship news that follows it, so that the sold card can slide out undisturbed.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The dock as a strip of cards, with the buttons on each, for scripts.</summary>
public sealed class UIDockWindow : UIWindow
{
    public Button? btnAllRepair;
    public Button? btnFormatiom;
    public Button? btnShopSkin;
    public UIDockListControl? listControl;
    public UIDockTypeControl? typeControl;
    public UIDockSpaceControl? spaceControl;

    /// <summary>What repairs cost most of.</summary>
    public UIDockTopResGoldCell? gold;
    public UIDockTopResSteelCell? steel;

    /// <summary>Off while a sold ship's card slides away.</summary>
    private bool IsNeedReload = true;

    private static List<ShipItemData> Ships => DataPool.Instance.shipDataMgr.ListShipItem;

    /// <summary>Whose dock it is, a <see cref="UIDockManger.OpenScene"/>.</summary>
    [Derived]
    public int NowOpScene
    {
        get => UIDockManger.Instance.NowOpScene;
        set => UIDockManger.Instance.NowOpScene = value;
    }

    private bool IsHome => NowOpScene == UIDockManger.OpenScene.Main;

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }

    public override void OnResume()
    {
        base.OnResume();
        // OnBuild ends in OnRole, so this one call redraws berths, gold and steel; the cards are
        // left to ship news.
        OnBuild();
    }

    public void OnBuild()
    {
        spaceControl!.InitSpace();
        OnRole();
    }

    public void OnRole()
    {
        gold!.SetValue(DataPool.Instance.roleDataMgr.Gold);
        steel!.SetValue(DataPool.Instance.roleDataMgr.Steel);
    }

    public void OnShip()
    {
        // The flag skips one reload: after a sale, reloading the strip here would cut into the
        // leaving card's slide. It is set again right below, so the next ship news reloads as
        // usual.
        if (IsNeedReload)
            listControl!.UpListData();
        IsNeedReload = true;
        spaceControl!.InitSpace();
        InitRepairBtnStaer();
    }

    public void OnTypeChangeClick(int typeId) => listControl!.OnTypeChangeClick(typeId);

    public void OnBtnSellClick(int shipId, int cellIndex) =>
        ShipCare.Sell(
            shipId,
            sold: this.WhileHere(() =>
            {
                // Cleared ahead of the news that she is gone, because OnShip reads it then.
                IsNeedReload = false;
                listControl!.OnShipCellSuccess(cellIndex, shipId);
            })
        );

    public void OnRepairClick(int shipId) => ShipCare.Repair(shipId);

    public void OnFastRepairClick(int shipId) => ShipCare.Finish(shipId);

    /// <summary>
    /// Hands over a copy of the ids now listed, so the player can go through the same ships there
    /// as in the chosen tab.
    /// </summary>
    public void OnOpenAssembleClick(int shipId) =>
        ShipCare.FitOut(shipId, [.. listControl!.GetDataList()], WayBack.Here(this));

    public void OnAllRepairClick()
    {
        // Outside the Main scene a click does nothing.
        if (IsHome)
            ShipCare.RepairAll(Ships, () => new ShipRepairAllRequest().RepaitAll());
    }

    public void OnAddSpaceClick() =>
        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipStorage);

    /// <summary>To the paints on sale.</summary>
    public void OnBuyApplicationClick() =>
        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipSkin);

    /// <summary>To the port.</summary>
    public void OnPopClick() => WayBack.Go(AssetFamilyName.SCENE_MAIN, null);

    public void OnToShipFleetClick()
    {
        if (WharfManager.Instance.NowWharfType == WharfType.MainWhar)
            UIManager
                .Instance.PushWindow(AssetFamilyName.UIFLEET, "UIShipFleet")
                ?.Get<UIShipFleetWindow>()
                ?.NowShipFleetType = ShipFleetType.EditFleet;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.OnDataTypeChangeEvent = OnTypeChangeClick;
        listControl!.OnBtnSellEvent = OnBtnSellClick;
        listControl.OnRepairEvent = OnRepairClick;
        listControl.OnFastRepairEvent = OnFastRepairClick;
        listControl.OnOpenAssembleEvent = OnOpenAssembleClick;
        btnAllRepair.onClickAddListener(OnAllRepairClick);
        btnFormatiom.onClickAddListener(OnToShipFleetClick);
        // Read once, at start: NowOpScene has to be set by then, as a later change doesn't reach
        // this button.
        btnFormatiom!.IsInteractable = IsHome;
        btnShopSkin.onClickAddListener(OnBuyApplicationClick);
        spaceControl!.OnAddSpaceEvent = OnAddSpaceClick;
        InitRepairBtnStaer();
        OnRole();
    }

    /// <summary>
    /// On while at least one hurt ship has no repair end time, the same test by which RepairAll
    /// picks the ships to price. Of two hurt ships, one with an end time of 0 is enough; once both
    /// have one, the button goes off.
    /// </summary>
    private void InitRepairBtnStaer() =>
        btnAllRepair!.IsInteractable = Ships.Exists(ship =>
            !ship.GetFullHp() && ship.RepairEndTime == 0
        );
}

/// <summary>The kinds of ships; each tab is tagged with its <see cref="ShipType"/>.</summary>
public sealed class UIDockTypeControl : UICheckBoxControl;
