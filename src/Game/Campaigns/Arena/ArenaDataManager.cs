using System.Globalization;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Campaigns;

/// <summary>What is known of the arena while none of its windows is open.</summary>
public sealed class ArenaDataManager() : DataManager()
{
    /// <summary>The battles, the oldest first.</summary>
    public List<ArenaRecordData> list { get; } = [];

    /// <summary>By the replay; the same records as in the list.</summary>
    public Dictionary<string, ArenaRecordData> dicRecord { get; } = [];

    /// <summary>Whether all of them have come; from then on new ones come one by one.</summary>
    public bool isGerRecord { get; private set; }

    /// <summary>The fleet that attacks, and the one that defends, as the server knows them.</summary>
    public List<ServerShipGroupData> Groups { get; set; } = [];

    /// <summary>Which of the two is being changed.</summary>
    public bool IsAttack { get; set; } = true;

    /// <summary>What scripts handed in with it.</summary>
    public Action? AttackAction { get; set; }

    /// <summary>A changed fleet while one of its ships is fitted out in the dock.</summary>
    public ShipGroupData? Draft { get; set; }

    /// <summary>A new best section that the player hasn't seen yet.</summary>
    public ArenaRecordRewardInfo? NewRecord { get; set; }

    private static long Own => DataPool.Instance.roleDataMgr.Cid;

    /// <summary>One without a time comes first.</summary>
    public static int AreanSort(ArenaRecordData a, ArenaRecordData b) =>
        ReadTime(a.create_time).CompareTo(ReadTime(b.create_time));

    /// <summary>A time as the server writes it, in UTC.</summary>
    internal static DateTime ReadTime(string text) =>
        DateTime.TryParse(
            text,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var time
        )
            ? time
            : DateTime.UnixEpoch;

    public void AddRecordData(ArenaRecordData data)
    {
        Add(data);
        list.Sort(AreanSort);
    }

    public void SetRecordData(List<ArenaRecordData> recordList)
    {
        isGerRecord = true;
        list.Clear();
        dicRecord.Clear();
        recordList.ForEach(Add);
        list.Sort(AreanSort);
    }

    /// <summary>Tells where a battle's replay lies; one that isn't known is dropped.</summary>
    public void SetRecordDataDic(string id, string url)
    {
        if (dicRecord.TryGetValue(id, out var record))
            record.replay_url = url;
    }

    private void Add(ArenaRecordData record)
    {
        record.Init(Own);
        list.Add(record);
        if (record.replay_id != "")
            dicRecord[record.replay_id] = record;
    }
}
