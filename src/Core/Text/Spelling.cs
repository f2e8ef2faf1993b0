using System.Globalization;

namespace Saltmere.Core.Text;

/// <summary>
/// Writes numbers and dates as the player's language does: 1,468.5 or 1.468,5. Whole numbers are grouped only where the
/// text or its caller asks for it.
/// </summary>
public sealed class Spelling : IFormatProvider, ICustomFormatter
{
    private readonly NumberFormatInfo numbers;
    private readonly string percent;
    private readonly string date;

    /// <summary>Takes the marks of numbers from an example, "1,234.5%".</summary>
    public Spelling(string example, string date)
    {
        numbers = new NumberFormatInfo
        {
            NumberGroupSeparator = example[1..2],
            NumberDecimalSeparator = example[5..6],
        };
        percent = example[7..];
        this.date = date;
    }

    /// <summary>That of the texts which the game has loaded.</summary>
    public static Spelling Player { get; set; } = new("1,234.5%", "d MMM yyyy, HH:mm");

    /// <summary>
    /// Puts values into the places {0}, {1} and so on. Words can follow a number: "{0} {0:day|days}" is 1 day, but 2 days.
    /// </summary>
    public static string Fill(string text, params object?[] values) =>
        string.Format(Player, text, values);

    /// <summary>What stands behind a percentage.</summary>
    public static string PercentMark => Player.percent;

    public static string Percent(int share) => share.ToString("N0", Player) + PercentMark;

    public static string Date(DateTime time) =>
        time.ToString(Player.date, CultureInfo.InvariantCulture);

    public object? GetFormat(Type? formatType) =>
        formatType == typeof(ICustomFormatter) ? this
        : formatType == typeof(NumberFormatInfo) ? numbers
        : null;

    public string Format(string? format, object? arg, IFormatProvider? formatProvider) =>
        arg switch
        {
            _ when format?.Split('|') is [var one, var more] => $"{arg}" == "1" ? one : more,
            IFormattable value => value.ToString(
                !string.IsNullOrEmpty(format) ? format
                    : arg is float or double or decimal ? "#,0.##"
                    : null,
                numbers
            ),
            _ => arg?.ToString() ?? "",
        };
}
