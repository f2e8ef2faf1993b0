namespace Saltmere.HotFix;

/// <summary>An error of a script, or one that a script is to get: its text begins with the place in the script.</summary>
public sealed class LuaException(string message, string? trace = null, Exception? inner = null)
    : Exception(message, inner)
{
    /// <summary>The script's calls that led to the error.</summary>
    public string? ScriptTrace => trace;

    public override string ToString() =>
        trace == null ? base.ToString() : $"{base.ToString()}\n{trace}";
}
