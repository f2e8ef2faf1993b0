/*
 * Checks how scene objects are driven by Lua tables and functions. The constructor loads one
 * script for all tests; its handlers append a word to the global log, so the order of events can
 * be read as one text. LuaSceneBehaviour finds a class table and gives the object a table of its
 * own, while LuaSceneBehaviourEx calls global functions. The tests also cover touches, a script
 * state that is gone, and the freeing of destroyed objects.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Lua;

public sealed class LuaSceneBehaviourTests : IDisposable
{
    private readonly ScriptGame game = new();

    public LuaSceneBehaviourTests()
    {
        game.Put(
            "hotlua_scripts/a.lua",
            """
            log = ''
            local function note(text) log = log .. text .. ' ' end
            Harbour = { flag = 'own', OnAwake = function(self, id, behaviour)
              self.id = id
              note('awake ' .. self.sceneObject.Name .. ' ' .. self.flag)
            end }
            function Harbour:OnStart() note('start') end
            function Harbour:OnUpdate() note('update') end
            function Harbour:OnDestroy(id) note('gone ' .. tostring(id == self.id)) end
            function Harbour:OnShip(id, behaviour, data, more) note('ship ' .. tostring(data) .. tostring(more)) end
            local function touch(name)
              return function(self, behaviour, selected, id, x, y, z)
                note(('%s %s %s %.1f'):format(name, selected.Name, selected.Id == id, z))
              end
            end
            Harbour.OnTap, Harbour.OnFingerUp, Harbour.OnFingerDown = touch('tap'), touch('up'), touch('down')
            function Harbour:OnDrag(behaviour, start, selected) note('drag ' .. start.X) end
            function LuaSceneBehaviour_OnAwake(behaviour, id, name) note('ex ' .. name) end
            function LuaSceneBehaviour_OnDestroy(behaviour, id) note('ex gone') end
            """
        );
        game.Release();
        game.LoadHotFixes();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Life_and_calls_reach_the_objects_own_table()
    {
        // The suffix (Clone) is left off when the class table is looked up, but stays in the
        // object's name. OnAwake runs within Add, before any Step.
        var harbour = new SceneObject("Harbour(Clone)").Add<LuaSceneBehaviour>();
        Assert.Equal("awake Harbour(Clone) own ", game.HotFix("log"));
        game.App.Step();
        harbour.CallLuaFunc("OnShip", 5, null);
        harbour.CallLuaFunc("OnFleet");
        harbour.DestroyNow();
        // In 5nil the null argument arrives as nil. OnFleet has no function in the table, so it
        // adds nothing here and is logged as an error instead.
        Assert.Equal(
            "awake Harbour(Clone) own start update ship 5nil gone true ",
            game.HotFix("log")
        );
        Assert.Contains("Error: CallLuaFunc error fnc:OnFleet", game.App.Core.Lines);
    }

    [Fact]
    public void Each_object_has_a_table_and_the_class_knows_the_last_single_one()
    {
        var flag = new SceneObject("Flag");
        LuaSceneBehaviour first = null!,
            second = null!;
        // Build holds OnAwake back until the objects are set up. Run within Add, it would come
        // before Make sets the class name, and no table is called One or Two.
        game.App.Core.World.Build(() =>
        {
            first = Make("One", null);
            second = Make("Two", flag);
        });
        var module = HotLuaLoader.Instance.GetHotLuaTable("Harbour")!;
        Assert.Same(second.GetLuaObj(), module["Singleton"]);
        // An object without an injected flag reads the one of the class; an injection goes into
        // the object's own table and leaves the class as it was.
        Assert.Equal("own", first.GetLuaObj()!["flag"]);
        Assert.Same(flag, second.GetLuaObj()!["flag"]);
        Assert.Equal("own", module["flag"]);
        first.DestroyNow();
        // Singleton is cleared when the first object goes, although it held the table of the
        // second.
        Assert.Null(module["Singleton"]);

        static LuaSceneBehaviour Make(string name, SceneObject? flag)
        {
            var made = new SceneObject(name).Add<LuaSceneBehaviour>();
            made.lua_cls_name = "Harbour";
            made.m_bSingleton = true;
            if (flag != null)
                made.injections = [new Injection { name = "flag", value = flag }];
            return made;
        }
    }

    [Fact]
    public void Touches_reach_the_functions_of_their_names()
    {
        var camera = new SceneObject("Camera")
        {
            Tag = "MainCamera",
            Position = new Vector3(0, 0, -10),
        };
        camera.Add<Camera>();
        // The sphere sits at the origin and the camera at z = -10, so a press in the middle meets
        // its near side, at z = -0.5.
        new SceneObject("Quay").Add<SphereCollider>();
        var harbour = new SceneObject("Harbour").Add<LuaSceneBehaviour>();
        harbour.EnableTap(true);
        harbour.EnableTap(true);
        // Two calls on and one off leave one tap per touch, as the log shows below.
        harbour.EnableTap(false);
        harbour.EnableFingerUpdown(true);
        harbour.EnableDrag(true);
        var pointers = game.App.Core.World.Pointers;
        pointers.Press(0, new Vector2(568, 320));
        pointers.Release(0, new Vector2(568, 320));
        Assert.EndsWith(
            "down Quay true -0.5 up Quay true -0.5 tap Quay true -0.5 ",
            (string)game.HotFix("log")!
        );
        harbour.EnableFingerUpdown(false);
        pointers.Press(0, new Vector2(568, 320));
        pointers.Move(0, new Vector2(700, 320));
        // Both notes carry the place of the press, 568, though the pointer has moved on to 700.
        Assert.EndsWith("drag 568.0 drag 568.0 ", (string)game.HotFix("log")!);
    }

    [Fact]
    public void Without_a_class_table_or_a_state_an_object_lives_all_the_same()
    {
        var stranger = new SceneObject("Stranger").Add<LuaSceneBehaviour>();
        var simple = new SceneObject("Simple").Add<LuaSceneBehaviourEx>();
        game.App.Step();
        Assert.Equal("ex Simple ", game.HotFix("log"));
        simple.DestroyNow();
        Assert.Equal("ex Simple ex gone ", game.HotFix("log"));
        var harbour = new SceneObject("Harbour").Add<LuaSceneBehaviour>();
        // From here on there is no script state, while harbour still has a table from it. Frames,
        // new objects and destruction must go on without a failed step.
        HotLuaLoader.Destroy();
        game.App.Step();
        new SceneObject("Late").Add<LuaSceneBehaviourEx>();
        stranger.DestroyNow();
        harbour.DestroyNow();
        Assert.DoesNotContain(game.App.Core.Errors, line => line.Contains("step of"));
    }

    [Fact]
    public void A_destroyed_object_goes_though_its_own_script_still_names_it()
    {
        game.Put(
            "hotlua_scripts/b.lua",
            """
            function open(object)
              game.EventTriggerListener.Get(object).OnClick = function() note(object.Name) end
            end
            """
        );
        game.Release();
        game.LoadHotFixes(isReload: true);
        var opened = Open();
        // The click handler captures the object that its own listener belongs to, so the
        // references run in a ring through .NET and Lua. Freeing it may take several rounds of
        // both collectors, hence up to five tries.
        for (var i = 0; i < 5 && opened.IsAlive; i++)
        {
            game.App.Step();
            GC.Collect();
            GC.WaitForPendingFinalizers();
            ((LuaFunction)game.HotFix("collectgarbage")!).Call();
        }
        Assert.False(opened.IsAlive);

        // Kept out of line so that no local of the test's own frame holds the object; inlined,
        // made could stay reachable and the loop would fail.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Open()
        {
            var made = new SceneObject("button");
            ((LuaFunction)game.HotFix("open")!).Call(made);
            made.DestroyNow();
            return new WeakReference(made);
        }
    }
}
