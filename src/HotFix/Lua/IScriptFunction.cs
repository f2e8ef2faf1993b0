namespace Saltmere.HotFix;

/// <summary>A function of a script in the host's hands.</summary>
public interface IScriptFunction
{
    /// <summary>Calls it and answers its first result.</summary>
    object? Call(params object?[] arguments);
}
