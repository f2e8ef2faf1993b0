/*
 * Packs typed values into a byte buffer and takes typed values out of it from a moving position.
 * Writers add at the end of Data, return the stream so that calls can be chained, and leave
 * Position alone. Typed readers go through Take, which checks the length and moves Position on.
 * Nothing in the buffer tells a value's type or name, so reader and writer must agree on the order
 * of the fields.
 */
using System.Buffers.Binary;
using System.Text;

namespace Saltmere.Core.Net;

/// <summary>A read met fewer bytes than it needs.</summary>
public sealed class MarshalException : Exception;

/// <summary>For scripts that code bodies of their own.</summary>
public sealed class CodecException : Exception
{
    public CodecException(Exception inner)
        : base("", inner) { }

    public CodecException(string message)
        : base(message) { }

    public CodecException(string message, Exception inner)
        : base(message, inner) { }
}

/// <summary>
/// Typed values behind each other in a buffer: writes append, reads go on from a position. uint16 and floats are
/// written most significant byte first but read least significant byte first, as the peers expect.
/// </summary>
public sealed class OctetsStream
{
    public Octets Data;
    public int Position;

    public OctetsStream() => Data = new Octets();

    public OctetsStream(int size) => Data = new Octets(size);

    public OctetsStream(Octets data) => Data = data;

    public int Remaining => Data.Count - Position;

    public bool Eos => Position == Data.Count;

    /// <summary>The bytes not yet read.</summary>
    public ReadOnlySpan<byte> Unread => Data.ByteArray.AsSpan(Position, Remaining);

    /// <summary>
    /// A len below 1 adds nothing, and then neither b nor pos is looked at.
    /// </summary>
    public OctetsStream Append(byte[] b, int pos, int len)
    {
        if (len >= 1)
            Data.Append(b, pos, len);
        return this;
    }

    /// <summary>Drops the first bytes and reads from the start again.</summary>
    public void CompactBuf(int n)
    {
        // Position goes to 0 whatever it was, so n should be the count already read. With Position
        // at 6, CompactBuf(6) goes on at the next unread byte, while CompactBuf(4) would read two
        // bytes again.
        Data.Erase(0, n);
        Position = 0;
    }

    public void ResetDS()
    {
        Data.Count = 0;
        Position = 0;
    }

    /// <summary>
    /// The mark is an index into Data: Rollback with it repeats the reads since then, but bytes
    /// written meanwhile stay, and CompactBuf makes it point elsewhere.
    /// </summary>
    public int Begin() => Position;

    public void Rollback(int mark) => Position = mark;

    public void SetUnmarshalPos(int pos) => Position = pos;

    public OctetsStream MarshalBool(bool x) => MarshalByte(x ? (byte)1 : (byte)0);

    public OctetsStream MarshalByte(byte x)
    {
        Data.Append(x);
        return this;
    }

    public OctetsStream MarshalSbyte(sbyte x) => MarshalByte((byte)x);

    public OctetsStream MarshalShort(short x)
    {
        BinaryPrimitives.WriteInt16LittleEndian(Room(2), x);
        return this;
    }

    /// <summary>
    /// 258 goes out as the bytes 1, 2; UnmarshalUshort would read these as 513, so a value doesn't
    /// survive a round trip through this class.
    /// </summary>
    public OctetsStream MarshalUshort(ushort x)
    {
        BinaryPrimitives.WriteUInt16BigEndian(Room(2), x);
        return this;
    }

    public OctetsStream MarshalInt(int x)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Room(4), x);
        return this;
    }

    public OctetsStream MarshalUint(uint x) => MarshalInt((int)x);

    public OctetsStream MarshalLong(long x)
    {
        BinaryPrimitives.WriteInt64LittleEndian(Room(8), x);
        return this;
    }

    public OctetsStream MarshalUlong(ulong x) => MarshalLong((long)x);

    public OctetsStream MarshalFloat(float x)
    {
        BinaryPrimitives.WriteSingleBigEndian(Room(4), x);
        return this;
    }

    public OctetsStream MarshalDouble(double x)
    {
        BinaryPrimitives.WriteDoubleBigEndian(Room(8), x);
        return this;
    }

    public OctetsStream MarshalSize(int x) => MarshalInt(x);

    public OctetsStream MarshalOctets(Octets o)
    {
        MarshalSize(o.Count);
        Data.Append(o);
        return this;
    }

    public OctetsStream MarshalSizeBytes(byte[] b) => MarshalSize(b.Length).MarshalBytes(b);

    public OctetsStream MarshalBytes(byte[] b)
    {
        Data.Append(b);
        return this;
    }

    /// <summary>
    /// The size in front counts UTF-8 bytes, not characters: "é" is written as 2, 0, 0, 0 and then
    /// its two bytes.
    /// </summary>
    public OctetsStream MarshalString(string s)
    {
        var count = Encoding.UTF8.GetByteCount(s);
        MarshalSize(count);
        Encoding.UTF8.GetBytes(s, Room(count));
        return this;
    }

    /// <summary>
    /// A byte other than 1 reads as false, 2 included.
    /// </summary>
    public bool UnmarshalBool() => UnmarshalByte() == 1;

    public byte UnmarshalByte() => Take(1)[0];

    public sbyte UnmarshalSbyte() => (sbyte)UnmarshalByte();

    public short UnmarshalShort() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));

    public ushort UnmarshalUshort() => BinaryPrimitives.ReadUInt16LittleEndian(Take(2));

    public int UnmarshalInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public uint UnmarshalUint() => (uint)UnmarshalInt();

    public long UnmarshalLong() => BinaryPrimitives.ReadInt64LittleEndian(Take(8));

    public ulong UnmarshalUlong() => (ulong)UnmarshalLong();

    public float UnmarshalFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public double UnmarshalDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    public int UnmarshalSize() => UnmarshalInt();

    public Octets UnmarshalOctets() => new(UnmarshalSizeBytes());

    /// <summary>
    /// The size comes from the data; Take refuses a negative or too large one. Position then
    /// already stands behind the four size bytes, so a caller who wants to retry needs a mark from
    /// before.
    /// </summary>
    public byte[] UnmarshalSizeBytes() => UnmarshalBytes(UnmarshalSize());

    public byte[] UnmarshalBytes(int n) => Take(n).ToArray();

    public string UnmarshalString() => Encoding.UTF8.GetString(Take(UnmarshalSize()));

    /// <summary>
    /// Lengthens the data by count and answers the new end for the caller to fill: with 10 bytes
    /// present, Room(4) makes the count 14 and answers bytes 10 to 13. The span is taken after
    /// Reserve, which may have to provide a larger array.
    /// </summary>
    private Span<byte> Room(int count)
    {
        Data.Reserve(Data.Count + count);
        Data.Count += count;
        return Data.ByteArray.AsSpan(Data.Count - count, count);
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        // Checked before Position moves, so a failed read leaves it in place. Without the test for
        // negative counts, -1 would pass and move Position back.
        if (count < 0 || count > Remaining)
            throw new MarshalException();
        Position += count;
        return Data.ByteArray.AsSpan(Position - count, count);
    }
}
