/*
 * Tries the helpers of HotLuaAux, mostly from Lua and in part straight from C#. The constructor
 * loads an empty release, so a script state exists before each test. Run ships a chunk as the body
 * of a global function, reloads and calls it; the tests then look at its result, at globals read
 * through game.HotFix, or at the scene objects it changed.
 */
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Lua;

public sealed class HotLuaAuxTests : IDisposable
{
    private readonly ScriptGame game = new();

    public HotLuaAuxTests()
    {
        game.Release();
        game.LoadHotFixes();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Each case is a Lua expression and its tostring text. The doubled parentheses in the test
    /// body cut several results to the first, so pcall gives just false, and the last case needs
    /// select(2, ...) to reach the message. JASelect counts from zero: i ~= 1 drops the 6 from
    /// [5,6,7].
    /// </summary>
    [Theory]
    [InlineData("aux.MergeGcid(1, 5) == (1 << 32) + 5", "true")]
    [InlineData("aux.StringFormat('{0} of {braces}')", "{0} of {braces}")]
    [InlineData("aux.StringFormat('{0} of {1}', 2, 'x')", "2 of x")]
    [InlineData("aux.HotLuaTable2JA({ 3, 4, 5 }):ToJson()", "[3,4,5]")]
    [InlineData("aux.HotLuaTable2JA({}):ToJson()", "[]")]
    [InlineData(
        "aux.HotLuaTable2JO({ a = { b = 2.5 }, [1] = 'left out' }):ToJson()",
        """{"a":{"b":2.5}}"""
    )]
    [InlineData("""aux.AnalysisJsonObject('"{""a"":1^^""b"":[2]}"')""", """{"a":1,"b":[2]}""")]
    [InlineData("""aux.String2JsonArray('"[1^^2]"'):ToJson()""", "[1,2]")]
    [InlineData("aux.String2JsonObject('[1]')", "nil")]
    [InlineData("aux.String2JsonObject('{')", "nil")]
    [InlineData(
        "aux.JASelect(aux.String2JsonArray('[5,6,7]'), function(i, e) return i ~= 1 end):ToJson()",
        "[5,7]"
    )]
    [InlineData("aux.CreateArrayInstance(game.Int32, 3).Length", "3")]
    [InlineData("#aux.CreateListInstance(game.SceneObject)", "0")]
    [InlineData("pcall(aux.AddEventListenerEx, 1, nil, 'm', nil)", "false")]
    [InlineData(
        "select(2, pcall(function() local t = {} t.t = t aux.HotLuaTable2JO(t) end))",
        "hotlua_scripts/a.lua:1: A table that holds itself has no JSON form"
    )]
    public void Helpers_serve_scripts(string expression, string expected) =>
        Assert.Equal(expected, Run($"local aux = game.HotLuaAux return tostring(({expression}))"));

    [Fact]
    public void A_table_takes_texts_whole_numbers_and_what_holds_them()
    {
        // The value of n is 2^53 + 1, which a double cannot hold, so it shows that whole numbers
        // stay integers.
        const string json =
            """{"n":9007199254740993,"s":"x","b":true,"f":1.5,"z":null,"a":[7,8],"o":{"i":1}}""";
        var table = HotLuaAux.StringJsonObject2LuaTable(json)!;
        var array = (LuaTable)table["a"]!;
        // The true, the 1.5 and the null get no entry; array elements are kept under the text keys
        // 0 and 1.
        Assert.Equal(
            ["a", "n", "o", "s"],
            table.Entries().Select(entry => (string)entry.Key).Order()
        );
        Assert.Equal((9007199254740993, "x"), (table["n"], table["s"]));
        Assert.Equal((7L, 8L), (array["0"], array["1"]));
        Assert.Null(HotLuaAux.JO2HotLuaTable(null));
        Assert.Null(HotLuaAux.StringJsonObject2LuaTable("no json"));
    }

    [Fact]
    public void A_function_runs_on_until_it_says_no()
    {
        // Call n returns answers[n], as calls grows by one x each time. After 0 the next call
        // comes at once, after 1 in the next Step, after 2 still within the same Step, and -1 ends
        // it. That makes two calls in Run, then two, one and none in the three Steps.
        Run(
            """
            calls = ''
            local answers = { 0, 1, 2, 1, -1 }
            game.HotLuaAux.StartRoutine(function(p)
              calls = calls .. p.mark
              return answers[#calls]
            end, { mark = 'x' })
            """
        );
        Assert.Equal("xx", game.HotFix("calls"));
        game.App.Step();
        Assert.Equal("xxxx", game.HotFix("calls"));
        game.App.Step();
        Assert.Equal("xxxxx", game.HotFix("calls"));
        game.App.Step();
        Assert.Equal("xxxxx", game.HotFix("calls"));
    }

    [Fact]
    public void Objects_are_placed_and_written_on()
    {
        var ship = new SceneObject("Ship");
        var text = new SceneObject("Text").Add<Label>();
        Run(
            """
            local aux, world = game.HotLuaAux, game.World.Current
            local ship, text = world:Find('Ship'), world:Find('Text')
            aux.SetLocalPos(ship, 1, 2, 3)
            aux.SetLocalScale(ship, 2, 2, 2)
            aux.UISetText(text, 'Aye')
            aux.UISetActive(text, false)
            assert(aux.GetOrAddComponent(ship, game.Camera) == aux.GetOrAddComponent(ship, game.Camera))
            """
        );
        Assert.Equal((new(1, 2, 3), new(2, 2, 2)), (ship.LocalPosition, ship.LocalScale));
        Assert.Equal(("Aye", false), (text.Text, text.Object.IsActive));
        // Called without numbers, this also takes the position from (1, 2, 3) back to zero.
        HotLuaAux.SetLocalScale(ship);
        Assert.Equal(default, ship.LocalPosition);
    }

    private object? Run(string chunk)
    {
        game.Put("hotlua_scripts/a.lua", $"function test() {chunk} end");
        game.Release();
        game.LoadHotFixes(isReload: true);
        return HotLuaLoader.Instance.GetHotLuaFunction("test")!.Call();
    }
}
