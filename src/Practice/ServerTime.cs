namespace Saltmere.Practice;

/// <summary>The server's clock, in the seconds that clients get.</summary>
internal static class ServerTime
{
    private const int Tolerance = 2;

    /// <summary>Seconds by which it runs ahead of the machine's clock: tests don't wait for the weekend.</summary>
    public static long Ahead { get; set; }

    /// <summary>The machine's clock; tests put in one that they move.</summary>
    internal static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static long Now => Clock.GetUtcNow().ToUnixTimeSeconds() + Ahead;

    /// <summary>Whether a client may take it that a time has come; its clock isn't ours and may run ahead a little.</summary>
    public static bool HasCome(long time) => time <= Now + Tolerance;
}
