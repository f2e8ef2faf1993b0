using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship in the dock; a tap opens the menu of what can be done with her.</summary>
public sealed class UINewDockListCell : DockTile
{
    public Button? cellBtn;

    protected override string RepairTime => "repair_time/TimeValue";

    protected override string PathOf(string part) => part == "ShipName" ? "NameBg/ShipName" : part;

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

    /// <summary>Marks a ship that is bound to a port or an island.</summary>
    public void ShowTip(bool isUse) => Mark("ImgUse", isUse ? "CommandSelet" : null);

    public void SetMark(bool isDamage, bool isNotWeapon) =>
        Mark(
            "ImgMark",
            isDamage ? "FormationState02"
                : isNotWeapon ? "FormationState01"
                : null
        );

    protected override void ShowState(ShipItemData data)
    {
        ShowTip(ShipDataInfoManager.Instance.IsShipUse(data));
        SetMark(data.IsDamage(), data.IsNotWeapon());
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
