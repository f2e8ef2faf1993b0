/*
 * Runs game scripts through LuaMgr: their load order and reload, the decoding of message bodies,
 * and the calls between C# and Lua. Tests put small scripts or folders of real content into a
 * ScriptGame and release them before LuaMgr loads them. LuaMgr is a static instance, which
 * ScriptGame resets when it is made and disposed, so globals do not pass from one test to the
 * next.
 */
using System.IO.Compression;
using System.Text;
using MessagePack;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Game.DevTools;
using Saltmere.Game.Lua;

namespace Saltmere.Game.Tests.Lua;

public sealed class LuaMgrTests : IDisposable
{
    private readonly ScriptGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Packages_load_in_the_loaders_order_and_only_changes_again()
    {
        game.Put(
            "scripts/zz_last/game_loader.lua",
            "log = (log or '') .. 'L' loadLuaDirs = { 'b', 'a' } reLoadLuaDirs = { 'a' }"
        );
        game.Put("scripts/a/2.lua", "log = log .. 2");
        game.Put("scripts/a/1.lua", "log = log .. 1");
        game.Put("scripts/b/3.lua", "log = log .. 3 error('x')");
        game.Put("scripts/zz_last/game_interface.lua", "log = log .. 'I'");
        game.Release();
        LuaMgr.Instance.InitLuaMgr();
        LuaMgr.Instance.InitLuaMgr();
        // L is the loader, which runs first although its folder sorts last; its loadLuaDirs puts b
        // before a. The error at the end of 3.lua does not stop the rest, and the second
        // InitLuaMgr runs nothing.
        Assert.Equal("L312I", Global("log"));

        game.Put("scripts/a/2.lua", "log = log .. 'two'");
        game.Put("scripts/b/3.lua", "log = log .. 'three'");
        game.Release();
        LuaMgr.Instance.reload_scripts();
        // The loader and the interface run again though neither changed. Of the packages,
        // reLoadLuaDirs admits just a, and there just the changed 2.lua runs. The global log
        // outlives the reload, so new text is added to the old.
        Assert.Equal("L312ILtwoI", Global("log"));
    }

    [Fact]
    public void Without_the_loaders_table_nothing_else_runs()
    {
        game.Put(
            "scripts/zz_last/game_interface.lua",
            "function cb_on_recv_msg() error('never') end"
        );
        game.Release();
        LuaMgr.Instance.InitLuaMgr();
        // The interface script is shipped but not run, so its callback, which would raise an
        // error, is never defined.
        Assert.True(LuaMgr.Instance.OnMsgReceived(1, 5, new OctetsStream(), ""));
        Assert.Null(LuaMgr.Instance.cb_Protobuf2Json(new OctetsStream(), 5));
    }

    [Fact]
    public void The_games_own_scripts_decode_every_form_of_body()
    {
        Ship("scripts", "xproto");
        const string json = """{"data":"Øresund","big":9007199254740993}""";
        var packed = new MemoryStream();
        // The gzip stream has to be closed before ToArray, because its last bytes are written on
        // closing.
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
            zip.Write(Encoding.UTF8.GetBytes(json));
        Assert.Equal(json, LuaMgr.Instance.cbJsonstringDecompress(Stream(packed.ToArray())));
        Assert.Equal(
            json,
            LuaMgr.Instance.bin2table(Stream(MessagePackSerializer.ConvertFromJson(json)), 5)
        );
        // Field 1 is the varint E1 4F: 0x61 + (0x4F << 7) = 10209. Field 2 holds two bytes. The
        // slice of three bytes keeps field 1 alone, and the decoder fills the other fields with 0
        // and empty text.
        byte[] schema = [0x08, 0xE1, 0x4F, 0x12, 0x02, (byte)'h', (byte)'i'];
        Assert.Equal(
            """{"ropcode":10209,"err_id":0,"err_params":""}""",
            LuaMgr.Instance.cb_Protobuf2Json(Stream(schema[..3]), 3601)
        );
        Assert.Throws<HotFix.LuaException>(() =>
            LuaMgr.Instance.cb_Protobuf2Json(Stream(schema), 1)
        );
    }

