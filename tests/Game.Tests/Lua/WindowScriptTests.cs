/*
 * Runs the game's ui/manager.lua in a script state and opens a window through it, then checks that
 * the script gets the window's object and that the window manager has it on top under its
 * lower-case name.
 */
using Saltmere.Game.Lua;
using Saltmere.Game.Tests.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Lua;

public sealed class WindowScriptTests
{
    [Fact]
    public void A_script_opens_a_window_by_its_name()
    {
        using var game = new WindowGame();
        using var lua = new LuaState(GameClasses.All);
        var script = Path.Combine(ScriptGame.Content, "data/scripts/ui/manager.lua");
        lua.Run(File.ReadAllBytes(script), "manager.lua");
        var opened = lua.Run("return g_UIManager.show_dialog('uioption/UISetting').Name", "test");
        Assert.Equal("UISetting(Clone)", opened);
        Assert.Equal("uisetting", WindowGame.Windows.GetTopWndName());
    }
}
