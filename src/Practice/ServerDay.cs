namespace Saltmere.Practice;

/// <summary>
/// When a day begins, for all features and windows: at the machine's midnight. Weeks begin on Monday. Times are seconds, as
/// in <see cref="ServerTime"/>.
/// </summary>
internal static class ServerDay
{
    public static DateOnly Today => Of(ServerTime.Now);

    /// <summary>The Monday of this week.</summary>
    public static DateOnly Monday => MondayOf(Today);

    /// <summary>When the next day begins.</summary>
    public static long Midnight => BeginOf(Today.AddDays(1));

    public static DateOnly Of(long time) =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(time).LocalDateTime);

    public static long BeginOf(DateOnly day) =>
        new DateTimeOffset(day.ToDateTime(TimeOnly.MinValue)).ToUnixTimeSeconds();

    public static DateOnly MondayOf(DateOnly day) => day.AddDays(-(((int)day.DayOfWeek + 6) % 7));
}
