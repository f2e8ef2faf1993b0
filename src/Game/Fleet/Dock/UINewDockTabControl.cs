/*
 * Lists the player's ships as table rows and keeps one action menu that follows the tapped tile.
 * SetShowTypeData builds a filtered, sorted copy of the ships, which the TableView reads through
 * the three row methods. A tap only records a tile and its ship; OnSettle then decides whether the
 * menu is visible and where it stands. The menu's buttons act on the recorded ship through
 * ShipCare and do nothing without one. OnStarted finds the row model before it gives the table its
 * data source, because building a cell needs it.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The dock's list, three ships to a row, with its buttons and the menu at the tapped ship.</summary>
public sealed class UINewDockTabControl : UIWarehouseTableControlBase
{
    private const int Columns = 3;
    private const float RowHeight = 220;

    /// <summary>With room for the menu below.</summary>
    private const float LastRowHeight = 304;

    public TableView? tableView;
    public Button? repairBtn;
    public Button? DirectRepairFinishBtn;
    public Button? tartuSHopBtn;
    public Button? lineUpBtn;
    public Button? addSpaceBtn;
    public Label? spaceText;
    public Image? spaceSlider;

    public SceneObject? detailMenu;
    public Button? saleBtn;
    public Button? singleRepairBtn;
    public Button? fastRepairBtn;
    public Button? infoBtn;
    public Button? synThesisBtn;

    /// <summary>The menu stays above this line.</summary>
    public SceneObject? mark1;

    /// <summary>The menu's lower edge.</summary>
    public SceneObject? mark2;

    /// <summary>The part of the menu that moves for that.</summary>
    public SceneObject? rect;

    private UINewDockCellListCtrl? rowModel;
    /// <summary>
    /// Local position of rect as laid out, taken once in OnCreated; OnSettle starts from it on each
    /// pass.
    /// </summary>
    private Vector3 besideTile;
    private int bag_type = BagType.Type.Ship;
    private List<ShipItemData> current_show = [];
    private UINewDockListCell? targetCell;
    private ShipItemData? targetShipItemData;

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    /// <summary>
    /// Rounds up so that a part-filled row counts: 7 ships give (7 + 2) / 3 = 3 rows, 6 give 2, and
    /// an empty list gives 0.
    /// </summary>
    public override int GetNumberOfRowsForTableView(TableView tableView) =>
        (current_show.Count + Columns - 1) / Columns;

    public override float GetHeightForRowInTableView(TableView tableView, int row) =>
        row + 1 == GetNumberOfRowsForTableView(tableView) ? LastRowHeight : RowHeight;

    public override TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(rowModel!);
        cell.SetData(current_show);
        cell.InitCell(row);
        return cell;
    }

    public override void TypeChange(int bag_type)
    {
        // Clears the target before the tiles get other ships. The type is then stored, so that a
        // later OnShip rebuilds the list with the same filter.
        HideDetailMenu();
        this.bag_type = bag_type;
        OnCellChange();
    }

    public void OnShip()
    {
        OnCellChange();
        // Reads the ship again from the same tile after the reload, so the buttons follow its new
        // repair state; with no tile chosen the menu stays closed.
        ShowDetailMenu(targetCell);
        InitRepairBtnStaer();
        InitSpace();
    }

    public void OnBuild() => InitSpace();

    /// <summary>Offers what can be done with the ship of a tile.</summary>
    public void ShowDetailMenu(UINewDockListCell? cell)
    {
        // Only the target and the state of the buttons are set here; OnSettle makes the menu
        // visible. For a tile without a ship the old targetShipItemData stays, and OnSettle hides
        // the menu because the two don't match.
        targetCell = cell;
        if (cell?.cellData is not { } ship)
            return;
        targetShipItemData = ship;
        var isRepair = ShipCare.IsUnderRepair(ship);
        singleRepairBtn!.Object.SetActive(!isRepair);
        singleRepairBtn.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ship.ShipId);
        fastRepairBtn!.Object.SetActive(isRepair);
        saleBtn!.IsIdle = ShipCare.WhyKept(ship) != 0;
        if (!isRepair)
            saleBtn.Object.SetActive(true);
    }

    /// <summary>
    /// Enough to close the menu: OnSettle hides it when there is no target, and the click handlers
    /// find no ship to act on.
    /// </summary>
    public void HideDetailMenu() => (targetCell, targetShipItemData) = (null, null);

    public void OnAllRepairClick() =>
        ShipCare.RepairAll(
            Ships.ListShipItem,
            () =>
            {
                // Checked when the callback runs rather than at the tap, so the request goes out
                // only if NowOpScene is Main at that moment.
                if (UIDockManger.Instance.NowOpScene != UIDockManger.OpenScene.Main)
                    return;
                new ShipRepairAllRequest().RepaitAll();
                HideDetailMenu();
            }
        );

    public void OnOpenAssembleClick()
    {
        if (targetShipItemData is { } ship)
            ShipCare.FitOut(ship.ShipId, Ships.ListShipId(), WayBack.Here(this));
    }

    public void OnToShipFleetClick()
    {
        UIShipFleetManager.Instance.NowShipFleetType = ShipFleetType.EditFleet;
        WayBack.Go(AssetFamilyName.SCENE_FLEET, WayBack.Here(this));
    }

    public void OnDirectRepairFinish() =>
        ShipCare.FinishAll(
            Ships.ListShipItem,
            () => new ShipRepairAllRequest().DriectRepairFinish()
        );

    public void OnRepairClick()
    {
        // HideDetailMenu goes along as a callback, so the tap by itself leaves the menu open.
        if (targetShipItemData is { } ship)
            ShipCare.Repair(ship.ShipId, HideDetailMenu);
    }

    public void OnFastRepairClick()
    {
        if (targetShipItemData is { } ship)
            ShipCare.Finish(ship.ShipId, HideDetailMenu);
    }

    public void OnBtnSellClick()
    {
        if (targetShipItemData is { } ship)
            ShipCare.Sell(ship.ShipId, HideDetailMenu);
    }

    /// <summary>To the paints on sale.</summary>
    public void OnBuyApplicationClick() =>
        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipSkin);

    public void OnAddSpaceClick() =>
        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipStorage);

    public void ONShipSynThesis() =>
        UIMainWindow.Open(AssetFamilyName.UISHIPSYNTHESIS, "UIShipSynthesis");

    protected override void OnCreated()
    {
        repairBtn.onClickAddListener(OnAllRepairClick);
        DirectRepairFinishBtn.onClickAddListener(OnDirectRepairFinish);
        tartuSHopBtn.onClickAddListener(OnBuyApplicationClick);
        addSpaceBtn.onClickAddListener(OnAddSpaceClick);
        Bind(lineUpBtn, AssetFamilyName.SCENE_FLEET, OnToShipFleetClick);
        Bind(synThesisBtn, $"{AssetFamilyName.UISHIPSYNTHESIS}/uishipsynthesis", ONShipSynThesis);
        infoBtn.onClickAddListener(OnOpenAssembleClick);
        singleRepairBtn.onClickAddListener(OnRepairClick);
        fastRepairBtn.onClickAddListener(OnFastRepairClick);
        saleBtn.onClickAddListener(OnBtnSellClick);
        // Must be read before OnSettle first moves rect, or a lifted position would become the
        // resting one.
        besideTile = rect!.LocalPosition;
        detailMenu!.SetActive(false);
    }

    protected override void OnStarted()
    {
        rowModel = tableView!.Object.Find("Cell")!.Get<UINewDockCellListCtrl>();
        SetShowTypeData(bag_type);
        tableView.dataSource = this;
        InitRepairBtnStaer();
        InitSpace();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnBuild, this);
        var events = EventEmitter.Instance;
        // The handlers are passed by name, so the compiler doesn't check that the parameter of
        // ShowDetailMenu fits what the event carries.
        events.AddEventListener(
            UIEventType.WAREHOUSE_SHIP_ITEM_SELECT,
            this,
            nameof(ShowDetailMenu)
        );
        events.AddEventListener(
            UIEventType.WAREHOUSE_SHIP_ITEM_DetailMenu_Hide,
            this,
            nameof(HideDetailMenu)
        );
    }

    /// <summary>The menu goes with its tile, and hides when the list shows another ship there.</summary>
    protected override void OnSettle()
    {
        var isShown =
            targetShipItemData != null
            && !targetCell.IsGone()
            && targetCell!.cellData == targetShipItemData
            && targetCell.Object.IsActiveInTree;
        detailMenu!.SetActive(isShown);
        if (!isShown)
            return;
        detailMenu.Position = targetCell!.Object.Position;
        // Back to rest first, or the lift of one pass would add to that of the last. The marks are
        // measured only after both moves, so they reflect the current tile. With mark1 at Y 100
        // and mark2 at 60, below is 40 and rect rises by 40; with mark2 at 120 it is -20 and
        // nothing moves.
        rect!.LocalPosition = besideTile;
        var below = mark1!.Position.Y - mark2!.Position.Y;
        if (below > 0)
            rect.Position += new Vector3(0, below, 0);
    }

    /// <summary>A button whose window or scene the game doesn't have stays away.</summary>
    private static void Bind(Button? button, string bundle, Action action)
    {
        if (AssetCache.Instance.HasBundle(bundle))
            button.onClickAddListener(action);
        else
            button?.Object.SetActive(false);
    }

    private void OnCellChange()
    {
        SetShowTypeData(bag_type);
        tableView!.ReloadData();
    }

    /// <summary>The strongest come first.</summary>
    private void SetShowTypeData(int tag)
    {
        // A tag other than the four classes, such as the initial BagType.Type.Ship, gives all
        // ships.
        var kind = tag switch
        {
            BagType.Type.Ship_quzhu => ShipType.Chaser,
            BagType.Type.Ship_xunyang => ShipType.Cruiser,
            BagType.Type.Ship_zhanlie => ShipType.BattleShip,
            BagType.Type.Ship_hangmu => ShipType.AircraftCarrier,
            _ => ShipType.All,
        };
        // The player's own list keeps its order.
        current_show = [.. Ships.GetShipDataList(kind)];
        current_show.Sort(SortByShipItem);
    }

    private static int SortByShipItem(ShipItemData a, ShipItemData b)
    {
        // The operands are swapped for descending order: with a at 500 and b at 300,
        // 300.CompareTo(500) is negative, so a comes first.
        var values = ShipDataInfoManager.Instance;
        return values.GetShipPower(b).CompareTo(values.GetShipPower(a));
    }

    private void InitSpace()
    {
        var (count, space) = (Berths.Taken, Berths.Count);
        spaceText!.Text = $"{count}/{space}";
        addSpaceBtn!.IsInteractable = Berths.AreOnSale;
        // The cast keeps the fraction that integer division would drop: 45 of 60 gives 0.75. With
        // no berths the bar is empty and nothing is divided by zero.
        spaceSlider!.Amount = space == 0 ? 0 : (float)count / space;
    }

    private void InitRepairBtnStaer()
    {
        // The two buttons take turns: once all ships are under repair, the one that finishes them
        // replaces the one that starts repairs. The latter reacts only if some ship lacks full
        // health, so an empty list leaves it disabled.
        var areAllRepaired = ShipCare.AreAllUnderRepair(Ships.ListShipItem);
        repairBtn!.Object.SetActive(!areAllRepaired);
        repairBtn.IsInteractable = Ships.ListShipItem.Exists(ship => !ship.GetFullHp());
        DirectRepairFinishBtn!.Object.SetActive(areAllRepaired);
    }
}
