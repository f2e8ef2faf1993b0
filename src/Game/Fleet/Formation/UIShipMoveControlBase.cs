using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the views of a fleet. The strip of ships hands them a ship that is dragged out of it.</summary>
public class UIShipMoveControlBase : Component
{
    public virtual void OnUICellDragEvent(PointerEvent pointer, int shipId) { }

    public virtual void OnDragingEvent(PointerEvent pointer) { }

    public virtual void DragOver(PointerEvent pointer) { }

    /// <summary>Shows the fleet as it is now.</summary>
    public virtual void RefreshShipFleet() { }
}
