using System.Net;
using System.Net.Sockets;
using Saltmere.Core.Net;

namespace Saltmere.Practice.Tests.Game;

/// <summary>A server that sends exactly the bytes that a test wants.</summary>
public sealed class RawServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public RawServer() => listener.Start();

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public static byte[] Register { get; } = Binary(20101, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0);

    /// <summary>Waits for the next connection and for the client's first message.</summary>
    public Socket Accept(Client client)
    {
        var accepted = listener.AcceptSocketAsync();
        client.StepUntil(() => accepted.IsCompleted);
        var socket = accepted.Result;
        socket.NoDelay = true;
        Assert.Equal(20001, Read(client, socket).opCode);
        return socket;
    }

    /// <summary>The next packet that the client sends.</summary>
    public static PKG_HEAD Read(Client client, Socket socket)
    {
        var head = new PKG_HEAD();
        head.Read(Read(client, socket, PKG_HEAD.PKG_HDR_SIZE));
        var body = Read(client, socket, head.msgSize - PKG_HEAD.PKG_HDR_SIZE);
        head.GetOSProtoBase().MarshalBytes(body);
        return head;
    }

    private static byte[] Read(Client client, Socket socket, int count)
    {
        var bytes = new byte[count];
        for (var at = 0; at < count; )
        {
            client.StepUntil(() => socket.Available > 0);
            at += socket.Receive(bytes, at, count - at, SocketFlags.None);
        }
        return bytes;
    }

    public static byte[] Json(int luaOpCode, string json) =>
        Packet(20000, luaOpCode, 0, new OctetsStream().MarshalString(json).Data.GetBytes());

    public static byte[] Binary(int opCode, int luaOpCode, params byte[] body) =>
        Packet(opCode, luaOpCode, 1, body);

    private static byte[] Packet(int opCode, int luaOpCode, byte method, byte[] body)
    {
        var head = new PKG_HEAD
        {
            msgSize = PKG_HEAD.PKG_HDR_SIZE + body.Length,
            opCode = (short)opCode,
            luaOpCode = (short)luaOpCode,
            byEncodeMethod = method,
        };
        head.packTo();
        return head.GetOSProtoBase().MarshalBytes(body).Data.GetBytes();
    }

    public void Dispose() => listener.Stop();
}
