/*
 * Measures the cost of crossing between C# and Lua in both directions. For calls from scripts,
 * Start compiles Lua functions that loop a thousand times over one access to target, and LoopAlone
 * gives the cost of the bare loop to subtract. For calls from C#, the loops are here, and NoSlot
 * is the baseline against a method that can be patched and one that is. Results are per single
 * call, as each benchmark declares Times operations.
 */
using System.Runtime.CompilerServices;
using BenchmarkDotNet.Attributes;
using Saltmere.HotFix;

namespace Saltmere.Benchmarks;

/// <summary>Calls between the game and its scripts, each a thousand times.</summary>
public class ScriptBenchmarks
{
    private const int Times = 1000;

    private readonly Target target = new();
    private LuaState lua = null!;
    private LuaFunction method = null!;
    private LuaFunction field = null!;
    private LuaFunction property = null!;
    private LuaFunction empty = null!;
    private LuaFunction add = null!;

    [GlobalSetup]
    public void Start()
    {
        lua = new LuaState(new ScriptClasses(typeof(Target).Assembly), canPatch: true);
        // Must be set before Loop runs, as each chunk copies the global into a local at once.
        lua["target"] = target;
        method = Loop("target:Add(i, 1)");
        field = Loop("local _ = target.Field");
        property = Loop("local _ = target.Text");
        empty = Loop("");
        lua.Run("function add(a, b) return a + b end", "benchmark");
        // Replaces Patched for the script's version, which returns a instead of a + b.
        // PatchedMethod therefore sums 0 to 999 and gives 499500, where the C# body would give
        // 500500.
        lua.Run(
            "hotfix.patch(game.ScriptBenchmarks.Target, 'Patched', function(self, a, b) return a end)",
            "benchmark"
        );
        add = lua.GetFunction("add")!;
    }

    [GlobalCleanup]
    public void End() => lua.Dispose();

    [Benchmark(OperationsPerInvoke = Times)]
    public object? LoopAlone() => empty.Call();

    [Benchmark(OperationsPerInvoke = Times)]
    public object? MethodFromScript() => method.Call();

    [Benchmark(OperationsPerInvoke = Times)]
    public object? FieldFromScript() => field.Call();

    [Benchmark(OperationsPerInvoke = Times)]
    public object? TextFromScript() => property.Call();

    [Benchmark(OperationsPerInvoke = Times)]
    public long ScriptFunction()
    {
        // The delegate is made once per call of the benchmark, so its cost is spread over the
        // thousand calls.
        var call = (Func<long, long, long>)add.As(typeof(Func<long, long, long>));
        long sum = 0;
        for (var i = 0; i < Times; i++)
            sum += call(i, 1);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Times)]
    public int PatchedMethod()
    {
        var sum = 0;
        for (var i = 0; i < Times; i++)
            sum += target.Patched(i, 1);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Times)]
    public int EmptySlot()
    {
        var sum = 0;
        for (var i = 0; i < Times; i++)
            sum += target.Add(i, 1);
        return sum;
    }

    [Benchmark(OperationsPerInvoke = Times, Baseline = true)]
    public int NoSlot()
    {
        var sum = 0;
        for (var i = 0; i < Times; i++)
            sum += target.Plain(i, 1);
        return sum;
    }

    /// <summary>
    /// Running the chunk does not run the loop: it returns a function that does, so compiling stays
    /// outside the measurement.
    /// </summary>
    private LuaFunction Loop(string body) =>
        (LuaFunction)
            lua.Run(
                $"local target = target return function() for i = 1, {Times} do {body} end end",
                "benchmark"
            )!;

    public class Target
    {
        public int Field = 3;

        public string Text { get; set; } = "a short text";

        /// <summary>
        /// Without NoInlining the JIT could put such a small body into the loop, and no call would
        /// be left to measure.
        /// </summary>
        [MethodImpl(MethodImplOptions.NoInlining)]
        public int Add(int a, int b) => a + b;

        [MethodImpl(MethodImplOptions.NoInlining)]
        public int Patched(int a, int b) => a + b;

        [NoHotFix, MethodImpl(MethodImplOptions.NoInlining)]
        public int Plain(int a, int b) => a + b;
    }
}
