using System.Buffers.Binary;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Net;

/// <summary>A received packet: its head and its body without the body's own byte count.</summary>
public sealed class PkgInfo(PKG_HEAD pkg, OctetsStream os)
{
    public readonly PKG_HEAD pkg = pkg;
    public readonly OctetsStream os = os;
}

/// <summary>Cuts the byte stream of a connection into packets.</summary>
public static class PacketCutter
{
    /// <summary>No peer sends a packet of this size; a greater length means that the stream is broken.</summary>
    public const int HardLimit = 16 * 1024 * 1024;

    /// <summary>
    /// Takes all whole packets from the start of the unread bytes; answers the bytes that they took up.
    /// </summary>
    /// <param name="take">Gets each packet; answers whether to go on.</param>
    /// <exception cref="InvalidDataException">A length that no packet can have.</exception>
    public static int Cut(ReadOnlySpan<byte> unread, Func<PkgInfo, bool> take)
    {
        var at = 0;
        while (unread.Length - at >= PKG_HEAD.PKG_HDR_SIZE)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(unread[at..]);
            if (length < PKG_HEAD.PKG_HDR_SIZE || length > HardLimit)
                throw new InvalidDataException($"A packet can't have {length} bytes");
            if (unread.Length - at < length)
                break;
            var packet = unread.Slice(at, length);
            at += length;
            if (!take(Read(packet)))
                break;
        }
        return at;
    }

    private static PkgInfo Read(ReadOnlySpan<byte> packet)
    {
        var head = new PKG_HEAD();
        head.Read(packet);
        // Texts begin with their own count, which the packet's length makes superfluous.
        var hasCount =
            head.byEncodeMethod
            is (byte)ENCODE_METHOD.ENCODE_JSON
                or (byte)ENCODE_METHOD.ENCODE_TABLE2BIN;
        var start = PKG_HEAD.PKG_HDR_SIZE + (hasCount ? 4 : 0);
        var body = start < packet.Length ? packet[start..].ToArray() : [];
        return new PkgInfo(head, new OctetsStream(Octets.Wrap(body)));
    }
}
