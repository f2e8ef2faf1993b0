/*
 * Sums up the numeric columns of the game's tables by smallest, largest and average value and
 * hands the lines to Kept.Compare. The tables are found by reflection, as the public methods of
 * ConfigManager that take nothing and return an ICsvTable, so a new one joins in by itself. Rows
 * lists the rows of a table, Tell writes its lines, and Numbers takes the numbers out of a field.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Answers;

/// <summary>The numbers of all tables, each column in a line: where one changes, its line shows how far.</summary>
public sealed class TableTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Numbers_are_as_they_were()
    {
        WindowGame.LoadTables();
        Kept.Compare(
            "Answers/Tables",
            from table in typeof(ConfigManager).GetMethods()
            where
                table.GetParameters().Length == 0
                && typeof(ICsvTable).IsAssignableFrom(table.ReturnType)
            orderby table.Name
            let rows = Rows(table.Invoke(ConfigManager.GetInstance(), null)!).ToList()
            where rows.Count > 0
            from line in Tell(table.Name, rows)
            select line
        );
    }

    /// <summary>
    /// Tables with a dictionary inside a dictionary are flattened by one level: two groups of three
    /// rows count as six. Without a GetConfig that returns a dictionary there are no rows, and the
    /// query leaves the table out.
    /// </summary>
    private static IEnumerable<object> Rows(object table) =>
        table.GetType().GetMethod("GetConfig")?.Invoke(table, null) is IDictionary config
            ? config
                .Values.Cast<object>()
                .SelectMany(row => row is IDictionary rows ? rows.Values.Cast<object>() : [row])
            : [];

    private static IEnumerable<string> Tell(string table, List<object> rows)
    {
        yield return $"{table}: {rows.Count} rows";
        // The fields come from the first row, so the rows of a table have to share its type.
        foreach (var column in rows[0].GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            var numbers = rows.SelectMany(row => Numbers(column.GetValue(row))).ToList();
            // A column with the same number everywhere gets no line.
            if (numbers.Count > 0 && column.Name is not ("Id" or "Seq") && numbers.Distinct().Count() > 1)
                yield return string.Create(
                    CultureInfo.InvariantCulture,
                    $"    {column.Name} {numbers.Min():G6} to {numbers.Max():G6}, {numbers.Average():G7} on average"
                );
        }
    }

    /// <summary>
    /// Lists in JSON are followed down, so [1,[2,3]] counts as three numbers. Other types, such as
    /// strings and bools, give none.
    /// </summary>
    private static IEnumerable<double> Numbers(object? value) =>
        value switch
        {
            int or uint or float => [Convert.ToDouble(value, CultureInfo.InvariantCulture)],
            JsonData { Kind: JsonKind.Integer or JsonKind.Double } number => [number.ToDouble()],
            JsonData json => json.Items.SelectMany(Numbers),
            _ => [],
        };
}
