using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the lists in a <see cref="UIWarehouseWindow"/>.</summary>
public abstract class UIWarehouseTableControlBase : Component, ITableViewDataSource
{
    public abstract int GetNumberOfRowsForTableView(TableView tableView);

    public abstract float GetHeightForRowInTableView(TableView tableView, int row);

    public abstract TableViewCell GetCellForRowInTableView(TableView tableView, int row);

    /// <summary>Another kind was chosen.</summary>
    public virtual void TypeChange(int bag_type) { }

    public virtual void RefreshData(int bag_type) { }

    /// <summary>The window is on top again.</summary>
    public virtual void RefreshPanel() { }

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
}
