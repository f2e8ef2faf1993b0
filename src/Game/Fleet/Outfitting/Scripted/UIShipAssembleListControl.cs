using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>What lies free for the ship that a script fits out, the best first.</summary>
public sealed class UIShipAssembleListControl : Component, IHorizontalTabelViewDataSource
{
    private const int FewestCells = 7;
    private const float CellWidth = 140;

    public HorizontalTabelView? tableView;

    private List<FreeThing> free = [];
    private FittingKind? kind;

    /// <summary>Comes with the id of what was tapped.</summary>
    [Derived]
    public Action<int, bool>? OnCellClickEvent { get; set; }

    /// <param name="kind">See <see cref="AssembleDataType"/>.</param>
    public void OnAssembleTypeChangeClick(int kind)
    {
        this.kind = AssembleKinds.Of(kind);
        InitData();
    }

    public void InitData()
    {
        var ship = UIShipAssembleManage.Instance.BoxManage.iterData;
        free = ship == null ? [] : kind?.Best() ?? [];
        // What was only noted on the client is no longer free either.
        free.RemoveAll(thing => kind!.Fitted(ship!).Contains(thing.Id));
        tableView!.ReloadData();
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(free.Count, FewestCells);

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(
            tableView.Object.Find("Cell")!.Get<UIShipDispositionDetailCell>()!
        );
        var id = free.ElementAtOrDefault(column).Id;
        cell.Show(id, id == 0 ? null : kind!.Describe(id));
        cell.ClickAction = thing => OnCellClickEvent?.Invoke(thing, true);
        return cell;
    }

    protected override void OnCreated() => tableView!.DataSource = this;
}
