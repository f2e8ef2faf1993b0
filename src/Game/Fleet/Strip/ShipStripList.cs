using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of what a <see cref="ShipStrip"/> lists: it chooses and orders the ships, and fills their cells.</summary>
public abstract class ShipStripList : Component, IHorizontalTabelViewDataSource
{
    private const int Nobody = -1;

    private readonly List<int> listShipType = [];
    private ShipStrip? control;
    private bool isSorted;

    /// <summary>The ships that are shown, from left to right.</summary>
    public IReadOnlyList<int> ListShipType => listShipType;

    /// <summary>The column of the raised cell; -1 for none.</summary>
    public int SelctIndex { get; private set; } = Nobody;

    protected static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => listShipType.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        control!.CellWidth;

    public HorizontalTabelViewCell? GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        if (Ships.GetShipItemData(listShipType[column]) == null)
        {
            DebugHelp.LogWarning("row {0} count: {1}", column, listShipType.Count);
            return null;
        }
        var cell = tableView.CellLike(control!.CellObj!);
        cell.Index = column;
        (cell.OnCellSelectAction, cell.OnCellUnSelectAction) = (OnCellSelect, OnUnCellSelect);
        Prepare(cell);
        cell.Init(listShipType[column]);
        cell.SetSelect(column == SelctIndex);
        return cell;
    }

    /// <summary>Lists the ships of a kind; all of them for <see cref="ShipType.All"/>.</summary>
    public void RefreshData(int iShipType)
    {
        List(Ships.GetShipDataList(iShipType).Where(IsListed));
        InitSort();
    }

    /// <summary>Lists the ships of one class but some.</summary>
    public void ChooseShipType(int shipType, ICollection<int> isContainShipID) =>
        List(
            Ships.ListShipItem.Where(ship =>
                ship.Type == shipType && !isContainShipID.Contains(ship.ShipId) && IsListed(ship)
            )
        );

    public void InitSort()
    {
        var sorted = GetSorted();
        listShipType.Clear();
        listShipType.AddRange(sorted);
        isSorted = true;
    }

    /// <summary>Puts the ships into their order again if they had one, and says whether any has changed her place.</summary>
    public bool SortAgain()
    {
        if (!isSorted || listShipType.SequenceEqual(GetSorted()))
            return false;
        OnUnCellSelect();
        InitSort();
        return true;
    }

    public void OnCellSelect(int index)
    {
        OnUnCellSelect();
        SelctIndex = index;
        CellAt(index)?.SetSelect(true);
    }

    public void OnUnCellSelect()
    {
        CellAt(SelctIndex)?.SetSelect(false);
        SelctIndex = Nobody;
    }

    protected override void OnCreated() => control = Object.Get<ShipStrip>();

    protected virtual bool IsListed(ShipItemData ship) => true;

    /// <summary>As the player's list has them, unless a strip says otherwise.</summary>
    protected virtual IEnumerable<ShipItemData> Sort(IEnumerable<ShipItemData> ships) => ships;

    /// <summary>Tells a cell what it needs to know before it gets its ship.</summary>
    protected virtual void Prepare(ShipStripCell cell) { }

    private int[] GetSorted() =>
        [
            .. Sort(listShipType.Select(Ships.GetShipItemData).OfType<ShipItemData>())
                .Select(ship => ship.ShipId),
        ];

    private void List(IEnumerable<ShipItemData> ships)
    {
        OnUnCellSelect();
        isSorted = false;
        listShipType.Clear();
        listShipType.AddRange(ships.Select(ship => ship.ShipId));
    }

    private ShipStripCell? CellAt(int column) =>
        control!.tableView!.GetCellColumn(column) as ShipStripCell;
}
