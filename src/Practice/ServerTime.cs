namespace Saltmere.Practice;

/// <summary>The server's clock, in the seconds that clients get.</summary>
internal static class ServerTime
{
    /// <summary>Seconds by which it runs ahead of the machine's clock: tests don't wait for the weekend.</summary>
    public static long Ahead { get; set; }

    public static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds() + Ahead;
}
