using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>A place of a <see cref="FleetBoard"/> with the picture of the ship that stands there.</summary>
public abstract class FleetSlot : ShipTile, IBeginDrag, IDrag, IEndDrag, IPointerClick
{
    /// <summary>Two clicks within so many seconds are a double click.</summary>
    private const double DoubleClick = 0.5;

    /// <summary>The place in the fleet, from 1 to 9.</summary>
    public int EditPosition;

    private double lastClickTime = double.MinValue;
    private FleetBoard? board;

    protected override string RepairTime => "repair_time/TimeValue";

    private FleetBoard? Board => board ??= Object.GetInParents<FleetBoard>();

    /// <param name="shipId">0 for nobody.</param>
    public void SetShip(int shipId)
    {
        showPanel!.SetActive(shipId != 0);
        if (shipId == 0)
            InitNull();
        else if (shipId != ShipId || cellData == null)
            Init(shipId);
    }

    public void OnBeginDrag(PointerEvent pointer) => Board?.Lift(this, pointer);

    public void OnDrag(PointerEvent pointer) => Board?.OnDragingEvent(pointer);

    public void OnEndDrag(PointerEvent pointer) => Board?.DragOver(pointer);

    public void OnPointerClick(PointerEvent pointer)
    {
        var isDouble = Clock.Real - lastClickTime <= DoubleClick;
        lastClickTime = isDouble ? double.MinValue : Clock.Real;
        if (isDouble)
            Board?.OnDoubleClick(this);
    }

    protected override string HpColor(float share) =>
        share >= 1 ? "1D81CFFF"
        : share > 0.5f ? "D9A441"
        : "7A252F";

    protected override void ShowState(ShipItemData data) =>
        Mark(
            "ImgUse",
            data.IsDamage() ? "FormationState02"
                : data.IsNotWeapon() ? "FormationState01"
                : null
        );

    protected override void ShowRepairState(bool isRepair) => Show("repair_time", isRepair);
}
