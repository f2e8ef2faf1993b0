using Saltmere.Core.Text;

namespace Saltmere.Core.Util;

/// <summary>Whole numbers grouped by thousands, as the player's language does it.</summary>
public static class StringFormat
{
    public static string ToCurrencyFormat(this int number) =>
        number.ToString("N0", Spelling.Player);

    public static string ToCurrencyFormat(this long number) =>
        number.ToString("N0", Spelling.Player);

    public static string ToCurrencyFormat(this float number) =>
        number.ToString("N0", Spelling.Player) is var text && text == "-0" ? "0" : text;
}
