/*
 * Converts between the game's JSON values and Lua tables, and reads JSON out of table cells.
 * JO2HotLuaTable and JA2HotLuaTable hand each member to HotLuaTableAddObj, which calls them again
 * for nested values, so a whole tree is copied. The way back is left to LuaTableJson. Text that
 * can't be parsed is logged and gives null.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>JSON values to Lua tables and back.</summary>
public static partial class HotLuaAux
{
    public static JsonData JsonObjectCreate() => new();

    public static JsonData JsonArrayCreate() => JsonData.NewArray();

    public static string? JOToString(JsonData? jo) => jo?.ToJson();

    /// <summary>Gives back the JSON text that a cell of a data table holds in its quoted form.</summary>
    public static string AnalysisJsonObject(string text)
    {
        // The cell "{""a"":1^^""b"":2}" first becomes "{"a":1,"b":2}", and without its outer
        // quotes {"a":1,"b":2}.
        text = text.Replace("^^", ",").Replace("\"\"", "\"");
        // An opening quote alone decides; the last character is then cut along with it. A text of
        // one character is left as it is.
        return text.Length > 1 && text[0] == '"' ? text[1..^1] : text;
    }

    public static JsonData? String2JsonArray(string strData) =>
        Parse(
            AnalysisJsonObject(strData),
            JsonKind.Array,
            "String2JsonArray Error strData:{0}",
            strData
        );

    public static JsonData? String2JsonObject(string strData) =>
        Parse(
            AnalysisJsonObject(strData),
            JsonKind.Object,
            "String2JsonObject strData:{0}",
            strData
        );

    /// <summary>
    /// Takes plain JSON: unlike the two methods above it doesn't undo a cell's quoting.
    /// </summary>
    public static LuaTable? StringJsonObject2LuaTable(string strData) =>
        Parse(strData, JsonKind.Object, "StringJsonObject2LuaTable strData:{0}", strData) is { } jo
            ? JO2HotLuaTable(jo)
            : null;

    public static LuaTable? JO2HotLuaTable(JsonData? jo)
    {
        if (jo == null)
        {
            DebugHelp.LogError("JO2HotLuaTable failed.no is null!");
            return null;
        }
        // Without a new table the result is null, and HotLuaTableAddObj then leaves out the key of
        // a nested object.
        if (HotLuaLoader.Instance.HotLuaNewTable() is not { } table)
            return null;
        foreach (var (name, value) in jo.Members)
            HotLuaTableAddObj(table, name, value);
        return table;
    }

    /// <summary>
    /// Sets texts, whole numbers, arrays and objects; all else stays absent. An array's keys are the texts "0", "1" and so on.
    /// </summary>
    public static void HotLuaTableAddObj(LuaTable tbl, string key, object? value)
    {
        // Fractions, booleans and JSON nulls fall to the last case, so a script finds no key for
        // them.
        object? taken = value switch
        {
            string or int or long => value,
            JsonData { Kind: JsonKind.Text } text => text.ToString(),
            JsonData { Kind: JsonKind.Integer } number => number.ToInt64(),
            JsonData { Kind: JsonKind.Object } jo => JO2HotLuaTable(jo),
            JsonData { Kind: JsonKind.Array } ja => JA2HotLuaTable(ja),
            _ => null,
        };
        if (taken != null)
            tbl[key] = taken;
    }

    /// <summary>
    /// Pairs names and values by position. Fewer values than names throws; surplus values are
    /// ignored.
    /// </summary>
    public static LuaTable StringArray2HotLuaTable(string[] names, object?[] values)
    {
        var table = HotLuaLoader.Instance.HotLuaNewTable()!;
        for (var i = 0; i < names.Length; i++)
            HotLuaTableAddObj(table, names[i], values[i]);
        return table;
    }

    public static JsonData HotLuaTable2JO(LuaTable? tbl) => LuaTableJson.ToObject(tbl);

    public static JsonData HotLuaTable2JA(LuaTable tbl) => LuaTableJson.ToArray(tbl);

    /// <summary>The elements for which the function answers true; it gets the position, from 0, and the element.</summary>
    public static JsonData JASelect(JsonData ja, LuaFunction fnc)
    {
        var select = (Func<int, JsonData, bool>)fnc.As(typeof(Func<int, JsonData, bool>));
        // Where passes the element first and the position second; the script's function expects
        // them the other way round.
        return JsonData.NewArray(ja.Items.Where((item, at) => select(at, item)));
    }

    private static LuaTable JA2HotLuaTable(JsonData ja)
    {
        var table = HotLuaLoader.Instance.HotLuaNewTable()!;
        // An element that isn't taken leaves a gap: [5,null,6] gives "0" and "2", without moving
        // the 6 down.
        for (var i = 0; i < ja.Count; i++)
            HotLuaTableAddObj(table, i.ToString(CultureInfo.InvariantCulture), ja[i]);
        return table;
    }

    private static JsonData? Parse(string text, JsonKind kind, string problem, string raw)
    {
        try
        {
            var parsed = JsonData.Parse(text);
            // Thrown inside the try on purpose of one outcome: the wrong kind is logged with the
            // raw text and gives null, just like broken JSON.
            return parsed.Kind == kind
                ? parsed
                : throw new FormatException($"The text holds a JSON {parsed.Kind}");
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, problem, raw);
            return null;
        }
    }
}
