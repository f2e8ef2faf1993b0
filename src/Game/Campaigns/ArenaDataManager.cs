using Saltmere.Core.Json;

namespace Saltmere.Game.Campaigns;

/// <summary>Arena battles.</summary>
public sealed class ArenaDataManager() : DataManager()
{
    private readonly Dictionary<string, ArenaRecordData> replays = [];

    /// <summary>The battles, the oldest first.</summary>
    public List<ArenaRecordData> Records { get; } = [];

    /// <summary>A new best section that the player hasn't seen yet.</summary>
    public ArenaRecordRewardInfo? NewRecord { get; set; }

    public void AddRecordData(ArenaRecordData record)
    {
        Records.Add(record);
        if (record.replay_id != "")
            replays[record.replay_id] = record;
        Records.Sort((one, other) => string.CompareOrdinal(one.create_time, other.create_time));
    }

    /// <summary>Tells where a battle's replay lies; one that isn't known is dropped.</summary>
    public void SetRecordDataDic(string id, string url)
    {
        if (replays.TryGetValue(id, out var record))
            record.replay_url = url;
    }
}

/// <summary>One arena battle of the player.</summary>
public sealed class ArenaRecordData(JsonData log)
{
    public long atk_gcid = JsonUtil.GetInt64(log, "atk_gcid", 0);
    public long def_gcid = JsonUtil.GetInt64(log, "def_gcid", 0);
    public string atk_nick = JsonUtil.GetString(log, "atk_nick", "")!;
    public string def_nick = JsonUtil.GetString(log, "def_nick", "")!;
    public string replay_id = JsonUtil.GetString(log, "replay_id", "")!;
    public string replay_url = JsonUtil.GetString(log, "replay_url", "")!;
    public string create_time = JsonUtil.GetString(log, "create_time", "")!;
    public int atk_section = JsonUtil.GetInt32(log, "atk_section", 0);
    public int def_section = JsonUtil.GetInt32(log, "def_section", 0);
    public int atk_rankings = JsonUtil.GetInt32(log, "atk_rankings", 0);
    public int def_rankings = JsonUtil.GetInt32(log, "def_rankings", 0);
    public bool is_challenge_success = JsonUtil.GetBool(log, "is_challenge_success", false);
}

/// <summary>The best section that the player has reached, with its reward.</summary>
public sealed class ArenaRecordRewardInfo(JsonData reward)
{
    public int max_section = JsonUtil.GetInt32(reward, "max_section", 0);
    public int max_section_rankings = JsonUtil.GetInt32(reward, "max_section_rankings", 0);
    public int reward_num = JsonUtil.GetInt32(reward, "reward_num", 0);
}
