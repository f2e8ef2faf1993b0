using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Game.DevTools;
using Saltmere.Game.Lua;
using Saltmere.Game.Tests.Lua;

namespace Saltmere.Game.Tests.DevTools;

public sealed class ConsoleCommandTests : IDisposable
{
    private readonly ScriptGame game = new();
    private readonly List<string> handled = [];

    public ConsoleCommandTests()
    {
        game.Put(
            "scripts/zz_last/game_loader.lua",
            "loadLuaDirs = {} reLoadLuaDirs = {} loads = (loads or 0) + 1"
        );
        game.Put(
            "scripts/zz_last/game_interface.lua",
            """
            game.LuaHelper.RegistertClientCmdToLua('sail')
            game.LuaHelper.RegistertClientCmdToLua('dive')
            function cb_on_ProcessClientCmd(name, arguments)
              sailed = name .. #arguments .. arguments[0]
              return name == 'sail' and 123 or 0
            end
            """
        );
        game.Release();
        LuaMgr.Instance.InitLuaMgr();
        ClientGMCmdHdlrSimple.AfterReloadScripts();
        Custom_GMCmd.Register_AllCustomGMCmd();
        foreach (var name in new[] { "sail", "dive", "reloadlua" })
            ClientGMCmdHdlrMgr.RegisterGMCmdHdlr(
                name,
                (_, arguments) => handled.Add($"{name}:{string.Join('|', arguments)}")
            );
    }

    public void Dispose()
    {
        ControlGmCmd.ClientCommands.Clear();
        game.Dispose();
    }

    [Theory]
    [InlineData("/sail north", "sail1north", "")]
    [InlineData("/dive", "dive1", "dive:")]
    [InlineData("/dive a  b", "dive3a", "dive:a||b")]
    [InlineData("sail north", null, "")]
    [InlineData("/reloadlua", null, "")]
    public void Scripts_come_before_the_clients_own_commands(
        string line,
        string? sailed,
        string own
    )
    {
        ControlGmCmd.SendRequestGmCmd(line);
        Assert.Equal(sailed, LuaMgr.Instance.GetGlobal("sailed"));
        Assert.Equal(own, string.Concat(handled));
        Assert.Equal(line == "/reloadlua" ? 2L : 1L, LuaMgr.Instance.GetGlobal("loads"));
        Assert.DoesNotContain("Error: invalid gm cmd or not connected yet.", game.App.Core.Lines);
    }

    [Fact]
    public void What_nobody_takes_is_for_the_server()
    {
        ControlGmCmd.SendRequestGmCmd("/atkDmg 1000");
        Assert.Contains("Error: invalid gm cmd or not connected yet.", game.App.Core.Lines);
    }

    [Theory]
    [InlineData("/fps", false)]
    [InlineData("/enable_show_fps 1", true)]
    [InlineData("/fps 0", false)]
    [InlineData("/fps yes", false)]
    public void A_switch_without_1_is_off(string line, bool isOn)
    {
        AppConfig.Instance.bEnableShowFPS = !isOn;
        ControlGmCmd.SendRequestGmCmd(line);
        Assert.Equal(isOn, AppConfig.Instance.bEnableShowFPS);
    }

    [Theory]
    [InlineData("inside/notes.txt", true)]
    [InlineData("/inside/notes.txt", true)]
    [InlineData("../outside.txt", false)]
    [InlineData("/inside/../../outside.txt", false)]
    public void Files_are_deleted_in_the_games_folder_only(string path, bool isDeleted)
    {
        var folder = GameClientBase.Instance.GetFolderResourceBase();
        Directory.CreateDirectory(Path.Combine(folder, "inside"));
        var (inside, outside) = (
            Path.Combine(folder, "inside/notes.txt"),
            Path.Combine(folder, "../outside.txt")
        );
        File.WriteAllText(inside, "");
        File.WriteAllText(outside, "");
        ControlGmCmd.SendRequestGmCmd($"/del_file {path}");
        Assert.Equal(!isDeleted, File.Exists(inside));
        Assert.True(File.Exists(outside));
    }

    [Fact]
    public void Folders_are_compared_by_what_is_in_the_files()
    {
        var folder = Path.Combine(game.App.Core.Folder, "compared");
        foreach (
            var (name, text) in new[]
            {
                ("built/same", "1"),
                ("built/sub/changed", "1"),
                ("built/missing", "1"),
                ("down/same", "1"),
                ("down/sub/changed", "2"),
                ("down/extra", "1"),
            }
        )
        {
            var file = Path.Combine(folder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Custom_GMCmd.Compare(folder + "/built", folder + "/down");
        Assert.Equal(
            ["missing", "sub/changed"],
            game.App.Core.Lines.Where(line => line.Contains("Found different files"))
                .Select(line => line.Split("/down/")[1])
        );
    }

    [Fact]
    public void The_hot_fixes_load_again()
    {
        game.LoadHotFixes();
        ControlGmCmd.SendRequestGmCmd("/hotluaall");
        game.App.StepUntil(() => game.App.Calls.Contains("AfterLuaScriptsLoaded True True"));
    }
}
