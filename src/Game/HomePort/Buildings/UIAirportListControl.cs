using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The free planes of a kind.</summary>
public sealed class UIAirportListControl : StationListControl
{
    public UIAirportListCell? cellObj;

    /// <summary>0 for all, -1 before the first choice.</summary>
    public int CurrentPlaneType { get; private set; } = -1;

    [Derived]
    public Action<int, bool>? OnCellEvent { get; set; }

    protected override (string Enter, string Exit) Clips =>
        ("AirportCellFadeIn", "AirportCellFadeOut");

    public void OnPlaneTypeChangeClick(int kind)
    {
        CurrentPlaneType = kind;
        ChangTableView();
        RefreshData(kind);
    }

    public override void OnBag() => RefreshData(CurrentPlaneType);

    public override float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        200;

    public override HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObj!);
        cell.OnCellEvent = OnCellEvent;
        cell.Refresh(listData.ElementAtOrDefault(column));
        return cell;
    }

    protected override void Fill(int kind) =>
        DataPool.Instance.bagDataMgr.GetPlaneList(listData, kind);
}
