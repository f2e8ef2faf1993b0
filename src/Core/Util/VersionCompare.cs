using System.Globalization;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Util;

/// <summary>Compares the client's version with the one that the server wants.</summary>
public static class VersionCompare
{
    /// <summary>Whether the client is older, number by number. Versions of different length count as older.</summary>
    public static bool IsNeedUpgrade(string currentVersion, string? serverVersion)
    {
        DebugHelp.LogApp("VersionCompare IsNeedUpgrade:{0}, {1}", currentVersion, serverVersion);
        if (string.IsNullOrEmpty(serverVersion))
        {
            DebugHelp.LogApp("VersionCompare IsNeedUpgrade serverVersion isEmpty");
            return false;
        }
        var current = currentVersion.Split('.');
        var server = serverVersion.Split('.');
        if (current.Length != server.Length)
        {
            DebugHelp.LogError(
                "IsNeedUpgrade Version error!   current:{0}, server:{1}",
                currentVersion,
                serverVersion
            );
            return true;
        }
        return current.Zip(server, ComparePart).FirstOrDefault(order => order != 0) < 0;
    }

    public static bool IsEqual(string currentVersion, string? serverVersion)
    {
        DebugHelp.LogApp("IsEqual VersionCompare:{0}, {1}", currentVersion, serverVersion);
        if (string.IsNullOrEmpty(serverVersion))
        {
            DebugHelp.LogApp("IsEqual VersionCompare serverVersion isEmpty");
            return false;
        }
        if (currentVersion.Count(c => c == '.') == serverVersion.Count(c => c == '.'))
            return currentVersion == serverVersion;
        DebugHelp.LogError(
            "IsEqual Version error!   current:{0}, server:{1}",
            currentVersion,
            serverVersion
        );
        return false;
    }

    private static int ComparePart(string current, string server) =>
        TryParse(current, out var a) && TryParse(server, out var b)
            ? a.CompareTo(b)
            : string.CompareOrdinal(current, server);

    private static bool TryParse(string part, out long number) =>
        long.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out number);
}
