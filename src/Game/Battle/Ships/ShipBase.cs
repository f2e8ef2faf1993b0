using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Ships;

/// <summary>A ship in the fight.</summary>
public abstract partial class ShipBase : CommandTransform
{
    public ShipData ShipData = new();

    /// <summary>Her owner's number.</summary>
    public long Uid;

    public bool IsEnemy;

    /// <summary>An ally of the player's side, whom he can't command.</summary>
    public bool IsFriend;
}
