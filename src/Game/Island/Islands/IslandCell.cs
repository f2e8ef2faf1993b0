using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Says which cell an object of an island stands for.</summary>
public sealed class IslandCell : Component
{
    public int Cell;
}
