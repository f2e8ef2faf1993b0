using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Resources;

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

    private FleetSlot? origin;
    private FleetSlot? over;

    /// <summary>Shows the fleet as the server has told it.</summary>
    public override void RefreshShipFleet()
    {
        foreach (var place in listFleetEdit)
            place.SetShip(FleetPlan.At(place.EditPosition)?.FleetShipId ?? 0);
    }

    public void OnFleet() => RefreshShipFleet();

    public void OnResIsland() => RefreshShipFleet();

    /// <summary>Takes up the ship of a place.</summary>
    public void OnBeginDragClick(FleetSlot place, PointerEvent pointer)
    {
        if (place.cellData == null)
            return;
        origin = over = place;
        DragItem!.SetID(place.ShipId);
        place.SetShip(0);
        AddDropEffect(place);
        OnDragingEvent(pointer);
    }

    /// <summary>A ship comes out of the strip.</summary>
    public override void OnUICellDragEvent(PointerEvent pointer, int shipId)
    {
        (origin, over) = (null, null);
        DragItem!.SetID(shipId);
        OnDragingEvent(pointer);
    }

    public override void OnDragingEvent(PointerEvent pointer)
    {
        if (DragItem!.ID == 0)
            return;
        DragItem.SetPosition(pointer.Position);
        var now = PlaceAt(pointer);
        if (now == over || (now == null && origin != null && !LeavesOutside))
            return;
        if (over != null)
            RemoveDropEffect(over, isBurst: false);
        over = now;
        RefreshShipFleet();
        origin?.SetShip(now == null ? 0 : ShipAt(now));
        if (now == null)
            return;
        now.SetShip(0);
        AddDropEffect(now);
    }

    public override void DragOver(PointerEvent pointer)
    {
        var (ship, from, to) = (DragItem!.ID, origin, over);
        if (ship == 0)
            return;
        DragItem.Hide();
        (origin, over) = (null, null);
        if (to != null)
            RemoveDropEffect(to, isBurst: true);
        RefreshShipFleet();
        if (to != null && to != from)
            FleetPlan.Put(ship, to.EditPosition, isWhole: true);
        else if (to == null && from != null)
            FleetPlan.Remove(ship, isWhole: true);
    }

    /// <summary>A ship was tapped twice.</summary>
    public virtual void RemoveShipFleet(int shipId) { }

    /// <summary>Whether a ship that is let go beside the board leaves the fleet; or else she goes back.</summary>
    protected virtual bool LeavesOutside => false;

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

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);

    private static int ShipAt(FleetSlot place) =>
        FleetPlan.At(place.EditPosition)?.FleetShipId ?? 0;

    private static void AddDropEffect(FleetSlot place)
    {
        if (place.Object.Find(nameof(FormationAction)) != null)
            return;
        var effect = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIFLEET,
            nameof(FormationAction)
        );
        effect?.SetParent(place.Object, keepWorld: false);
        effect?.Name = nameof(FormationAction);
    }

    private static void RemoveDropEffect(FleetSlot place, bool isBurst) =>
        place.Object.Find(nameof(FormationAction))?.Get<FormationAction>()?.ExitAction(isBurst);
}
