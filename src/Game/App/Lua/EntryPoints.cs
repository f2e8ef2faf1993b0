using Saltmere.Core.Logging;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>Tells the scripts of a moment in the game.</summary>
public static class EntryPoints
{
    /// <summary>Calls a function that the scripts may have left out; its failure is logged, and the game goes on.</summary>
    public static object? Tell(this LuaFunction? function, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            return function?.Call(arguments);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "hotlua cb");
            return null;
        }
    }
}
