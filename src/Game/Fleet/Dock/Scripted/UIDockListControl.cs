using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The dock's strip of cards.</summary>
public sealed class UIDockListControl : Component, INeedsRect
{
    private const float SlideSeconds = 0.4f;

    public HorizontalTabelView? hTableView;
    public UIDockListBase? UIDockListBase;
    public float cellWidth = 254;

    private bool IsFirstLoad = true;

    /// <summary>The card that is on its way out.</summary>
    private UIDockListCell? ReuseCell;

    /// <summary>What a card looks like.</summary>
    public UIDockListCell? CellObj { get; private set; }

    public int CurrentShipType { get; private set; } = ShipType.All;

    /// <summary>The buttons of the cards: sale with the ship and her column, the others with the ship.</summary>
    [Derived]
    public Action<int, int>? OnBtnSellEvent { get; set; }

    [Derived]
    public Action<int>? OnRepairEvent { get; set; }

    [Derived]
    public Action<int>? OnFastRepairEvent { get; set; }

    [Derived]
    public Action<int>? OnOpenAssembleEvent { get; set; }

    /// <summary>How many cards the strip has room for.</summary>
    public int InitCellNum() => (int)MathF.Ceiling(hTableView!.Object.Rect!.Size.X / cellWidth);

    public IReadOnlyList<int> GetDataList() => UIDockListBase!.GetListData();

    public void OnTypeChangeClick(int iShipType)
    {
        CurrentShipType = iShipType;
        UIDockListBase!.RefreshData(iShipType, IsFirstLoad, isNeedAnimation: true);
        hTableView!.ReloadData();
        IsFirstLoad = false;
    }

    public void UpListData()
    {
        UIDockListBase!.RefreshData(CurrentShipType, IsFirstLoad, isNeedAnimation: false);
        hTableView!.ReloadDataWithoutScroll();
    }

    /// <summary>A ship is sold: her card goes, and the others close up.</summary>
    public void OnShipCellSuccess(int cellIndex, int shipID)
    {
        ReuseCell = hTableView!.GetCellColumn(cellIndex) as UIDockListCell;
        if (ReuseCell?.ShipId != shipID)
            return;
        hTableView.Leave(
            cellIndex,
            () => UIDockListBase!.RemoveShip(shipID),
            new CellSlide(default, SlideSeconds)
        );
        ReuseCell.Play(DockTile.Gone);
    }

    public void RemoveAnimationCallBack(int cellIndex)
    {
        hTableView!.SetCellReuse(ReuseCell!);
        hTableView.RefreshTable();
    }

    protected override void OnStarted()
    {
        CellObj = hTableView!.Object.Find("Cell")!.Get<UIDockListCell>();
        UIDockListBase!.OnRemoveAction = RemoveAnimationCallBack;
        hTableView.DataSource = UIDockListBase;
        hTableView.CellSource = UIDockListBase;
    }
}
