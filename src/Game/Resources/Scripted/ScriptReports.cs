using Saltmere.Core.Logging;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>The script table that hears the reports of a job; the last one bound stays.</summary>
internal sealed class ScriptReports
{
    private LuaTable? table;

    /// <summary>Without a table the earlier one stays.</summary>
    public void Bind(LuaTable? with) => table = with ?? table;

    /// <summary>
    /// Calls the table's function of a name, if it has one and its scripts still run, with the table first. Always true.
    /// </summary>
    public bool Call(string name, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            if (table is { IsClosed: false } && table[name] is LuaFunction function)
                function.Call([table, .. arguments]);
        }
        catch (LuaException failure)
        {
            // The job that reports goes on.
            DebugHelp.LogException(failure, "script callback {0}", name);
        }
        return true;
    }
}
