using Saltmere.Engine;
using Saltmere.Game.Resources;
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
    public void SetShipID(int shipId)
    {
        if (shipId == 0)
        {
            SetEmpty();
            return;
        }
        IsShow = true;
        if (shipId != ShipId || cellData == null)
            Init(shipId);
    }

    public void SetEmpty()
    {
        IsShow = false;
        InitNull();
    }

    /// <summary>Marks the place; one that still fades stays.</summary>
    public void ShowEffect()
    {
        if (Object.Find(nameof(FormationAction)) != null)
            return;
        var effect = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIFLEET,
            nameof(FormationAction)
        );
        effect?.SetParent(Object, keepWorld: false);
        effect?.Name = nameof(FormationAction);
    }

    public virtual void RemoveEffect(bool isBurst) =>
        Object.Find(nameof(FormationAction))?.Get<FormationAction>()?.ExitAction(isBurst);

    public void OnBeginDrag(PointerEvent pointer) => Board?.OnBeginDragClick(this, pointer);

    public void OnDrag(PointerEvent pointer) => Board?.OnDragingEvent(pointer);

    public void OnEndDrag(PointerEvent pointer) => Board?.DragOver(pointer);

    public void OnPointerClick(PointerEvent pointer)
    {
        var isDouble = Clock.Real - lastClickTime <= DoubleClick;
        lastClickTime = isDouble ? double.MinValue : Clock.Real;
        if (isDouble && cellData != null)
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
