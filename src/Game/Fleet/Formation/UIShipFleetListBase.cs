using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Chooses and orders the ships of the strip below a fleet, and fills its cells.</summary>
public sealed class UIShipFleetListBase : Component, IHorizontalTabelViewDataSource
{
    private const int Nobody = -1;

    /// <summary>The best ships can't be improved further.</summary>
    private const int HighestQuality = 4;

    /// <summary>0 keeps ships from the fleet that are in use or being repaired.</summary>
    public int shipListType;

    private readonly List<int> listShipType = [];
    private UIShipFleetListControl? control;

    /// <summary>The column of the raised cell; -1 for none.</summary>
    public int SelctIndex { get; private set; } = Nobody;

    private static ShipDataInfoManager Values => ShipDataInfoManager.Instance;

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => listShipType.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        control!.CellWidth;

    public HorizontalTabelViewCell? GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        if (DataPool.Instance.shipDataMgr.GetShipItemData(listShipType[column]) == null)
        {
            DebugHelp.LogWarning("row {0} count: {1}", column, listShipType.Count);
            return null;
        }
        var cell = tableView.CellLike(control!.CellObj!);
        (cell.Index, cell.IsCanDragALlCell) = (column, shipListType == 0);
        (cell.OnCellSelectAction, cell.OnCellUnSelectAction) = (OnCellSelect, OnUnCellSelect);
        cell.Init(listShipType[column]);
        cell.SetSelect(column == SelctIndex);
        return cell;
    }

    /// <summary>Lists the ships of a kind; all of them for <see cref="ShipType.All"/>.</summary>
    public void RefreshData(int iShipType)
    {
        OnUnCellSelect();
        var isForBetter = UIShipFleetManager.Instance.NowShipFleetType == ShipFleetType.ShipLevelUp;
        listShipType.Clear();
        listShipType.AddRange(
            DataPool
                .Instance.shipDataMgr.GetShipDataList(iShipType)
                .Where(ship => !isForBetter || ship.ShipConfig?.Quality != HighestQuality)
                .Select(ship => ship.ShipId)
        );
        InitSort();
    }

    /// <summary>Lists the ships of one class but some.</summary>
    public void ChooseShipType(int shipType, ICollection<int> isContainShipID)
    {
        OnUnCellSelect();
        listShipType.Clear();
        listShipType.AddRange(
            DataPool
                .Instance.shipDataMgr.ListShipItem.Where(ship =>
                    ship.Type == shipType && !isContainShipID.Contains(ship.ShipId)
                )
                .Select(ship => ship.ShipId)
        );
    }

    /// <summary>Ships that can fight come first, then the strongest.</summary>
    public void InitSort()
    {
        int[] sorted =
        [
            .. listShipType
                .OrderByDescending(Values.IsAssembleEquip)
                .ThenByDescending(Values.GetShipPower),
        ];
        listShipType.Clear();
        listShipType.AddRange(sorted);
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

    protected override void OnCreated() => control = Object.Get<UIShipFleetListControl>();

    private UIShipFleetListCell? CellAt(int column) =>
        control!.tableView!.GetCellColumn(column) as UIShipFleetListCell;
}
