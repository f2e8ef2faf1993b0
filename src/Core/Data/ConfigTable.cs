using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data;

/// <summary>A container of game data that fills itself from the text of its table file.</summary>
public interface ICsvTable
{
    void LoadFromConfig(string? text);

    /// <summary>All that the table holds, for a snapshot.</summary>
    JsonData GetState();

    void SetState(JsonData state);
}

/// <summary>What the containers of all kinds share.</summary>
public abstract class ConfigTable
{
    protected ConfigTable() => Table = GetType().Name["Config".Length..];

    /// <summary>The name under which the table is registered, loaded and logged.</summary>
    protected string Table { get; }

    /// <summary>The text's lines with their numbers, without its two headers and what is blank.</summary>
    protected static IEnumerable<(int Number, string Line)> RowLines(string[] lines)
    {
        for (var i = 2; i < lines.Length; i++)
            if (!string.IsNullOrWhiteSpace(lines[i]))
                yield return (i, lines[i]);
    }

    /// <summary>Notes a row that is left out; the others load.</summary>
    protected void LogBadRow(int number, string reason) =>
        DebugHelp.LogError(
            "invalid config data.configName:{0},Row:{1}. {2}",
            Table,
            number,
            reason
        );
}
