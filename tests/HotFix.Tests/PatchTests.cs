/*
 * Patches methods of the Fleet classes from Lua and checks that C# callers get the script's
 * answer, then the C# body again once the patch is cleared or the state is closed. Patch wraps
 * hotfix.patch for Ship; a name such as Add#1 picks the second overload and the text nil removes a
 * patch. Hooks sit in the classes themselves, while the patches belong to the state, so each test
 * disposes its LuaState to leave the methods as they were.
 */
namespace Saltmere.HotFix.Tests;

public sealed class PatchTests : IDisposable
{
    private readonly LuaState lua = new(new ScriptClasses(typeof(Ship).Assembly), canPatch: true);
    private readonly Ship ship = new();

    public void Dispose() => lua.Dispose();

    [Fact]
    public void A_patch_answers_for_the_method_until_it_is_cleared()
    {
        // The patch gives 4 * 5 + 10 = 30, where the body would give 9.
        Patch("Add", "function(self, a, b) return a * b + self.Hull end");
        Assert.Equal(30, ship.Add(4, 5));
        Assert.Equal(2, ship.Add("ab"));
        Patch("Add#1", "function(self, text) return -1 end");
        Assert.Equal(-1, ship.Add("ab"));
        // Clears only the first overload; Add#1 stays patched until the state is disposed, after
        // which Add("ab") gives the length 2 again.
        Patch("Add", "nil");
        Assert.Equal(9, ship.Add(4, 5));
        lua.Dispose();
        Assert.Equal(2, ship.Add("ab"));
    }

    [Fact]
    public void A_patch_adds_to_a_constructor()
    {
        // The patch adds to the constructor's own body instead of replacing it: Hull is still 7,
        // and the early return for -7 still leads to the patch.
        Patch(".ctor#1", "function(self, hull) self.Name = self.Name .. hull end");
        Assert.Equal(("Ark7", 7), (new Ship(7).Name, new Ship(7).Hull));
        Assert.Equal(("Ark-7", 0), (new Ship(-7).Name, new Ship(-7).Hull));
    }

    [Fact]
    public void A_patch_can_call_the_base()
    {
        // One text serves both overloads, since hotfix.base finds the form that fits n. It skips
        // Ship's override, or the answer would hold "ship".
        const string patch =
            "function(self, n) return 'patched ' .. hotfix.base(game.Ship, 'Hail', self, n) end";
        Patch("Hail", patch);
        Patch("Hail#1", patch);
        Assert.Equal("patched vessel 3", ship.Hail(3));
        Assert.Equal("patched vessel to all", ship.Hail("all"));
    }

    [Fact]
    public void A_patch_can_call_the_methods_own_body()
    {
        // hotfix.own runs the C# body without entering the patch again: (2 + 3) * 10 = 50.
        Patch(
            "Add",
            "function(self, a, b) return hotfix.own(game.Ship, 'Add', self, a, b) * 10 end"
        );
        Patch(
            "Hail#1",
            "function(self, n) return 'patched ' .. hotfix.own(game.Ship, 'Hail#1', self, n) end"
        );
        Patch("Half", "function(n) return hotfix.own(game.Ship, 'Half', n) + 1 end");
        Assert.Equal((50, 70), (ship.Add(2, 3), ship.Add(3, 4)));
        Assert.Equal("patched ship to all", ship.Hail("all"));
        Assert.Equal(3, Ship.Half(4));

        // A call that never reaches the method leaves the next patch in force.
        Patch("Strike", "function(self) hotfix.own(game.Ship, 'Add', self, 'no number', {}) end");
        Assert.Throws<LuaException>(() => ship.Strike(1));
        Assert.Equal(50, ship.Add(2, 3));
    }

    [Fact]
    public void References_come_back_after_the_result()
    {
        // The script returns the result first, then the out and ref values in the order of their
        // parameters: true, 42 and 7 + 1000.
        Patch("Find", "function(self, key, _, total) return true, 42, total + 1000 end");
        long total = 7;
        Assert.True(ship.Find("", out var found, ref total));
        Assert.Equal((42, 1007), (found, total));
    }

    [Fact]
    public async Task Every_shape_of_method_is_hooked()
    {
        Patch("Many", "function(self, ...) return select('#', ...) end");
        Patch("Pick", "function(self, first, second) return second end");
        Patch("get_Name", "function(self) return 'patched' end");
        // An enum reaches the script as a number that fits an int field, so Sloop sets Hull to 0.
        Patch("set_Rank", "function(self, rank) self.Hull = rank end");
        // A static method has no self; its first argument is the number.
        Patch("Half", "function(number) return number * 10 end");
        // A nil in place of an enumerator still gives the caller an object to step, one that ends
        // at once.
        Patch("Voyage", "function(self, days) return nil end");
        // The script's plain number becomes the result of the task that the caller awaits.
        Patch("Wait", "function(self, value) return value * 2 end");
        Assert.Equal(9, ship.Many(1, 2, 3, 4, 5, 6, 7, 8, 9));
        Assert.Equal(("b", 2), (ship.Pick("a", "b"), ship.Pick(1, 2)));
        Assert.Equal("patched", ship.Name);
        ship.Rank = Rank.Sloop;
        Assert.Equal(0, ship.Hull);
        Assert.Equal(30, Ship.Half(3));
        Assert.False(ship.Voyage(3).MoveNext());
        Assert.Equal(6, await ship.Wait(3));
    }

