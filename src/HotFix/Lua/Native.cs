/*
 * Binds the C functions of Lua's library that the host uses, with the few constants they need.
 * Nearly all work on the stack of the Lua thread given first: positive indexes count from its
 * bottom, negative ones from its top. Functions that can allocate or run code take the ordinary
 * transition, because Lua may then call back into managed methods such as HostObjects.Collect,
 * which isn't allowed while the transition is suppressed.
 */
using System.Runtime.InteropServices;

namespace Saltmere.HotFix;

/// <summary>
/// Lua's own functions. Those marked to skip the runtime's transition are short and never start Lua's collector, which calls back.
/// </summary>
internal static unsafe partial class Native
{
    /// <summary>
    /// Not a place on the stack but a pseudo-index. A C function's own values are numbered just
    /// below it, so Own(1) is -1001001.
    /// </summary>
    public const int Registry = -1001000;
    /// <summary>
    /// The registry's entry under which Lua itself keeps the table of globals.
    /// </summary>
    public const int GlobalsKey = 2;
    public const int Success = 0;

    private const string Library = "lua54";

    /// <summary>The place of a C function's n-th own value.</summary>
    public static int Own(int n) => Registry - n;

    /// <summary>A word before each Lua thread that is ours; new coroutines copy it from the main one.</summary>
    public static ref nint Mark(nint l) => ref *((nint*)l - 1);

    [LibraryImport(Library)]
    public static partial nint luaL_newstate();

    [LibraryImport(Library)]
    public static partial void luaL_openlibs(nint l);

    [LibraryImport(Library)]
    public static partial void lua_close(nint l);

    /// <summary>
    /// Pushes the compiled function on success, otherwise the error's text, and answers the status.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int luaL_loadbufferx(
        nint l,
        byte* chunk,
        nint size,
        byte* name,
        byte* mode
    );

    /// <summary>
    /// Takes the function and its arguments off the stack either way and leaves the results or one
    /// error value. A handler of 0 means none; results of -1 keeps them all.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int lua_pcallk(
        nint l,
        int arguments,
        int results,
        int handler,
        nint context,
        nint continuation
    );

    /// <summary>
    /// Turns a number on the stack into text in place, which would upset lua_next if done to a key.
    /// The bytes belong to Lua and last only while the value does.
    /// </summary>
    [LibraryImport(Library)]
    public static partial byte* lua_tolstring(nint l, int index, out nint length);

    [LibraryImport(Library)]
    public static partial byte* lua_pushlstring(nint l, byte* text, nint length);

    /// <summary>
    /// Pops as many values as it is told to keep with the function; PushCall gives it one, the
    /// call's number.
    /// </summary>
    [LibraryImport(Library)]
    public static partial void lua_pushcclosure(
        nint l,
        delegate* unmanaged[Cdecl]<nint, int> function,
        int values
    );

    [LibraryImport(Library)]
    public static partial void lua_createtable(nint l, int items, int fields);

    [LibraryImport(Library)]
    public static partial int* lua_newuserdatauv(nint l, nint size, int values);

    [LibraryImport(Library)]
    public static partial int lua_setmetatable(nint l, int index);

    /// <summary>
    /// Pops key and value, but the index is counted while both still lie there, so a table just
    /// below them is at -3.
    /// </summary>
    [LibraryImport(Library)]
    public static partial void lua_rawset(nint l, int index);

    [LibraryImport(Library)]
    public static partial void lua_rawseti(nint l, int index, long key);

    /// <summary>
    /// Pops the top value and answers the integer key it now has in the table.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int luaL_ref(nint l, int table);

    [LibraryImport(Library)]
    public static partial void luaL_unref(nint l, int table, int reference);

    [LibraryImport(Library)]
    public static partial int lua_checkstack(nint l, int places);

    /// <summary>
    /// Pops a key and pushes the next key with its value; at the end it pushes nothing and answers
    /// 0.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int lua_next(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_getmetatable(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_gettop(nint l);

    /// <summary>
    /// A negative index keeps everything up to that place: -2 drops one value, -3 drops two.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_settop(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_type(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_isinteger(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial long lua_tointegerx(nint l, int index, int* isNumber);

    public static long lua_tointegerx(nint l, int index) => lua_tointegerx(l, index, null);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial double lua_tonumberx(nint l, int index, int* isNumber);

    /// <summary>
    /// Only nil and false count as false; the number 0 and an empty text are true.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_toboolean(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int* lua_touserdata(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial nint lua_topointer(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushnil(nint l);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushboolean(nint l, int value);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushinteger(nint l, long value);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushnumber(nint l, double value);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushlightuserdata(nint l, nint value);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_pushvalue(nint l, int index);

    /// <summary>
    /// Pushes the value, nil if there is none, and answers its type, which spares a call of
    /// lua_type.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_rawgeti(nint l, int index, long key);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial int lua_rawget(nint l, int index);

    [LibraryImport(Library), SuppressGCTransition]
    public static partial ulong lua_rawlen(nint l, int index);

    /// <summary>
    /// At -2 by one place it swaps the top two values.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition]
    public static partial void lua_rotate(nint l, int index, int places);
}
