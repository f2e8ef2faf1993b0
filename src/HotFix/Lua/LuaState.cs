/*
 * Makes a Lua state, runs scripts in it and reads and writes their globals and tables. The
 * constructor runs the bridge script once and keeps the four functions it answers in Lua's
 * registry. Host calls begin with Open, which picks the Lua thread to work on. What can run script
 * code lays Handler at top + 1, goes through Call and finishes with End, which restores the stack.
 * Dispose bars further use at once, but the native state goes only when no such call is under way.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Saltmere.HotFix;

using static Native;

/// <summary>
/// A Lua world of its own, bound to the thread that makes it. Scripts see the game's classes as "game.NAME".
/// </summary>
public sealed unsafe partial class LuaState : IDisposable
{
    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly nint main;
    /// <summary>
    /// The slots that hold a patch now, so that Dispose can clear them.
    /// </summary>
    private readonly HashSet<Slot> filled = [];
    private readonly HostFunctions host;
    private readonly int getField;
    private readonly int setField;
    private GCHandle self;

    /// <param name="classes">What of the game the scripts reach.</param>
    /// <param name="print">Gets each line that a script prints.</param>
    /// <param name="canPatch">Whether the scripts may replace the game's methods.</param>
    public LuaState(ScriptClasses classes, Action<string>? print = null, bool canPatch = false)
    {
        Classes = classes;
        References = new LuaReferences(this);
        main = running = luaL_newstate();
        if (main == 0)
            throw new OutOfMemoryException("No memory for a Lua state");
        // The handle keeps this object alive until Close, and the mark leads callbacks, which get
        // only a Lua thread, back to it through Of. It is set before any script can make a
        // coroutine, since coroutines copy it.
        self = GCHandle.Alloc(this);
        Mark(main) = GCHandle.ToIntPtr(self);
        luaL_openlibs(main);
        Objects = new HostObjects(this, main);

        host = new HostFunctions(this, print);
        var functions = host.ForBridge(canPatch);
        Load(main, 0, ReadBridge(), "=bridge");
        lua_pushlightuserdata(main, Failed);
        lua_pushcclosure(main, &HostObjects.Collect, 0);
        foreach (var call in functions)
            PushCall(main, call);
        // The bridge itself runs without the handler of errors that it is about to give.
        if (lua_pcallk(main, functions.Length + 2, 4, 0, 0, 0) != Success)
            throw new LuaException(Values.Text(main, -1));
        // luaL_ref takes from the top of the stack, so the bridge's four results are stored last
        // to first; this order must match the order in which the bridge returns them.
        setField = luaL_ref(main, Registry);
        getField = luaL_ref(main, Registry);
        Objects.Binding = luaL_ref(main, Registry);
        Handler = luaL_ref(main, Registry);
    }

    /// <summary>Whether it has been closed; its functions can't be called any more.</summary>
    public bool IsClosed { get; private set; }

    internal ScriptClasses Classes { get; }

    internal LuaReferences References { get; }

    internal HostObjects Objects { get; }

    internal int Handler { get; }

    /// <summary>A global by its name; dots lead into tables.</summary>
    public object? this[string name]
    {
        // For "a.b" it reads "a" from the globals, then "b" from that table. The reads are raw, so
        // no metatable is asked, and a step through anything but a table answers null. Each step
        // leaves one more value on the stack, all dropped together at the end.
        get
        {
            var l = Open();
            var top = lua_gettop(l);
            lua_rawgeti(l, Registry, GlobalsKey);
            foreach (var part in name.Split('.'))
            {
                if (lua_type(l, -1) != LuaType.Table)
                {
                    lua_settop(l, top);
                    return null;
                }
                Values.Push(this, l, part);
                lua_rawget(l, -2);
            }
            var found = Values.Read<object>(this, l, -1);
            lua_settop(l, top);
            return found;
        }
        set
        {
            var l = Open();
            lua_rawgeti(l, Registry, GlobalsKey);
            Values.Push(this, l, name);
            Values.Push(this, l, value);
            lua_rawset(l, -3);
            lua_settop(l, -2);
        }
    }

    public LuaFunction? GetFunction(string name) => this[name] as LuaFunction;

    public LuaTable? GetTable(string name) => this[name] as LuaTable;

    public LuaTable NewTable()
    {
        var l = Open();
        lua_createtable(l, 0, 0);
        // Take pins the table in the registry, so it outlives its place on the stack.
        var table = (LuaTable)References.Take(l, -1, LuaType.Table);
        lua_settop(l, -2);
        return table;
    }

    /// <summary>Runs a text chunk; its errors name the file and the line.</summary>
    public object? Run(ReadOnlySpan<byte> chunk, string file)
    {
        var l = Open();
        var top = lua_gettop(l);
        lua_rawgeti(l, Registry, Handler);
        // The "@" tells Lua that the name is a file's. If loading fails, Load has already reset
        // the stack and throws before Call raises the depth, so no End is due.
        Load(l, top, chunk, "@" + file);
        Call(l, top, 0, 1);
        var answer = Values.Read<object>(this, l, -1);
        End(l, top);
        return answer;
    }

    public object? Run(string text, string file) => Run(Encoding.UTF8.GetBytes(text), file);

    /// <summary>Takes its patches off the game and closes it; a call that still runs ends first.</summary>
    public void Dispose()
    {
        if (IsClosed)
            return;
        CheckThread();
        // Set before the slots are cleared, so that Open refuses whatever tries to use the state
        // from here on.
        IsClosed = true;
        foreach (var slot in filled)
            slot.Clear(this);
        filled.Clear();
        // With a call still under way, closing would pull the stack from under it; the End that
        // brings the depth to 0 closes instead.
        if (depth == 0)
            Close();
    }

    /// <summary>The Lua thread that runs now: the main one or a coroutine that called the host.</summary>
    internal nint Open()
    {
        CheckThread();
        ObjectDisposedException.ThrowIf(IsClosed, this);
        // Finalisers can't touch Lua from their own thread, so the keys they queued are freed
        // here, where the thread has been checked.
        References.FreeReleased(running);
        return running;
    }

    internal object? GetField(LuaTable table, object key)
    {
        var l = Open();
        var top = lua_gettop(l);
        lua_rawgeti(l, Registry, table.Key);
        Values.Push(this, l, key);
        // A raw read suffices unless it finds nil and the table has a metatable. Only then is the
        // bridge's getField called, protected, because a metatable's function may run script code
        // and fail.
        if (lua_rawget(l, -2) == LuaType.Nil && lua_getmetatable(l, top + 1) != 0)
        {
            lua_settop(l, top);
            lua_rawgeti(l, Registry, Handler);
            lua_rawgeti(l, Registry, getField);
            lua_rawgeti(l, Registry, table.Key);
            Values.Push(this, l, key);
            Call(l, top, 2, 1);
            var found = Values.Read<object>(this, l, -1);
            End(l, top);
            return found;
        }
        var value = Values.Read<object>(this, l, -1);
        lua_settop(l, top);
        return value;
    }

    internal void SetField(LuaTable table, object key, object? value)
    {
        var l = Open();
        var top = lua_gettop(l);
        // Writing goes through the bridge's setField in a protected call, so that an error there
        // arrives as a LuaException.
        lua_rawgeti(l, Registry, Handler);
        lua_rawgeti(l, Registry, setField);
        lua_rawgeti(l, Registry, table.Key);
        Values.Push(this, l, key);
        Values.Push(this, l, value);
        Call(l, top, 3, 0);
        End(l, top);
    }

    internal int AddMembers(ClassMembers members) => host.AddMembers(members);

    internal void Fill(Slot slot, LuaFunction? patch)
    {
        // The slot changes first, so one whose Set throws isn't recorded as filled. Patching the
        // same slot twice still leaves one entry in the set.
        slot.Set(patch);
        if (patch == null)
            filled.Remove(slot);
        else
            filled.Add(slot);
    }

    private static void Load(nint l, int top, ReadOnlySpan<byte> chunk, string name)
    {
        int status;
        // C needs the closing zero on both texts, and all three must stay pinned during the call.
        // Mode "t" makes Lua refuse precompiled chunks.
        fixed (
            byte* start = chunk,
                title = Encoding.UTF8.GetBytes(name + '\0'),
                mode = "t\0"u8
        )
            status = luaL_loadbufferx(l, start, chunk.Length, title, mode);
        if (status == Success)
            return;
        var problem = Values.Text(l, -1);
        lua_settop(l, top);
        throw new LuaException(problem);
    }

    private void CheckThread()
    {
        if (Environment.CurrentManagedThreadId != thread)
            throw new InvalidOperationException("Scripts run on the game's thread only");
    }

    private void Close()
    {
        // lua_close still runs finalisers, among them HostObjects.Collect, which finds this state
        // through the handle; so the handle is freed only afterwards.
        lua_close(main);
        self.Free();
    }

    private static byte[] ReadBridge()
    {
        using var stream = typeof(LuaState).Assembly.GetManifestResourceStream("Bridge.lua")!;
        var text = new byte[stream.Length];
        stream.ReadExactly(text);
        return text;
    }
}
