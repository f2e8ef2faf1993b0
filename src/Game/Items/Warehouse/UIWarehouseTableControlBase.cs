using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the lists in a <see cref="UIWarehouseWindow"/>.</summary>
public abstract class UIWarehouseTableControlBase : Component, ITableViewDataSource
{
    /// <summary>Controls with a list of their own fill it by these three.</summary>
    public virtual int GetNumberOfRowsForTableView(TableView tableView) => 0;

    public virtual float GetHeightForRowInTableView(TableView tableView, int row) => 0;

    public virtual TableViewCell GetCellForRowInTableView(TableView tableView, int row) =>
        throw new NotSupportedException();

    /// <summary>Another kind was chosen.</summary>
    public virtual void TypeChange(int bag_type) { }

    /// <summary>The same for controls whose kinds are those of mail.</summary>
    public virtual void MailTypeChange(int iMailType) { }

    public virtual void RefreshData(int bag_type) { }

    /// <summary>The window is on top again.</summary>
    public virtual void RefreshPanel() { }
}
