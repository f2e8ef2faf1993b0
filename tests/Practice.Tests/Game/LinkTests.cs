using System.Net.Sockets;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What the client makes of a server that misbehaves, byte by byte.</summary>
public sealed class LinkTests : IDisposable
{
    /// <summary>Goes on from test to test, as the one game client's next ping does.</summary>
    private static float now = 1000000;

    private readonly Client client = new();
    private readonly RawServer server = new();
    private readonly List<string> pushes = [];

    public LinkTests() =>
        Client.Requests.On("onTest", push => pushes.Add(push!["text"]!.ToString()));

    private Socket Connect()
    {
        client.Connect(server.Port);
        return server.Accept(client);
    }

    private static byte[] Push(string text) =>
        RawServer.Json(7172, $$"""{"msgtype":3,"route":"onTest","text":"{{text}}"}""");

    [Fact]
    public void Packets_torn_anywhere_arrive_whole_and_in_order()
    {
        using var socket = Connect();
        byte[] all = [.. RawServer.Register, .. Push("one"), .. Push("zwölf"), .. Push("three")];
        for (var at = 0; at < all.Length; at += 7)
        {
            socket.Send(all.AsSpan(at, Math.Min(7, all.Length - at)));
            client.Step();
        }
        client.StepUntil(() => pushes.Count == 3);
        Assert.Equal(["one", "zwölf", "three"], pushes);
        Assert.Equal(1, RawServer.Read(client, socket).luaOpCode);
    }

