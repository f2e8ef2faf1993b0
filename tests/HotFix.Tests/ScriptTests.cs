/*
 * Runs Lua chunks against the Fleet classes and checks how values, calls, errors and object
 * lifetimes cross between Lua and C#. The constructor opens a state whose print goes to a list and
 * hands it a Ship under the name ship; game leads scripts to the public classes of the test
 * assembly. Most tests run one expression and compare its result or its error text. The last ones
 * force both garbage collectors, since each side holds objects of the other.
 */
using System.Text;

namespace Saltmere.HotFix.Tests;

public sealed class ScriptTests : IDisposable
{
    private readonly List<string> printed = [];
    private readonly LuaState lua;

    public ScriptTests()
    {
        // The state is opened without leave to patch, which is why hotfix is nil for its scripts.
        lua = new LuaState(new ScriptClasses(typeof(Ship).Assembly), printed.Add);
        lua["ship"] = new Ship();
    }

    public void Dispose() => lua.Dispose();

    /// <summary>
    /// Exact names win, then an indexer by text, then names in other letter case: ship.hull finds
    /// Hull, but Manifest().count gives "no count". Writing Stores.Count adds a key of that name
    /// while reading it gives the member, so the answer is 2: coal and Count. Find returns its
    /// result, found and total, hence three values, the last 4 + 3 = 7. A params argument takes
    /// single values or one table, and a static method can be called with a dot or a colon.
    /// </summary>
    [Theory]
    [InlineData("ship:Add(2, 3)", 5L)]
    [InlineData("ship:Add('four')", 4L)]
    [InlineData("ship:Big(0x7fffffffffffffff)", long.MaxValue)]
    [InlineData("game.Ship.Half(3)", 1.5)]
    [InlineData("game.Ship.MostCrew", 900L)]
    [InlineData("game.Ship.Flag", "plain")]
    [InlineData("game.Ship(7).Hull", 7L)]
    [InlineData("game.Ship().Hull", 10L)]
    [InlineData("ship.yard", "north")]
    [InlineData("ship.Rank == game.Rank.Frigate", true)]
    [InlineData("ship.Stores.coal", 5L)]
    [InlineData("ship.Stores.wood", null)]
    [InlineData("#ship.Stores", 1L)]
    [InlineData("(function() ship.Stores.Count = 8 return ship.Stores.Count end)()", 2L)]
    [InlineData(
        "(function() ship.Stores.tar = 8 return ship.Stores.tar + ship.Stores.tar end)()",
        16L
    )]
    [InlineData("ship:get_Item(2, 'galley')", "north 2 galley")]
    [InlineData("ship:Fire('port')", "port 3 ")]
    [InlineData("ship:Fire('port', 5, 'ann', 'bob')", "port 5 ann+bob")]
    [InlineData("ship:Fire('port', 5, {'ann', 'bob'})", "port 5 ann+bob")]
    [InlineData("select('#', ship:Find('abc', nil, 4))", 3L)]
    [InlineData("select(3, ship:Find('abc', nil, 4))", 7L)]
    [InlineData("ship:Each(function(n) return n * 10 end)", 30L)]
    [InlineData("ship:Half(7)", 3.5)]
    [InlineData("ship.Half(7)", 3.5)]
    [InlineData("ship.MostCrew", 900L)]
    [InlineData("(function() ship.Port = 'Cork' return game.Ship.Port end)()", "Cork")]
    [InlineData("ship.hull", 10L)]
    [InlineData("(function() ship.NAME = 'Eel' return ship.Name end)()", "Eel")]
    [InlineData("ship:moor()", "moored")]
    [InlineData("ship.mostCrew", 900L)]
    [InlineData("ship.Escort.count", 0L)]
    [InlineData("game.Ship.half(3)", 1.5)]
    [InlineData("game.Manifest().Count", 1L)]
    [InlineData("game.Manifest().count", "no count")]
    [InlineData("game.Manifest().Carrier", "no Carrier")]
    [InlineData("ship:Ask(function(n) return n * 10 end)", 70L)]
    [InlineData("ship:Seal('a\\0b') == 'a\\0b\\0\\xff'", true)]
    [InlineData("ship.Escort == ship.Escort", true)]
    [InlineData("utf8.len(game.Ship.Flag .. 'é')", 6L)]
    [InlineData("game.Nothing", null)]
    public void Scripts_use_the_games_classes(string expression, object? expected) =>
        Assert.Equal(expected, lua.Run("return " + expression, "a.lua"));

