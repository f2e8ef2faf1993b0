/*
 * Fills a table from parsed JSON, reading rows at once or, for delayed tables, keeping their JSON
 * until RowTable calls Read at the first lookup. Entries that are no objects are logged and
 * skipped.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data;

/// <summary>A table whose rows are the members of a JSON object. Scripts make and fill these.</summary>
public abstract class JsonTable<TRow> : RowTable<TRow, JsonData>
    where TRow : JsonConfigItem, new()
{
    public void LoadFromJson(JsonData? data)
    {
        Clear();
        if (data == null)
        {
            DebugHelp.LogError($"faile to read json:{Table}.");
            return;
        }
        // A delayed row is filed under the Id in its JSON, 0 being the fallback; otherwise the key
        // is the Id that Read sets.
        var isForLater = DelayLoadConfigMgr.Instance.IsDelayloadConfig("Config" + Table);
        for (var i = 0; i < data.Count; i++)
            if (data[i] is { IsObject: true } row)
                Add(i, row, isForLater ? JsonUtil.GetInt32(row, "Id", 0) : null);
            else
                LogBadRow(i, "It is no JSON object");
    }

    protected override void Read(TRow row, JsonData? raw) => row.LoadFromJson(raw);
}
