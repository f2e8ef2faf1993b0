using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The dock as a strip of cards, with the buttons on each, for scripts.</summary>
public sealed class UIDockWindow : UIWindow
{
    public Button? btnAllRepair;
    public Button? btnFormatiom;
    public UIDockListControl? listControl;
    public UICheckBoxControl? typeControl;
    public UIDockSpaceControl? spaceControl;

    /// <summary>Off while a sold ship's card slides away.</summary>
    private bool IsNeedReload = true;

    private static List<ShipItemData> Ships => DataPool.Instance.shipDataMgr.ListShipItem;

    private static bool IsHome => UIDockManger.Instance.NowOpScene == UIDockManger.OpenScene.Main;

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    public override void OnResume()
    {
        base.OnResume();
        OnBuild();
    }

    public void OnBuild() => spaceControl!.InitSpace();

    public void OnShip()
    {
        if (IsNeedReload)
            listControl!.UpListData();
        IsNeedReload = true;
        spaceControl!.InitSpace();
        InitRepairBtnStaer();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.OnDataTypeChangeEvent = listControl!.OnTypeChangeClick;
        listControl.OnBtnSellEvent = cell =>
            ShipCare.Sell(
                cell.ShipId,
                sold: () =>
                {
                    IsNeedReload = false;
                    listControl.OnShipCellSuccess(cell);
                }
            );
        btnAllRepair.onClickAddListener(OnAllRepairClick);
        btnFormatiom.onClickAddListener(OnToShipFleetClick);
        btnFormatiom!.IsInteractable = IsHome;
        InitRepairBtnStaer();
    }

    private void InitRepairBtnStaer() =>
        btnAllRepair!.IsInteractable = Ships.Exists(ship =>
            !ship.GetFullHp() && ship.RepairEndTime == 0
        );

    private static void OnAllRepairClick()
    {
        if (IsHome)
            ShipCare.RepairAll(Ships, () => new ShipRepairAllRequest().RepaitAll());
    }

    private static void OnToShipFleetClick()
    {
        if (WharfManager.Instance.NowWharfType == WharfType.MainWhar)
            UIManager
                .Instance.PushWindow(AssetFamilyName.UIFLEET, "UIShipFleet")
                ?.Get<UIShipFleetWindow>()
                ?.NowShipFleetType = ShipFleetType.EditFleet;
    }
}
