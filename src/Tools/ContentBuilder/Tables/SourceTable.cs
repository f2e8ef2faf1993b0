using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Tools.TableGenerator;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>A table as people wrote it, its cells in the order of the layout.</summary>
public sealed class SourceTable
{
    private readonly Dictionary<string, HashSet<long>> numbers = [];

    private SourceTable(TableLayout layout, FileReport report)
    {
        Layout = layout;
        Report = report;
    }

    public TableLayout Layout { get; }

    public FileReport Report { get; }

    public List<CsvCell[]> Rows { get; } = [];

    /// <summary>Reads a file whose first line names the columns, in any order; those that nobody reads may be missing.</summary>
    public static SourceTable Read(TableLayout layout, string text, FileReport report)
    {
        var table = new SourceTable(layout, report);
        var lines = CsvReader.Read(text, report);
        if (lines.Count == 0)
            report.Complain("the line with the names of the columns is missing");
        else if (table.TryPlaceColumns(lines[0], out var places))
            foreach (var line in lines.Skip(1))
                table.Add(line, places, lines[0].Count);
        return table;
    }

    /// <summary>A table without rows.</summary>
    public static SourceTable Empty(TableLayout layout, FileReport report) => new(layout, report);

    public int Column(string name) => Layout.Columns.FindIndex(column => column.Name == name);

    /// <summary>The whole number in a column of a row; 0 when it is none.</summary>
    public long GetNumber(CsvCell[] row, string column) =>
        long.TryParse(row[Column(column)].Text, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;

    /// <summary>Whether a row has this number in a column.</summary>
    public bool Has(string column, long number)
    {
        if (!numbers.TryGetValue(column, out var known))
        {
            var place = Column(column);
            known = [];
            foreach (var row in Rows)
                if (long.TryParse(row[place].Text, CultureInfo.InvariantCulture, out var value))
                    known.Add(value);
            numbers.Add(column, known);
        }
        return known.Contains(number);
    }

    /// <summary>Adds a row that a script computed; what it doesn't name is 0, empty or without elements.</summary>
    public void Add(JsonData cells, string file, int line)
    {
        foreach (var name in cells.Keys)
            if (Column(name) < 0 && name != "Seq")
                Report.Complain(
                    new CsvCell("", line, 1, file),
                    $"{Layout.Name} has no column {name}"
                );
        Rows.Add([
            .. Layout.Columns.Select(column => new CsvCell(
                TextOf(cells[column.Name], column.Kind),
                line,
                1,
                file
            )),
        ]);
    }

    private static string TextOf(JsonData? value, string kind) =>
        kind switch
        {
            "int" or "uint" or "float" => value?.ToString() ?? "0",
            "array" => value?.ToJson() ?? "[]",
            // An empty table of a script has no members either.
            "object" => value is { Count: > 0 } ? value.ToJson() : "{}",
            _ => value?.ToString() ?? "",
        };

    private bool TryPlaceColumns(List<CsvCell> header, out int[] places)
    {
        var isRight = true;
        foreach (var (i, cell) in header.Index())
            if (Column(cell.Text) < 0)
                Fail(cell, $"{Layout.Name} has no column {cell.Text}");
            else if (header.FindIndex(other => other.Text == cell.Text) != i)
                Fail(cell, $"the column {cell.Text} is there twice");
        places = new int[Layout.Columns.Count];
        foreach (var (i, column) in Layout.Columns.Index())
        {
            places[i] = header.FindIndex(cell => cell.Text == column.Name);
            if (places[i] < 0 && column.IsRead)
                Fail(header[0], $"the column {column.Name} is missing");
        }
        return isRight;

        void Fail(CsvCell cell, string text)
        {
            isRight = false;
            Report.Complain(cell, text);
        }
    }

    private void Add(List<CsvCell> line, int[] places, int width)
    {
        if (line.Count != width)
            Report.Complain(line[^1], $"the line has {line.Count} cells, not {width}");
        else
            Rows.Add([.. places.Select(place => place < 0 ? default : line[place])]);
    }
}
