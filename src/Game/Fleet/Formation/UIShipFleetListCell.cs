using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship in the strip below the fleet. A tap opens what can be done with her.</summary>
public sealed class UIShipFleetListCell : ShipTile
{
    private const float Raise = 10;

    public Button? btnShipInfo;
    public Button? btnHideInfor;
    public Button? btnGoBattle;

    /// <summary>In place of <see cref="btnGoBattle"/> while she is in the fleet.</summary>
    public Button? btnLeave;
    public Button? btnEquip;
    public Button? btnRepair;
    public Button? btnFastRepair;
    public SceneObject? buttonPanel;

    /// <summary>All of the cell; it rises when the ship is chosen, and shows its mark.</summary>
    public Rect? body;
    public SceneObject? SelectImageObj;

    /// <summary>The column where it stands.</summary>
    [Derived]
    public int Index { get; set; }

    /// <summary>Whether a ship that is in use or being repaired is kept from the fleet.</summary>
    [Derived]
    public bool IsCanDragALlCell { get; set; } = true;

    /// <summary>Comes with the column whose buttons open.</summary>
    [Derived]
    public Action<int>? OnCellSelectAction { get; set; }

    /// <summary>The buttons close.</summary>
    [Derived]
    public Action? OnCellUnSelectAction { get; set; }

    /// <summary>Her class; 0 in an empty cell.</summary>
    public int ShipTypeId => cellData?.Type ?? 0;

    /// <summary>Whether something keeps her from the fleet that is shown.</summary>
    public bool IsUse
    {
        get
        {
            if (cellData == null || FleetPlan.IsShipUsing(ShipId))
                return cellData != null;
            return UIShipFleetManager.Instance.NowShipFleetType switch
            {
                ShipFleetType.ResIslandDefend => Is(ShipUseType.RES_ISLAND_USE)
                    || Is(ShipUseType.PORT_USE),
                ShipFleetType.UnionFleet => Is(ShipUseType.FLEET_USE)
                    || Is(ShipUseType.RES_ISLAND_USE)
                    || Is(ShipUseType.UNION_FLEET_USE)
                    || Is(ShipUseType.PORT_USE),
                _ => Is(ShipUseType.UNION_FLEET_USE),
            };

            bool Is(int use) => cellData.IsUse(use);
        }
    }

    protected override string RepairTime => "repair_time/TimeValue";

    protected override bool ShowsPaint => true;

    /// <summary>Whether she can join the fleet; the player hears why not.</summary>
    /// <param name="needsPlace">Off when she may take the place of another one.</param>
    public bool CanGo(bool needsPlace)
    {
        var isFull = needsPlace && CheckShipFull();
        if (!isFull && !(IsCanDragALlCell && (IsUse || IsRepair)))
            return true;
        ShowTip(isFull);
        return false;
    }

    public static bool CheckShipFull() => FleetPlan.FreePlace == 0;

    /// <summary>Tells what keeps her from the fleet.</summary>
    public void ShowTip(bool isFleetFull)
    {
        var reason =
            cellData?.IsDamage() == true ? Language.FORMATION_SHIP_DAMAGE
            : cellData?.IsNotWeapon() == true ? Language.FORMATION_SHIP_NOT_WEAPON
            : IsUse ? Language.FORMATION_SHIP_USED
            : IsRepair ? Language.FORMATION_SHIP_REPAIRED
            : isFleetFull ? Language.FLEETSHIP_FULL
            : 0;
        if (reason != 0)
            UITipUtil.ShowEx(reason);
    }

    public void OnClickGoButton()
    {
        if (CanGo(needsPlace: true) && FleetPlan.Put(ShipId, FleetPlan.FreePlace))
            HideInfoPanel();
    }

    public void OnClickLeaveButton() => FleetPlan.Remove(ShipId, done: HideInfoPanel);

    /// <summary>Opens the buttons of this ship alone, or closes them.</summary>
    public void OnClickbtnShipInfo()
    {
        var isShown = buttonPanel!.IsActive;
        OnCellUnSelectAction?.Invoke();
        if (!isShown)
            OnCellSelectAction?.Invoke(Index);
    }

    public void HideInfoPanel() => OnCellUnSelectAction?.Invoke();

    /// <summary>Raises the cell and shows its buttons.</summary>
    public void SetSelect(bool isSelected)
    {
        buttonPanel!.SetActive(isSelected);
        SelectImageObj!.SetActive(isSelected);
        body!.AnchoredPosition = new(0, isSelected ? Raise : 0);
    }

    /// <summary>Which of the two repairs is offered, and whether she may join or leave.</summary>
    public void CheckPanelInfo()
    {
        var isInFleet = FleetPlan.IsShipUsing(ShipId);
        btnGoBattle!.Object.SetActive(!isInFleet);
        btnLeave!.Object.SetActive(isInFleet);
        btnRepair!.Object.SetActive(!IsRepair);
        btnRepair.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ShipId);
        btnFastRepair!.Object.SetActive(IsRepair);
    }

    public void OnClickEquipBtn() => ShipCare.FitOutOfFleet(ShipId, WayBack.Here(this));

    public void OnclickRepairBtn() => ShipCare.Repair(ShipId);

    public void OnclickFastRepairBtn() => ShipCare.Finish(ShipId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnShipInfo.onClickAddListener(OnClickbtnShipInfo);
        btnHideInfor.onClickAddListener(HideInfoPanel);
        btnGoBattle.onClickAddListener(OnClickGoButton);
        btnLeave.onClickAddListener(OnClickLeaveButton);
        btnRepair.onClickAddListener(OnclickRepairBtn);
        btnFastRepair.onClickAddListener(OnclickFastRepairBtn);
        btnEquip.onClickAddListener(OnClickEquipBtn);
    }

    protected override string DescribeName(ShipItemData data) =>
        data.Name == ""
            ? NameOf(data)
            : $"{data.ShipConfig?.ShipName} <color=#2BECC1FF>[{data.Name}]</color>";

    protected override string HpColor(float share) =>
        share >= 1 ? "1D81CFFF"
        : share > 0.5f ? "D9A441"
        : "7A252F";

    protected override void ShowState(ShipItemData data) =>
        Mark(
            "ImgUse",
            IsUse ? "CommandSelet"
                : data.IsNotWeapon() ? "FormationState01"
                : data.IsDamage() ? "FormationState02"
                : null
        );

    protected override void ShowRepairState(bool isRepair)
    {
        Show("repair_time", isRepair);
        CheckPanelInfo();
    }
}
