using Saltmere.Core.Logging;

namespace Saltmere.Core.Data;

/// <summary>
/// One row for each Id, in the order of the file. Rows of some tables are kept as they came and read when they are
/// first looked up; until then <see cref="GetConfig"/> shows them with the Id -1 and nothing else.
/// </summary>
public abstract class RowTable<TRow, TRaw> : ConfigTable
    where TRow : ConfigItem, new()
    where TRaw : class
{
    private readonly OrderedDictionary<int, TRow> rows = [];

    /// <summary>What the rows that are read later came as.</summary>
    public Dictionary<int, TRaw> itemJsonList { get; } = [];

    /// <summary>The rows themselves, not a copy.</summary>
    public OrderedDictionary<int, TRow> GetConfig() => rows;

    public void Clear()
    {
        rows.Clear();
        itemJsonList.Clear();
    }

    public TRow? GetItem(int id)
    {
        if (!rows.TryGetValue(id, out var row))
            return null;
        return row.Id != -1 ? row : ReadNow(id, row);
    }

    /// <summary>All rows, also those that nobody has looked up so far.</summary>
    public IEnumerable<TRow> GetItems()
    {
        for (var i = 0; i < rows.Count; i++)
            if (GetItemByIndex(i) is { } row)
                yield return row;
    }

    /// <summary>The row at a position in the file.</summary>
    public TRow? GetItemByIndex(int index)
    {
        if ((uint)index >= (uint)rows.Count)
            return null;
        var (id, row) = rows.GetAt(index);
        return row.Id != -1 ? row : ReadNow(id, row);
    }

    protected abstract void Read(TRow row, TRaw? raw);

    /// <summary>Adds a row, or its placeholder when it has a key already, and logs what can't be added.</summary>
    protected void Add(int number, TRaw raw, int? laterKey)
    {
        try
        {
            var row = new TRow();
            if (laterKey == null)
                Read(row, raw);
            if (!rows.TryAdd(laterKey ?? row.Id, row))
            {
                LogBadRow(number, $"Id {laterKey ?? row.Id} is there already");
                return;
            }
            if (laterKey is not { } key)
                return;
            row.Id = -1;
            itemJsonList.Add(key, raw);
        }
        catch (Exception failure)
        {
            LogBadRow(number, failure.Message);
        }
    }

    private TRow? ReadNow(int id, TRow row)
    {
        try
        {
            Read(row, itemJsonList.GetValueOrDefault(id));
            return row;
        }
        catch (Exception failure)
        {
            row.Id = -1;
            DebugHelp.LogError(
                "invalid config data.configName:{0},Id:{1}. {2}",
                Table,
                id,
                failure.Message
            );
            return null;
        }
    }
}
