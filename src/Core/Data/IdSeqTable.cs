using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Data;

/// <summary>A table file with several rows for each Id, told apart by their Seq.</summary>
public abstract class IdSeqTable<TRow> : ConfigTable, ICsvTable
    where TRow : SeqConfigItem, new()
{
    private readonly OrderedDictionary<int, OrderedDictionary<int, TRow>> rows = [];

    /// <summary>The first row of the whole table with each Seq.</summary>
    public Dictionary<int, TRow> seq_2_data { get; } = [];

    /// <summary>The lines of the file as they were split, headers included.</summary>
    public string[] raw { get; private set; } = [];

    /// <summary>The rows themselves, not a copy: by Id in the order of the file, then by Seq.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, TRow>> GetConfig() => rows;

    public void Clear() => rows.Clear();

    public void LoadFromConfig(string? data)
    {
        var tag = "guard_LoadFromCsv_" + Table;
        var begin = PerfGuard.Instance.GuardBegin(tag);
        Clear();
        seq_2_data.Clear();
        if (data == null)
        {
            DebugHelp.LogError($"fail to read json:{Table}.");
            return;
        }
        raw = data.Split('\n');
        foreach (var (number, line) in RowLines(raw))
            Add(number, line);
        PerfGuard.Instance.GuardEnd(begin, ProfileSetting.GUARD_TIME_LOAD_CONFIG_MS / 1000f, tag);
    }

    /// <summary>All rows of an Id by their Seq; null when it has none.</summary>
    public OrderedDictionary<int, TRow>? GetListItem(int typeId) => rows.GetValueOrDefault(typeId);

    /// <summary>The row at a position among those of an Id.</summary>
    public TRow? GetItem(int TypeId, int index)
    {
        if (!rows.TryGetValue(TypeId, out var list))
        {
            DebugHelp.LogError("faile to GetConfigItem .TypeID:{0},name:" + Table, TypeId);
            return null;
        }
        if ((uint)index < (uint)list.Count)
            return list.GetAt(index).Value;
        DebugHelp.LogError($"   {Table}  invalid Index:{{0}}", index);
        return null;
    }

    /// <summary>The first row whose Seq is the index, as long as the table knows more Seqs than that.</summary>
    public TRow? GetItemByIndex(int index) =>
        index < seq_2_data.Count ? seq_2_data.GetValueOrDefault(index) : null;

    public JsonData GetState() =>
        JsonData.NewArray(
            rows.Values.SelectMany(list => list.Values).Select(TableSnapshot.WriteRow)
        );

    public void SetState(JsonData state)
    {
        Clear();
        seq_2_data.Clear();
        foreach (var fields in state.Items)
        {
            var row = new TRow();
            TableSnapshot.ReadRow(row, fields);
            Place(row);
        }
    }

    private void Add(int number, string line)
    {
        var row = new TRow();
        try
        {
            row.LoadFromConfig(line);
            Place(row);
        }
        catch (Exception failure)
        {
            LogBadRow(number, failure.Message);
        }
    }

    private void Place(TRow row)
    {
        if (!rows.TryGetValue(row.Id, out var list))
            rows.Add(row.Id, list = []);
        if (list.TryAdd(row.Seq, row))
            seq_2_data.TryAdd(row.Seq, row);
        else
            DebugHelp.LogError(
                $"invalid config data.configName:{Table},Id:{{0}},Seq:{{1}}.",
                row.Id,
                row.Seq
            );
    }
}
