using System.Globalization;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>The functions of a script's table that serve a list; they get that table and the list first.</summary>
internal sealed class ListCallbacks(LuaTable table, object view)
{
    private readonly Dictionary<string, LuaFunction?> known = [];

    /// <summary>Calls a function; a missing one answers nothing.</summary>
    public object? Ask(string key, params ReadOnlySpan<object?> arguments) =>
        Find(key)?.Call([table, view, .. arguments]);

    /// <summary>A whole number; the even neighbour of one half.</summary>
    public int AskNumber(string key, params ReadOnlySpan<object?> arguments) =>
        Convert.ToInt32(Ask(key, arguments) ?? 0, CultureInfo.InvariantCulture);

    public LuaFunction? Find(string key)
    {
        if (!known.TryGetValue(key, out var function))
            known[key] = function = table[key] as LuaFunction;
        return function;
    }
}
