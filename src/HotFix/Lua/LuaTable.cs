namespace Saltmere.HotFix;

using static Native;

/// <summary>A Lua table in the host's hands.</summary>
public sealed class LuaTable : LuaReference
{
    internal LuaTable(LuaState state, int key, nint address)
        : base(state, key, address) { }

    /// <summary>The value at a key, as the script itself would read it.</summary>
    public object? this[object key]
    {
        get => State.GetField(this, key);
        set => State.SetField(this, key, value);
    }

    /// <summary>The length of its sequence, as Lua counts it.</summary>
    public int Length
    {
        get
        {
            var l = State.Open();
            lua_rawgeti(l, Registry, Key);
            var length = (int)lua_rawlen(l, -1);
            lua_settop(l, -2);
            return length;
        }
    }

    /// <summary>All entries, taken at once, so that the table may change meanwhile.</summary>
    public List<KeyValuePair<object, object?>> Entries()
    {
        var l = State.Open();
        var top = lua_gettop(l);
        var entries = new List<KeyValuePair<object, object?>>();
        lua_rawgeti(l, Registry, Key);
        lua_pushnil(l);
        while (lua_next(l, top + 1) != 0)
        {
            // A number read as text would change the key under the walk; Read never does that.
            entries.Add(
                new(Values.Read<object>(State, l, top + 2)!, Values.Read<object>(State, l, top + 3))
            );
            lua_settop(l, top + 2);
        }
        lua_settop(l, top);
        return entries;
    }

    public override string ToString() => $"table: 0x{Address:x}";
}
