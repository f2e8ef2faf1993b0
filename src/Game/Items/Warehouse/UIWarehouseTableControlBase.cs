using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>
/// Base of the lists in a <see cref="UIWarehouseWindow"/>. By itself it is a strip with two things to a column; lists that
/// scroll downward have a view and a creation step of their own.
/// </summary>
public abstract class UIWarehouseTableControlBase
    : Component,
        ITableViewDataSource,
        IHorizontalTabelViewDataSource
{
    protected const int PerColumn = 2;
    private const float ColumnWidth = 243.5f;

    public HorizontalTabelView? TableView;

    /// <summary>What columns are copied from.</summary>
    public UIWarehouseTableCell? CellObject;

    /// <summary>What the strip shows, in its order.</summary>
    [Derived]
    public List<BagAllItemData> DataList { get; } = [];

    /// <summary>The last thing that was tapped, and its place.</summary>
    [Derived]
    public BagAllItemData? CurrentData { get; protected set; }

    [Derived]
    public int CurrentIndex { get; protected set; }

    [Derived]
    public int CurrentColumn { get; protected set; }

    /// <summary>The first things appear, later ones turn over.</summary>
    [Derived]
    public bool IsFirstLoad { get; protected set; }

    [Derived]
    public bool IsNeedAnimation { get; protected set; }

    /// <summary>See <see cref="Core.Data.BagType.Type"/>.</summary>
    [Derived]
    public int CurrentType { get; protected set; } = Core.Data.BagType.Type.Ship;

    /// <summary>Set once the strip was filled anew after a tap, so that this happens once.</summary>
    [Derived]
    public Action? ParticalEnd { get; private set; }

    public virtual int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        (DataList.Count + PerColumn - 1) / PerColumn;

    public virtual float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        ColumnWidth;

    public virtual HorizontalTabelViewCell? GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(CellObject!);
        for (var index = 0; index < PerColumn; index++)
            SetData(cell, index, PerColumn * column + index);
        cell.SetCellClickAction(OnItemClick);
        cell.SetFlipAction(OnFlipAction);
        cell.SetParticleEnd(SetParticalEnd);
        cell.SetColumn(column);
        return cell;
    }

    /// <summary>Fills a place of a column; there may be nothing for it.</summary>
    public virtual void SetData(UIWarehouseTableCell cell, int index, int dataIndex) { }

    /// <summary>Lists that scroll downward fill themselves by these three.</summary>
    public virtual int GetNumberOfRowsForTableView(TableView tableView) =>
        throw new NotSupportedException();

    public virtual float GetHeightForRowInTableView(TableView tableView, int row) =>
        throw new NotSupportedException();

    public virtual TableViewCell GetCellForRowInTableView(TableView tableView, int row) =>
        throw new NotSupportedException();

    /// <summary>Another kind was chosen.</summary>
    public virtual void TypeChange(int bag_type) { }

    /// <summary>The same for controls whose kinds are those of mail.</summary>
    public virtual void MailTypeChange(int iMailType) { }

    public virtual void RefreshData(int bag_type) { }

    /// <summary>The window is on top again.</summary>
    public virtual void RefreshPanel() { }

    public virtual void OnItemClick(int column, int index) => ParticalEnd = null;

    /// <summary>Something that was sold has faded; several may do so at once.</summary>
    public void SetParticalEnd()
    {
        if (ParticalEnd != null)
            return;
        ParticalEnd = Reload;
        Reload();
    }

    public void OnFlipAction() => IsNeedAnimation = false;

    /// <summary>Shows a paint in full, with the way to see it on a ship.</summary>
    /// <param name="cellId">Its id in the bag.</param>
    public void OnSkinInfo(int cellId)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UISkinInfo", false)
            ?.Get<UISkinInfoWindow>();
        window?.iOpenType = UISkinInfoWindow.OpenType.Warehouse;
        window?.SkinId = cellId;
        window?.OnConfirmEvent = OnPreviewSkinClick;
    }

    /// <summary>Goes to the dock, where a ship wears the paint, and comes back to this window.</summary>
    public void OnPreviewSkinClick(int skind)
    {
        if (
            DataPool.Instance.bagDataMgr.GetShipSkinItemData(skind) is not { } paint
            || ShopSkinPreviewData.Of(paint) is not { } preview
        )
            return;
        UIManager.Instance.PopWindow();
        DockSceneParams.Instance.ShopSkinPreviewData = preview;
        WayBack.Go(AssetFamilyName.SCENE_DOCK, WayBack.Here(this));
    }

    /// <summary>The strongest first, and of these the finest.</summary>
    protected static int Sort(BagAllItemData a, BagAllItemData b) =>
        (b.FightCapacity, b.Quality).CompareTo((a.FightCapacity, a.Quality));

    protected override void OnCreated()
    {
        TableView!.DataSource = this;
        IsFirstLoad = true;
    }

    private void Reload()
    {
        DebugHelp.LogApp("reload");
        RefreshData(CurrentType);
    }
}
