using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The fleet on open water: nine places in three rows, with the ships themselves. A tap opens what can be done with a
/// ship; while one is being moved, a tap gives her a place.
/// </summary>
public sealed class FleetShipMoveControl : UIShipMoveControlBase
{
    private const int SHIP_COLS = 3;
    private const float SHIP_COLUM = 370;
    private const float SHIP_ROW = 230;

    /// <summary>How near to a place a dragged ship must be let go.</summary>
    private const float Reach = 350;

    private static readonly Vector3 origlePoint = new(9600, 0, 9874);

    /// <summary>What a place looks like.</summary>
    public SceneObject? item;

    private UISHipFleetMoveItem[] FleetItems = [];
    private SceneObject? currentshipTransform;
    private int current_shipIndex;

    /// <summary>Ships that were let go over a place, until the server has answered.</summary>
    private readonly Dictionary<int, SceneObject> landed = [];
    private int asked;
    private Routine? loading;
    private FingerDown? finger;

    /// <summary>The next tap gives <see cref="CurrentMoveShipId"/> a place.</summary>
    [Derived]
    public bool IsMoveShip { get; set; }

    [Derived]
    public int CurrentMoveShipId { get; set; }

    /// <summary>Her kind and the place that she leaves, as whoever has her moved says; for scripts.</summary>
    [Derived]
    public int CurrentMoveShipType { get; set; }

    [Derived]
    public int currentMoveShipPosition { get; set; }

    /// <summary>The island that the fleet defends; scripts say which.</summary>
    [Derived]
    public int islandId { get; set; }

    public IReadOnlyList<UISHipFleetMoveItem> Items => FleetItems;

    /// <inheritdoc cref="ShipPlace.LoadShipTransform"/>
    public static SceneObject? LoadShipTransform(int shipId) => ShipPlace.LoadShipTransform(shipId);

    /// <summary>Has the fleet answer taps.</summary>
    public void EnableFinger() => finger!.Enabled = true;

    public void DisableFinger() => finger!.Enabled = false;

    /// <summary>Shows the fleet as it is now. Ships that have stayed keep their models; new ones come one in a frame.</summary>
    public override void RefreshShipFleet()
    {
        loading?.Stop();
        loading = StartRoutine(Load());
    }

    public void OnFleet() => RefreshSoon(RefreshShipFleet);

    public void OnShip() => RefreshSoon(RefreshShipFleet);

    public void OnResIsland() => RefreshSoon(RefreshShipFleet);

    /// <summary>A ship comes out of the strip and hangs at the finger.</summary>
    public override void OnUICellDragEvent(PointerEvent pointer, int shipId)
    {
        currentshipTransform?.Destroy();
        current_shipIndex = shipId;
        currentshipTransform = LoadShipTransform(shipId);
        OnDragingEvent(pointer);
    }

    public override void OnDragingEvent(PointerEvent pointer) =>
        currentshipTransform?.Position = OnWater(pointer.Position);

    public override void DragOver(PointerEvent pointer)
    {
        OnDragingEvent(pointer);
        FigerUpEvent();
    }

    /// <summary>Lets go of the ship at the finger; she joins the fleet where a place is near.</summary>
    public void FigerUpEvent()
    {
        if (currentshipTransform is not { } model)
            return;
        currentshipTransform = null;
        var chosen = AutoHomingPosition(model.Position)?.GetPosition() ?? 0;
        var place = FleetPlan.PlaceFor(current_shipIndex, chosen);
        var answered = this.WhileHere(() => asked--);
        if (
            chosen == 0
            || !FleetPlan.Put(current_shipIndex, chosen, done: answered, refused: answered)
        )
        {
            model.Destroy();
            return;
        }
        asked++;
        FleetItems[place - 1].ClearTransform();
        model.Position = FleetItems[place - 1].Berth;
        landed.GetValueOrDefault(current_shipIndex)?.Destroy();
        landed[current_shipIndex] = model;
    }

    /// <summary>The place at which a ship is let go, free or not; null when none is near.</summary>
    public UISHipFleetMoveItem? AutoHomingPosition(Vector3 at)
    {
        var nearest = FleetItems.MinBy(place => Vector3.Distance(place.Object.Position, at));
        return nearest != null && Vector3.Distance(nearest.Object.Position, at) <= Reach
            ? nearest
            : null;
    }

    public void OnFingerDown(SceneObject? touched)
    {
        if (touched?.GetInParents<UISHipFleetMoveItem>() is not { } place)
            return;
        if (!IsMoveShip)
        {
            if (place.GetID() != 0)
                UIShipFleetButtonItem.Open(place);
        }
        else if (
            place.GetID() != CurrentMoveShipId
            && FleetPlan.Put(CurrentMoveShipId, place.GetPosition())
        )
            EndMove();
    }

    /// <summary>Lets the player choose a place for a ship.</summary>
    public void BeginMove(int shipId)
    {
        (IsMoveShip, CurrentMoveShipId) = (true, shipId);
        ShowMarks(true);
        Object.World.FindFirst<UIShipFleetWindow>()?.EnableUninstallShip = true;
    }

    public void EndMove()
    {
        IsMoveShip = false;
        ShowMarks(false);
        Object.World.FindFirst<UIShipFleetWindow>()?.EnableUninstallShip = false;
    }

    protected override void OnCreated()
    {
        FleetItems =
        [
            .. Enumerable
                .Range(0, Const.FLEET_SHIP_NUM)
                .Select(i =>
                {
                    var made = item!.Clone(Object);
                    made.SetActive(true);
                    made.Position =
                        origlePoint
                        + new Vector3(i % SHIP_COLS * SHIP_COLUM, 0, i / SHIP_COLS * SHIP_ROW);
                    var place = made.GetOrAdd<UISHipFleetMoveItem>();
                    place.SetPosition(i + 1);
                    return place;
                }),
        ];
        finger = Object.Add<FingerDown>();
        finger.Recognised.Add(touch => OnFingerDown(touch.Selected));
    }

    protected override void OnStarted()
    {
        RefreshShipFleet();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnFleet, this);
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnResIsland, this);
    }

    private IEnumerator Load()
    {
        var known = FleetItems.Select(place => place.Ship).ToHashSet();
        // Ships that have left make room before others come.
        foreach (var place in FleetItems)
            if (!place.Shows(ShipAt(place)))
                place.ClearTransform();
        foreach (var place in FleetItems)
        {
            if (ShipAt(place) is not { } ship)
                continue;
            place.SetShip(ship);
            if (!known.Contains(ship))
                yield return null;
        }
        if (asked > 0)
            yield break;
        foreach (var model in landed.Values)
            model.Destroy();
        landed.Clear();
    }

    private static ShipItemData? ShipAt(UISHipFleetMoveItem place) =>
        GetShipItemDataByPos(place.GetPosition()) is { } berth
            ? DataPool.Instance.shipDataMgr.GetShipItemData(berth.FleetShipId)
            : null;

    private void ShowMarks(bool areShown)
    {
        foreach (var place in FleetItems)
            place.SetMoveShipBg(areShown);
    }

    private static Vector3 OnWater(Vector2 screen)
    {
        var ray = Camera.Main!.ScreenRay(screen);
        return ray.Direction.Y < 0
            ? ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y)
            : origlePoint;
    }
}
