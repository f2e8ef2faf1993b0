/*
 * Collects the game's texts from CSV files and writes them out for one language at a time. Read
 * passes each file to Add, which keeps the rows that Check finds no fault with and reports the
 * others. The first file with languages sets the columns for those after it, and names get their
 * numbers from the constants in Language and LanguageCommon. Write needs the files added before
 * it, since it gives only the rows kept so far.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Tables;
using Saltmere.Core.Text;

namespace Saltmere.ContentBuilder.Texts;

/// <summary>
/// All texts with their languages, from files with the columns "name", "English" and so on. A text has to be there in
/// every language, with the same places for values.
/// </summary>
public sealed partial class TextTable(Action<string, string> report)
{
    /// <summary>
    /// Holds whole rows by text name, with the name itself in cell 0 and the languages from cell 1
    /// on. Add fills this and ids together, so that both overloads of Has agree.
    /// </summary>
    private readonly Dictionary<string, List<CsvCell>> rows = [];
    private readonly HashSet<int> ids = [];

    public IReadOnlyList<string> Languages { get; private set; } = [];

    /// <summary>Another one whenever a text gets another id.</summary>
    public static string Ids { get; } =
        Convert.ToHexString(
            SHA256.HashData(
                Encoding.UTF8.GetBytes(
                    string.Concat(
                        new[] { typeof(Language), typeof(LanguageCommon) }
                            .SelectMany(texts => texts.GetFields())
                            .Select(text => $"{text.Name}={text.GetValue(null)};")
                    )
                )
            )
        );

    /// <summary>
    /// Takes only the header: "name,English,German" gives English and German. The file must have at
    /// least one line.
    /// </summary>
    public static string[] ReadLanguages(string file) =>
        File.ReadLines(file).First().Split(',')[1..];

    public static IReadOnlyList<string> Files(Build build) => build.Files("texts", ".csv");

    public static TextTable Read(Build build, Action<string, string>? report = null)
    {
        var texts = new TextTable(report ?? ((_, _) => { }));
        foreach (var file in Files(build))
            texts.Add(build.Relative(file), File.ReadAllText(file));
        return texts;
    }

    public bool Has(string name) => rows.ContainsKey(name);

    public bool Has(int id) => ids.Contains(id);

    /// <summary>Adds a file's texts; its place is what complaints name.</summary>
    public void Add(string place, string text)
    {
        var complaints = new FileReport(place, report);
        var lines = CsvReader.Read(text, complaints);
        string[] languages = [.. lines[0].Skip(1).Select(cell => cell.Text)];
        if (Languages.Count == 0)
            Languages = languages;
        // Other columns are reported, but the rows are still checked, against the number of
        // languages in the first file.
        if (!languages.SequenceEqual(Languages))
            complaints.Complain(lines[0][0], $"the columns are name,{string.Join(',', Languages)}");
        foreach (var row in lines.Skip(1))
            if (Check(row) is { } fault)
                complaints.Complain(row[0], fault);
            else
            {
                // Can't meet a name twice, because Check has refused those that are there already.
                rows.Add(row[0].Text, row);
                ids.Add(IdOf(row[0].Text));
            }
    }

    /// <summary>The file of a language as the game reads it: an id and a text a line.</summary>
    public string Write(string language)
    {
        var column = Languages.ToList().IndexOf(language) + 1;
        var text = new StringBuilder();
        // Sorting by id makes the output independent of the order of files and rows. A line break
        // within a text becomes a backslash and an n, as each text has to stay on one line.
        foreach (var (name, row) in rows.OrderBy(row => IdOf(row.Key)))
            text.Append(CultureInfo.InvariantCulture, $"{IdOf(name)}=")
                .Append(row[column].Text.Replace("\n", @"\n"))
                .Append('\n');
        return text.ToString();
    }

    /// <summary>
    /// Language goes before LanguageCommon. 0 stands for "no such text", so a constant with the
    /// value 0 counts as unknown.
    /// </summary>
    private static int IdOf(string name) =>
        (typeof(Language).GetField(name) ?? typeof(LanguageCommon).GetField(name))?.GetValue(null)
            is int id
            ? id
            : 0;

    /// <summary>
    /// Gives the first fault, or null for a good row. With two languages a row needs exactly three
    /// cells, none of them blank.
    /// </summary>
    private string? Check(List<CsvCell> row)
    {
        var name = row[0].Text;
        if (IdOf(name) == 0)
            return $"the game has no text id {name}";
        if (rows.ContainsKey(name))
            return $"{name} is there already";
        if (ids.Contains(IdOf(name)))
            return $"another text has the id of {name}, {IdOf(name)}";
        if (row.Count != Languages.Count + 1 || row.Exists(cell => cell.Text.Trim() == ""))
            return $"{name} isn't there in every language";
        return row.Skip(1).Select(cell => Places(cell.Text)).Distinct().Count() > 1
            ? $"{name} has other places for values in one language than in the next"
            : null;
    }

    /// <summary>Words that follow a number, as in {0:day|days}, are each language's own.</summary>
    private static string Places(string text) =>
        string.Join(' ', Place().Matches(text).Select(place => place.Value).Order().Distinct());

    /// <summary>
    /// Finds "{0}" and "{1:N0}" but passes over "{0:day|days}", as the lookahead refuses a bar
    /// before the closing brace.
    /// </summary>
    [GeneratedRegex(@"\{\d(?![^}]*\|)[^}]*\}")]
    private static partial Regex Place();
}
