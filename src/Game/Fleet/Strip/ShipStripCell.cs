using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Base of the ships in a <see cref="ShipStrip"/>. A tap raises one and opens what can be done with her: she joins the
/// fleet, is fitted out or repaired.
/// </summary>
public abstract class ShipStripCell : ShipTile
{
    private const float Raise = 10;

    public Button? btnShipInfo;
    public Button? btnHideInfor;
    public Button? btnGoBattle;
    public Button? btnEquip;

    /// <summary>Not there where ships come whole.</summary>
    public Button? btnRepair;
    public Button? btnFastRepair;

    public SceneObject? buttonPanel;

    /// <summary>All of the cell; it rises when the ship is chosen, and shows its mark.</summary>
    public Rect? body;
    public SceneObject? SelectImageObj;

    /// <summary>The column where it stands.</summary>
    [Derived]
    public int Index { get; set; }

    /// <summary>Comes with the column whose buttons open.</summary>
    [Derived]
    public Action<int>? OnCellSelectAction { get; set; }

    /// <summary>The buttons close.</summary>
    [Derived]
    public Action? OnCellUnSelectAction { get; set; }

    /// <summary>Her class; 0 in an empty cell.</summary>
    public int ShipTypeId => cellData?.Type ?? 0;

    /// <summary>Whether she is taken already: in this fleet, or where she can't leave for it.</summary>
    public abstract bool IsUse { get; }

    protected override string RepairTime => "repair_time/TimeValue";

    protected override bool ShowsPaint => true;

    /// <summary>Puts her into the fleet, or tells why she can't go.</summary>
    public abstract void OnClickGoButton();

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

    /// <summary>Which of the two repairs is offered.</summary>
    public virtual void CheckPanelInfo()
    {
        btnRepair?.Object.SetActive(!IsRepair);
        btnRepair?.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ShipId);
        btnFastRepair?.Object.SetActive(IsRepair);
    }

    public virtual void OnClickEquipBtn() => ShipCare.FitOutOfFleet(ShipId, WayBack.Here(this));

    public void OnclickRepairBtn() => ShipCare.Repair(ShipId);

    public void OnclickFastRepairBtn() => ShipCare.Finish(ShipId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnShipInfo.onClickAddListener(OnClickbtnShipInfo);
        btnHideInfor.onClickAddListener(HideInfoPanel);
        btnGoBattle.onClickAddListener(OnClickGoButton);
        btnRepair?.onClickAddListener(OnclickRepairBtn);
        btnFastRepair?.onClickAddListener(OnclickFastRepairBtn);
        btnEquip.onClickAddListener(OnClickEquipBtn);
    }

    protected override string DescribeName(ShipItemData data) =>
        data.Name == ""
            ? data.FullName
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
