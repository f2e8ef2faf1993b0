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
            <= 4 => num.ToCurrencyFormat(),
            <= 7 => MathF.Truncate(num / 1000).ToCurrencyFormat() + "K",
            _ => MathF.Truncate(num / 1000000).ToCurrencyFormat() + "M",
        };
    }

    /// <summary>Red when the amount is above its limit.</summary>
    public static string ShortWithColor(long num, long maxNum) =>
        num > maxNum ? StringColor.GetStringColor(Short(num), StringColorType.Red) : Short(num);
}
