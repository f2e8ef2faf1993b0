using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Island;

/// <summary>An island that yields a resource to whoever holds it.</summary>
public sealed class ResIslandItemData
{
    /// <summary>Its row in the table.</summary>
    public int Type { get; private set; }

    public int IslandId { get; private set; }

    public long AttackerID { get; private set; }

    public int AttackerLevel { get; private set; }

    public string? AttackerName { get; private set; }

    /// <summary>Who holds it; 0 for nobody.</summary>
    public long OccupantId { get; private set; }

    public int OccupantLv { get; private set; }

    public string? OccupantName { get; private set; }

    /// <summary>Server seconds at which it was last emptied.</summary>
    public int ResRefreshTime { get; private set; }

    public int Level { get; private set; }

    public bool IsMine => OccupantId != 0 && OccupantId == GameClient.Instance.heroInfo.GetGcid();

    public ConfigItemResIsland? Row => ConfigManager.GetInstance().ResIsland().GetItem(Type);

    public void Init(JsonData jsonObject)
    {
        Type = JsonUtil.GetInt32(jsonObject, "island_type", Type);
        IslandId = JsonUtil.GetInt32(jsonObject, "island_id", IslandId);
        AttackerID = JsonUtil.GetInt64(jsonObject, "atk_uid", AttackerID);
        AttackerLevel = JsonUtil.GetInt32(jsonObject, "atk_lv", AttackerLevel);
        AttackerName = JsonUtil.GetString(jsonObject, "atk_name", AttackerName);
        OccupantId = JsonUtil.GetInt64(jsonObject, "def_uid", OccupantId);
        OccupantLv = JsonUtil.GetInt32(jsonObject, "def_lv", OccupantLv);
        OccupantName = JsonUtil.GetString(jsonObject, "def_name", OccupantName);
        ResRefreshTime = JsonUtil.GetInt32(jsonObject, "res_receive_time", ResRefreshTime);
        Level = JsonUtil.GetInt32(jsonObject, "island_level", Level);
    }
}

/// <summary>The resource islands of the open seas, and who holds them.</summary>
public sealed class ResIslandDataManager()
    : DataManager(ProtocolFeature.OnResIsland, scripts => scripts.CB_OnResIslandChange)
{
    private readonly HashSet<string> unLockSet = [];

    /// <summary>As the server sent them last.</summary>
    public List<ResIslandItemData> ListResIslandItem { get; } = [];

    /// <summary>The ships that guard the player's islands.</summary>
    public List<FleetShipItemData> DefendShips { get; private set; } = [];

    public ResIslandItemData? GetResIslandItemDataByIndex(int index) =>
        ListResIslandItem.ElementAtOrDefault(index);

    /// <summary>Whether an island, by its name on the map, was ever told of since the login.</summary>
    public bool IsResIslandUnlock(string islandName) => unLockSet.Contains(islandName);

    public ResIslandItemData? GetResIslandItemData(int resIslandId) =>
        ListResIslandItem.Find(island => island.IslandId == resIslandId);

    /// <summary>Whether there may be something to fetch of a kind of resource.</summary>
    public bool GetCanGain(int iResType) =>
        ListResIslandItem.Exists(island =>
            island.Row?.ResType == iResType
            && TimeSync.Instance.GetServerTime() > island.ResRefreshTime + Const.RES_OUTPUT_GET_TIME
        );

    /// <summary>The kinds of resources that the player's islands yield.</summary>
    public List<int> GetOwnerResislandListType() =>
        [
            .. ListResIslandItem
                .Where(island => island.IsMine && island.Row != null)
                .Select(island => island.Row!.ResType)
                .Distinct(),
        ];

    public void CallCB_ResIslandDataAnalysis() => base.Tell();

    protected override void Tell() => CallCB_ResIslandDataAnalysis();

    protected override void Read(JsonData jo)
    {
        InitResIslandList(JsonUtil.GetValues(jo, "res_island_list"));
        if (JsonUtil.GetObj(jo, "role_resisland_list") is not { } guard)
            return;
        DefendShips = [];
        foreach (var sent in JsonUtil.GetValues(guard, "ship_list"))
        {
            var ship = new FleetShipItemData();
            ship.Init(sent);
            DefendShips.Add(ship);
        }
    }

    private void InitResIslandList(IEnumerable<JsonData> list)
    {
        ListResIslandItem.Clear();
        foreach (var sent in list)
        {
            var type = JsonUtil.GetInt32(sent, "island_type", 0);
            if (ConfigManager.GetInstance().ResIsland().GetItem(type) is { } row)
                unLockSet.Add(row.Model);
            if (JsonUtil.GetBool(sent, "del", false))
                continue;
            if (GetResIslandItemData(type) is not { } island)
                ListResIslandItem.Add(island = new ResIslandItemData());
            island.Init(sent);
        }
    }
}
