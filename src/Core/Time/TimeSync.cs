using Saltmere.Core.Logging;

namespace Saltmere.Core.Time;

/// <summary>Knows the server's time from the gap to the device's clock, measured at each login.</summary>
public sealed class TimeSync
{
    public static readonly DateTime DateStart1970 = DateTime.UnixEpoch;

    private long client_server_timeGap;
    private long client_time_at_sync;

    private TimeSync() { }

    public static TimeSync Instance { get; } = new();

    /// <summary>The device's clock; tests put one in that they set.</summary>
    public static TimeProvider DeviceClock { get; set; } = TimeProvider.System;

    public static long GetClientTimeNowSec() => DeviceClock.GetUtcNow().ToUnixTimeSeconds();

    public void SyncServerTime(long server_time)
    {
        client_time_at_sync = GetClientTimeNowSec();
        client_server_timeGap = client_time_at_sync - server_time;
        DebugHelp.LogDebug(
            "SyncServerTime server_time:{0} client_time_at_sync:{1} client_server_timeGap:{2}",
            server_time,
            client_time_at_sync,
            client_server_timeGap
        );
    }

    /// <summary>Unix seconds by the server's clock.</summary>
    public int GetServerTime() => (int)(GetClientTimeNowSec() - client_server_timeGap);

    /// <summary>The server's day, which begins at midnight here.</summary>
    public DateTime GetServerDay() =>
        TimeZoneInfo
            .ConvertTime(
                DateTimeOffset.FromUnixTimeSeconds(GetServerTime()),
                DeviceClock.LocalTimeZone
            )
            .Date;

    public long GetTimeGap() => client_server_timeGap;
}