    [Fact]
    public void The_games_own_scripts_take_messages_and_commands()
    {
        Ship("scripts", "xproto");
        Assert.Equal("B2C_GET_SERVER_TIME", LuaMgr.Instance.getOpCodeName(602));
        Assert.True(GameClient.Instance.IsLuaOpCodeToRoute(602));
        const string reply = """{"server_time":1700000000,"timezone":8}""";
        Assert.True(
            LuaMgr.Instance.OnMsgReceived(0, 602, Stream(Encoding.UTF8.GetBytes(reply)), reply)
        );
        Assert.Equal(1700000000L, Global("server_data.time"));

        var arguments = "1";
        Assert.Equal(0, ClientGMCmdHdlrSimple.ProcessSimpleCmd("luatrace", ref arguments));
        Assert.Equal(true, Global("messages.trace"));
        Assert.Equal(1, ClientGMCmdHdlrSimple.ProcessSimpleCmd("sink", ref arguments));
        Assert.NotNull(LuaMgr.Instance.GetLuaFunction("reload_lua"));
        Assert.NotNull(LuaMgr.Instance.GetLuaFunction("g_UIManager.show_dialog"));
        Assert.NotNull(LuaMgr.Instance.GetLuaFunction("get_server_data"));
        Assert.DoesNotContain(game.App.Core.Errors, line => line.Contains("[lua]"));
    }

    [Fact]
    public void The_games_own_hot_fixes_define_what_the_application_calls()
    {
        Ship("base_hotlua_scripts", "hotlua_scripts", "hotlua_scripts_game_logic");
        game.LoadHotFixes();
        var list = HotLua_FunctionList.Instance;
        // A hook that the scripts leave undefined would be null and throw here, so making the
        // calls is itself part of the check.
        Assert.Equal("0", list.App_IsNotch!.Call());
        Assert.Contains(list.App_IsLowQualityDevice!.Call(), new[] { "0", "1" });
        list.App_UpdateFinished!.Call();
        for (long now = 0; now < 3000; now += 100)
            list.App_Update!.Call(now, now / 1000, 2025, 1, 31, 12, 0, 0, 0);
        list.App_OnPlayerLogin!.Call();
        list.App_OnPlayerLogout!.Call();
        ErrorCodeHdlr.Instance.OnCommonError(701, 2090, new JsonData());
        Assert.Contains("ShowTip 2090", game.App.Calls);
        Assert.Equal(0, ClientGMCmdHdlrMgr.ProcessGMHdlr("hottimers", [""]));
        Assert.Contains("Info: timer collect every 1 s", game.App.Core.Lines);
    }

    [Fact]
    public void A_schema_that_is_none_leaves_the_others_alone()
    {
        game.Put("xproto/a.pb", "message A { int32 x");
        game.Put(
            "xproto/b.pb",
            "syntax = \"proto3\"; message B { repeated int32 n = 1; map<string, double> m = 2; optional int32 o = 3; B b = 4; } enum Opcode { NONE = 0; B = 9; }"
        );
        game.Put("xproto/c.txt", "");
        game.Release();
        LuaMgr.Instance.load_proto_files();
        Assert.Contains("Error: failed to load proto x:xproto/a.pb.", game.App.Core.Lines);
        // The bytes give n twice, packed as 1 and 2 and then singly as 3, and the decoder joins
        // them. The map entry takes 12 bytes: 3 for the key k and 9 for the double 1.5, low byte
        // first. The last two bytes are an empty b.
        byte[] body =
        [
            0x0A,
            2,
            1,
            2,
            0x08,
            3,
            0x12,
            12,
            0x0A,
            1,
            (byte)'k',
            0x11,
            0,
            0,
            0,
            0,
            0,
            0,
            0xF8,
            0x3F,
            0x22,
            0,
        ];
        // The number 9 picks message B because the enum gives it to that name. Empty lists and
        // maps are written out, while the unset o and the inner b are left out.
        Assert.Equal("""{"n":[1,2,3],"m":{"k":1.5},"b":{"n":[],"m":{}}}""", XProto.ToJson(9, body));
    }

    private static OctetsStream Stream(byte[] body) => new(new Octets(body));

    private static object? Global(string name) => LuaMgr.Instance.GetGlobal(name);

    /// <summary>Ships folders of the game's real content, and starts the game scripts.</summary>
    private void Ship(params string[] folders)
    {
        game.PutContent(folders);
        game.Release();
        LuaMgr.Instance.InitLuaMgr();
    }
}
