using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Text;

namespace Saltmere.Core.Time;

/// <summary>A duration in days, hours, minutes and seconds.</summary>
public readonly record struct TimeDate(int Day, int Hour, int Minute, int Second);

/// <summary>Turns durations and Unix times into the texts and dates that windows show.</summary>
public static class Timestamp
{
    public const string ZeroTimeStr = "0";

    private const int MinuteSeconds = 60;
    private const int HourSeconds = 3600;
    private const int DaySeconds = 86400;

    /// <summary>The local date of a Unix time.</summary>
    public static DateTime Today(int cur_ticks) =>
        DateTimeOffset.FromUnixTimeSeconds(cur_ticks).LocalDateTime;

    public static System.TimeSpan TimeSpan(int begin_time, int end_time) =>
        Today(end_time) - Today(begin_time);

    public static int RemainTime(int all_time, int now, int last) => all_time + last - now;

    /// <summary>A duration in its two largest units, in the player's language. The style makes no difference.</summary>
    public static string UniteTimeToString(int time, int iTimeStyle)
    {
        var (days, hours, minutes, seconds) = ToDate(Math.Max(time, 0));
        return (days, hours, minutes, seconds) switch
        {
            (not 0, not 0, _, _) => Fill(Language.UniteTimestampDayHour, days, hours),
            (not 0, _, _, _) => Fill(Language.UniteTimestampDay, days),
            (_, not 0, not 0, _) => Fill(Language.UniteTimestampHourMinute, hours, minutes),
            (_, not 0, _, _) => Fill(Language.UniteTimestampHour, hours),
            (_, _, not 0, not 0) => Fill(Language.UniteTimestampMinuteSecond, minutes, seconds),
            (_, _, not 0, _) => Fill(Language.UniteTimestampMinute, minutes),
            (_, _, _, not 0) => Fill(Language.UniteTimestampSecond, seconds),
            _ => Fill(Language.UniteTimestampSecond, ZeroTimeStr),
        };
    }

    public static string TimeToString(int time) => UniteTimeToString(time, 0);

    public static string TimeToString2(int time) => UniteTimeToString(time, 0);

    public static string TimeToString3(int time) => UniteTimeToString(time, 0);

    public static string BuildingTimeToString(int time) => UniteTimeToString(time, 0);

    public static string ToSingleUnit(int time) => UniteTimeToString(time, 0);

    public static string AccelerateTimeToString(int time) => UniteTimeToString(time, 0);

    public static string SecondToString(int second_value) => UniteTimeToString(second_value, 0);

    public static string ToTimeString(int time, int iTimeStyle) => UniteTimeToString(time, 0);

    /// <summary>How long ago something was, in its largest unit and at least a minute.</summary>
    public static string GetTimeStringBySecond(int second)
    {
        if (second < 61)
            return Fill(Language.MINUTE_AGO, 1);
        var (days, hours, minutes, _) = ToDate(second);
        return days != 0 ? Fill(Language.DAY_AGO, days)
            : hours != 0 ? Fill(Language.HOUR_AGO, hours)
            : Fill(Language.MINUTE_AGO, minutes);
    }

    /// <summary>The date of a Unix time in the servers' time zone, UTC+8.</summary>
    public static string timeSpanToYear(int timeSpan) =>
        DateTime
            .UnixEpoch.AddHours(8)
            .AddSeconds(timeSpan)
            .ToString("yyyy.MM.dd", CultureInfo.InvariantCulture);

    public static TimeDate ToDate(int time) =>
        new(
            time / DaySeconds,
            time % DaySeconds / HourSeconds,
            time % HourSeconds / MinuteSeconds,
            time % MinuteSeconds
        );

    /// <summary>Minutes and seconds, such as 01:05; the minutes go on beyond an hour.</summary>
    public static string SecondToCountDown(int secondValue) =>
        $"{Padded(secondValue / MinuteSeconds)}:{Padded(secondValue % MinuteSeconds)}";

    public static DateTime ConvertToDateTime(string? timeFormat) =>
        string.IsNullOrEmpty(timeFormat)
            ? default
            : DateTime.Parse(timeFormat, CultureInfo.InvariantCulture);

    public static DateTime ConvertToDateTimeByTimeZone(string? timeFormat, int hour) =>
        ConvertToDateTime(timeFormat).AddHours(hour);

    public static bool IsOverTime(DateTime currentTime, DateTime endTime) => currentTime > endTime;

    public static DateTime TimestampToDateTime(long time) => DateTime.UnixEpoch.AddSeconds(time);

    /// <summary>The device's offset from UTC in whole hours.</summary>
    public static int GetDeviceTimeZone() => DateTimeOffset.Now.Offset.Hours;

    public static bool IsInInterval(DateTime startTime, DateTime endTime, DateTime currentTime) =>
        startTime <= currentTime && currentTime <= endTime;

    private static string Padded(int value) =>
        value.ToString(CultureInfo.InvariantCulture).PadLeft(2, '0');

    private static string Fill(int textId, params object[] values) =>
        string.Format(
            CultureInfo.InvariantCulture,
            OrbekCore.Instance.GetLocalization()?.GetString(textId) ?? "",
            values
        );
}

/// <summary>Style numbers that callers pass; all look the same.</summary>
public static class TimeStyle
{
    public const int Style1 = 0;
    public const int Style2 = 1;
    public const int Style3 = 2;
    public const int Style4 = 3;
    public const int Style5 = 4;
}

public enum TimeStyleType
{
    ColonStyle = 0,
    HanziStyle = 1,
    HanziStyle1 = 2,
    DayStyle1 = 3,
}
