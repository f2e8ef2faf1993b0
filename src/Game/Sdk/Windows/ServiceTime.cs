using Saltmere.Core.Text;
using Saltmere.Core.Time;

namespace Saltmere.Game.Sdk;

/// <summary>The times in the service's settings; they are in its own zone, UTC−5.</summary>
public static class ServiceTime
{
    private const int HoursToUtc = 5;

    /// <summary>The earliest time of all for an empty text.</summary>
    /// <exception cref="FormatException">The text is no time.</exception>
    public static DateTime ToUtc(string? text) =>
        DateTime.SpecifyKind(
            Timestamp.ConvertToDateTimeByTimeZone(text, HoursToUtc),
            DateTimeKind.Utc
        );

    /// <summary>Puts a begin and an end into the places {0} and {1} of a text, as this device's clock shows them.</summary>
    public static string Fill(string text, string begin, string end) =>
        text.Replace("{0}", Local(begin)).Replace("{1}", Local(end));

    private static string Local(string text) => Spelling.Date(ToUtc(text).ToLocalTime());
}
