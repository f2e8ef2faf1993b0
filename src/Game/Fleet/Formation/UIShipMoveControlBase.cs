using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the views of a fleet. The strip of ships hands them a ship that is dragged out of it.</summary>
public class UIShipMoveControlBase : Component
{
    public virtual void OnUICellDragEvent(PointerEvent pointer, int shipId) { }

    public virtual void OnDragingEvent(PointerEvent pointer) { }

    public virtual void DragOver(PointerEvent pointer) { }

    /// <summary>Shows the fleet as it is now.</summary>
    public virtual void RefreshShipFleet() { }

    /// <summary>Shows the ships that defend an island.</summary>
    public void SetFleetShipList(List<FleetShipItemData> ships)
    {
        UIShipFleetManager.Instance.Defend_Ship_List = ships;
        RefreshShipFleet();
    }

    /// <summary>Who stands on a place, from 1; null for nobody.</summary>
    public static FleetShipItemData? GetShipItemDataByPos(int position) => FleetPlan.At(position);
}
