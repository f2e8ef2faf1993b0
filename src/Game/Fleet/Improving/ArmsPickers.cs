using Saltmere.Core.Data;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of those for arms.</summary>
public abstract class ArmsPicker : MaterialPicker
{
    protected override float RowHeight => 220;

    public override TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cells = Row<UINewWarehouseCellListCtrl>(tableView);
        var bag = DataPool.Instance.bagDataMgr;
        cells.InitCell(
            0,
            [.. InRow(row).Select(id => BagAllItemData.Of(bag.FindOwn(id, Kind)!, Kind))],
            cell => OnItemClick(row, Array.IndexOf(cells.All_CellData_List, cell))
        );
        foreach (var cell in cells.All_CellData_List)
            cell.SetInUse(cell.data != null && current_list.Contains(cell.data.Id));
        return cells;
    }
}

public sealed class UIShipModifyEquipWarehou : ArmsPicker
{
    protected override int Kind => BagType.Type.Equip;

    protected override string List => "equip_id_list";
}

public sealed class UIShipModifyWeaponWareHou : ArmsPicker
{
    protected override int Kind => BagType.Type.Gun;

    protected override string List => "gun_id_list";
}

public sealed class UIShipModifyTorpedaoHou : ArmsPicker
{
    protected override int Kind => BagType.Type.Torpedo;

    protected override string List => "gun_id_list";
}

public sealed class UIShipModifyPlaneHou : ArmsPicker
{
    protected override int Kind => BagType.Type.Plane;

    protected override string List => "plane_id_list";
}
