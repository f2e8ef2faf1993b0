using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;

namespace Saltmere.Core.Data;

/// <summary>Reads the cells of a table file's line one after another. What isn't of the kind asked for fails.</summary>
public ref struct CellReader(ReadOnlySpan<char> line)
{
    private ReadOnlySpan<char> rest = line;
    private int column = -1;

    /// <summary>Whether all cells of the line are read.</summary>
    public bool IsAtEnd { get; private set; }

    /// <summary>Whether bad JSON fails too; otherwise it is logged and gives no value.</summary>
    public bool IsStrict { get; set; }

    private static CultureInfo Invariant => CultureInfo.InvariantCulture;

    public int Int()
    {
        var cell = Next();
        return int.TryParse(cell, NumberStyles.Integer, Invariant, out var value)
            ? value
            : throw Bad(cell, "a whole number");
    }

    public uint Uint()
    {
        var cell = Next();
        return uint.TryParse(cell, NumberStyles.Integer, Invariant, out var value)
            ? value
            : throw Bad(cell, "a whole number from 0");
    }

    public float Float()
    {
        var cell = Next();
        return float.TryParse(
            cell,
            NumberStyles.Float | NumberStyles.AllowThousands,
            Invariant,
            out var value
        )
            ? value
            : throw Bad(cell, "a number");
    }

    public string String() => Next().ToString();

    /// <summary>The text, in the player's language, that the cell names; an empty one names none.</summary>
    public string Text() => LanguageUtil.GetStringByName(String(), bNeglectEmptyId: true);

    public JsonData? Array() => Json() is { IsArray: true } value ? value : Missing("a JSON array");

    public JsonData? Object() =>
        Json() is { IsObject: true } value ? value : Missing("a JSON object");

    public void Skip() => Next();

    /// <summary>Turns a cell back into JSON: its commas are "^^", and it may be quoted with inner quotes doubled.</summary>
    public static string Unescape(string cell)
    {
        var text = cell.Replace("^^", ",").Replace("\"\"", "\"");
        return text.Length >= 2 && text[0] == '"' ? text[1..^1] : text;
    }

    private JsonData? Json()
    {
        var text = Unescape(String());
        if (JsonData.TryParse(text, out var value))
            return value;
        if (!IsStrict)
            DebugHelp.LogApp("[ERROR] Invalid JSON string {0}.", text);
        return null;
    }

    private readonly JsonData? Missing(string kind) =>
        IsStrict ? throw new FormatException($"Column {column} is not {kind}") : null;

    private ReadOnlySpan<char> Next()
    {
        column++;
        if (IsAtEnd)
            throw new FormatException($"Column {column} is missing");
        var end = rest.IndexOf(',');
        IsAtEnd = end < 0;
        var cell = IsAtEnd ? rest : rest[..end];
        rest = IsAtEnd ? default : rest[(end + 1)..];
        return cell;
    }

    private readonly FormatException Bad(ReadOnlySpan<char> cell, string kind) =>
        new($"Column {column} is not {kind}: '{cell}'");
}

/// <summary>Reads the members of a row that is a JSON object, with the defaults for what is missing.</summary>
internal static class MemberReader
{
    public static int Int(JsonData row, string key) => JsonUtil.GetInt32(row, key, 0);

    public static string String(JsonData row, string key) => JsonUtil.GetString(row, key, "");

    public static string Text(JsonData row, string key) =>
        LanguageUtil.GetStringByName(String(row, key));

    public static JsonData? Array(JsonData row, string key) => JsonUtil.GetJsonArray(row, key);

    public static JsonData? Object(JsonData row, string key) => JsonUtil.GetJsonObject(row, key);
}
