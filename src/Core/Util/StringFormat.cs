using System.Globalization;

namespace Saltmere.Core.Util;

/// <summary>Whole numbers grouped by thousands.</summary>
public static class StringFormat
{
    public static string ToCurrencyFormat(int number) =>
        number.ToString("N0", CultureInfo.InvariantCulture);

    public static string ToCurrencyFormat(float number) =>
        number.ToString("N0", CultureInfo.InvariantCulture);
}
