using System.Globalization;

namespace Saltmere.Core.Util;

/// <summary>Amounts in little room: thousands as "K", millions as "M".</summary>
public static class ShortNumber
{
    public static string Short(float num)
    {
        var digits = Math.Abs(Math.Floor((double)num)).ToString("F0", CultureInfo.InvariantCulture);
        return digits.Length switch
        {
            <= 4 => Grouped(num),
            <= 7 => Grouped(MathF.Truncate(num / 1000)) + "K",
            _ => Grouped(MathF.Truncate(num / 1000000)) + "M",
        };
    }

    /// <summary>Red when the amount is above its limit.</summary>
    public static string ShortWithColor(long num, long maxNum) =>
        num > maxNum ? StringColor.GetStringColor(Short(num), StringColorType.Red) : Short(num);

    private static string Grouped(float number) =>
        number.ToString("n0", CultureInfo.InvariantCulture) is var text && text == "-0"
            ? "0"
            : text;
}
