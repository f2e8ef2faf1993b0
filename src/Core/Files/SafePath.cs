namespace Saltmere.Core.Files;

/// <summary>Places names that come from lists, packs, archives and servers, and keeps them inside a folder.</summary>
public static class SafePath
{
    /// <summary>
    /// The full path of a name below a folder; null when the name is absolute, has a part of two dots, or
    /// passes through a link.
    /// </summary>
    public static string? Place(string folder, string? name)
    {
        var shortPath = name?.Replace('\\', '/');
        if (string.IsNullOrEmpty(shortPath) || Path.IsPathRooted(shortPath) || HasDrive(shortPath))
            return null;
        var parts = shortPath.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0 || parts.Contains("..") || shortPath.Contains('\0'))
            return null;
        var path = Path.GetFullPath(folder);
        foreach (var part in parts)
        {
            path = Path.Combine(path, part);
            if (new FileInfo(path).LinkTarget != null)
                return null;
        }
        return path;
    }

    private static bool HasDrive(string path) =>
        path.Length > 1 && path[1] == ':' && char.IsAsciiLetter(path[0]);
}