    [Fact]
    public void Members_are_set_and_collections_walked()
    {
        var ship = (Ship)lua["ship"]!;
        lua.Run(
            """
            ship.Name, ship.Rank, ship.Hull = 'Øst', game.Rank.Sloop, 3
            ship.Stores.wood = 7
            ship.Escort:Add(game.Ship(5))
            ship.Escort[0].Hull = 6
            for at, escort in pairs(ship.Escort) do print(at, escort.Hull) end
            for key, count in pairs(ship.Stores) do print(key, count) end
            for at, name in pairs(ship.Roster) do print(at, name) end
            """,
            "a.lua"
        );
        Assert.Equal(
            ("Øst", Rank.Sloop, 3, 7),
            (ship.Name, ship.Rank, ship.Hull, ship.Stores["wood"])
        );
        // print puts a tab between its values. Lists and plain sequences are walked with keys from
        // 0, dictionaries with their own keys. Roster gives the ship's own name before those of
        // its escort.
        Assert.Equal(["0\t6", "coal\t5", "wood\t7", "0\tØst", "1\tArk"], printed);
    }

    [Fact]
    public void A_function_comes_off_an_event_again()
    {
        lua.Run(
            "hits = 0 function hit(n) hits = hits + n end ship:add_Hit(hit) ship:Strike(2)",
            "a"
        );
        // The collection falls between adding and removing, so the delegate made for the function
        // must still be found for the same Lua function. hits stays 2, as the second strike no
        // longer reaches it.
        GC.Collect();
        lua.Run("ship:remove_Hit(hit) ship:Strike(1)", "a");
        Assert.Equal(2L, lua["hits"]);
    }

    /// <summary>
    /// Berths has no setter and its field differs only in letter case, yet writing is refused. 1
    /// &lt;&lt; 40 fits a Lua integer but not an Int32, so the message shows the value and not its
    /// type.
    /// </summary>
    [Theory]
    [InlineData("ship.Nope", "a.lua:1: Ship has no member 'Nope'")]
    [InlineData("(function() ship.Berths = 4 end)()", "a.lua:1: Ship has no member 'Berths'")]
    [InlineData("ship:Strike('x')", "a.lua:1: Ship.Strike: argument 1: Int32 expected, got string")]
    [InlineData(
        "ship:Strike(1 << 40)",
        "a.lua:1: Ship.Strike: argument 1: Int32 expected, got 1099511627776"
    )]
    [InlineData(
        "(function() ship.Hull = 'x' end)()",
        "a.lua:1: Ship.Hull: Int32 expected, got string"
    )]
    [InlineData("ship:Add({})", "a.lua:1: Ship.Add: no form of it takes these 1 arguments")]
    [InlineData("ship.Strike(1)", "a.lua:1: A Ship comes first: call methods with ':'")]
    [InlineData("error('own')", "a.lua:1: own")]
    [InlineData("1 +", "a.lua:1: unexpected symbol near <eof>")]
    public void Errors_tell_the_place_and_the_fault(string expression, string message) =>
        Assert.Equal(
            message,
            Assert.Throws<LuaException>(() => lua.Run("local _ = " + expression, "a.lua")).Message
        );

    /// <summary>
    /// Each name must read as nil: functions that load code or reach the system, and classes that
    /// are not opened to scripts.
    /// </summary>
    [Theory]
    [InlineData("load")]
    [InlineData("loadfile")]
    [InlineData("dofile")]
    [InlineData("require")]
    [InlineData("package")]
    [InlineData("io")]
    [InlineData("debug")]
    [InlineData("string.dump")]
    [InlineData("os.execute")]
    [InlineData("os.remove")]
    [InlineData("hotfix")]
    [InlineData("game.File")]
    [InlineData("game.LuaState")]
    public void Scripts_cannot_reach_beyond_the_game(string name) =>
        Assert.Null(lua.Run("return " + name, "a"));

    [Fact]
    public void Objects_of_closed_classes_are_only_handed_on()
    {
        // The host may hand over an object of a class that scripts cannot use. They can hold it
        // and return it, but calling its methods, or its type as a constructor, raises an error; a
        // MethodInfo does not get in at all and reads as null.
        lua["file"] = new FileInfo("x");
        lua["type"] = typeof(File);
        Assert.Throws<LuaException>(() => lua.Run("file:Delete()", "a"));
        Assert.Throws<LuaException>(() => lua.Run("type.Delete('x')", "a"));
        lua["type"] = typeof(FileInfo);
        Assert.Throws<LuaException>(() => lua.Run("return type('x')", "a"));
        lua["method"] = typeof(Ship).GetMethod(nameof(Ship.Strike));
        Assert.Null(lua["method"]);
        Assert.IsType<FileInfo>(lua.Run("return file", "a"));
        // These four bytes begin a precompiled Lua chunk, and only source text is to be run.
        Assert.Throws<LuaException>(() => lua.Run(Encoding.Latin1.GetBytes("\x1bLua"), "a"));
    }

