using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship in the dock; a tap opens the menu of what can be done with her.</summary>
public sealed class UINewDockListCell : ShipTile
{
    public Button? cellBtn;

    protected override string RepairTime => "repair_time/TimeValue";

    protected override string NamePart => "NameBg/ShipName";

    public void OnCellClick() =>
        EventEmitter.Instance.Emit(UIEventType.WAREHOUSE_SHIP_ITEM_SELECT, this);

    protected override void OnStarted()
    {
        base.OnStarted();
        cellBtn.onClickAddListener(OnCellClick);
    }

    protected override string HpColor(float share) =>
        share switch
        {
            1 => "0EF906",
            > 0.2f => "FFD800",
            _ => "7A252F",
        };

    protected override void ShowState(ShipItemData data)
    {
        Mark("ImgUse", ShipDataInfoManager.Instance.IsShipUse(data) ? "CommandSelet" : null);
        Mark(
            "ImgMark",
            data.IsDamage() ? "FormationState02"
                : data.IsNotWeapon() ? "FormationState01"
                : null
        );
    }

    protected override void ShowRepairState(bool isRepair) => Show("repair_time", isRepair);
}

/// <summary>Three ships side by side.</summary>
public sealed class UINewDockCellListCtrl : TableViewCell
{
    public UINewDockListCell[] All_CellData_List = [];

    [Derived]
    public List<ShipItemData> data_List { get; private set; } = [];

    public void SetData(List<ShipItemData> ships) => data_List = ships;

    public void InitCell(int row)
    {
        for (var i = 0; i < All_CellData_List.Length; i++)
        {
            var ship = data_List.ElementAtOrDefault(row * All_CellData_List.Length + i);
            All_CellData_List[i].Object.SetActive(ship != null);
            if (ship != null)
                All_CellData_List[i].Init(ship.ShipId);
        }
    }
}
