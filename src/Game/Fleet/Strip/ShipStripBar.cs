using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the bars with a strip of ships and the kinds to choose from.</summary>
public abstract class ShipStripBar : FoldingKinds
{
    public ShipStrip? listControl;
    public CheckBoxControl? typeControl;

    private List<Button> allBtn = [];

    /// <summary>Comes with 0 when another kind is shown.</summary>
    [Derived]
    public Action<int>? OnShipCellSelectEvent { get; set; }

    /// <summary>A <see cref="ShipType"/>.</summary>
    public int SelectShipType { get; private set; } = ShipType.All;

    protected override float FullHeight => 418;

    /// <summary>Lists the ships of the kind anew.</summary>
    public void BottomRefresh() => listControl!.OnShipTypeChangeClick(SelectShipType);

    /// <summary>Shows the listed ships as they are now.</summary>
    public void BottomUpdate() => listControl!.UpdateData();

    public void OnShipTypeChangeClick(int type)
    {
        ShowKind(type);
        SelectShipType = type;
        BottomRefresh();
        OnShipCellSelectEvent?.Invoke(0);
    }

    /// <summary>Lists the ships of one class but some; the player can't choose other kinds meanwhile.</summary>
    public void OnShipLevelUpChange(int shipType, ICollection<int> shipId)
    {
        listControl!.OnShipLevelUpChange(shipType, shipId);
        SetKindsEnabled(false);
    }

    /// <summary>Lists all ships again.</summary>
    public void OnResetShipList()
    {
        SetKindsEnabled(true);
        SelectShipType = ShipType.All;
        BottomRefresh();
    }

    public void OnResetUnSelectCell() => listControl!.OnResetUnSelectCell();

    protected override void OnCreated()
    {
        allBtn = typeControl!.Object.GetAllInChildren<Button>(inactive: true);
        typeControl.onClickAddListener(OnShipTypeChangeClick);
        // The chosen kind tells of no change.
        foreach (var button in allBtn)
            button.Clicked.Add(() => Fold());
    }

    private void SetKindsEnabled(bool areEnabled)
    {
        foreach (var button in allBtn)
            button.IsInteractable = areEnabled;
    }
}
