using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Base of the strips of ships along the lower edge of a screen, from which the player puts a fleet together. Its
/// <see cref="ShipStripList"/> says which ships it has, and each <see cref="ShipStripCell"/> what can be done with one.
/// </summary>
public abstract class ShipStrip : Component, INeedsRect
{
    public HorizontalTabelView? tableView;
    public ShipStripList? shipFleetListBase;
    public float CellWidth = 204;

    /// <summary>What a ship's cell looks like.</summary>
    public ShipStripCell? CellObj { get; private set; }

    /// <summary>Whether the strip stays where the player has drawn it, since news come while he looks for a ship.</summary>
    protected virtual bool StaysInPlace => false;

    /// <summary>Lists the ships of a kind.</summary>
    public void OnShipTypeChangeClick(int kind)
    {
        shipFleetListBase!.RefreshData(kind);
        UpdateData();
    }

    /// <summary>Lists the ships of one class but some, from the next update on.</summary>
    public void OnShipLevelUpChange(int shipType, ICollection<int> isContainShipId) =>
        shipFleetListBase!.ChooseShipType(shipType, isContainShipId);

    public void OnResetUnSelectCell() => shipFleetListBase!.OnUnCellSelect();

    /// <summary>Shows the listed ships as they are now, from the first one on.</summary>
    public void UpdateData()
    {
        if (CellObj != null)
            tableView!.ReloadData(StaysInPlace);
    }

    public void OnBag() => RefreshSoon(SortAgain);

    public void OnCaptain() => RefreshSoon(SortAgain);

    public void OnSailor() => RefreshSoon(SortAgain);

    protected override void OnStarted()
    {
        CellObj = tableView!.Object.Find("Cell")!.Get<ShipStripCell>();
        tableView.DataSource = shipFleetListBase;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSailor, this);
    }

    /// <summary>News of what a ship carries may come after her own, and change her place.</summary>
    private void SortAgain()
    {
        if (shipFleetListBase!.SortAgain())
            tableView!.ReloadData(true);
    }
}
