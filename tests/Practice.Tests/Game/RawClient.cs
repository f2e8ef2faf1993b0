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
        ReceiveTimeout = 5000,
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

    public bool IsClosed() => Read().Length == 0;

    private byte[] Read()
    {
        var bytes = new byte[4096];
        return bytes[..socket.Receive(bytes)];
    }

    public void Dispose() => socket.Dispose();
}
