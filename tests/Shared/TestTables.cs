using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;

namespace Saltmere.Tests;

/// <summary>Fills game data tables with a few rows of which a test names only the columns that matter.</summary>
public static class TestTables
{
    /// <summary>Replaces the rows: <c>Ship().Fill("Id;Kind;TagList", "5;1;[1,2]")</c>.</summary>
    public static void Fill(this ICsvTable table, string columns, params string[] rows)
    {
        LanguageUtil.AddLanguageString("", 0);
        var type = table.GetType();
        var row = type.BaseType!.GetGenericArguments()[0];
        var numbers = type.Assembly.GetType(
            $"{type.Namespace}.ConfigItem{type.Name["Config".Length..].ToLowerInvariant()}_FiledIndex"
        )!;
        var empty = numbers
            .GetFields()
            .Select(number => row.GetField(number.Name["FiledIndex_".Length..])?.FieldType)
            .Select(kind =>
                kind == null || kind == typeof(string) ? ""
                : kind == typeof(JsonData) ? "[]"
                : "0"
            )
            .ToArray();
        var places = columns
            .Split(';')
            .Select(name => (int)numbers.GetField("FiledIndex_" + name)!.GetValue(null)!)
            .ToArray();
        var lines = rows.Select(text =>
        {
            var cells = (string[])empty.Clone();
            foreach (var (cell, place) in text.Split(';').Zip(places))
                cells[place] = cell.Replace(",", "^^");
            return string.Join(',', cells);
        });
        table.LoadFromConfig(string.Join('\n', ["", "", .. lines]));
    }
}
