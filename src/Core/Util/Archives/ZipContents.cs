using ICSharpCode.SharpZipLib.Zip;

namespace Saltmere.Core.Util;

/// <summary>What a zip archive's own list says, which a reader that goes from entry to entry never sees.</summary>
public static class ZipContents
{
    /// <summary>How many entries there are. Who meets fewer has passed over a damaged one.</summary>
    /// <exception cref="ZipException">The archive has no list, so its end is missing.</exception>
    public static long Count(Stream archive)
    {
        var begin = archive.Position;
        try
        {
            using var list = new ZipFile(archive, leaveOpen: true);
            return list.Count;
        }
        finally
        {
            archive.Position = begin;
        }
    }
}
