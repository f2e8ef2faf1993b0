using Saltmere.ContentBuilder.Building;
using Saltmere.Core.Data;
using Saltmere.Tools.TableGenerator;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>
/// Turns the tables that people write into the files that the game reads, and checks each cell by its kind and
/// what the cells name.
/// </summary>
public static class TableBuilder
{
    private const string Constants = "const.ini";

    /// <summary>The list of all tables that have files.</summary>
    public static IReadOnlyList<TableLayout> Layouts { get; } =
    [.. TableLayout.Parse(ReadResource("Tables.txt")).Where(table => !table.IsJson)];

    /// <param name="source">The folder with a file NAME.csv for each table, and the constants that differ from their defaults.</param>
    /// <param name="target">Gets config_csv with all tables, those too that have no source, and config_const.</param>
    /// <param name="report">Takes the place of a fault, such as "tables/Ship.csv:5,12", and what is wrong there.</param>
    /// <param name="ask">Takes the assets and texts that cells name.</param>
    public static void Build(
        string source,
        string target,
        Action<string, string> report,
        Action<Ask>? ask = null
    )
    {
        var folder = Path.GetFileName(Path.TrimEndingDirectorySeparator(source));
        FileReport ReportOn(string file) => new($"{folder}/{file}", report);

        var tables = Layouts.ToDictionary(
            layout => layout.Name,
            layout =>
            {
                var file = Path.Combine(source, layout.Name + ".csv");
                var place = ReportOn(layout.Name + ".csv");
                return File.Exists(file)
                    ? SourceTable.Read(layout, File.ReadAllText(file), place)
                    : SourceTable.Empty(layout, place);
            }
        );
        foreach (
            var file in Directory.EnumerateFiles(source, "*.csv").Order(StringComparer.Ordinal)
        )
            if (!tables.ContainsKey(Path.GetFileNameWithoutExtension(file)))
                ReportOn(Path.GetFileName(file)).Complain("the game has no table of this name");

        new TableScripts(Path.TrimEndingDirectorySeparator(source), report).Run(tables);

        Directory.CreateDirectory(Path.Combine(target, "config_csv"));
        var references = new ReferenceCheck(tables, ask ?? (_ => { }));
        foreach (var table in tables.Values)
        {
            references.Check(table);
            var name = $"cfg_{table.Layout.Name.ToLowerInvariant()}.csv";
            WriteFile(Path.Combine(target, "config_csv", name), Write(table));
        }
        ReachCheck.Check(tables);
        ValueCheck.Check(tables);
        GuideCheck.Check(tables, ask ?? (_ => { }));
        WriteConstants(source, target, ReportOn(Constants));
    }

    /// <summary>The text of a table file: two lines of headers, then the rows, without a line break at the end.</summary>
    public static string Write(SourceTable table)
    {
        var columns = table.Layout.Columns;
        var lines = new List<string>
        {
            string.Join(',', columns.Select(column => column.Name)),
            string.Join(',', columns.Select(column => column.Kind)),
        };
        foreach (var row in table.Rows)
        {
            var cells = new string[columns.Count];
            foreach (var (i, column) in columns.Index())
            {
                cells[i] = CellWriter.Write(column, row[i].Text ?? "", out var fault) ?? "";
                if (fault != "")
                    table.Report.Complain(row[i], fault);
            }
            lines.Add(string.Join(',', cells));
        }
        return string.Join('\n', lines);
    }

    private static void WriteConstants(string source, string target, FileReport report)
    {
        var file = Path.Combine(source, Constants);
        var lines = File.Exists(file) ? File.ReadAllLines(file) : [];
        foreach (var (i, line) in lines.Index())
            if (
                line.Split('=')[0].Trim() is { Length: > 0 } name
                && line[0] != ';'
                && typeof(Const).GetField(name) == null
            )
                report.Complain(new CsvCell(line, i + 1, 1), $"the game has no constant {name}");
        Directory.CreateDirectory(Path.Combine(target, "config_const"));
        WriteFile(Path.Combine(target, "config_const", Constants), string.Join('\n', lines));
    }

    /// <summary>Leaves a file alone that is right already: what is made from it needn't be made again.</summary>
    private static void WriteFile(string file, string text)
    {
        if (!File.Exists(file) || File.ReadAllText(file) != text)
            File.WriteAllText(file, text);
    }

    internal static string ReadResource(string name)
    {
        using var stream = typeof(TableBuilder).Assembly.GetManifestResourceStream(name)!;
        return new StreamReader(stream).ReadToEnd();
    }
}
