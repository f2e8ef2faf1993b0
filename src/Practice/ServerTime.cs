namespace Saltmere.Practice;

/// <summary>The server's clock, in the seconds that clients get.</summary>
internal static class ServerTime
{
    private const int Tolerance = 2;

    /// <summary>The first of January 2035: what is bought and begun until then still ends in time.</summary>
    private const long Latest = 2_051_222_400;

    /// <summary>Three years.</summary>
    private const long LongestPaid = 3 * 365 * 24 * 3600;

    private const long Cycle = 10_227L * 24 * 3600;

    /// <summary>Seconds by which it runs ahead of the machine's clock: tests don't wait for the weekend.</summary>
    public static long Ahead { get; set; }

    /// <summary>The machine's clock; tests put in one that they move.</summary>
    internal static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>Clients count in whole numbers that end in 2038; a clock that is farther ahead is taken for 28 years slower, when the days fell alike.</summary>
    public static long Now
    {
        get
        {
            var now = Clock.GetUtcNow().ToUnixTimeSeconds() + Ahead;
            return now < Latest ? now : now - (now - Latest + Cycle) / Cycle * Cycle;
        }
    }

    /// <summary>The server's zone, in whole hours.</summary>
    public static int HoursFromUtc =>
        Clock.LocalTimeZone.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(Now)).Hours;

    /// <summary>The new end of what was paid to last longer; null where that would be years from now.</summary>
    public static long? Extend(long end, long seconds) =>
        Math.Max(end, Now) + seconds is var later && later <= Now + LongestPaid ? later : null;

    /// <summary>Whether a client may take it that a time has come; its clock isn't ours and may run ahead a little.</summary>
    public static bool HasCome(long time) => time <= Now + Tolerance;
}
