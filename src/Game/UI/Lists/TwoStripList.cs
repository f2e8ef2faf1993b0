using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the lists whose two strips take turns when another kind of things is chosen.</summary>
public abstract class TwoStripList
    : Component,
        INeedsRect,
        IHorizontalTabelViewDataSource,
        IHorizontalTabelViewAnimation
{
    private StripPair? strips;

    /// <summary>The strip that is shown, and the one that is hidden or on its way.</summary>
    protected abstract (
        HorizontalTabelView? Current,
        HorizontalTabelView? Next
    ) Strips { get; set; }

    /// <summary>How many things there are to show.</summary>
    protected abstract int Count { get; }

    /// <summary>The clips that cells play when they come and go.</summary>
    protected abstract (string Enter, string Exit) Clips { get; }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(Count, FewestCells(tableView));

    public abstract float GetWidthForRowInTableView(HorizontalTabelView tableView, int column);

    public abstract HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    );

    /// <summary>Empty places fill a strip up to so many.</summary>
    protected virtual int FewestCells(HorizontalTabelView tableView) => 6;

    public virtual void HorizontalTabelViewEnter(HorizontalTabelView tableView) =>
        UITableViewAnimation.TableViewEnter(tableView, Object, "", Clips.Enter);

    public void HorizontalTabelViewEnterEnd() { }

    public virtual void HorizontalTabelViewExit(HorizontalTabelView tableView) =>
        UITableViewAnimation.TableViewExit(tableView, Object, nameof(OnExitEnd), Clips.Exit);

    public void HorizontalTabelViewExitEnd() { }

    /// <summary>The old strip's cells have gone.</summary>
    public void OnExitEnd() => strips!.HorizontalTabelViewExitEnd();

    /// <summary>Has the other strip come; the first time there is only one. Load it after this.</summary>
    protected void Turn()
    {
        strips!.Turn();
        Strips = (strips.Current, strips.Next);
    }

    protected override void OnCreated()
    {
        var (current, next) = Strips;
        strips = new StripPair(current!, next!, this);
        current!.DataSource = next!.DataSource = this;
    }
}

/// <summary>One of the things is chosen, and its cell marked.</summary>
public abstract class TwoStripChoice : TwoStripList
{
    protected const int Nothing = -1;

    /// <summary>The column of what is chosen; -1 for none.</summary>
    public int SelectIndex { get; protected set; } = Nothing;

    public void SelectCell(int column)
    {
        UnSelectCell();
        if (Strips.Current!.GetCellColumn(column) is not { } cell)
            return;
        Mark(cell, true);
        SelectIndex = column;
    }

    public void UnSelectCell()
    {
        if (Strips.Current!.GetCellColumn(SelectIndex) is { } cell)
            Mark(cell, false);
        SelectIndex = Nothing;
    }

    protected abstract void Mark(HorizontalTabelViewCell cell, bool isSelected);
}