    [Fact]
    public void A_struct_is_written_back()
    {
        // self's fields are copied back into the struct after the call: both become 5, where the
        // body would give 6 and -3.
        lua.Run(
            "hotfix.patch(game.Course, 'Turn', function(self, by) self.X = by; self.Y = by end)",
            "a"
        );
        var course = new Course(1, 2);
        course.Turn(5);
        Assert.Equal((5, 5), (course.X, course.Y));
        lua.Run("hotfix.patch(game.Course, '.ctor', function(self, x, y) self.X = y end)", "a");
        Assert.Equal((2, 2), (new Course(1, 2).X, new Course(1, 2).Y));
    }

    [Fact]
    public void Generic_classes_share_their_slots()
    {
        // A generic class is reached by its name with its arity and comes back as the open type,
        // so a single patch serves Crate<string> and Crate<int>.
        var type = lua.Run("return game['Crate`1']", "a");
        Assert.Equal(typeof(Crate<>), type);
        lua.Run(
            "hotfix.patch(game['Crate`1'], 'Swap', function(self, other) return other end)",
            "a"
        );
        Assert.Equal("x", new Crate<string>().Swap("x"));
        Assert.Equal(5, new Crate<int>().Swap(5));
    }

    [Fact]
    public void Errors_name_the_script_and_carry_their_cause()
    {
        // The call to Sink stands on the second line of the script, hence a.lua:2 in the message.
        Patch("Strike", "function(self, damage)\n self:Sink('storm') end");
        var error = Assert.Throws<LuaException>(() => ship.Strike(1));
        Assert.Equal("a.lua:2: InvalidOperationException: sunk by storm", error.Message);
        Assert.IsType<InvalidOperationException>(error.InnerException);
        Assert.Contains("a.lua:2", error.ScriptTrace);
    }

    [Fact]
    public void An_endless_round_through_both_sides_ends_in_an_error()
    {
        // self:Add enters the patch again, so the calls alternate between Lua and C# without end.
        // The state must survive the error: clearing the patch brings 3 back.
        Patch("Add", "function(self, a, b) return self:Add(a, b) + 1 end");
        var error = Assert.Throws<LuaException>(() => ship.Add(1, 2));
        Assert.Contains("stack overflow", error.Message);
        Patch("Add", "nil");
        Assert.Equal(3, ship.Add(1, 2));
    }

    [Fact]
    public void Line_numbers_stay_right()
    {
        // The hooks must not shift the debug information. The expected line is found by searching
        // the source for the text of the exception; the lines before it are counted, and one is
        // added.
        var error = Assert.Throws<InvalidOperationException>(() => ship.Sink("test"));
        var line =
            File.ReadLines(Source()).TakeWhile(text => !text.Contains("sunk by")).Count() + 1;
        Assert.Contains($"Fleet.cs:line {line}", error.StackTrace);
    }

    [Fact]
    public void Other_threads_get_the_methods_own_body()
    {
        // The patch answers on the state's thread with 0, while the other thread runs the body and
        // gets 5. Join makes sure that elsewhere is set before it is read.
        Patch("Add", "function(self, a, b) return 0 end");
        var elsewhere = 0;
        var thread = new Thread(() => elsewhere = ship.Add(2, 3));
        thread.Start();
        thread.Join();
        Assert.Equal((0, 5), (ship.Add(2, 3), elsewhere));
    }

    /// <summary>
    /// Fixed carries NoHotFix, Count takes a span, get_Draught returns a reference and Missing does
    /// not exist. Moor is declared by Vessel, so the message points there. A refused patch must
    /// leave the methods working.
    /// </summary>
    [Theory]
    [InlineData("Fixed")]
    [InlineData("Count")]
    [InlineData("get_Draught")]
    [InlineData("Missing")]
    [InlineData("Moor", ", but Vessel.Moor")]
    public void What_has_no_slot_says_so(string method, string instead = "")
    {
        var error = Assert.Throws<LuaException>(() => Patch(method, "function() end"));
        Assert.EndsWith($"There is no method to patch: Ship.{method}{instead}", error.Message);
        Assert.Equal((1, 2, 10), (ship.Fixed(), ship.Count("ab"), ship.Draught));
    }

    [Fact]
    public void Closing_within_a_patch_waits_for_its_end()
    {
        lua["close"] = lua;
        Patch("Add", "function(self, a, b) self:Strike(1) return a end");
        // Strike, called by the patch, raises Hit, which disposes the state while its script still
        // runs. The patch can yet return 4; the next call finds the state closed and gets 9 from
        // the body.
        ship.Hit += _ => lua.Dispose();
        Assert.Equal(4, ship.Add(4, 5));
        Assert.True(lua.IsClosed);
        Assert.Equal(9, ship.Add(4, 5));
    }

    /// <summary>
    /// The compiler fills in the path of the calling source file, and Fleet.cs is looked for beside
    /// it.
    /// </summary>
    private static string Source(
        [System.Runtime.CompilerServices.CallerFilePath] string here = ""
    ) => Path.Combine(Path.GetDirectoryName(here)!, "Fleet.cs");

    private void Patch(string method, string function) =>
        lua.Run($"hotfix.patch(game.Ship, '{method}', {function})", "a.lua");
}
