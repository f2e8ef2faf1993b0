namespace Saltmere.Core.App;

/// <summary>A function of a script in the host's hands.</summary>
public interface IScriptFunction
{
    /// <summary>Calls it and answers its first result.</summary>
    object? Call(params object?[] arguments);
}

/// <summary>A component whose behaviour is written in a script.</summary>
public interface IScriptBehaviour
{
    /// <summary>Calls a function of the script's table by name; a missing one is logged.</summary>
    object? CallLuaFunc(string fncName, params object?[] args);
}
