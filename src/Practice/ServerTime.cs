namespace Saltmere.Practice;

/// <summary>The server's clock, in the seconds that clients get.</summary>
internal static class ServerTime
{
    public static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
}
