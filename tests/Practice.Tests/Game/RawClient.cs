using System.Net;
using System.Net.Sockets;
using System.Text;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>A client that sends exactly the bytes that a test wants.</summary>
public sealed class RawClient : IDisposable
{
    private readonly Socket socket = new(SocketType.Stream, ProtocolType.Tcp)
    {
        ReceiveTimeout = 60_000,
        NoDelay = true,
    };

    private int asked;

    public RawClient(int port) => socket.Connect(IPAddress.Loopback, port);

    /// <summary>Goes through all steps of the login.</summary>
    public static RawClient Enter(GameServer server, int player, string character = "{}")
    {
        var client = new RawClient(server.Port);
        client.Register(7, player, server.Keys.Issue(7, player));
        client.Send(RawServer.Json(5, character));
        Assert.Contains("character_id", client.ReadText());
        client.Send(RawServer.Json(9, "{}"));
        while (!client.ReadText().Contains("server_time")) { }
        return client;
    }

    /// <summary>Sends a request, and passes over what the server tells ahead of its reply, whose code comes back.</summary>
    public int Ask(string route, params (string Name, JsonData Value)[] data)
    {
        var body = new JsonData();
        foreach (var (name, value) in data)
            body[name] = value;
        var id = ++asked;
        var request = new JsonData
        {
            ["route"] = route,
            ["id_seq"] = id,
            ["data"] = body,
        };
        Send(RawServer.Json((int)luaOpCodesCore.C2M_RPC, request.ToJson()));
        for (; ; )
        {
            JsonData? heard = null;
            Assert.NotEqual(
                0,
                PacketCutter.Cut(
                    Read(),
                    packet =>
                        JsonData.TryParse(Encoding.UTF8.GetString(packet.os.Unread), out heard)
                        || true
                )
            );
            if (JsonUtil.GetInt32(heard, "id_seq", 0) == id)
                return JsonUtil.GetInt32(heard, "code", 0);
        }
    }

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
