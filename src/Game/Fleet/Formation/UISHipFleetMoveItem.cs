namespace Saltmere.Game.Fleet;

/// <summary>A place of a fleet that is to fight.</summary>
public sealed class UISHipFleetMoveItem : ShipPlace
{
    private int position;

    /// <summary>The place in the fleet, from 1 to 9.</summary>
    public int GetPosition() => position;

    public void SetPosition(int value) => position = value;

    /// <summary>Her class; 0 when the place is empty.</summary>
    public int GetShipType() => Ship?.Type ?? 0;
}
