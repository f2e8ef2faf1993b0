using System.Globalization;

namespace Saltmere.Core.Data;

/// <summary>A table file whose cells are parted by semicolons; scripts read these by the names of the columns.</summary>
public sealed class CSVFileData
{
    public List<CSVFieldInfo> fieldList { get; } = [];

    public List<CSV_ROW> csvRows { get; } = [];

    /// <summary>Line 1 names the columns, each with its kind as a number behind a colon, such as "Id:0"; null without that line.</summary>
    public static CSVFileData? Parse(string? text)
    {
        var lines = text?.Split('\n') ?? [];
        if (lines.Length < 2)
            return null;
        var data = new CSVFileData();
        foreach (var field in lines[1].Split(';'))
        {
            var parts = field.Split(':');
            _ = int.TryParse(parts[^1], CultureInfo.InvariantCulture, out var kind);
            data.fieldList.Add(new CSVFieldInfo(parts[0], kind));
        }
        data.csvRows.AddRange(lines.Skip(2).Select(line => new CSV_ROW(line.Split(';'))));
        return data;
    }

    /// <summary>The position of a column; -1 when there is none of the name.</summary>
    public int GetFieldIdx(string nm) => fieldList.FindIndex(field => field.nm == nm);

    /// <summary>A number; 0 for an empty cell and outside the table.</summary>
    public int GetInt32ByIdx(int row, int idx)
    {
        if ((uint)row >= (uint)csvRows.Count)
            return 0;
        var cells = csvRows[row].listValue;
        return (uint)idx < (uint)cells.Length && cells[idx] != ""
            ? int.Parse(cells[idx], CultureInfo.InvariantCulture)
            : 0;
    }

    public int GetInt32ByName(int row, string nm) => GetInt32ByIdx(row, GetFieldIdx(nm));
}

public sealed record CSV_ROW(string[] listValue);

public readonly record struct CSVFieldInfo(string nm, int csvFieldType);

public static class CSVFieldType
{
    public const int FLD_TYPE_INT = 0;
    public const int FLD_TYPE_STRING = 1;
    public const int FLD_TYPE_IDS = 2;
    public const int FLD_TYPE_FLOAT = 3;
    public const int FLD_TYPE_JSON = 4;
}
