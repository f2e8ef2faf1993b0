using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>
/// A fleet as pictures on flat places. A ship that is dragged over a taken place shows the exchange at once; letting her
/// go asks the server for it.
/// </summary>
public abstract class FleetBoard : UIShipMoveControlBase, INeedsRect
{
    public FleetSlot[] listFleetEdit = [];

    /// <summary>The picture at the finger.</summary>
    public UIShipFleetDragItem? DragItem;

    /// <summary>Where the ship at the finger comes from; none for one out of the strip.</summary>
    private FleetSlot? nowDrag;

    /// <summary>The place below the finger.</summary>
    private FleetSlot? over;

    /// <summary>The place that has the mark.</summary>
    private FleetSlot? LastDropObject;

    /// <summary>How many ships the places show.</summary>
    public int ShipFleetNumber => listFleetEdit.Count(place => place.cellData != null);

    /// <summary>Whether a ship that is let go beside the board leaves the fleet; or else she goes back.</summary>
    protected virtual bool LeavesOutside => false;

    /// <param name="position">From 1 to 9.</param>
    public FleetSlot? GetFleetEdit(int position) =>
        Array.Find(listFleetEdit, place => place.EditPosition == position);

    /// <summary>Shows the fleet as the server has told it.</summary>
    public override void RefreshShipFleet()
    {
        foreach (var place in listFleetEdit)
            place.SetShipID(ShipAt(place));
    }

    public void OnFleet() => RefreshSoon(RefreshShipFleet);

    public void OnResIsland() => RefreshSoon(RefreshShipFleet);

    /// <summary>Takes up the ship of a place.</summary>
    public void OnBeginDragClick(FleetSlot place, PointerEvent pointer)
    {
        if (place.cellData == null)
            return;
        nowDrag = over = place;
        DragItem!.SetID(place.ShipId);
        place.SetEmpty();
        AddDropEffect(place);
        OnDragingEvent(pointer);
    }

    /// <summary>A ship comes out of the strip.</summary>
    public override void OnUICellDragEvent(PointerEvent pointer, int shipId)
    {
        (nowDrag, over) = (null, null);
        DragItem!.SetID(shipId);
        OnDragingEvent(pointer);
    }

    public override void OnDragingEvent(PointerEvent pointer)
    {
        if (DragItem!.GetID() == 0)
            return;
        DragItem.SetPosition(pointer.Position);
        var now = PlaceAt(pointer);
        if (now == over || (now == null && nowDrag != null && !LeavesOutside))
            return;
        if (over != null)
            OnPointerExitClick();
        over = now;
        if (now == null)
            nowDrag?.SetEmpty();
        else
            OnPointerEnterClick(now);
    }

    /// <summary>The ship of the place would go where the other one comes from.</summary>
    public void OnPointerEnterClick(FleetSlot place)
    {
        nowDrag?.SetShipID(ShipAt(place));
        place.SetEmpty();
        AddDropEffect(place);
    }

    /// <summary>All stand where they were.</summary>
    public void OnPointerExitClick()
    {
        RemoveDropEffect(isBurst: false);
        RefreshShipFleet();
    }

    public override void DragOver(PointerEvent pointer)
    {
        var (ship, from, to) = (DragItem!.GetID(), nowDrag, over);
        if (ship == 0)
            return;
        DragItem.Hide();
        (nowDrag, over) = (null, null);
        RemoveDropEffect(isBurst: to != null);
        RefreshShipFleet();
        if (to != null && to != from)
            OnDropClick(ship, to);
        else if (to == null && from != null)
            RemoveShipFleet(ship);
    }

    /// <summary>A ship was let go over another place. She stands there already while the server is asked.</summary>
    public void OnDropClick(int shipId, FleetSlot to)
    {
        FleetPlan.Put(shipId, to.EditPosition, isWhole: true);
        RefreshShipFleet();
    }

    /// <summary>Takes a ship out of the fleet.</summary>
    public void RemoveShipFleet(int shipId)
    {
        FleetPlan.Remove(shipId, isWhole: true);
        RefreshShipFleet();
    }

    /// <summary>A ship was tapped twice.</summary>
    public virtual void OnDoubleClick(FleetSlot place) { }

    /// <summary>Marks a place, and no other.</summary>
    public void AddDropEffect(FleetSlot to)
    {
        if (to == LastDropObject)
            return;
        RemoveDropEffect(isBurst: false);
        to.ShowEffect();
        LastDropObject = to;
    }

    public void RemoveDropEffect(bool isBurst)
    {
        LastDropObject?.RemoveEffect(isBurst);
        LastDropObject = null;
    }

    protected virtual FleetSlot? PlaceAt(PointerEvent pointer) =>
        Array.Find(
            listFleetEdit,
            place => place.Object.Rect!.Contains(place.Object.Rect.ScreenToLocal(pointer.Position))
        );

    protected override void OnStarted()
    {
        RefreshShipFleet();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnFleet, this);
        news.AddNotification(ProtocolFeature.OnResIsland, this);
    }

    private int ShipAt(FleetSlot place) =>
        GetShipItemDataByPos(place.EditPosition)?.FleetShipId ?? 0;
}
