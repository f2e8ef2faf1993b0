using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <summary>A rival's port on the world map.</summary>
public sealed class PvpIslandItemData
{
    private const int FirstPort = 1001;

    public int PvpIslandId { get; private set; }

    /// <summary>The row that says where it lies.</summary>
    public int PvpIslandType { get; private set; }

    public long EnemyId { get; private set; }

    public string? EnemyName { get; private set; }

    public int EnemyLv { get; private set; }

    /// <summary>No raid may land now.</summary>
    public bool isInProtect { get; private set; }

    /// <summary>The kind of his home island, whose model it shows.</summary>
    public int PlayerIslandType { get; private set; }

    /// <summary>Server seconds.</summary>
    public int ProtectEndTime { get; private set; }

    public void Init(JsonData json)
    {
        PvpIslandId = JsonUtil.GetInt32(json, "pvp_island_id", PvpIslandId);
        PvpIslandType = JsonUtil.GetInt32(json, "pvp_island_type", PvpIslandType);
        EnemyId = JsonUtil.GetInt64(json, "enemy_id", EnemyId);
        EnemyName = JsonUtil.GetString(json, "enemy_name", EnemyName);
        EnemyLv = JsonUtil.GetInt32(json, "enemy_lv", EnemyLv);
        isInProtect = JsonUtil.GetBool(json, "is_in_protect", isInProtect);
        PlayerIslandType = JsonUtil.GetInt32(json, "enemy_island_type", FirstPort);
        ProtectEndTime = JsonUtil.GetInt32(json, "protect_time", 0);
    }
}

/// <summary>The rivals whose ports lie within the player's reach today.</summary>
public sealed class PvpIslandDataManager()
    : DataManager(null, scripts => scripts.CB_OnPvpIslandChange)
{
    private const int Day = 86400;

    public List<PvpIslandItemData> ListPvpResIslandItem { get; } = [];

    /// <summary>Server seconds at which others take their place.</summary>
    public int RefreshEndTime { get; private set; }

    /// <summary>How often the player has asked for others today; it raises the price.</summary>
    public int RefreshCount { get; private set; }

    public PvpIslandItemData? GetPvpIslandItemData(int pvpIslandId) =>
        ListPvpResIslandItem.Find(island => island.PvpIslandId == pvpIslandId);

    public long GetEnemyId(int pvpIslandId) => GetPvpIslandItemData(pvpIslandId)?.EnemyId ?? 0;

    public string GetEnemyName(int pvpIslandId) =>
        GetPvpIslandItemData(pvpIslandId)?.EnemyName ?? "";

    public int GetEnemyLv(int pvpIslandId) => GetPvpIslandItemData(pvpIslandId)?.EnemyLv ?? 0;

    /// <summary>Another rival has taken a place.</summary>
    public void RefreshIsland(JsonData? data)
    {
        if (data != null)
            GetPvpIslandItemData(JsonUtil.GetInt32(data, "pvp_island_id", 0))?.Init(data);
    }

    public void UpdateRefreshTime(int time) => RefreshEndTime = time + Day;

    public void RefreshManualTime(int count) => RefreshCount = count;

    public void CallCB_PvpIslandData() => base.Tell();

    protected override void Tell() => CallCB_PvpIslandData();

    protected override void Read(JsonData jo)
    {
        if (JsonUtil.GetInt32(jo, "pvp_refresh_time", 0) is not 0 and var refreshed)
            UpdateRefreshTime(refreshed);
        RefreshCount = JsonUtil.GetInt32(jo, "pvp_manual_refresh_count", RefreshCount);
        InitPvpResIslandList(JsonUtil.GetValues(jo, "pvp_island_list"));
    }

    private void InitPvpResIslandList(IEnumerable<JsonData> list)
    {
        ListPvpResIslandItem.Clear();
        foreach (var sent in list)
        {
            if (JsonUtil.GetBool(sent, "del", false))
                continue;
            var id = JsonUtil.GetInt32(sent, "pvp_island_id", 0);
            if (GetPvpIslandItemData(id) is not { } island)
                ListPvpResIslandItem.Add(island = new PvpIslandItemData());
            island.Init(sent);
        }
    }
}
