using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The player's ships that could lie in a military port, the strongest first. For another kind of them a second strip
/// comes while the first one goes.
/// </summary>
public sealed class UIMilitaryPortTableView
    : Component,
        INeedsRect,
        IHorizontalTabelViewDataSource,
        IHorizontalTabelViewAnimation
{
    /// <summary>The clips of the cells that come and go.</summary>
    public const string Come = "UIShipDispositionCellFadeOut";
    public const string Go = "UIShipDispositionCellFadeIn";

    private const float CellWidth = 200;

    /// <summary>Empty places fill the strip up to so many.</summary>
    private const int FewestCells = 6;

    private const int Nobody = -1;

    public HorizontalTabelView? currentTableview;
    public HorizontalTabelView? nextTableview;

    private readonly List<MilitaryPortShipData> dataList = [];
    private StripPair? strips;
    private UIMilitaryPortListCell? cellObject;
    private bool ifFirstAni;
    private Action<int>? OnCellSelectAction;

    /// <summary>A <see cref="ShipType"/>.</summary>
    public int CurrentType { get; private set; } = ShipType.All;

    /// <summary>The column of the chosen ship; -1 for none.</summary>
    public int SelectIndex { get; private set; } = Nobody;

    /// <summary>A ship was tapped that lies in a port.</summary>
    [Derived]
    public Action<int, bool>? OnShipDownEvent { get; set; }

    /// <summary>The action gets the ship that is chosen.</summary>
    public void SetSelectAction(Action<int> action) => OnCellSelectAction = action;

    public void RefreshData(int kind)
    {
        CurrentType = kind;
        strips!.Turn();
        (currentTableview, nextTableview) = (strips.Current, strips.Next);
        Fill();
        currentTableview.ReloadData();
    }

    public void OnShip()
    {
        Fill();
        currentTableview!.ReloadDataWithoutScroll();
    }

    public void SelectCell(int column)
    {
        UnSelectCell();
        if (CellAt(column) is not { } cell)
            return;
        cell.SetSelectEnable(true);
        SelectIndex = column;
    }

    public void UnSelectCell()
    {
        CellAt(SelectIndex)?.SetSelectEnable(false);
        SelectIndex = Nobody;
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(dataList.Count, FewestCells);

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObject!);
        cell.Index = column;
        cell.OnCellEvent = OnCellClick;
        cell.OnShipDownEvent = OnShipDownEvent;
        cell.RefreshCell(dataList.ElementAtOrDefault(column), column == SelectIndex);
        return cell;
    }

    public void HorizontalTabelViewEnter(HorizontalTabelView tableView)
    {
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

    public void HorizontalTabelViewEnterEnd() { }

    public void HorizontalTabelViewExit(HorizontalTabelView tableView) =>
        UIMilitaryPortTableViewAnimation.TableViewExit(tableView, Object, nameof(OnExitEnd), Go);

    public void HorizontalTabelViewExitEnd() { }

    /// <summary>The strip has its cells back.</summary>
    public void OnEnterEnd() => currentTableview!.RefreshTable();

    public void OnExitEnd() => strips!.HorizontalTabelViewExitEnd();

    protected override void OnCreated()
    {
        cellObject = currentTableview!.Object.Find("Cell")!.Get<UIMilitaryPortListCell>();
        strips = new StripPair(currentTableview, nextTableview!, this);
        currentTableview.DataSource = nextTableview!.DataSource = this;
    }

    protected override void OnEnabled() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);

    protected override void OnDisabled() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);

    private void Fill()
    {
        DataPool.Instance.shipDataMgr.GetMilitaryPortShipData(dataList, CurrentType);
        dataList.Sort((a, b) => (b.Power, b.Quality).CompareTo((a.Power, a.Quality)));
    }

    private void OnCellClick(int column)
    {
        if (column == SelectIndex)
            return;
        SelectCell(column);
        OnCellSelectAction?.Invoke(dataList[column].ID);
    }

    private UIMilitaryPortListCell? CellAt(int column) =>
        currentTableview!.GetCellColumn(column) as UIMilitaryPortListCell;
}
