/*
 * Sends one framed packet over a loopback socket and checks that its content arrives in the
 * hot-fix script state and in the main one, for each of the method bytes 0, 2, 3, 5 and 6. Encode
 * builds the body, Packet frames it, and the session hands it on while the test pumps ProcessLoop
 * from the game's steps. A second test skips the network and feeds two clashing schemas straight
 * to XProto. The script callbacks sit in shared instances, so they are cleared after each test.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using MessagePack;
using Saltmere.Core.Net;
using Saltmere.Game.Lua;

namespace Saltmere.Game.Tests.Lua;

/// <summary>Script messages on their whole way: from a server's bytes through the link to both script states.</summary>
public sealed class ScriptMessageTests : IDisposable
{
    /// <summary>
    /// Methods 0, 3 and 6 are made from this text, while methods 2 and 5 carry the same two values
    /// as Protobuf bytes written out in Encode, so a change here needs a change there.
    /// </summary>
    private const string Json = """{"server_time":1700000000,"timezone":8}""";

    private readonly ScriptGame game = new();
    private readonly TcpListener server = new(IPAddress.Loopback, 0);
    private readonly Session session = new();

    public void Dispose()
    {
        session.Close();
        server.Dispose();
        LUA_CB_MGR.Instance.cb_OnMsgReceived = null;
        HOTLUA_CB_MGR.Instance.cb_HotLuaOnMsgReceived = null;
        game.Dispose();
    }

    [Theory]
    [InlineData(0, Json)]
    [InlineData(2, "")]
    [InlineData(3, "")]
    [InlineData(
        5,
        """{"server_time":1700000000,"timezone":8,"ping_interval":0,"rsp_code_id":0,"ntime_str":""}"""
    )]
    [InlineData(6, Json)]
    public void Every_encoding_reaches_both_states(byte method, string hotFixText)
    {
        game.PutContent("scripts", "xproto");
        // The function writes the global seen, which stays null until a message arrives; the wait
        // below ends on just that.
        game.Put(
            "hotlua_scripts/a.lua",
            "function hotlua_OnMsgReceived(method, opcode, body, text) seen = opcode .. text .. body.Data.Count end"
        );
        game.Release();
        LuaMgr.Instance.InitLuaMgr();
        ScriptLogicBase.Instance.OnAppInit(null!, null!);
        game.LoadHotFixes();

        var body = Encode(method);
        server.Start();
        session.Connect(
            "127.0.0.1",
            ((IPEndPoint)server.LocalEndpoint).Port,
            1024,
            1024,
            1024,
            1024,
            new Silent()
        );
        using var peer = server.AcceptTcpClient();
        peer.GetStream().Write(Packet(602, method, body));
        game.App.StepUntil(() =>
        {
            // Received packets are worked off only when the session is pumped, so this must run in
            // each step of the wait.
            session.ProcessLoop(0);
            return game.HotFix("seen") != null;
        });
        // The count is that of the bare body, without the length that Packet puts in front for
        // methods 0 and 6. Method 2, for example, gives no text and 8 bytes, hence "6028".
        Assert.Equal($"602{hotFixText}{body.Length}", game.HotFix("seen"));
        Assert.Equal(1700000000L, LuaMgr.Instance.GetGlobal("server_data.time"));
    }

    [Fact]
    public void Two_schemas_of_one_message_are_told_and_the_first_stays()
    {
        const string first =
            "syntax = 'proto3'; enum Opcode { None = 0; Wind = 7; } message Wind { int32 force = 1; }";
        XProto.XProto_LoadBegin();
        XProto.XProto_LoadBuffer(first, "a.proto");
        XProto.XProto_LoadBuffer("syntax = 'proto3'; message Wind { int32 knots = 1; }", "b.proto");
        Assert.Equal(-1, XProto.XProto_LoadEnd());
        Assert.Contains("a.proto and b.proto", Assert.Single(game.App.Core.Errors));
        // The bytes 8, 5 are field 1 as a varint with the value 5. The name force shows that the
        // schema from a.proto is still in use; the one from b.proto would say knots.
        Assert.Equal("{\"force\":5}", XProto.ToJson(7, [8, 5]));
    }

    private static byte[] Encode(byte method)
    {
        switch (method)
        {
            case 2 or 5:
                // Field 1 is the varint 1700000000 in the five bytes after 0x08, and field 2 is 8
                // after the tag 0x10.
                return [0x08, 0x80, 0xE2, 0xCF, 0xAA, 0x06, 0x10, 8];
            case 3:
                var packed = new MemoryStream();
                // The zip stream writes its last block and trailer when it is disposed, so the
                // bytes may be taken only after this block.
                using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
                    zip.Write(Encoding.UTF8.GetBytes(Json));
                return packed.ToArray();
            case 6:
                return MessagePackSerializer.ConvertFromJson(Json);
            default:
                return Encoding.UTF8.GetBytes(Json);
        }
    }

    private static byte[] Packet(short opcode, byte method, byte[] body)
    {
        // These two methods carry the body's own length in four bytes before it, and the packet's
        // length below must count them too.
        if (method is 0 or 6)
            body = [.. BitConverter.GetBytes(body.Length), .. body];
        var packet = new byte[PKG_HEAD.PKG_HDR_SIZE + body.Length];
        // Total length at 0, the number 20000 at 4, the opcode at 6 and the method at 8, then the
        // body after the header. The total includes the header.
        BinaryPrimitives.WriteInt32LittleEndian(packet, packet.Length);
        BinaryPrimitives.WriteInt16LittleEndian(packet.AsSpan(4), 20000);
        BinaryPrimitives.WriteInt16LittleEndian(packet.AsSpan(6), opcode);
        packet[8] = method;
        body.CopyTo(packet, PKG_HEAD.PKG_HDR_SIZE);
        return packet;
    }

    private sealed class Silent : ICallback
    {
        public void OnConnected(Link link) { }

        public void OnAbort(Link link) { }

        public void OnNotConnectYet(Link link) { }
    }
}
