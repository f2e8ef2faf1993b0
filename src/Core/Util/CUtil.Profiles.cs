using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Reads key and value texts from ini lines and CSV tables, and the values as what they mean.</summary>
public static partial class CUtil
{
    public static Dictionary<string, string> ParseIniTxt(IEnumerable<string> lines)
    {
        var found = new Dictionary<string, string>();
        ParseIniTxt(lines, found);
        return found;
    }

    /// <summary>Adds what the lines hold; a key that is there already keeps its value.</summary>
    public static void ParseIniTxt(IEnumerable<string> lines, Dictionary<string, string> into)
    {
        foreach (var line in lines)
        {
            var split = line.IndexOf('=');
            if (split < 0 || line[0] == ';')
                continue;
            var key = line[..split].Trim();
            if (key != "" && !into.TryAdd(key, line[(split + 1)..].Trim()))
                DebugHelp.LogError("ParseIniTxt duplicated key:{0}", key);
        }
    }

    public static Dictionary<string, string> ParseIniTxtEx(string text) =>
        ParseIniTxt(text.Split('\n'));

    /// <summary>Takes two columns of a table by their names in its first line; false when one is missing.</summary>
    public static bool ParseCSV(
        IReadOnlyList<string> lines,
        Dictionary<string, string> into,
        string column_key,
        string column_value,
        bool bAppendMore
    )
    {
        DebugHelp.LogApp("ParseCSV count:{0}", lines.Count);
        if (lines.Count < 2)
            return false;
        var header = lines[0].TrimEnd('\r').Split(',');
        var idxKey = Array.LastIndexOf(header, column_key);
        var idxVal = column_value == column_key ? -1 : Array.LastIndexOf(header, column_value);
        var bDebug = GameSettingEx.Instance.bDebugLoadCSV;
        if (bDebug)
        {
            DebugHelp.LogApp("column_key:{0} idxKey:{1}.", column_key, idxKey);
            DebugHelp.LogApp("column_value:{0} idxVal:{1}.", column_value, idxVal);
        }
        if (idxKey < 0)
            DebugHelp.LogError("column_key:{0} not found.", column_key);
        else if (idxVal < 0)
            DebugHelp.LogError("column_value:{0} not found.", column_value);
        if (idxKey < 0 || idxVal < 0)
            return false;
        foreach (var line in lines.Skip(1))
        {
            var cells = line.Split(',');
            if (cells.Length <= Math.Max(idxKey, idxVal))
                continue;
            var (key, value) = (cells[idxKey].Trim(), cells[idxVal].Trim());
            if (key == "")
                continue;
            if (bAppendMore)
                into[key] = value;
            else if (!into.TryAdd(key, value))
                DebugHelp.LogError("duplicate ky:{0}.", key);
            if (bDebug)
                DebugHelp.LogApp(
                    "ky:{0} val:{1}.",
                    key,
                    Secrets.IsSecret(key) ? Secrets.Hidden : value
                );
        }
        return true;
    }

    public static bool getDictString(
        Dictionary<string, string> dict,
        string key,
        [NotNullWhen(true)] out string? value
    ) => dict.TryGetValue(key, out value);

    /// <summary>A whole number; one with a fraction or exponent loses what is behind the point.</summary>
    public static bool getDictInt(Dictionary<string, string> dict, string key, out int value)
    {
        value = 0;
        if (!dict.TryGetValue(key, out var text))
            return false;
        if (int.TryParse(text, CultureInfo.InvariantCulture, out value))
            return true;
        if (!TryNumber(text, out var number) || Math.Abs(number) > int.MaxValue)
            return false;
        value = (int)number;
        return true;
    }

    public static bool getDictFloat(Dictionary<string, string> dict, string key, out float value)
    {
        value = 0;
        if (!dict.TryGetValue(key, out var text) || !TryNumber(text, out var number))
            return false;
        value = (float)number;
        return true;
    }

    /// <summary>"true" or "false" in small letters, or a number.</summary>
    public static bool getDictBool(Dictionary<string, string> dict, string key, out bool value)
    {
        value = false;
        if (!dict.TryGetValue(key, out var text))
            return false;
        value = text == "true";
        if (value || text == "false")
            return true;
        if (!TryNumber(text, out var number))
            return false;
        value = number != 0;
        return true;
    }

    /// <summary>Writes the pairs as ini lines; the old file goes only when the new one is complete.</summary>
    internal static void SaveIniTxt(string path, Dictionary<string, string> pairs)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in pairs)
            text.AppendLine($"{key}={value}");
        File.WriteAllText(path + ".new", text.ToString());
        Disk.Replace(path + ".new", path);
    }

    private static bool TryNumber(string text, out double number) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number)
        && double.IsFinite(number);
}
