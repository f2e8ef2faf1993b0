namespace Saltmere.Game.Ships;

/// <summary>A whole fleet as the player has just ordered it.</summary>
/// <param name="Number">From 1; 0 for the defence of islands.</param>
internal sealed record OrderedFleet(int Number, IReadOnlyList<FleetShipItemData> Ships)
{
    /// <summary>The server has agreed, and tells the fleets next.</summary>
    public bool IsAgreed { get; set; }
}
