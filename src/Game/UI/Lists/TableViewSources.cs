namespace Saltmere.Game.UI;

/// <summary>What a vertical list shows; most windows are their list's source.</summary>
public interface ITableViewDataSource
{
    int GetNumberOfRowsForTableView(TableView tableView);

    /// <summary>The height of a row without the gap; asked of every row at each reload, so it must be known, not measured.</summary>
    float GetHeightForRowInTableView(TableView tableView, int row);

    /// <summary>A filled cell: one from <see cref="TableView.GetReusableCell"/> or a new one.</summary>
    TableViewCell GetCellForRowInTableView(TableView tableView, int row);
}

/// <summary>Hears which row a cell shows after the one above it has left.</summary>
public interface ITableViewCellSource
{
    void RefreshTableView(TableViewCell cell, int row);
}

/// <summary>Moves the cells in view when a list comes or goes.</summary>
public interface ITabelViewAnimation
{
    void TabelViewEnter(TableView tableView);

    void TableViewExit(TableView tableView);
}

/// <summary>Hears how far a list is scrolled: 0 at the top, 1 at the bottom.</summary>
public interface ITabelViewValueChange
{
    void OnTableViewValueChange(float relativeScroll);
}
