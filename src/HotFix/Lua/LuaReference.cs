namespace Saltmere.HotFix;

/// <summary>A Lua value that the host holds on to. The same value comes as the same object while one is in use.</summary>
public abstract class LuaReference
{
    internal LuaReference(LuaState state, int key, nint address)
    {
        State = state;
        Key = key;
        Address = address;
    }

    /// <summary>Whether its state has ended, so that it can't be used any more.</summary>
    public bool IsClosed => State.IsClosed;

    internal LuaState State { get; }

    /// <summary>Its key in Lua's registry, which keeps it alive.</summary>
    internal int Key { get; }

    internal nint Address { get; }

    // Lua belongs to one thread, and this runs on another.
    ~LuaReference() => State.References.Release(Key, Address);
}

/// <summary>A coroutine: scripts can hand it through the host, which does nothing with it.</summary>
internal sealed class LuaCoroutine(LuaState state, int key, nint address)
    : LuaReference(state, key, address);
