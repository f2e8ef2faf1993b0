/*
 * Keeps a sorted list of ships of one kind and serves it as cells to two strips that take turns.
 * RefreshData changes the kind and turns the strips, while OnShip refills the one in view. A tap
 * on a free ship runs from the cell through OnCellClick to the action given to SetSelectAction;
 * one on a ship in a port goes out through OnShipDownEvent. Cells are found by column, so the
 * order of the list and the columns must agree.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The player's ships that could lie in a military port, the strongest first. For another kind of them a second strip
/// comes while the first one goes.
/// </summary>
public sealed class UIMilitaryPortTableView : TwoStripChoice
{
    /// <summary>The clips of the cells that come and go.</summary>
    public const string Come = "UIShipDispositionCellFadeOut";
    public const string Go = "UIShipDispositionCellFadeIn";

    private const float CellWidth = 200;

    public HorizontalTabelView? currentTableview;
    public HorizontalTabelView? nextTableview;

    private readonly List<MilitaryPortShipData> dataList = [];
    private UIMilitaryPortListCell? cellObject;
    /// <summary>
    /// False until the first strip has come in; from then on the other entrance is used.
    /// </summary>
    private bool ifFirstAni;
    private Action<int>? OnCellSelectAction;

    /// <summary>A <see cref="ShipType"/>.</summary>
    public int CurrentType { get; private set; } = ShipType.All;

    /// <summary>A ship was tapped that lies in a port.</summary>
    [Derived]
    public Action<int, bool>? OnShipDownEvent { get; set; }

    /// <summary>
    /// Lets the base exchange the two strips, so read the fields afresh after a turn.
    /// </summary>
    protected override (HorizontalTabelView? Current, HorizontalTabelView? Next) Strips
    {
        get => (currentTableview, nextTableview);
        set => (currentTableview, nextTableview) = value;
    }

    protected override int Count => dataList.Count;

    protected override (string Enter, string Exit) Clips => (Come, Go);

    /// <summary>The action gets the ship that is chosen.</summary>
    public void SetSelectAction(Action<int> action) => OnCellSelectAction = action;

    public void RefreshData(int kind)
    {
        // Fill reads the kind, so it is set first. The reload comes last, on the strip that is
        // current after the turn and with the list already filled.
        CurrentType = kind;
        Turn();
        Fill();
        currentTableview!.ReloadData();
    }

    /// <summary>
    /// The kind stays the same, so the strips don't turn and the list isn't scrolled.
    /// </summary>
    public void OnShip()
    {
        Fill();
        currentTableview!.ReloadDataWithoutScroll();
    }

    public override float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        CellWidth;

    public override HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObject!);
        // Column and handlers are set for each request, before the cell is filled, since the cell
        // reports its column when tapped. A column past the end of the list gets null and shows as
        // an empty place.
        cell.Index = column;
        cell.OnCellEvent = OnCellClick;
        cell.OnShipDownEvent = OnShipDownEvent;
        cell.RefreshCell(dataList.ElementAtOrDefault(column), column == SelectIndex);
        return cell;
    }

    public override void HorizontalTabelViewEnter(HorizontalTabelView tableView)
    {
        // The very first entrance uses the animation of the ship disposition list, each later one
        // that of this list, which slides the cells in from below.
        if (ifFirstAni)
            UIShipDispositionTableViewAnimation.TableViewEnter(
                tableView,
                Object,
                nameof(OnEnterEnd),
                Come
            );
        else
            UIMilitaryPortTableViewAnimation.TableViewEnter(
                tableView,
                Object,
                nameof(OnEnterEnd),
                Come
            );
        ifFirstAni = true;
    }

    public override void HorizontalTabelViewExit(HorizontalTabelView tableView) =>
        UIMilitaryPortTableViewAnimation.TableViewExit(tableView, Object, nameof(OnExitEnd), Go);

    /// <summary>The strip has its cells back.</summary>
    public void OnEnterEnd() => currentTableview!.RefreshTable();

    protected override void OnCreated()
    {
        // Found before the base is set up, since making any cell needs this template.
        cellObject = currentTableview!.Object.Find("Cell")!.Get<UIMilitaryPortListCell>();
        base.OnCreated();
    }

    /// <summary>
    /// Listens only while enabled; the matching removal is in OnDisabled.
    /// </summary>
    protected override void OnEnabled() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);

    protected override void OnDisabled() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);

    protected override void Mark(HorizontalTabelViewCell cell, bool isSelected) =>
        ((UIMilitaryPortListCell)cell).SetSelectEnable(isSelected);

    private void Fill()
    {
        DataPool.Instance.shipDataMgr.GetMilitaryPortShipData(dataList, CurrentType);
        // Comparing b with a puts the highest first, with quality deciding between equal power:
        // (900, 3), (900, 1), (500, 5).
        dataList.Sort((a, b) => (b.Power, b.Quality).CompareTo((a.Power, a.Quality)));
    }

    private void OnCellClick(int column)
    {
        // A second tap on the chosen ship is ignored, so the action doesn't run again until the
        // selection is cleared or moved.
        if (column == SelectIndex)
            return;
        SelectCell(column);
        OnCellSelectAction?.Invoke(dataList[column].ID);
    }
}
