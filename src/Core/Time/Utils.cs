using System.Globalization;
using Saltmere.Core.Util;

namespace Saltmere.Core.Time;

/// <summary>Time stamps for names of files and lines, and bytes as hex text.</summary>
public static class Utils
{
    public static readonly DateTime DateStart = DateTime.UnixEpoch;

    public static long CurrentTimeMillis() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>The local time as the digits yyyyMMddHHmmssfff.</summary>
    public static long getNowDTLong() =>
        long.Parse(Now("yyyyMMddHHmmssfff"), CultureInfo.InvariantCulture);

    public static string getNowDTString() => Now("yyyyMMdd_HHmmss_fff");

    public static string GetDTString() => CUtil.GetDTString();

    public static string GetDTStringPostfix() => CUtil.GetDTStringPostfix();

    public static string BytesToHexString(byte[] bytes) => Convert.ToHexStringLower(bytes);

    /// <summary>A byte for each pair of digits; other characters and an odd length fail.</summary>
    public static byte[] HexStringToBytes(string str) =>
        str.All(char.IsAsciiHexDigit)
            ? Convert.FromHexString(str)
            : throw new FormatException("The string contains an invalid digit.");

    /// <summary>Doubles a positive start until it is large enough.</summary>
    public static int Roundup(int src, int initial)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(initial);
        var size = initial;
        while (size < src)
            size = checked(size * 2);
        return size;
    }

    private static string Now(string format) =>
        DateTime.Now.ToString(format, CultureInfo.InvariantCulture);
}
