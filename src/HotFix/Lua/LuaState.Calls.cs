using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Saltmere.HotFix;

using static Native;

/// <summary>The border between host and Lua. No error ever crosses it: each side hands it over as a value.</summary>
public sealed unsafe partial class LuaState
{
    private static readonly nint Failed = 0x5a17;

    private readonly List<HostCall> calls = [];
    private (string Text, Exception Cause)? lastFailure;
    private nint running;
    private int depth;

    /// <summary>
    /// Calls the function that lies above the handler of errors at top + 1, with its arguments behind it. End must follow.
    /// </summary>
    internal void Call(nint l, int top, int arguments, int results)
    {
        depth++;
        if (lua_pcallk(l, arguments, results, top + 1, 0, 0) != Success)
            throw TakeError(l, top);
    }

    /// <summary>Ends what Call began, when its results have been read.</summary>
    internal void End(nint l, int top)
    {
        lua_settop(l, top);
        if (--depth == 0 && IsClosed)
            Close();
    }

    /// <summary>Pushes a function that calls the host.</summary>
    internal void PushCall(nint l, HostCall? call)
    {
        if (call == null)
        {
            lua_pushnil(l);
            return;
        }
        lua_pushinteger(l, calls.Count);
        calls.Add(call);
        lua_pushcclosure(l, &Invoke, 1);
    }

    /// <summary>Answers a failure to the bridge, which raises it.</summary>
    internal static int Fail(nint l, string text)
    {
        lua_settop(l, 0);
        lua_pushlightuserdata(l, Failed);
        Values.PushText(l, text);
        return 2;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static LuaState Of(nint l) =>
        Unsafe.As<LuaState>(GCHandle.FromIntPtr(Mark(l)).Target!);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Invoke(nint l)
    {
        var state = Of(l);
        var before = state.running;
        state.running = l;
        try
        {
            return state.calls[(int)lua_tointegerx(l, Own(1), null)](state, l);
        }
        catch (Exception failure)
        {
            return state.Fail(l, failure);
        }
        finally
        {
            state.running = before;
        }
    }

    private int Fail(nint l, Exception failure)
    {
        if (failure is TargetInvocationException { InnerException: { } inner })
            failure = inner;
        string text;
        try
        {
            text = failure is LuaException or MisfitException
                ? failure.Message
                : $"{failure.GetType().Name}: {failure.Message}";
        }
        catch
        {
            text = failure.GetType().Name;
        }
        lastFailure = (text, failure);
        return Fail(l, text);
    }

    private LuaException TakeError(nint l, int top)
    {
        var text = Values.Text(l, -1);
        End(l, top);
        var at = text.IndexOf("\nstack traceback:", StringComparison.Ordinal);
        var message = at < 0 ? text : text[..at];
        var cause =
            lastFailure is { } last && message.EndsWith(last.Text, StringComparison.Ordinal)
                ? last.Cause
                : null;
        lastFailure = null;
        return new LuaException(message, at < 0 ? null : text[(at + 1)..], cause);
    }
}

/// <summary>What a script calls in the host: takes its arguments from Lua's stack and answers how many results it left there.</summary>
internal delegate int HostCall(LuaState state, nint l);
