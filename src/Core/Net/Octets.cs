/*
 * Keeps bytes in an array of which the first Count are valid, and edits them by copying within it
 * or into a larger one. Methods that add bytes call Reserve for room, copy, and raise Count last;
 * ranges are tested before anything changes. Growing replaces ByteArray, so a reference taken
 * earlier may point to an outdated array. There is no locking here: Link guards its buffers with
 * its own locks.
 */
namespace Saltmere.Core.Net;

/// <summary>A byte buffer that grows by doubling; everything on the wire is built in one.</summary>
public class Octets : IComparable<Octets>
{
    public const int DefaultSize = 128;

    /// <summary>
    /// Starts empty, which makes the first Reserve allocate even for size 0.
    /// </summary>
    public byte[] ByteArray = [];

    /// <summary>The valid bytes from index 0; what lies behind them has no meaning.</summary>
    public int Count;

    public Octets() => Reserve(DefaultSize);

    public Octets(int size) => Reserve(size);

    public Octets(Octets o) => Replace(o);

    public Octets(byte[] b) => Replace(b);

    public Octets(byte[] b, int pos, int len) => Replace(b, pos, len);

    public Octets(Octets o, int pos, int len) => Replace(o, pos, len);

    /// <summary>Takes the array over without copying it.</summary>
    public Octets(byte[] b, int count)
    {
        ByteArray = b;
        Count = count;
    }

    public int Capacity => ByteArray.Length;

    /// <summary>
    /// The free room behind the valid bytes, not the bytes left to read.
    /// </summary>
    public int Remaining => Capacity - Count;

    /// <summary>
    /// Shares the array: writes reach the caller's array too until the buffer has to grow.
    /// </summary>
    public static Octets Wrap(byte[] b, int count) => new(b, count);

    public static Octets Wrap(byte[] b) => new(b, b.Length);

    /// <summary>
    /// Keeps the array, so refilling it needs no new one.
    /// </summary>
    public void Clear() => Count = 0;

    /// <summary>
    /// Doubles from 128 and not from the present length: an array of 200 that needs 201 becomes
    /// 256, one that needs 300 becomes 512.
    /// </summary>
    public void Reserve(int size)
    {
        if (ByteArray.Length != 0 && ByteArray.Length >= size)
            return;
        var grown = new byte[Grow(size, DefaultSize)];
        ByteArray.AsSpan(0, Count).CopyTo(grown);
        ByteArray = grown;
    }

    public void Replace(byte[] src) => Replace(src, 0, Checked(src).Length);

    public void Replace(Octets o) => Replace(o.ByteArray, 0, o.Count);

    public void Replace(Octets o, int pos, int len) => Replace(o.ByteArray, pos, len);

    /// <summary>
    /// The source may be this buffer's own array, since BlockCopy handles overlapping ranges.
    /// </summary>
    public void Replace(byte[] src, int pos, int len)
    {
        CheckRange(src, pos, len);
        Reserve(len);
        Buffer.BlockCopy(src, pos, ByteArray, 0, len);
        Count = len;
    }

    public void Swap(Octets o)
    {
        (ByteArray, o.ByteArray) = (o.ByteArray, ByteArray);
        (Count, o.Count) = (o.Count, Count);
    }

    public void Append(byte b)
    {
        Reserve(Count + 1);
        ByteArray[Count++] = b;
    }

    public void Append(byte[] src) => Append(src, 0, Checked(src).Length);

    public void Append(Octets o) => Append(o.ByteArray, 0, o.Count);

    public void Append(Octets o, int pos, int len) => Append(o.ByteArray, pos, len);

    public void Append(byte[] src, int pos, int len)
    {
        // Returns before the checks, so a null src is accepted when len is 0.
        if (len == 0)
            return;
        CheckRange(src, pos, len);
        Append(src.AsSpan(pos, len));
    }

    /// <summary>
    /// src may lie in this buffer: if Reserve allocates, the span still points to the old array
    /// with its bytes.
    /// </summary>
    public void Append(ReadOnlySpan<byte> src)
    {
        Reserve(Count + src.Length);
        src.CopyTo(ByteArray.AsSpan(Count));
        Count += src.Length;
    }

    public void Insert(int pos, byte[] src) => Insert(pos, src, 0, Checked(src).Length);

    public void Insert(int pos, Octets o) => Insert(pos, o.ByteArray, 0, o.Count);

    public void Insert(int pos, Octets o, int srcPos, int len) =>
        Insert(pos, o.ByteArray, srcPos, len);

