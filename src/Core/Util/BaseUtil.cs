using System.Globalization;

namespace Saltmere.Core.Util;

/// <summary>The engine's version, and dates as one number.</summary>
public sealed class BaseUtil
{
    private BaseUtil() { }

    public static BaseUtil Instance { get; } = new();

    public int VersionMajor { get; private set; }

    public int VersionMinor1 { get; private set; }

    /// <summary>The calendar date and time in 19 digits: year, two zeros, MMddHHmmssfff.</summary>
    public static long DataTimeToLong(DateTime dt) =>
        (
            ((((dt.Year * 10000L + dt.Month) * 100 + dt.Day) * 100 + dt.Hour) * 100 + dt.Minute)
                * 100
            + dt.Second
        ) * 1000
        + dt.Millisecond;

    public int GetQuillonVersionMajor()
    {
        InitQuillonVersion(CUtil.GetQuillonVersion());
        return VersionMajor;
    }

    public int GetVersionMinor1()
    {
        InitQuillonVersion(CUtil.GetQuillonVersion());
        return VersionMinor1;
    }

    internal void InitQuillonVersion(string version)
    {
        if (VersionMajor != 0)
            return;
        var parts = version.Split('.');
        VersionMajor = int.Parse(parts[0], CultureInfo.InvariantCulture);
        if (parts.Length > 1)
            VersionMinor1 = int.Parse(parts[1], CultureInfo.InvariantCulture);
    }
}
