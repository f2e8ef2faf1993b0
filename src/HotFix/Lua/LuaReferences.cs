/*
 * Gives each Lua value that reaches the host one object while that object lives, found by the
 * value's address. Take pins the value in Lua's registry but holds the object only weakly, so the
 * runtime can collect it. Its finaliser then calls Release, which merely queues the key, and
 * FreeReleased unpins the value when LuaState.Open next runs.
 */
using System.Collections.Concurrent;

namespace Saltmere.HotFix;

using static Native;

/// <summary>Keeps track of the Lua values of one state that the host holds.</summary>
internal sealed class LuaReferences(LuaState state)
{
    private readonly Dictionary<nint, WeakReference<LuaReference>> known = [];
    private readonly ConcurrentQueue<(int Key, nint Address)> released = new();
    private volatile bool hasReleased;

    public LuaReference Take(nint l, int index, int type)
    {
        var address = lua_topointer(l, index);
        if (known.TryGetValue(address, out var weak) && weak.TryGetTarget(out var taken))
            return taken;
        // luaL_ref pops what it stores, so it gets a copy and the caller's stack stays as it was.
        lua_pushvalue(l, index);
        var key = luaL_ref(l, Registry);
        taken = type switch
        {
            LuaType.Table => new LuaTable(state, key, address),
            LuaType.Function => new LuaFunction(state, key, address),
            _ => new LuaCoroutine(state, key, address),
        };
        known[address] = new WeakReference<LuaReference>(taken);
        return taken;
    }

    /// <summary>Called on any thread; the script thread lets go of the value at its next call.</summary>
    public void Release(int key, nint address)
    {
        released.Enqueue((key, address));
        hasReleased = true;
    }

    public void FreeReleased(nint l)
    {
        if (!hasReleased)
            return;
        // Cleared before the queue is emptied: a Release that comes in meanwhile sets it again and
        // isn't overlooked.
        hasReleased = false;
        while (released.TryDequeue(out var gone))
        {
            // The value may have been taken anew under a second key before this one was freed; the
            // entry then belongs to a living object and stays.
            if (known.TryGetValue(gone.Address, out var weak) && !weak.TryGetTarget(out _))
                known.Remove(gone.Address);
            luaL_unref(l, Registry, gone.Key);
        }
    }
}

/// <summary>The numbers by which Lua tells its types apart.</summary>
internal static class LuaType
{
    public const int None = -1;
    public const int Nil = 0;
    public const int Boolean = 1;
    public const int Number = 3;
    public const int Text = 4;
    public const int Table = 5;
    public const int Function = 6;
    public const int Object = 7;
    public const int Coroutine = 8;

    private static readonly string[] Names =
    [
        "nothing",
        "nil",
        "boolean",
        "pointer",
        "number",
        "string",
        "table",
        "function",
        "object",
        "coroutine",
    ];

    /// <summary>
    /// None is -1, hence the shift by one: Text, 4, finds Names[5], "string".
    /// </summary>
    public static string Name(int type) => Names[type + 1];
}
