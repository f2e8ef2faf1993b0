using System.Globalization;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>
/// The Ids by which players' files know ships, missions and the like. "ids.txt" has one a line, with what stands behind it in
/// the words of the scripts, so that nothing gets another Id when more is written beside it.
/// </summary>
internal sealed class IdList
{
    /// <summary>Ends the line of what went; its Id stays taken.</summary>
    private const string Gone = " (gone)";

    private readonly FileReport report;
    private readonly List<Entry> entries = [];
    private readonly HashSet<Entry> found = [];

    public IdList(string folder, Action<string, string> report)
    {
        this.report = new FileReport($"{Path.GetFileName(folder)}/ids.txt", report);
        var file = Path.Combine(folder, "ids.txt");
        foreach (var (i, line) in (File.Exists(file) ? File.ReadAllLines(file) : []).Index())
            if (line.Trim() is { Length: > 0 } text && text[0] != '#')
                Read(text.Split(' ', 3), i + 1);
    }

    /// <summary>The Id of something; the build says which line is missing for what has none yet.</summary>
    public long Find(string kind, string words)
    {
        var entry = entries.Find(each => each.Kind == kind && each.Words == words);
        if (entry == null)
        {
            var place = entries.FindLast(each => each.Kind == kind)?.Line ?? 1;
            entry = new Entry(NextOf(kind), kind, words, place);
            entries.Add(entry);
            Complain(entry, $"{kind} {words} is new. Add the line: {entry.Id} {kind} {words}");
        }
        found.Add(entry);
        return entry.Id;
    }

    /// <summary>Complains of what the scripts have no longer, once all of them ran.</summary>
    public void CheckAllFound()
    {
        foreach (var entry in entries.Where(each => !found.Contains(each)))
            if (!entry.Words.EndsWith(Gone, StringComparison.Ordinal))
                Complain(
                    entry,
                    $"players know {entry.Kind} {entry.Words} by this Id, and no script has it any more. Put it back. "
                        + $"If it only changed, write its new words here; if nobody can miss it, add \"{Gone.Trim()}\""
                );
    }

    private void Read(string[] parts, int line)
    {
        var isRight = long.TryParse(parts[0], CultureInfo.InvariantCulture, out var id);
        var entry = new Entry(id, parts.ElementAtOrDefault(1) ?? "", parts[^1], line);
        if (!isRight || parts.Length < 3)
            Complain(entry, "a line has an Id, a kind and words, such as: 4011 destroyer Kamikaze");
        else if (entries.Exists(each => each.Kind == entry.Kind && each.Words == entry.Words))
            Complain(entry, $"{entry.Kind} {entry.Words} has an Id already");
        else if (entries.Exists(each => each.Kind == entry.Kind && each.Id == id))
            Complain(entry, $"{id} is taken already. The next free one is {NextOf(entry.Kind)}");
        else
            entries.Add(entry);
    }

    /// <summary>Behind the last one of a kind, as far from it as they lie apart: some fill several Ids.</summary>
    private long NextOf(string kind)
    {
        var ids = entries.Where(each => each.Kind == kind).Select(each => each.Id).Order().ToList();
        return ids.Count < 2
            ? ids.LastOrDefault() + 10
            : ids[^1] + ids.Zip(ids.Skip(1), (one, next) => next - one).Min();
    }

    private void Complain(Entry entry, string text) =>
        report.Complain(new CsvCell(text, entry.Line, 1), text);

    private sealed record Entry(long Id, string Kind, string Words, int Line);
}
