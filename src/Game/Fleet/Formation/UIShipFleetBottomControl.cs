namespace Saltmere.Game.Fleet;

/// <summary>The ships below a fleet that is to fight.</summary>
public sealed class UIShipFleetBottomControl : ShipStripBar;
