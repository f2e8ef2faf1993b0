/*
 * Lists spare ships in rows of tiles and lets the player choose among them. The picker takes the
 * ids of a row, fills one tile for each and hides the tiles left over; a press on a tile goes to
 * OnItemClick with its row and column. The choice itself is read from current_list, and a tile
 * only mirrors it in IsSelect.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Spare ships, to be broken down.</summary>
public sealed class UIShipModifyShipHou : MaterialPicker
{
    protected override int Kind => BagType.Type.Ship;

    protected override string List => "ship_id_list";

    protected override float RowHeight => 220;

    public override TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cells = Row<UIShipModifyShipCellList>(tableView);
        var ids = InRow(row).ToArray();
        foreach (var (i, cell) in cells.All_CellData_List.Index())
        {
            cell.Object.SetActive(i < ids.Length);
            // In a row with two ids the third tile is only switched off; its ship and handler stay
            // as they were.
            if (i >= ids.Length)
                continue;
            cell.Init(ids[i]);
            cell.SetSelect(current_list.Contains(ids[i]));
            // Assigned, not added, so a row that is filled again still has one handler per tile.
            // The ship's id that comes along is ignored in favour of the captured row and column.
            cell.OnBtnClick = _ => OnItemClick(row, i);
        }
        return cells;
    }
}

/// <summary>Three ships side by side.</summary>
public sealed class UIShipModifyShipCellList : TableViewCell
{
    public UIShipModifyShipCell[] All_CellData_List = [];
}

/// <summary>A ship that can be chosen.</summary>
public sealed class UIShipModifyShipCell : DockTile
{
    public Button? cellBtn;

    /// <summary>Comes with the ship.</summary>
    [Derived]
    public Action<int>? OnBtnClick { get; set; }

    [Derived]
    public bool IsSelect { get; private set; }

    protected override string RepairTime => "repair_time/TimeValue";

    protected override string PathOf(string part) => part == "ShipName" ? "NameBg/ShipName" : part;

    public void SetSelect(bool isSelected)
    {
        IsSelect = isSelected;
        Mark("ImgUse", isSelected ? "CommandSelet" : null);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        cellBtn.onClickAddListener(() => OnBtnClick?.Invoke(ShipId));
    }

    /// <summary>
    /// The slightest damage changes the colour: a share of 0.99 gives the first one, 1 the second.
    /// </summary>
    protected override string HpColor(float share) => share < 1 ? "7A252F" : "189E97";

    protected override void ShowState(Ships.ShipItemData data)
    {
        // Draws the mark again from the kept flag, so that showing the state doesn't lose the
        // choice.
        SetSelect(IsSelect);
        Mark("ImgMark", null);
    }

    protected override void ShowRepairState(bool isRepair) => Show("repair_time", isRepair);
}
