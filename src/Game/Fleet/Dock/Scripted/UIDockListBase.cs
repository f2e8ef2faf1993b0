using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Chooses and orders the ships of the dock's strip, and fills its cards: the hurt ones come first, the worst of them
/// before the others, and then the strongest.
/// </summary>
public sealed class UIDockListBase
    : Component,
        IHorizontalTabelViewDataSource,
        IHorizontalTabelViewCellSource
{
    private readonly List<int> listData = [];
    private UIDockListControl? control;
    private bool IsFirstLoad;
    private bool IsNeedAnimation;

    /// <summary>A card has gone; comes with its column.</summary>
    [Derived]
    public Action<int>? OnRemoveAction { get; set; }

    public IReadOnlyList<int> GetListData() => listData;

    public void RefreshData(int iShipType, bool isFirstLoad, bool isNeedAnimation)
    {
        (IsFirstLoad, IsNeedAnimation) = (isFirstLoad, isNeedAnimation);
        listData.Clear();
        if (UIDockManger.Instance.NowOpScene != UIDockManger.OpenScene.Main)
            return;
        listData.AddRange(ShipDataInfoManager.Instance.GetShipIdList(iShipType));
        InitSortList();
    }

    public void InitSortList()
    {
        var values = ShipDataInfoManager.Instance;
        int[] sorted =
        [
            .. listData.OrderBy(values.GetShipHpLoss).ThenByDescending(values.GetShipPower),
        ];
        listData.Clear();
        listData.AddRange(sorted);
    }

    /// <summary>The cards that come from now on just stand there.</summary>
    public void ChangState() => IsNeedAnimation = false;

    public void OnCellRemove(int index) => OnRemoveAction?.Invoke(index);

    public void RemoveShip(int shipID) => listData.Remove(shipID);

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => listData.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        control!.cellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(control!.CellObj!);
        (cell.OnBtnSellEvent, cell.OnOpenAssembleEvent) = (
            control.OnBtnSellEvent,
            control.OnOpenAssembleEvent
        );
        (cell.OnRepairEvent, cell.OnFastRepairEvent) = (
            control.OnRepairEvent,
            control.OnFastRepairEvent
        );
        (cell.AnimationAction, cell.OnRemoveCallBack) = (ChangState, OnCellRemove);
        cell.Index = column;
        cell.IsPlayAnimation = IsNeedAnimation;
        cell.iUIDockAnimation = IsFirstLoad
            ? DockTile.UIDockAnimation.Enter
            : DockTile.UIDockAnimation.Change;
        cell.Init(listData[column]);
        cell.PlayAnimation();
        return cell;
    }

    /// <summary>A card moves up to the column before its own.</summary>
    public void RefreshTableViewCell(HorizontalTabelViewCell cell, int column)
    {
        var card = (UIDockListCell)cell;
        card.Index = column - 1;
        card.Init(listData[column]);
        card.Play(DockTile.Stay);
    }

    protected override void OnCreated() => control = Object.Get<UIDockListControl>();
}
