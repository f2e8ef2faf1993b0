namespace Saltmere.Practice;

/// <summary>What the servers leave to chance; tests bring dice that always fall alike.</summary>
internal static class ServerDice
{
    /// <summary>For whoever has the server's turn.</summary>
    public static Random Shared { get; set; } = Random.Shared;
}
