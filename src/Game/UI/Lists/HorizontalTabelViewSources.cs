namespace Saltmere.Game.UI;

/// <summary>What a strip shows; most windows are their strip's source.</summary>
public interface IHorizontalTabelViewDataSource
{
    /// <summary>The number of columns.</summary>
    int GetNumberOfRowsForTableView(HorizontalTabelView tableView);

    /// <summary>The width of a column without the gap.</summary>
    float GetWidthForRowInTableView(HorizontalTabelView tableView, int column);

    /// <summary>
    /// A filled cell: one from <see cref="HorizontalTabelView.GetReusableCell"/> or a new one; null leaves a gap.
    /// </summary>
    HorizontalTabelViewCell? GetCellForColumnInTableView(HorizontalTabelView tableView, int column);
}

/// <summary>Hears which cells moved on after the one before them has left, with the column that they had.</summary>
public interface IHorizontalTabelViewCellSource
{
    void RefreshTableViewCell(HorizontalTabelViewCell cell, int column);
}

/// <summary>Moves the cells in view when a strip comes or goes.</summary>
public interface IHorizontalTabelViewAnimation
{
    void HorizontalTabelViewEnter(HorizontalTabelView tableView);

    /// <summary>For the source's own tweens; the strip doesn't call it.</summary>
    void HorizontalTabelViewEnterEnd();

    void HorizontalTabelViewExit(HorizontalTabelView tableView);

    void HorizontalTabelViewExitEnd();
}

/// <summary>Hears how far a strip is scrolled: 0 at the left end, 1 at the right.</summary>
public interface IHorizontalTabelViewValueChange
{
    void OnTableViewValueChange(float relativeScroll);
}
