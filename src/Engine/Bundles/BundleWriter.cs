using System.IO.Compression;

namespace Saltmere.Engine;

/// <summary>
/// Puts assets together into a bundle file: a list of entries, then the data of each, compressed where that
/// saves room.
/// </summary>
public sealed class BundleWriter(string name)
{
    internal const uint Mark = 0x31424D53;

    private readonly List<(BundleEntry Entry, byte[] Data)> entries = [];

    public int Count => entries.Count;

    /// <summary>Adds an asset; one with an owner is a part of that asset and comes with it.</summary>
    public void Add(Asset asset, string owner = "")
    {
        var format = AssetFormat.Of(asset.GetType());
        Add(asset.GetType(), asset.Name, data => format.Write(data, asset), owner);
    }

    /// <summary>Adds an asset whose data the caller writes in the form of its kind.</summary>
    public void Add(Type kind, string asset, Action<BinaryWriter> write, string owner = "")
    {
        using var plain = new MemoryStream();
        using (var writer = new BinaryWriter(plain, System.Text.Encoding.UTF8, leaveOpen: true))
            write(writer);
        var data = Compress(plain.GetBuffer().AsSpan(0, (int)plain.Length));
        entries.Add(
            (
                new BundleEntry(
                    AssetFormat.Of(kind).Name,
                    asset,
                    owner,
                    0,
                    data.Length,
                    (int)plain.Length
                ),
                data
            )
        );
    }

    public byte[] ToBytes()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Mark);
        writer.Write(name);
        writer.Write(entries.Count);
        var offset = 0;
        foreach (var (entry, data) in entries)
        {
            writer.Write(entry.Kind);
            writer.Write(entry.Name);
            writer.Write(entry.Owner);
            writer.Write(offset);
            writer.Write(entry.StoredLength);
            writer.Write(entry.Length);
            offset += data.Length;
        }
        foreach (var (_, data) in entries)
            writer.Write(data);
        return file.ToArray();
    }

    private static byte[] Compress(ReadOnlySpan<byte> plain)
    {
        using var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
            stream.Write(plain);
        return packed.Length < plain.Length ? packed.ToArray() : plain.ToArray();
    }
}

/// <summary>What a bundle's list says of an asset; the offset counts from the end of the list.</summary>
internal readonly record struct BundleEntry(
    string Kind,
    string Name,
    string Owner,
    int Offset,
    int StoredLength,
    int Length
);
