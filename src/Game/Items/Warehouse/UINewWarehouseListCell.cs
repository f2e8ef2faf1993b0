using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A gun, a plane, a piece of equipment or a paint among others. Its list decides what a tap on it does.</summary>
public sealed class UINewWarehouseListCell : WarehouseItemCell
{
    public Image? goodTypeIcon;
    public Image? levelIcon;

    /// <summary>How many planes fly together.</summary>
    public Label? PlaneGroupText;

    [Derived]
    public Action<UINewWarehouseListCell>? ClickAction { get; set; }

    public override void RefreshData(BagAllItemData? data)
    {
        base.RefreshData(data);
        if (data == null)
            return;
        var marks = UIQualityIconManage.Instance;
        var kind = data.bag_type switch
        {
            BagType.Type.Equip => data.EquipData?.EquipType,
            BagType.Type.Plane => data.PlaneData?.PlaneType,
            BagType.Type.Gun or BagType.Type.Torpedo => data.GunPosition,
            _ => null,
        };
        Show(goodTypeIcon!, kind is { } type ? marks.GetAllType(data.bag_type, type) : null);
        Show(levelIcon!, marks.GetGoodLevel(data.Level));
        var group = data.PlaneData?.FormationNum ?? 0;
        PlaneGroupText!.Text =
            group > 0 ? string.Create(CultureInfo.InvariantCulture, $"x{group}") : "";
    }

    protected override void OnStarted() =>
        cellButton.onClickAddListener(() => ClickAction?.Invoke(this));
}

/// <summary>A row of them.</summary>
public sealed class UINewWarehouseCellListCtrl : TableViewCell
{
    /// <summary>From the left.</summary>
    public UINewWarehouseListCell[] All_CellData_List = [];

    public void InitCell(
        int row,
        IReadOnlyList<BagAllItemData> items,
        Action<UINewWarehouseListCell> click
    )
    {
        foreach (var (i, cell) in All_CellData_List.Index())
        {
            cell.RefreshData(items.ElementAtOrDefault(row * All_CellData_List.Length + i));
            cell.ClickAction = click;
        }
    }
}