    public void Insert(int pos, byte[] src, int srcPos, int len)
    {
        CheckRange(src, srcPos, len);
        if (pos < 0 || pos > Count)
            throw new ArgumentOutOfRangeException(nameof(pos));
        Reserve(Count + len);
        // The tail moves first, or the new bytes would overwrite it. With Count 10, pos 4 and len
        // 3, bytes 4 to 9 go to 7 to 12; a pos equal to Count appends.
        Buffer.BlockCopy(ByteArray, pos, ByteArray, pos + len, Count - pos);
        Buffer.BlockCopy(src, srcPos, ByteArray, pos, len);
        Count += len;
    }

    /// <summary>Removes the bytes from one index up to, not including, another.</summary>
    public void Erase(int from, int to)
    {
        if (from < 0 || from > Count)
            throw new ArgumentOutOfRangeException(nameof(from));
        if (to < 0 || to > Count)
            throw new ArgumentOutOfRangeException(nameof(to));
        if (from > to)
            throw new ArgumentException($"{from} lies behind {to}", nameof(from));
        // Erase(2, 5) on 10 bytes moves bytes 5 to 9 to index 2 and leaves 7; equal indexes remove
        // nothing.
        Buffer.BlockCopy(ByteArray, to, ByteArray, from, Count - to);
        Count -= to - from;
    }

    /// <summary>Removes the first bytes and gives back room that the rest doesn't need.</summary>
    public void EraseAndCompact(int count, int initial)
    {
        if (count < 0 || count > Count)
            throw new ArgumentOutOfRangeException(nameof(count));
        var rest = Count - count;
        // The smallest doubling of initial that holds the rest. Erasing 600 of 700 bytes with
        // initial 128 leaves 100, so a capacity of 1024 shrinks to 128. An array no larger than
        // that is kept and its bytes move to the front.
        var size = Grow(rest, initial);
        var target = Capacity > size ? new byte[size] : ByteArray;
        Buffer.BlockCopy(ByteArray, count, target, 0, rest);
        ByteArray = target;
        Count = rest;
    }

    /// <summary>
    /// A copy, which later changes to the buffer don't reach.
    /// </summary>
    public byte[] GetBytes() => ByteArray.AsSpan(0, Count).ToArray();

    public byte GetByte(int i) => ByteArray[i];

    /// <summary>
    /// Leaves Count as it is, so it changes a byte but doesn't add one.
    /// </summary>
    public void SetByte(int i, byte b) => ByteArray[i] = b;

    /// <summary>
    /// Length decides before content: the single byte 9 sorts before the two bytes 1, 1. For equal
    /// lengths the first differing byte decides.
    /// </summary>
    public virtual int CompareTo(Octets? o)
    {
        ArgumentNullException.ThrowIfNull(o);
        if (Count != o.Count)
            return Count - o.Count;
        for (var i = 0; i < Count; i++)
            if (ByteArray[i] != o.ByteArray[i])
                return ByteArray[i] - o.ByteArray[i];
        return 0;
    }

    /// <summary>
    /// The types must match exactly, so a derived buffer with the same bytes isn't equal; null
    /// gives false.
    /// </summary>
    public override bool Equals(object? o) =>
        o?.GetType() == GetType() && CompareTo((Octets)o) == 0;

    /// <summary>
    /// Covers the valid bytes only, in keeping with Equals: 1, 2 gives 32, then 994. The hash
    /// changes with the content, so a buffer used as a dictionary key must not be edited.
    /// </summary>
    public override int GetHashCode()
    {
        var hash = 1;
        for (var i = 0; i < Count; i++)
            hash = unchecked(31 * hash + ByteArray[i]);
        return hash;
    }

    public string ToHexString() => Convert.ToHexStringLower(ByteArray, 0, Count);

    private static int Grow(int size, int initial)
    {
        // An initial of 0 would stay 0 when doubled, and the loop would never end.
        ArgumentOutOfRangeException.ThrowIfLessThan(initial, 1);
        var grown = initial;
        // Throws OverflowException rather than turning negative; from 128 the largest result is
        // 1073741824.
        while (grown < size)
            grown = checked(grown * 2);
        return grown;
    }

    /// <summary>
    /// Lets callers read Length in the same expression and still get an ArgumentNullException for
    /// null.
    /// </summary>
    private static byte[] Checked(byte[] src)
    {
        ArgumentNullException.ThrowIfNull(src);
        return src;
    }

    private static void CheckRange(byte[] src, int pos, int len)
    {
        ArgumentNullException.ThrowIfNull(src);
        ArgumentOutOfRangeException.ThrowIfNegative(pos);
        ArgumentOutOfRangeException.ThrowIfNegative(len);
        // Added as long, since an int sum such as 2147483647 + 1 could wrap to a negative number
        // and pass. A len of 0 right at the end is allowed.
        if (pos + (long)len > src.Length)
            throw new ArgumentException(
                $"{src.Length} bytes don't hold {len} from {pos}",
                nameof(len)
            );
    }
}
