global using IScriptFunction = Saltmere.HotFix.IScriptFunction;

namespace Saltmere.Core.App;

/// <summary>A component whose behaviour is written in a script.</summary>
public interface IScriptBehaviour
{
    /// <summary>Calls a function of the script's table by name; a missing one is logged.</summary>
    object? CallLuaFunc(string fncName, params object?[] args);
}
