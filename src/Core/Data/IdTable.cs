using System.Globalization;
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

    protected override void Read(TRow row, string? raw) => row.LoadFromConfig(raw);

    private bool TryKey(int number, string line, out int key)
    {
        key = 0;
        var end = line.IndexOf(',');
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
