/*
 * Opens a panel of buttons over a ship's place and passes each press on to the code that moves,
 * repairs, equips or removes her. Open fills in the ship, her kind and her place before the panel
 * is put under the canvas, and the button handlers work from those values alone. Fleet and ship
 * notifications, subscribed to at the start, lead back to CheckPanelInfo, which sets the repair
 * buttons anew from the current ship data.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>What can be done with a ship that stands in the fleet.</summary>
public class UIShipFleetButtonItem : Component, INeedsRect
{
    public Button? btnEquip;
    public Button? btnRepair;
    public Button? btnFastRepair;
    public Button? btnMove;
    public Button? btnLeave;
    public Button? back;

    [Derived]
    public int ShipId { get; set; }

    /// <summary>Her kind, one of <see cref="Ships.ShipType"/>, and her place in the fleet from 1; for scripts.</summary>
    [Derived]
    public int ShipType { get; set; }

    [Derived]
    public int Position { get; set; }

    /// <summary>Opens it at a ship; the one before goes.</summary>
    public static void Open(UISHipFleetMoveItem place)
    {
        // The old panel is closed before the new one is loaded; searched for afterwards, the new
        // one could be found and closed instead.
        var world = place.Object.World;
        world.FindFirst<UIShipFleetButtonItem>()?.OnBtnBackClick();
        var panel = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIFLEET, "UIShipFleetButtonPanel")
            ?.Get<UIShipFleetButtonItem>();
        if (panel == null)
            return;
        panel.ShipId = place.GetID();
        // The kind falls back to 0 when the ship or her configuration can't be found, as with an
        // empty place, whose ID is 0.
        panel.ShipType =
            DataPool.Instance.shipDataMgr.GetShipItemData(panel.ShipId)?.ShipConfig?.Kind ?? 0;
        panel.Position = place.GetPosition();
        panel.Object.SetParent(world.Find("Canvas"), keepWorld: false);
        var follow = panel.Object.Add<UIFollow>();
        follow.SetTarget(place.Object);
        follow.SetOffset(20, -150, 0);
        // The floor is the rectangle of the strip below the fleet, or null when the world has no
        // such strip.
        follow.Floor = world.FindFirst<UIShipFleetBottomControl>()?.Object.Rect;
    }

    public void OnFleet() => RefreshSoon(CheckPanelInfo);

    public void OnShip() => RefreshSoon(CheckPanelInfo);

    public void OnBtnBackClick() => Object.DestroyNow();

    /// <summary>The buttons follow what the server has told.</summary>
    public void CheckPanelInfo()
    {
        // For an unknown ship the buttons stay as they were.
        if (DataPool.Instance.shipDataMgr.GetShipItemData(ShipId) is not { } ship)
            return;
        // Only one of the two repair buttons shows: the fast one during a repair, otherwise the
        // plain one, which can be pressed only if she is damaged.
        var isRepair = ShipCare.IsUnderRepair(ship);
        btnRepair!.Object.SetActive(!isRepair);
        btnRepair.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ShipId);
        btnFastRepair!.Object.SetActive(isRepair);
    }

    /// <summary>Has the player tap a new place for her.</summary>
    public void OnclickMoveBtn()
    {
        // Kind and place are handed over before BeginMove, so that they are set when the move
        // starts. The panel closes even if no move control is found.
        if (Object.World.FindFirst<FleetShipMoveControl>() is { } fleet)
        {
            (fleet.CurrentMoveShipType, fleet.currentMoveShipPosition) = (ShipType, Position);
            fleet.BeginMove(ShipId);
        }
        OnBtnBackClick();
    }

    /// <summary>Takes her out of the fleet.</summary>
    public void OnClickLeaveBtn() => FleetPlan.Remove(ShipId, done: this.WhileHere(OnBtnBackClick));

    /// <summary>
    /// The panel stays open here; a notification that follows switches the buttons.
    /// </summary>
    public void OnclickRepairBtn() => ShipCare.Repair(ShipId);

    public void OnclickFastRepairBtn() => ShipCare.Finish(ShipId);

    public void OnClickEquipBtn() => ShipCare.FitOutOfFleet(ShipId, WayBack.Here(this));

    protected override void OnStarted()
    {
        btnMove.onClickAddListener(OnclickMoveBtn);
        btnLeave.onClickAddListener(OnClickLeaveBtn);
        btnRepair.onClickAddListener(OnclickRepairBtn);
        btnFastRepair.onClickAddListener(OnclickFastRepairBtn);
        btnEquip.onClickAddListener(OnClickEquipBtn);
        back.onClickAddListener(OnBtnBackClick);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnFleet, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        // The first look at the ship, since the notifications only tell of later changes. It needs
        // the ShipId that Open has set.
        CheckPanelInfo();
    }
}
