using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The strip of ships: the hurt ones first, the worst of them before the others, and then the strongest.</summary>
public sealed class UIDockListControl
    : Component,
        INeedsRect,
        IHorizontalTabelViewDataSource,
        IHorizontalTabelViewCellSource
{
    private const float SlideSeconds = 0.4f;

    public HorizontalTabelView? hTableView;
    public float cellWidth = 254;

    private readonly List<int> listData = [];
    private UIDockListCell? cellObj;
    private bool isFirstLoad = true;

    /// <summary>How the cards come in, until the first of them has.</summary>
    private string entry = UIDockListCell.Stay;

    public int CurrentShipType { get; private set; } = ShipType.All;

    [Derived]
    public Action<UIDockListCell>? OnBtnSellEvent { get; set; }

    public IReadOnlyList<int> GetDataList() => listData;

    public void OnTypeChangeClick(int iShipType)
    {
        CurrentShipType = iShipType;
        entry = isFirstLoad ? UIDockListCell.Appear : UIDockListCell.Flip;
        isFirstLoad = false;
        RefreshData();
        hTableView!.ReloadData();
        entry = UIDockListCell.Stay;
    }

    public void UpListData()
    {
        RefreshData();
        hTableView!.ReloadDataWithoutScroll();
    }

    /// <summary>A ship is sold: her card goes, and the others close up.</summary>
    public void OnShipCellSuccess(UIDockListCell cell)
    {
        var column = listData.IndexOf(cell.ShipId);
        if (column < 0)
            return;
        hTableView!.Leave(
            column,
            () => listData.RemoveAt(column),
            new CellSlide(default, SlideSeconds)
        );
        cell.OnRemoveCallBack = () =>
        {
            hTableView.SetCellReuse(cell);
            hTableView.RefreshTable();
        };
        cell.Play(UIDockListCell.Gone);
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => listData.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => cellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObj!);
        cell.Sell = () => OnBtnSellEvent?.Invoke(cell);
        cell.FitOut = () => ShipCare.FitOut(cell.ShipId, [.. listData]);
        cell.Init(listData[column]);
        cell.Play(column < UIDockListCell.MostMoving ? entry : UIDockListCell.Stay);
        return cell;
    }

    public void RefreshTableViewCell(HorizontalTabelViewCell cell, int column)
    {
        var card = (UIDockListCell)cell;
        card.Init(listData[column]);
        card.Play(UIDockListCell.Stay);
    }

    protected override void OnStarted()
    {
        cellObj = hTableView!.Object.Find("Cell")!.Get<UIDockListCell>();
        hTableView.DataSource = this;
        hTableView.CellSource = this;
    }

    private void RefreshData()
    {
        listData.Clear();
        if (UIDockManger.Instance.NowOpScene != UIDockManger.OpenScene.Main)
            return;
        var values = ShipDataInfoManager.Instance;
        listData.AddRange(
            values
                .GetShipIdList(CurrentShipType)
                .OrderBy(values.GetShipHpLoss)
                .ThenByDescending(values.GetShipPower)
        );
    }
}
