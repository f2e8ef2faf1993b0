using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Saltmere.HotFix;

using static Native;

/// <summary>The host's objects that a state's scripts hold: Lua sees a number in a userdata, the object stays here.</summary>
internal sealed unsafe class HostObjects
{
    /// <summary>The number that no object has.</summary>
    private const int Nothing = 0;

    private readonly LuaState state;
    private readonly int handles;
    private readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<(Type, bool), int> metatables = [];
    private readonly Stack<int> free = new();
    private object?[] objects = new object?[256];
    private int count;

    public HostObjects(LuaState state, nint l)
    {
        this.state = state;
        // Userdata by number, kept only as long as a script holds them.
        lua_createtable(l, 0, 0);
        lua_createtable(l, 0, 1);
        Values.PushText(l, "__mode");
        Values.PushText(l, "v");
        lua_rawset(l, -3);
        lua_setmetatable(l, -2);
        handles = luaL_ref(l, Registry);
    }

    /// <summary>The bridge's function that makes the metatable of a class.</summary>
    public int Binding { get; set; }

    /// <summary>How many objects the scripts hold now.</summary>
    public int Count => count - free.Count;

    public void Push(nint l, object item)
    {
        // A struct is a copy of its own each time; anything else is one userdata while a script holds it.
        var hasIdentity = item is not ValueType;
        if (hasIdentity && numbers.TryGetValue(item, out var number) && PushKnown(l, number))
            return;
        if (item is MemberInfo and not Type || item is Type type && !state.Classes.IsOpen(type))
        {
            // What isn't open to scripts would be through the game's own reflection.
            lua_pushnil(l);
            return;
        }
        if (!free.TryPop(out number))
            number = ++count;
        if (number >= objects.Length)
            Array.Resize(ref objects, objects.Length * 2);
        *lua_newuserdatauv(l, sizeof(int), 0) = number;
        lua_rawgeti(l, Registry, Metatable(l, item));
        lua_setmetatable(l, -2);
        // From here on Lua's collector, which changes these lists, doesn't run.
        objects[number] = item;
        if (!hasIdentity)
            return;
        numbers[item] = number;
        lua_rawgeti(l, Registry, handles);
        lua_pushvalue(l, -2);
        lua_rawseti(l, -2, number);
        lua_settop(l, -2);
    }

    /// <summary>The object behind a userdata.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public object? At(nint l, int index)
    {
        var item = objects[*lua_touserdata(l, index)];
        return item is GoneObject gone ? gone.Target : item;
    }

    /// <summary>
    /// Lets go of objects whose life has ended. Otherwise one whose handlers are functions that name it would stay for
    /// ever, since neither side's collector sees the whole ring.
    /// </summary>
    public void LoosenGone()
    {
        if (state.Classes.IsGone is not { } isGone)
            return;
        for (var i = 1; i <= count; i++)
            if (objects[i] is { } item and not ValueType and not GoneObject && isGone(item))
            {
                numbers.Remove(item);
                objects[i] = new GoneObject(item);
            }
    }

    /// <summary>Lua's collector is through with a userdata.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    public static int Collect(nint l)
    {
        // A finaliser of the script's own can still bring the userdata back; its number then leads nowhere.
        var number = lua_touserdata(l, 1);
        LuaState.Of(l).Objects.Forget(*number);
        *number = Nothing;
        return 0;
    }

    private bool PushKnown(nint l, int number)
    {
        lua_rawgeti(l, Registry, handles);
        var isThere = lua_rawgeti(l, -1, number) == LuaType.Object;
        if (isThere)
            lua_rotate(l, -2, 1);
        lua_settop(l, isThere ? -2 : -3);
        return isThere;
    }

    private void Forget(int number)
    {
        // The object may have gone out again meanwhile, under another number.
        if (
            objects[number] is { } item and not ValueType
            && numbers.GetValueOrDefault(item) == number
        )
            numbers.Remove(item);
        objects[number] = null;
        free.Push(number);
    }

    private int Metatable(nint l, object item)
    {
        var key = item is Type itself ? (itself, true) : (item.GetType(), false);
        if (metatables.TryGetValue(key, out var made))
            return made;
        var members = new ClassMembers(state.Classes, key.Item1, key.Item2);
        var top = lua_gettop(l);
        lua_rawgeti(l, Registry, state.Handler);
        lua_rawgeti(l, Registry, Binding);
        lua_pushinteger(l, state.AddMembers(members));
        Values.PushText(l, members.Name);
        Values.Push(state, l, members.Callee);
        Values.Push(state, l, members.TakesNames);
        state.Call(l, top, 4, 1);
        made = luaL_ref(l, Registry);
        state.End(l, top);
        return metatables[key] = made;
    }

    private sealed class GoneObject(object item)
    {
        private readonly WeakReference<object> kept = new(item);

        public object? Target => kept.TryGetTarget(out var item) ? item : null;
    }
}