    [Fact]
    public void Tables_read_as_the_script_reads_them()
    {
        var table = (LuaTable)
            lua.Run("return setmetatable({ 1, 2, own = 3 }, { __index = { far = 4 } })", "a")!;
        // Reading by key follows __index, so far gives 4, while Length counts just the sequence 1,
        // 2.
        Assert.Equal((3L, 4L, null, 2), (table["own"], table["far"], table["none"], table.Length));
        table["own"] = "new";
        table[3L] = table;
        Assert.Same(table, table[3L]);
        // Entries walks the table's own keys: the new 3 is among them, far is not.
        Assert.Equal([1L, 2L, 3L, "own"], table.Entries().Select(entry => entry.Key));
        // The chunk returns nothing, so Run gives null and the right side reads the dotted path. A
        // missing step on such a path gives null, not an error.
        Assert.Equal(2L, lua.Run("t = { a = { b = 2 } }", "a") ?? lua["t.a.b"]);
        Assert.Null(lua["t.x.b"]);
    }

    [Fact]
    public void Coroutines_call_and_are_called()
    {
        // The callbacks add 1 + 2, and after the yield Add brings 2 more, which makes 5; the error
        // from Sink is caught and leaves the coroutine alive. The last coroutine tries to yield
        // through the C# frame of Each, which must fail, hence "false".
        var sum = lua.Run(
            """
            local sum = 0
            local co = coroutine.create(function()
              ship:Each(function(n) sum = sum + n return 0 end)
              coroutine.yield()
              pcall(function() ship:Sink('x') end)
              sum = sum + ship:Add(1, 1)
            end)
            coroutine.resume(co)
            assert(coroutine.resume(co))
            local across = coroutine.wrap(function() ship:Each(coroutine.yield) end)
            return sum .. tostring(pcall(across))
            """,
            "a"
        );
        Assert.Equal("5false", sum);
    }

    [Fact]
    public void Errors_cross_the_border_while_both_sides_collect()
    {
        using var other = new LuaState(new ScriptClasses(typeof(Ship).Assembly));
        other["ship"] = new Ship();
        // Each round sends an exception from C# through Lua, C# and Lua again to pcall. Every 2000
        // rounds both collectors run, so a reference dropped too early would make the count fall
        // short of 20000.
        const string chunk = """
            local caught = 0
            for i = 1, 20000 do
              local ok, text = pcall(function() ship:Each(function(n) ship:Sink(i) end) end)
              if not ok and text:find('sunk by ' .. i, 1, true) then caught = caught + 1 end
              if i % 2000 == 0 then collectgarbage() collect() end
            end
            return caught
            """;
        foreach (var state in new[] { lua, other })
        {
            state["collect"] = (Action)GC.Collect;
            Assert.Equal(20000L, state.Run(chunk, "a"));
        }
    }

    [Fact]
    public void What_scripts_dropped_is_free_again()
    {
        // Without release, 5000 ships would stay in the table of objects. At least one entry
        // remains because the global ship is still in use.
        lua.Run("for i = 1, 5000 do game.Ship(i) end collectgarbage() collectgarbage()", "a");
        Assert.InRange(lua.Objects.Count, 1, 20);
    }

    /// <summary>
    /// The finaliser stores a ship in kept although that ship is being collected in the same round.
    /// The fifty new ships may take over its place, so kept must fail on use instead of leading to
    /// one of them. The outer brackets cut pcall's results down to the first, false.
    /// </summary>
    [Fact]
    public void What_a_finaliser_brings_back_leads_to_no_other_object() =>
        Assert.Equal(
            false,
            lua.Run(
                """
                do
                  local last = setmetatable({}, { __gc = function(own) kept = own.ship end })
                  last.ship = game.Ship(1)
                end
                collectgarbage()
                others = {}
                for i = 1, 50 do others[i] = game.Ship(i) end
                return (pcall(function() return kept.Hull end))
                """,
                "a"
            )
        );
}
