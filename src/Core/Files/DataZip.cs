using System.Buffers.Binary;
using System.IO.Compression;
using ICSharpCode.SharpZipLib;
using ICSharpCode.SharpZipLib.GZip;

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

    /// <exception cref="InvalidDataException">The bytes are no gzip, or not all of it.</exception>
    public static byte[] Unzip(byte[] bytes)
    {
        using var target = new MemoryStream();
        Unzip(new MemoryStream(bytes), target);
        return target.ToArray();
    }

    /// <exception cref="InvalidDataException">The file is no gzip, or not all of it.</exception>
    public static bool UnzipFile(string src, string dest)
    {
        using var source = File.OpenRead(src);
        using var target = File.Create(dest);
        Unzip(source, target);
        return true;
    }

    /// <summary>The library takes the first part of a file for the whole, so the length at its end is held against it.</summary>
    private static void Unzip(Stream source, Stream target)
    {
        using (var unzipped = new GZipStream(source, CompressionMode.Decompress, leaveOpen: true))
            unzipped.CopyTo(target);
        Span<byte> length = stackalloc byte[sizeof(uint)];
        source.Position = Math.Max(0, source.Length - length.Length);
        source.ReadAtLeast(length, length.Length, throwOnEndOfStream: false);
        if (BinaryPrimitives.ReadUInt32LittleEndian(length) == (uint)target.Length)
            return;
        // Several in one file have a length each; a slower reader tells them from a part of one.
        try
        {
            source.Position = 0;
            using var whole = new GZipInputStream(source) { IsStreamOwner = false };
            whole.CopyTo(Stream.Null);
        }
        catch (Exception failure) when (failure is SharpZipBaseException or EndOfStreamException)
        {
            throw new InvalidDataException("The gzip isn't complete", failure);
        }
    }
}
