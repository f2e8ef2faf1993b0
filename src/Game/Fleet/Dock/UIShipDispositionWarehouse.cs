using System.Globalization;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>All of the player's ships, four to a row, for the dock to show another one; with the care for all of them.</summary>
public sealed class UIShipDispositionWarehouse : UIWindow, ITableViewDataSource
{
    private const float RowHeight = 166;

    public TableView? TableView;

    /// <summary>The kinds of ships; each tab is tagged with its <see cref="ShipType"/>.</summary>
    public UICheckBoxControl? CheckBoxControl;
    public Button? PopBtn;
    public Button? BuySpaceBtn;
    public Label? SpaceText;
    public Image? SpaceSlider;
    public Button? DirectRepairFinishBtn;
    public Button? FastRepairBtn;

    private List<ShipItemData> DataList = [];
    private UIShipDispositionWarehouseCell? rowModel;
    private int CurrentIndex = ShipType.All;

    /// <summary>Gets the ship that was tapped.</summary>
    [Derived]
    public Action<int>? OnSelectShip { get; set; }

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    public override void OnExit()
    {
        base.OnExit();
        Ships.SetCurrentIndex(CurrentIndex);
    }

    public void OnShip() => RefreshSoon(Refresh);

    public void OnBuild() => InitSpace();

    public void OnTypeChange(int index)
    {
        CurrentIndex = index;
        DataList = [.. Ships.GetShipDataList(index)];
        TableView!.ReloadData();
    }

    public void OnClick(int id)
    {
        OnSelectShip?.Invoke(id);
        OnPop();
    }

    public void OnPop() => UIManager.Instance.PopWindow(this);

    public void InitSpace()
    {
        var (taken, count) = (Berths.Taken, Berths.Count);
        SpaceText!.Text = $"{taken}/{count}";
        SpaceSlider!.Amount = count == 0 ? 0 : Math.Min(1, (float)taken / count);
        BuySpaceBtn!.IsInteractable = Berths.AreOnSale;
    }

    public void InitRepairBtn()
    {
        var areAllRepaired = ShipCare.AreAllUnderRepair(Ships.ListShipItem);
        FastRepairBtn!.Object.SetActive(!areAllRepaired);
        FastRepairBtn.IsInteractable = Ships.ListShipItem.Exists(ship => !ship.GetFullHp());
        DirectRepairFinishBtn!.Object.SetActive(areAllRepaired);
    }

    /// <summary>Offers the berths that are missing. While there is room, the shop has more.</summary>
    public void OnAddSpaceClick()
    {
        var missing = Berths.Taken - Berths.Count;
        if (missing > 0)
            Berths.Offer(missing);
        else
            UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipStorage);
    }

    public void OnAllRepairClick() =>
        ShipCare.RepairAll(Ships.ListShipItem, () => new ShipRepairAllRequest().RepaitAll());

    public void OnDirectRepairFinish() =>
        ShipCare.FinishAll(
            Ships.ListShipItem,
            () => new ShipRepairAllRequest().DriectRepairFinish()
        );

    public int GetNumberOfRowsForTableView(TableView tableView) =>
        (DataList.Count + rowModel!.ItemList.Length - 1) / rowModel.ItemList.Length;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(rowModel!);
        cell.OnClickAction = OnClick;
        var first = row * cell.ItemList.Length;
        cell.ShowShips(
            DataList.GetRange(first, Math.Min(cell.ItemList.Length, DataList.Count - first))
        );
        return cell;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        rowModel = TableView!.Object.Find("Cell")!.Get<UIShipDispositionWarehouseCell>();
        TableView.dataSource = this;
        CheckBoxControl!.OnDataTypeChangeEvent = OnTypeChange;
        PopBtn.onClickAddListener(OnPop);
        BuySpaceBtn.onClickAddListener(OnAddSpaceClick);
        FastRepairBtn.onClickAddListener(OnAllRepairClick);
        DirectRepairFinishBtn.onClickAddListener(OnDirectRepairFinish);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        InitSpace();
        InitRepairBtn();
    }

    private void Refresh()
    {
        InitSpace();
        InitRepairBtn();
        DataList = [.. Ships.GetShipDataList(CurrentIndex)];
        TableView!.ReloadData();
    }
}

/// <summary>The kinds of ships, with all of them first. The one that was open last opens again.</summary>
public sealed class UIShipDispositionKinds : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (ShipType.All, Language.SHARE_SHIP_ALL),
            (ShipType.Chaser, Language.SHARE_SHIP_CHASER),
            (ShipType.Cruiser, Language.SHARE_SHIP_CRUISER),
            (ShipType.BattleShip, Language.SHARE_SHIP_BATTLESHIP),
            (ShipType.AircraftCarrier, Language.SHARE_SHIP_AIRCEAFTCARRIER),
        ];

    protected override int OpenTag =>
        DataPool.Instance.shipDataMgr.CurrentIndex is not 0 and var last ? last : ShipType.All;
}

/// <summary>A row of ships.</summary>
public sealed class UIShipDispositionWarehouseCell : TableViewCell
{
    public UIShipDispositionWarehouseCellItem[] ItemList = [];

    [Derived]
    public Action<int>? OnClickAction { get; set; }

    public void ShowShips(List<ShipItemData> ships)
    {
        foreach (var (i, item) in ItemList.Index())
        {
            item.SetIsShow(i < ships.Count);
            if (i >= ships.Count)
                continue;
            item.OnCkickAction = OnClickAction;
            item.Init(ships[i].ShipId);
        }
    }
}

/// <summary>A ship to choose, with her state.</summary>
public sealed class UIShipDispositionWarehouseCellItem : ShipTile
{
    public Button? ClickButton;

    /// <summary>Both marks of her state: what she lacks, and her lock.</summary>
    public SceneObject? LockObject;
    public Label? TextMk;

    [Derived]
    public Action<int>? OnCkickAction { get; set; }

    protected override bool ShowsPaint => true;

    protected override string RepairTime => "RepairObject/RepairTime";

    public static string? GetStateName(bool isDamage, bool isNotWeapon) =>
        isDamage ? "FormationState02"
        : isNotWeapon ? "FormationState01"
        : null;

    public void SetIsShow(bool isShow) => Object.SetActive(isShow);

    protected override string DescribeName(ShipItemData data) => data.ShownName;

    protected override string HpColor(float share) => share >= 1 ? "238EDF" : "CB4041";

    protected override void ShowState(ShipItemData data)
    {
        Mark("WeaponTip", GetStateName(data.IsDamage(), data.IsNotWeapon()));
        LockObject!.SetActive(data.IsLock);
        TextMk!.Object.Parent!.SetActive(data.Modify_Lv > 0);
        TextMk.Text = data.Modify_Lv.ToString(CultureInfo.InvariantCulture);
    }

    protected override void ShowWorth(ShipItemData data)
    {
        base.ShowWorth(data);
        PowerValue = ShipDataInfoManager.Instance.GetShipPower(data).ToCurrencyFormat();
    }

    protected override void ShowRepairState(bool isRepair) => Show("RepairObject", isRepair);

    protected override void OnStarted()
    {
        base.OnStarted();
        ClickButton.onClickAddListener(() => OnCkickAction?.Invoke(ShipId));
    }
}
