/*
 * Reads the list at the head of a bundle file and hands out a reader for the data of each entry.
 * The constructor checks every entry's range against the file, so Open can slice the bytes without
 * checking again; unpacking waits until an asset is asked for. Bundle.OpenLater runs the
 * constructor on a worker thread, so it should touch nothing but its own bytes.
 */
using System.IO.Compression;

namespace Saltmere.Engine;

/// <summary>The list and the bytes of a bundle file, checked when it is read.</summary>
internal sealed class BundleData
{
    private readonly byte[] bytes;
    private readonly int start;

    /// <summary>Throws <see cref="InvalidDataException"/> for anything that is no whole bundle.</summary>
    public BundleData(byte[] bytes)
    {
        // The array is kept, not copied, and later readers look straight into it, so it must not
        // change afterwards.
        this.bytes = bytes;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        try
        {
            if (reader.ReadUInt32() != BundleWriter.Mark)
                throw new InvalidDataException("it is no bundle");
            Name = reader.ReadString();
            var count = reader.ReadInt32();
            // An entry takes at least 15 bytes, three string lengths and three numbers, so a
            // higher count can't be true. Checking first avoids a huge array for a damaged count.
            if (count < 0 || count > bytes.Length)
                throw new InvalidDataException("its list is damaged");
            Entries = new BundleEntry[count];
            for (var i = 0; i < count; i++)
                Entries[i] = new BundleEntry(
                    string.Intern(reader.ReadString()),
                    reader.ReadString(),
                    reader.ReadString(),
                    reader.ReadInt32(),
                    reader.ReadInt32(),
                    reader.ReadInt32()
                );
        }
        catch (EndOfStreamException)
        {
            throw new InvalidDataException("it ends too early");
        }
        // Offsets count from here, the end of the list. With start 100, offset 20 and stored
        // length 50, the file needs at least 170 bytes; the sum is made as a long so that it can't
        // overflow.
        start = (int)reader.BaseStream.Position;
        foreach (var entry in Entries)
            if (
                entry.Offset < 0
                || entry.StoredLength < 0
                || entry.Length < entry.StoredLength
                || (long)start + entry.Offset + entry.StoredLength > bytes.Length
            )
                throw new InvalidDataException($"{entry.Name} lies outside of it");
    }

    public string Name { get; }

    public BundleEntry[] Entries { get; }

    public BinaryReader Open(BundleEntry entry)
    {
        // Equal lengths are the only sign that data is stored plain, as BundleWriter keeps the
        // packed form only when it is smaller.
        var stored = new MemoryStream(bytes, start + entry.Offset, entry.StoredLength, false);
        if (entry.StoredLength == entry.Length)
            return new BinaryReader(stored);
        // The length is the file's own claim, and nothing packs better than this.
        if (entry.Length > entry.StoredLength * 1032L)
            throw new InvalidDataException("its length is wrong");
        var plain = GC.AllocateUninitializedArray<byte>(entry.Length);
        // The array starts with arbitrary contents, so it must be filled completely. For a length
        // of 100, data that unpacks to 99 bytes fails the first test and 101 the second.
        using var unpacking = new ZLibStream(stored, CompressionMode.Decompress);
        if (
            unpacking.ReadAtLeast(plain, plain.Length, false) < plain.Length
            || unpacking.ReadByte() >= 0
        )
            throw new InvalidDataException("its length is wrong");
        return new BinaryReader(new MemoryStream(plain, 0, plain.Length, false, true));
    }
}
