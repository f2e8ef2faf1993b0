using System.Text;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>A cell with the place where it begins, both counted from 1, and the file if that isn't the table's own.</summary>
public readonly record struct CsvCell(string Text, int Line, int Column, string? File = null);

/// <summary>
/// Reads what spreadsheets write: commas between cells, quotes around those that hold commas, quotes or line breaks,
/// inner quotes doubled. Blank lines are left out.
/// </summary>
public sealed class CsvReader
{
    private readonly string text;
    private int at;
    private int line = 1;
    private int lineStart;

    private CsvReader(string text) => this.text = text.TrimStart('\uFEFF').Replace("\r\n", "\n");

    /// <summary>The cells of all lines; a quote that is out of place ends the reading with a complaint.</summary>
    public static List<List<CsvCell>> Read(string text, FileReport report)
    {
        var reader = new CsvReader(text);
        var rows = new List<List<CsvCell>>();
        while (reader.at < reader.text.Length && reader.TryReadRow(report, out var row))
            if (row.Count > 1 || !string.IsNullOrWhiteSpace(row[0].Text))
                rows.Add(row);
        return rows;
    }

    private bool TryReadRow(FileReport report, out List<CsvCell> row)
    {
        row = [];
        do
        {
            var (beginLine, beginColumn) = (line, at - lineStart + 1);
            var cell = Take('"') ? ReadQuoted() : ReadPlain();
            row.Add(new CsvCell(cell ?? "", beginLine, beginColumn));
            if (cell != null)
                continue;
            report.Complain(row[^1], "the cell's quotes don't end where the cell does");
            return false;
        } while (Take(','));
        if (Take('\n'))
            EndLine();
        return true;
    }

    private string ReadPlain()
    {
        var begin = at;
        while (!IsCellEnd())
            at++;
        return text[begin..at];
    }

    private string? ReadQuoted()
    {
        var value = new StringBuilder();
        while (at < text.Length)
        {
            var next = text[at++];
            if (next == '"' && !Take('"'))
                return IsCellEnd() ? value.ToString() : null;
            value.Append(next);
            if (next == '\n')
                EndLine();
        }
        return null;
    }

    private bool IsCellEnd() => at >= text.Length || text[at] is ',' or '\n';

    private bool Take(char expected)
    {
        if (at >= text.Length || text[at] != expected)
            return false;
        at++;
        return true;
    }

    private void EndLine()
    {
        line++;
        lineStart = at;
    }
}
