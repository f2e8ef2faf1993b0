using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The strip of ships below a fleet. A drag along it scrolls; one that leaves it upwards carries the ship into the fleet.
/// </summary>
public sealed class UIShipFleetListControl : Component, INeedsRect, IBeginDrag, IDrag, IEndDrag
{
    public HorizontalTabelView? tableView;
    public UIShipFleetListBase? shipFleetListBase;
    public float CellWidth = 204;

    private UIShipMoveControlBase? carrying;

    /// <summary>What a ship's cell looks like.</summary>
    public UIShipFleetListCell? CellObj { get; private set; }

    /// <summary>Lists the ships of a kind.</summary>
    public void OnShipTypeChangeClick(int kind)
    {
        shipFleetListBase!.RefreshData(kind);
        UpdateData();
    }

    /// <summary>Lists the ships of one class but some, from the next update on.</summary>
    public void OnShipLevelUpChange(int shipType, ICollection<int> isContainShipId) =>
        shipFleetListBase!.ChooseShipType(shipType, isContainShipId);

    public void OnResetUnSelectCell() => shipFleetListBase!.OnUnCellSelect();

    public void UpdateData()
    {
        if (CellObj != null)
            tableView!.ReloadDataWithoutScroll();
    }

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

    private bool IsAbove(PointerEvent pointer) =>
        Object.Rect!.ScreenToLocal(pointer.Position).Y > Object.Rect.Max.Y;

    protected override void OnStarted()
    {
        CellObj = tableView!.Object.Find("Cell")!.Get<UIShipFleetListCell>();
        tableView.DataSource = shipFleetListBase;
        tableView.scrollRect.LetsGo = IsAbove;
    }
}
