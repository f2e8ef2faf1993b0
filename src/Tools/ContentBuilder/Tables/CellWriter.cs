/*
 * Decides by a column's kind whether a cell is refused, emptied, kept as it stands or rewritten.
 * Write tries its cases from the top, so text that reaches the comma test has passed the tests for
 * its kind. Null goes with a reason in fault, and any other result leaves fault empty. Only arrays
 * and objects change their form, in WriteJson.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Tools.TableGenerator;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>Checks a cell by the kind of its column and turns it into the form of the game's table files.</summary>
internal static partial class CellWriter
{
    /// <summary>The cell's new text, or null with the reason why the game couldn't read it.</summary>
    public static string? Write(ColumnLayout column, string cell, out string fault)
    {
        fault = "";
        switch (column.Kind)
        {
            case "unread":
                return "";
            case "int" when !int.TryParse(cell, CultureInfo.InvariantCulture, out _):
                fault = $"{column.Name} takes a whole number, not '{cell}'";
                return null;
            case "uint" when !uint.TryParse(cell, CultureInfo.InvariantCulture, out _):
                fault = $"{column.Name} takes a whole number from 0, not '{cell}'";
                return null;
            case "float" when !IsFinite(cell):
                fault = $"{column.Name} takes a number, not '{cell}'";
                return null;
            // GetField finds public fields by exact spelling, so a name in the wrong case is
            // refused; an empty cell passes.
            case "text" when cell != "" && typeof(Language).GetField(cell) == null:
                fault = $"{column.Name} takes the name of a text; there is none named '{cell}'";
                return null;
            // Columns with a single letter are notes for those who write the tables.
            case "string" when column.Name.Length > 1 && Words().IsMatch(cell):
                fault = $"{column.Name} can't be translated, and players may see it: '{cell}'";
                return null;
            case "string" or "text" when cell.AsSpan().IndexOfAny(',', '\n', '\r') >= 0:
                fault = $"{column.Name} can't hold commas or line breaks";
                return null;
            case "array" or "object":
                return WriteJson(column, cell, out fault);
            default:
                return cell;
        }
    }

    /// <summary>
    /// Two letters, a space and two letters pass for words: "Light cruiser" matches, "Mk 2"
    /// doesn't.
    /// </summary>
    [GeneratedRegex(@"\p{L}{2} \p{L}{2}")]
    private static partial Regex Words();

    /// <summary>
    /// Exponents such as 1e3 pass. NaN and 1e50, which overflows to infinity, do parse and are
    /// refused by the second test.
    /// </summary>
    private static bool IsFinite(string cell) =>
        float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
        && float.IsFinite(value);

    private static string? WriteJson(ColumnLayout column, string cell, out string fault)
    {
        fault = "";
        if (!JsonData.TryParse(cell, out var value))
            fault = $"{column.Name} takes JSON, not '{cell}'";
        else if (column.Kind == "array" ? !value.IsArray : !value.IsObject)
            fault = $"{column.Name} takes a JSON {column.Kind}, not '{cell}'";
        else if (cell.Contains("^^"))
            fault = $"{column.Name} can't hold ^^";
        // Commas become ^^ and inner quotes are doubled, so [1,2] ends as "[1^^2]" with its
        // quotes. A ^^ in the cell itself was refused above, since it would look like a comma
        // afterwards.
        return fault == ""
            ? $"\"{value!.ToJson().Replace("\"", "\"\"").Replace(",", "^^")}\""
            : null;
    }
}
