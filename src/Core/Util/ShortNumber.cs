using Saltmere.Core.Text;

namespace Saltmere.Core.Util;

/// <summary>Amounts in little room, such as 12K or 12M.</summary>
public static class ShortNumber
{
    public static string Short(float num) => Spelling.Player.Shorten(num);

    /// <summary>Red when the amount is above its limit.</summary>
    public static string ShortWithColor(long num, long maxNum) =>
        num > maxNum ? StringColor.GetStringColor(Short(num), StringColorType.Red) : Short(num);
}
