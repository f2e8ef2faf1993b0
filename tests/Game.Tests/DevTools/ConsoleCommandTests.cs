using Saltmere.Core.Net;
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

    [Fact]
    public void The_hot_fixes_load_again()
    {
        game.LoadHotFixes();
        ControlGmCmd.SendRequestGmCmd("/hotluaall");
        game.App.StepUntil(() => game.App.Calls.Contains("AfterLuaScriptsLoaded True True"));
    }
}
