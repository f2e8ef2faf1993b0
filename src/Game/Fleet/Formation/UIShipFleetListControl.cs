using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The strip of ships below a fleet that is to fight. A drag along it scrolls; one that leaves it upwards carries the ship
/// into the fleet.
/// </summary>
public sealed class UIShipFleetListControl : ShipStrip, IBeginDrag, IDrag, IEndDrag
{
    private UIShipMoveControlBase? carrying;

    protected override bool StaysInPlace => true;

    public void OnBeginDrag(PointerEvent pointer)
    {
        var cell = tableView!
            .GetVisiableCells()
            .Values.OfType<UIShipFleetListCell>()
            .FirstOrDefault(cell =>
                cell.Object.Rect!.Contains(cell.Object.Rect.ScreenToLocal(pointer.PressPosition))
            );
        if (
            cell == null
            || pointer.Position.Y < pointer.PressPosition.Y
            || !cell.CanGo(needsPlace: false)
        )
            return;
        carrying = Object.World.FindFirst<UIShipMoveControlBase>();
        carrying?.OnUICellDragEvent(pointer, cell.ShipId);
    }

    public void OnDrag(PointerEvent pointer) => carrying?.OnDragingEvent(pointer);

    public void OnEndDrag(PointerEvent pointer)
    {
        carrying?.DragOver(pointer);
        carrying = null;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        tableView!.scrollRect.LetsGo = IsAbove;
    }

    private bool IsAbove(PointerEvent pointer) =>
        Object.Rect!.ScreenToLocal(pointer.Position).Y > Object.Rect.Max.Y;
}
