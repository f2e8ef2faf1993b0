using System;
using System.Collections.Generic;
using System.Linq;

namespace Saltmere.Tools.TableGenerator;

/// <summary>A table of the game's data as Tables.txt lists it: how its rows are kept and what its columns hold.</summary>
public sealed class TableLayout
{
    private static readonly string[] Shapes = ["id", "idseq", "json"];

    private TableLayout(string[] words)
    {
        if (words.Length < 2 || !Shapes.Contains(words[1]))
            throw new FormatException(
                "a table has a name and one of the shapes id, idseq and json"
            );
        Name = words[0];
        Shape = words[1];
        IsStrict = words.Contains("strict");
        IsBuffed = words.Contains("buffed");
        foreach (var word in words.Skip(2))
            if (word.StartsWith("ids=", StringComparison.Ordinal))
                FixedIds.AddRange(ReadRanges(word.Substring(4)));
            else if (word.StartsWith("as=", StringComparison.Ordinal))
                Parent = word.Substring(3);
            else if (word is not ("strict" or "buffed"))
                throw new FormatException($"a table can't be '{word}'");
    }

    public string Name { get; }

    public string Shape { get; }

    /// <summary>Whether a cell of bad JSON fails its row.</summary>
    public bool IsStrict { get; }

    /// <summary>Whether buffs change the row's numbers by their names.</summary>
    public bool IsBuffed { get; }

    /// <summary>The class that its rows share with those of other tables, with all columns that any of them has.</summary>
    public string? Parent { get; }

    public bool IsJson => Shape == "json";

    /// <summary>The rows that the code asks for by their number.</summary>
    public List<int> FixedIds { get; } = [];

    public List<ColumnLayout> Columns { get; } = [];

    /// <summary>Reads the list; what it doesn't understand fails with the number of the line.</summary>
    public static List<TableLayout> Parse(string text)
    {
        var tables = new List<TableLayout>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            try
            {
                if (!char.IsWhiteSpace(line[0]))
                    tables.Add(new TableLayout(words));
                else if (tables.Count > 0)
                    tables[tables.Count - 1].Add(new ColumnLayout(words));
                else
                    throw new FormatException("a column stands before the first table");
            }
            catch (FormatException failure)
            {
                throw new FormatException($"Line {number}: {failure.Message}", failure);
            }
        }
        return tables;
    }

    private void Add(ColumnLayout column)
    {
        if (!column.IsAdded && Columns.Count > 0 && Columns[Columns.Count - 1].IsAdded)
            throw new FormatException("added columns stand last");
        Columns.Add(column);
    }

    /// <summary>Reads "1-3,7".</summary>
    private static IEnumerable<int> ReadRanges(string text) =>
        text.Split(',')
            .Select(range => range.Split('-'))
            .Select(ends => (First: int.Parse(ends[0]), Last: int.Parse(ends[ends.Length - 1])))
            .SelectMany(range => Enumerable.Range(range.First, range.Last - range.First + 1));
}

/// <summary>One column: a field of the row, the kind of its cells and the rows that their values name.</summary>
public sealed class ColumnLayout
{
    private static readonly string[] Kinds =
    [
        "int",
        "uint",
        "float",
        "string",
        "text",
        "array",
        "object",
        "unread",
    ];

    internal ColumnLayout(string[] words)
    {
        if (words.Length < 2 || !Kinds.Contains(words[1]))
            throw new FormatException(
                "a column has a name and one of the kinds " + string.Join(", ", Kinds)
            );
        Name = Key = words[0];
        Kind = words[1];
        foreach (var word in words.Skip(2))
            if (word.StartsWith("key=", StringComparison.Ordinal))
                Key = word.Substring(4);
            else if (word == "added")
                IsAdded = true;
            else
                References.Add(new ReferenceLayout(word));
    }

    public string Name { get; }

    /// <summary>The name of the member from which a row of JSON takes the field.</summary>
    public string Key { get; }

    public string Kind { get; }

    public bool IsRead => Kind != "unread";

    /// <summary>Whether older rows end without it; they leave the field 0 or empty.</summary>
    public bool IsAdded { get; }

    public List<ReferenceLayout> References { get; } = [];
}

/// <summary>Says that a cell, or a place in its JSON, names a row of one of some tables, or an asset.</summary>
public sealed class ReferenceLayout
{
    internal ReferenceLayout(string word)
    {
        var parts = word.Split('>');
        if (parts.Length != 2 || parts[1] == "")
            throw new FormatException($"'{word}' is no reference such as []>Gun");
        Path = parts[0];
        if (parts[1].Contains('/'))
            Asset = parts[1];
        else
            foreach (var target in parts[1].Split('|'))
                Targets.Add(new TargetLayout(target));
    }

    public string Path { get; }

    /// <summary>The kind and the family of the asset that is named, such as "Sprite/atlas_ship"; null for references to rows.</summary>
    public string? Asset { get; }

    public List<TargetLayout> Targets { get; } = [];
}

/// <summary>The column of a table in which a value has to stand, mostly its Id.</summary>
public sealed class TargetLayout
{
    internal TargetLayout(string text)
    {
        var parts = text.Split('.');
        Table = parts[0];
        Column = parts.Length > 1 ? parts[1] : "Id";
    }

    public string Table { get; }

    public string Column { get; }
}
