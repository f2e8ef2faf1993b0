namespace Saltmere.Game.Battle.Ships;

/// <summary>How a ship sails a way of her own.</summary>
public static class NeutralShipMoveType
{
    public const int Unknown = 0;

    /// <summary>Back and forth.</summary>
    public const int Loop = 1;

    /// <summary>Once; at its end she leaves the fight.</summary>
    public const int Single = 2;
}