    [Fact]
    public void A_dumped_packet_shows_no_secret()
    {
        GameSettingCommon.Instance.bEnableTracePkg = true;
        Client.Game.AddOpCodeToDumpBin(7172);
        using var socket = Connect();
        socket.Send(
            RawServer.Json(
                7172,
                """{"msgtype":3,"route":"onTest","text":"one","token":"zzzzzzzzzzzzzzzzzzzz"}"""
            )
        );
        client.StepUntil(() => pushes.Count == 1);
        var lines = client.App.Core.Lines;
        Assert.Contains(lines, line => line.Contains(" dumpHex[0] "));
        Assert.DoesNotContain(lines, line => line.Contains(" 7A 7A ") || line.Contains("zz"));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void An_impossible_length_closes_the_link_after_what_came_before_it(int length)
    {
        using var socket = Connect();
        var broken = Push("never");
        BitConverter.TryWriteBytes(broken, length);
        socket.Send([.. Push("before"), .. broken]);
        client.StepUntil(() => client.Told.Contains("aborted"));
        Assert.Equal(["before"], pushes);
        Assert.Equal(["connected", "aborted"], client.Told);
        Assert.False(Client.Game.session!.Connected);
        Assert.Equal(0, socket.Receive(new byte[10]));
    }

    [Fact]
    public void A_server_that_speaks_and_hangs_up_is_heard_to_the_end()
    {
        using (var socket = Connect())
            socket.Send([.. Push("last"), .. Push("words")]);
        client.StepUntil(() => client.Told.Contains("aborted"));
        Assert.Equal(["last", "words"], pushes);
        Client.Game.session!.SendPkgLuaCode(7247, null);
        Assert.Equal(["connected", "aborted", "not connected"], client.Told);
    }

    [Fact]
    public void Much_sent_at_once_waits_for_a_slow_server_and_keeps_its_order()
    {
        using var socket = Connect();
        const int count = 200;
        for (var i = 1; i <= count; i++)
            Client.Game.session!.Link!.SendTxt(i, new string((char)('a' + i % 26), 50000 + i));
        for (var i = 1; i <= count; i++)
        {
            var packet = RawServer.Read(client, socket);
            Assert.Equal(i, packet.luaOpCode);
            var text = packet.GetOSProtoBase().UnmarshalString();
            Assert.Equal(new string((char)('a' + i % 26), 50000 + i), text);
        }
    }

    [Fact]
    public void A_lost_connection_comes_back_by_itself_without_old_bytes_or_an_old_deadline()
    {
        Client.Game.EnableAutoReconnect(true, "test");
        using (var first = Connect())
        {
            Client.Game.iPingEchoExpired = 5;
            first.Send(Push("torn").AsSpan(0, 30));
            client.Step();
        }
        using var second = server.Accept(client);
        Assert.Equal(0, Client.Game.iPingEchoExpired);
        second.Send(Push("whole"));
        client.StepUntil(() => pushes.Count > 0);
        Assert.Equal(["whole"], pushes);
        Assert.DoesNotContain("aborted", client.Told);
    }

    [Fact]
    public void A_missing_echo_ends_the_pings_and_the_login()
    {
        using var socket = Connect();
        socket.Send(RawServer.Register);
        Assert.Equal(1, RawServer.Read(client, socket).luaOpCode);
        var begin = now += 1000;
        Client.Game.Ping(begin);
        Assert.Equal(20102, RawServer.Read(client, socket).opCode);
        Client.Game.Ping(begin + 5);
        socket.Send(RawServer.Binary(20103, 0));
        client.StepUntil(() => Client.Game.iPingEchoExpired == 0);
        Client.Game.Ping(begin + 11);
        Assert.Equal(20102, RawServer.Read(client, socket).opCode);
        Client.Game.Ping(begin + 22);
        Client.Game.Ping(begin + 33);
        Assert.Single(client.App.Calls, "OnPingEchoExpired");
        client.Step();
        Assert.Equal(0, socket.Available);
    }

    [Fact]
    public void A_server_without_a_sub_version_gets_plain_pings_and_owes_no_echo()
    {
        using var socket = Connect();
        socket.Send(RawServer.Binary(20101, 0, 0));
        Assert.Equal(1, RawServer.Read(client, socket).luaOpCode);
        now += 1000;
        for (var i = 0; i < 5; i++)
        {
            Client.Game.Ping(now += 11);
            Assert.Equal(20002, RawServer.Read(client, socket).opCode);
        }
        Assert.DoesNotContain("OnPingEchoExpired", client.App.Calls);
    }

    [Theory]
    [InlineData(20007, new byte[] { 0xE9, 3, 0, 0 }, "OnPlayerKickByGM 1001")]
    [InlineData(20007, new byte[0], "OnPlayerKickByGM 0")]
    [InlineData(20004, new byte[0], "OnPlayerKickMultiLogin")]
    public void A_kick_is_told_once_and_silences_the_link(int opCode, byte[] body, string told)
    {
        using (var socket = Connect())
        {
            socket.Send([.. RawServer.Binary(opCode, 0, body), .. Push("behind")]);
            client.StepUntil(() => client.App.Calls.Contains(told));
            Client.Game.session!.SendPkgLuaCode(7247, null);
        }
        for (var i = 0; i < 20; i++)
            client.Step();
        Assert.True(Client.Game.session!.Link!.IsKicked());
        Assert.Single(client.App.Calls, told);
        Assert.Empty(pushes);
        Assert.Equal(["connected"], client.Told);
    }

    [Fact]
    public void A_failing_handler_or_script_ends_only_its_packet()
    {
        HOTLUA_CB_MGR.Instance.cb_HotLuaOnMsgReceived = (_, _, _, text) =>
            text.Contains("script") ? throw new InvalidOperationException("script") : true;
        try
        {
            using var socket = Connect();
            socket.Send([
                .. RawServer.Json(7172, "no json"),
                .. RawServer.Json(2, """{"count":3,"arr_character":[{"id":1}]}"""),
                .. RawServer.Binary(20000, 7172),
                .. Push("script"),
                .. Push("after"),
            ]);
            client.StepUntil(() => pushes.Count == 2);
            Assert.Equal(["script", "after"], pushes);
            Assert.True(Client.Game.session!.Connected);
        }
        finally
        {
            HOTLUA_CB_MGR.Instance.cb_HotLuaOnMsgReceived = null;
        }
    }

    [Fact]
    public void A_reply_after_the_time_out_comes_too_late()
    {
        using var socket = Connect();
        var outcome = new List<string>();
        Client.Requests.Request(
            "a.b.c",
            null,
            _ => outcome.Add("reply"),
            () => outcome.Add("none")
        );
        var body = RawServer.Read(client, socket).GetOSProtoBase().UnmarshalString();
        var id = JsonData.Parse(body)["id_seq"];
        Assert.Equal($$"""{"msgtype":0,"route":"a.b.c","id_seq":{{id}}}""", body);
        Core.Settings.GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS = -1;
        var watchdog = new Thread(Client.Requests.eventManager.ProcessTimeOut);
        watchdog.Start();
        watchdog.Join();
        client.Step();
        socket.Send([
            .. RawServer.Json(7172, $$"""{"msgtype":2,"id_seq":{{id}},"code":200}"""),
            .. Push("end"),
        ]);
        client.StepUntil(() => pushes.Count == 1);
        Assert.Equal(["none"], outcome);
    }

    [Fact]
    public void Without_a_session_a_request_fails_in_the_next_frame()
    {
        var failures = 0;
        Client.Requests.Request("a.b.c", null, _ => Assert.Fail("reply"), () => failures++);
        Assert.Equal(0, failures);
        client.Step();
        Assert.Equal(1, failures);
    }

    [Fact]
    public void A_server_that_is_not_there_is_told_without_holding_the_frame()
    {
        client.Connect(1);
        client.StepUntil(() => client.Told.Count > 0);
        Assert.Equal(["aborted"], client.Told);
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }
}
