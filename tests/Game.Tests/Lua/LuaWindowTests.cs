/*
 * Lets a Lua class table drive a UIWindow: SetCallByLua ties the table to the window, OnStart
 * follows in the next frame, and OnDestroy has run by the frame after OnExit.
 */
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Lua;

public sealed class LuaWindowTests : IDisposable
{
    private readonly ScriptGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_class_table_drives_a_window()
    {
        game.Put(
            "hotlua_scripts/a.lua",
            """
            log = ''
            Dock = { title = 'Dock' }
            function Dock:OnStart(id) log = self.title .. ' ' .. self.sceneObject.Name .. ' ' .. self.Ships.Name end
            function Dock:OnDestroy(id) log = log .. ' gone' end
            """
        );
        game.Release();
        game.LoadHotFixes();
        var window = new SceneObject("UIDock").Add<UIWindow>();
        // An injected object becomes a field under its own name, so the script reads this one as
        // self.Ships; it is set before the frame in which OnStart runs.
        window.Injected = [new SceneObject("Ships", window.Object)];
        window.SetCallByLua(HotLuaLoader.Instance.GetHotLuaTable("Dock"));
        Assert.Equal("", game.HotFix("log"));
        game.App.Step();
        Assert.Equal("Dock UIDock Ships", game.HotFix("log"));
        window.OnExit();
        game.App.Step();
        Assert.Equal("Dock UIDock Ships gone", game.HotFix("log"));
    }
}
