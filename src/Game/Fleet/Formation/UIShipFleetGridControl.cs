namespace Saltmere.Game.Fleet;

/// <summary>The fleet as a grid, for windows over scenes in which no ships can stand. A double click takes a ship out.</summary>
public sealed class UIShipFleetGridControl : FleetBoard
{
    public override void OnDoubleClick(FleetSlot place) => RemoveShipFleet(place.ShipId);
}

/// <summary>A place of the grid.</summary>
public sealed class UIShipFleetQualityControl : FleetSlot;
