using System.IO.Compression;

namespace Saltmere.Core.Files;

/// <summary>Whole files in gzip form.</summary>
public static class DataZip
{
    // The library writes nothing at all for an empty file, which no reader takes for gzip.
    private static readonly byte[] Empty = Convert.FromHexString(
        "1F8B080000000000000303000000000000000000"
    );

    public static bool ZipFile(string src, string dest)
    {
        using var source = File.OpenRead(src);
        if (source.Length == 0)
        {
            File.WriteAllBytes(dest, Empty);
            return true;
        }
        using var target = new GZipStream(File.Create(dest), CompressionLevel.Optimal);
        source.CopyTo(target);
        return true;
    }

    /// <summary>The same in memory.</summary>
    public static byte[] Zip(byte[] bytes)
    {
        if (bytes.Length == 0)
            return Empty;
        using var target = new MemoryStream();
        using (var zipped = new GZipStream(target, CompressionLevel.Optimal))
            zipped.Write(bytes);
        return target.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are no gzip.</exception>
    public static byte[] Unzip(byte[] bytes)
    {
        using var source = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var target = new MemoryStream();
        source.CopyTo(target);
        return target.ToArray();
    }

    public static bool UnzipFile(string src, string dest)
    {
        using var source = new GZipStream(File.OpenRead(src), CompressionMode.Decompress);
        using var target = File.Create(dest);
        source.CopyTo(target, 4096);
        return true;
    }
}
