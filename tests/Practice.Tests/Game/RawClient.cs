using System.Net;
using System.Net.Sockets;
using System.Text;
using Saltmere.Core.Net;

namespace Saltmere.Practice.Tests.Game;

/// <summary>A client that sends exactly the bytes that a test wants.</summary>
public sealed class RawClient : IDisposable
{
    private readonly Socket socket = new(SocketType.Stream, ProtocolType.Tcp)
    {
        ReceiveTimeout = 60_000,
        NoDelay = true,
    };

    public RawClient(int port) => socket.Connect(IPAddress.Loopback, port);

    public void Send(ReadOnlySpan<byte> bytes) => socket.Send(bytes);

    /// <summary>Registers, in as many sends as wanted, and reads the server's consent.</summary>
    public void Register(int account, int player, string key, int pieces = 1)
    {
        var body = new OctetsStream().MarshalInt(1).MarshalInt(account).MarshalInt(player);
        foreach (
            var piece in RawServer
                .Binary(20001, 0, body.MarshalString(key).Data.GetBytes())
                .Chunk(100 / pieces)
        )
            Send(piece);
        Assert.Equal(0, Read()[21]);
    }

    public string ReadText() => Encoding.UTF8.GetString(Read());

    public bool IsClosed()
    {
        try
        {
            return Read().Length == 0;
        }
        catch (SocketException failure)
        {
            return failure.SocketErrorCode == SocketError.ConnectionReset;
        }
    }

    /// <summary>The next packet with its head; nothing when the server has closed the connection.</summary>
    private byte[] Read()
    {
        var head = Read(PKG_HEAD.PKG_HDR_SIZE);
        return head.Length == 0
            ? head
            : [.. head, .. Read(BitConverter.ToInt32(head) - head.Length)];
    }

    private byte[] Read(int count)
    {
        var bytes = new byte[count];
        for (var at = 0; at < count; )
        {
            var read = socket.Receive(bytes, at, count - at, SocketFlags.None);
            if (read == 0)
                return [];
            at += read;
        }
        return bytes;
    }

    public void Dispose() => socket.Dispose();
}
