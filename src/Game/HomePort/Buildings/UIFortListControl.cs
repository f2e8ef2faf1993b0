using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The free guns of a kind. The one whose panel is open stands out.</summary>
public sealed class UIFortListControl : StationListControl
{
    private static readonly Vector3 lift = new(0, 15, 0);

    public UIFortListCell? cellObj;

    /// <summary>The chosen column; -1 for none.</summary>
    public int SelectIndex { get; private set; } = -1;

    public int CurrentGunPosition { get; private set; }

    /// <summary>Comes with a gun and its column.</summary>
    [Derived]
    public Action<int, int>? OnCellEvent { get; set; }

    protected override (string Enter, string Exit) Clips =>
        ("UIFortListCellFadeIn", "UIFortListCellFadeOut");

    public void OnGunTypeChangeClick(int position)
    {
        UnSelect();
        CurrentGunPosition = position;
        ChangTableView();
        RefreshData(position);
    }

    public override void RefreshData(int kind)
    {
        // The chosen gun's panel may be what changes it.
        var chosen = listData.ElementAtOrDefault(SelectIndex)?.Id;
        UnSelect();
        base.RefreshData(kind);
        if (chosen != null)
            SelecCell(listData.FindIndex(gun => gun.Id == chosen));
    }

    public override void OnBag() => RefreshData(CurrentGunPosition);

    public void SelecCell(int index)
    {
        SelectIndex = index;
        Show(isSelected: true);
    }

    public void UnSelect()
    {
        Show(isSelected: false);
        SelectIndex = -1;
    }

    public override float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        203;

    public override HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObj!);
        cell.OnCellEvent = OnCellEvent;
        cell.Index = column;
        cell.Refresh(listData.ElementAtOrDefault(column));
        return cell;
    }

    protected override void Fill(int kind) =>
        DataPool.Instance.bagDataMgr.GetFortGunList(listData, kind);

    private void Show(bool isSelected)
    {
        if (
            currentTableView!.GetCellColumn(SelectIndex) is not UIFortListCell cell
            || cell.IsSelected == isSelected
        )
            return;
        cell.SetSelecEnable(isSelected);
        cell.Object.LocalPosition += isSelected ? lift : -lift;
    }
}
