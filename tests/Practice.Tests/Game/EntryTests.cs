/*
 * Plays the server by hand to check what the client sends and how it takes each answer. The client
 * connects to a raw server, Answer brings it past the registration and sends one packet, and the
 * test then reads the client's next packet or runs frames until a refusal or an error is heard.
 * Reading takes the client along because its frames have to run meanwhile.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Game.Net;

namespace Saltmere.Practice.Tests.Game;

/// <summary>The steps of the login, answered as the test wants.</summary>
public sealed class EntryTests : IDisposable
{
    private readonly Client client = new();
    private readonly RawServer server = new();

    [Fact]
    public void The_entry_request_describes_client_and_device()
    {
        client.Connect(server.Port);
        using var socket = server.Accept(client);
        // An empty second argument is sent as game_id "0"; the third becomes orbek_id.
        new ConnectorEntryRequest().Entry("proof", "", "12");
        // Text that is no number throws instead of being sent as 0.
        Assert.Throws<FormatException>(() => new ConnectorEntryRequest().Entry("", "x", ""));
        var packet = RawServer.Read(client, socket);
        var sent = JsonData.Parse(packet.GetOSProtoBase().UnmarshalString());
        Assert.Equal("connector.entryHandler.entry", $"{sent["route"]}");
        var body = sent["data"]!;
        // Compares the names in their order too, so a moved member fails as well as a missing one.
        Assert.Equal(
            "game_id orbek_id systemMemorySize graphicsMemorySize deviceUniqueIdentifier operatingSystem "
                + "processorCount graphicsDeviceType signed_key CLIENT_VERSION_ID client_version_type "
                + "client_version client_version_full client_build_datetime client_patch_version "
                + "game_version_verify target_device_type language application_version device_type",
            string.Join(' ', body.Keys)
        );
        Assert.Equal(
            ("0", "12", "proof"),
            ($"{body["game_id"]}", $"{body["orbek_id"]}", $"{body["signed_key"]}")
        );
        // The member is there and holds null; it isn't left out.
        Assert.True(body["game_version_verify"]!.IsNull);
    }

    [Fact]
    public void The_first_character_logs_in()
    {
        using var socket = Answer(
            2,
            """{"count":2,"arr_character":[{"id":11,"level":3},{"id":12}]}"""
        );
        var packet = RawServer.Read(client, socket);
        Assert.Equal(9, packet.luaOpCode);
        Assert.Equal(
            """{"cid":11,"product_id":0,"line_id":0,"ctime":"","browser_id":0}""",
            packet.GetOSProtoBase().UnmarshalString()
        );
        Assert.Equal(11, Client.Game.heroInfo.role_id);
        // The account, 7 by default, fills the upper half and the character the lower: 7 * 2^32 +
        // 11 = 30064771083.
        Assert.Equal((7L << 32) + 11, Client.Game.heroInfo.GetGcid());
    }

    /// <summary>
    /// The reason carries the error_id and not the character_id; without one it says -1.
    /// </summary>
    [Theory]
    [InlineData(6, """{"character_id":5,"error_id":3}""", "character 3")]
    [InlineData(6, """{"character_id":5}""", "character -1")]
    public void A_refused_character_ends_the_login_with_a_reason(
        int opcode,
        string json,
        string why
    )
    {
        using var socket = Answer(opcode, json);
        client.StepUntil(() => client.Refusals.Count > 0);
        Assert.Equal([why], client.Refusals);
        Assert.False(Client.Game.session!.Connected);
    }

    [Fact]
    public void Errors_outside_of_replies_are_heard()
    {
        var heard = "";
        CommonErrorAction hear = (opcode, id, data) => heard = $"{opcode} {id} {data}";
        // Registered for the ropcode inside the packet, not for 3601, which carries it.
        CommonErrorHandler.Instance.RegisterCommonErrorHdlr(7171, hear);
        using var socket = Answer(3601, """{"ropcode":7171,"err_id":4,"err_params":"{\"a\":1}"}""");
        client.StepUntil(() => heard != "");
        Assert.Equal("""7171 4 {"a":1}""", heard);
        // The handler table is shared, so this one would stay for later tests.
        CommonErrorHandler.Instance.RemoveCommonErrorHdlr(7171, hear);
        // This binary packet has to end in a refusal named "init data".
        socket.Send(RawServer.Binary(20006, 0));
        client.StepUntil(() => client.Refusals.Contains("init data"));
    }

    /// <summary>
    /// Leaves the open socket to the caller, who has to dispose of it.
    /// </summary>
    private System.Net.Sockets.Socket Answer(int opcode, string json)
    {
        client.Connect(server.Port);
        var socket = server.Accept(client);
        socket.Send(RawServer.Register);
        // The client's answer to the registration has to be taken off first, or the test would
        // read it as its next packet.
        Assert.Equal(1, RawServer.Read(client, socket).luaOpCode);
        socket.Send(RawServer.Json(opcode, json));
        return socket;
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }
}
