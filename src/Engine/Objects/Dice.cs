namespace Saltmere.Engine;

/// <summary>What the game leaves to chance on its main thread; tests bring dice that always fall alike.</summary>
public static class Dice
{
    public static Random Shared { get; set; } = Random.Shared;
}
