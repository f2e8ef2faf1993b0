using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The strip of ships below a fleet. A drag along it scrolls; one that leaves it upwards carries the ship into the fleet.
/// </summary>
public sealed class UIShipFleetListControl
    : Component,
        INeedsRect,
        IHorizontalTabelViewDataSource,
        IBeginDrag,
        IDrag,
        IEndDrag
{
    public HorizontalTabelView? tableView;
    public float CellWidth = 204;

    private readonly List<int> listShipType = [];
    private UIShipFleetListCell? cellObj;
    private UIShipMoveControlBase? carrying;

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => listShipType.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObj!);
        cell.Init(listShipType[column]);
        cell.HideInfoPanel();
        return cell;
    }

    /// <summary>Lists the ships of a kind.</summary>
    public void OnShipTypeChangeClick(int kind)
    {
        RefreshData(kind);
        UpdateData();
    }

    public void UpdateData()
    {
        if (cellObj != null)
            tableView!.ReloadDataWithoutScroll();
    }

    /// <summary>Ships that can fight come first, then the strongest.</summary>
    public void RefreshData(int iShipType)
    {
        var values = ShipDataInfoManager.Instance;
        listShipType.Clear();
        listShipType.AddRange(
            values
                .GetShipIdList(iShipType)
                .OrderByDescending(values.IsAssembleEquip)
                .ThenByDescending(values.GetShipPower)
        );
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        var cell = tableView!
            .GetVisiableCells()
            .Values.OfType<UIShipFleetListCell>()
            .FirstOrDefault(cell =>
                cell.Object.Rect!.Contains(cell.Object.Rect.ScreenToLocal(pointer.PressPosition))
            );
        if (cell == null || pointer.Position.Y < pointer.PressPosition.Y || !cell.CanGo())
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
        cellObj = tableView!.Object.Find("Cell")!.Get<UIShipFleetListCell>();
        tableView.DataSource = this;
    }
}
