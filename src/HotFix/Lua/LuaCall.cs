/*
 * Makes one protected call from the host into a script. The constructor puts the handler of errors
 * at top + 1 and the function at top + 2, With lays the arguments above them in order, and Run,
 * Answer or Answers makes the call and sets the stack back to top. An instance serves one call,
 * which uses up the function and its arguments.
 */
namespace Saltmere.HotFix;

using static Native;

/// <summary>One call of a Lua function: its arguments go straight onto Lua's stack.</summary>
internal ref struct LuaCall
{
    private const int RoomWithoutAsking = 8;

    private readonly LuaState state;
    private readonly nint l;
    private readonly int top;
    private int count;

    public LuaCall(LuaFunction function, int arguments = 0)
    {
        state = function.State;
        l = state.Open();
        top = lua_gettop(l);
        if (arguments > RoomWithoutAsking && lua_checkstack(l, arguments + RoomWithoutAsking) == 0)
            throw new LuaException($"Too many arguments for a script: {arguments}");
        lua_rawgeti(l, Registry, state.Handler);
        lua_rawgeti(l, Registry, function.Key);
    }

    public LuaCall With<T>(T argument)
    {
        Values.Push(state, l, argument);
        count++;
        return this;
    }

    public readonly void Run()
    {
        state.Call(l, top, count, 0);
        state.End(l, top);
    }

    public readonly T Answer<T>()
    {
        state.Call(l, top, count, 1);
        try
        {
            return Values.ReadAnswer<T>(state, l, top + 2);
        }
        finally
        {
            // Reading into T may throw; without End the depth would stay raised and the stack
            // uneven.
            state.End(l, top);
        }
    }

    /// <summary>The first results, or all of them.</summary>
    public readonly object?[] Answers(int expected = -1)
    {
        state.Call(l, top, count, expected);
        lua_checkstack(l, RoomWithoutAsking);
        // Results begin where the function lay: with top 3 and two results Lua's top is 6, and 6 -
        // 3 - 1 gives 2.
        var answers = new object?[lua_gettop(l) - top - 1];
        for (var i = 0; i < answers.Length; i++)
            answers[i] = Values.Read<object>(state, l, top + 2 + i);
        state.End(l, top);
        return answers;
    }
}
