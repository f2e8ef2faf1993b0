/*
 * Fills a table from text with one row to a line, and saves and restores its contents as JSON.
 * LoadFromConfig parses rows at once or, for tables that DelayLoadConfigMgr names, files
 * placeholders under the key that TryKey takes from the line. RowTable hands such a line to Read
 * when the row is first looked up.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data;

/// <summary>A table file with one row for each Id.</summary>
public abstract class IdTable<TRow> : RowTable<TRow, string>, ICsvTable
    where TRow : CsvConfigItem, new()
{
    public void LoadFromConfig(string? csvData)
    {
        Clear();
        if (csvData == null)
        {
            DebugHelp.LogError($"faile to read json:{Table}.");
            return;
        }
        var isForLater = DelayLoadConfigMgr.Instance.IsDelayloadConfig("Config" + Table);
        foreach (var (number, line) in RowLines(csvData.Split('\n')))
            if (!isForLater)
                Add(number, line, null);
            else if (TryKey(number, line, out var key))
                Add(number, line, key);
    }

    public JsonData GetState()
    {
        // Walks GetConfig and not GetItems, so that taking a snapshot doesn't read the delayed
        // rows; their raw lines go along for a later lookup.
        var state = JsonData.NewArray();
        foreach (var (id, row) in GetConfig())
            state.Add(
                new JsonData
                {
                    ["id"] = id,
                    ["row"] = TableSnapshot.WriteRow(row),
                    ["line"] = itemJsonList.GetValueOrDefault(id),
                }
            );
        return state;
    }

    public void SetState(JsonData state)
    {
        // Needed first, as Add below throws on an Id that is there already.
        Clear();
        foreach (var entry in state.Items)
        {
            var id = JsonUtil.GetInt32(entry, "id", 0);
            var row = new TRow();
            TableSnapshot.ReadRow(row, entry["row"]!);
            GetConfig().Add(id, row);
            if (entry["line"] is { IsNull: false } line)
                itemJsonList.Add(id, line.ToString());
        }
    }

    protected override void Read(TRow row, string? raw) => row.LoadFromConfig(raw);

    private bool TryKey(int number, string line, out int key)
    {
        key = 0;
        var end = line.IndexOf(',');
        // Without a comma end is -1, with an empty first cell 0; "17,a" gives 2 and so the key 17.
        if (end <= 0)
        {
            DebugHelp.LogError("IndexOf fail:{0} Row:{1} dataFileName:{2}", line, number, Table);
            return false;
        }
        var text = line.AsSpan(0, end);
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out key))
            return true;
        LogBadRow(number, $"'{text}' is no Id");
        return false;
    }
}
