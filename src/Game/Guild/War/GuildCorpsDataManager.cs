using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.Guild;

/// <summary>The corps that the player leads or has joined.</summary>
public sealed class GuildCorpsDataManager
{
    private readonly List<FLEET_CALL_DATA> listFleetCallData = [];
    private readonly List<GuildCorpsFleetItemData> m_FleetItems = [];
    private readonly List<GuildCorpsFleetItemData> m_FleetCallItems = [];

    /// <summary>0 without one.</summary>
    public int ID { get; private set; }

    /// <summary>Who leads it.</summary>
    public int UId { get; private set; }

    public int Stronghold { get; private set; }
    public int iFormationType { get; private set; }

    /// <summary>As the server sent it last.</summary>
    public int iCorpsUnitStatus { get; private set; }

    public CALL_DATA? CallData { get; private set; }
    public MOVE_DATA? MoveData { get; private set; }
    public ATTACK_DATA? AttackData { get; private set; }

    /// <summary>Fleets on their way to it.</summary>
    public IReadOnlyList<FLEET_CALL_DATA> ListFleetCallData => listFleetCallData;

    public IReadOnlyList<GuildCorpsFleetItemData> FleetItems => m_FleetItems;

    /// <summary>Fleets that answer its call.</summary>
    public IReadOnlyList<GuildCorpsFleetItemData> FleetCallItems => m_FleetCallItems;

    public bool HasCorps => ID != 0;

    public int iUnitStatus =>
        AttackData != null && AttackData.EndTime > TimeSync.Instance.GetServerTime()
            ? UnitStatus.ATTACK
        : MoveData is { IsBack: true } ? UnitStatus.BACK
        : UnitStatus.STAND;

    /// <summary>Takes over what came; the rest stays as it was.</summary>
    public void Init(JsonData? jsonObject)
    {
        if (jsonObject == null)
            return;
        if (JsonUtil.GetJsonObject(jsonObject, "corps_info") is { } info)
            ReadInfo(info);
        if (JsonUtil.GetJsonObject(jsonObject, "corps_call") is { } call)
            CallData = new CALL_DATA(call);
        if (JsonUtil.GetJsonObject(jsonObject, "corps_attack") is { } attack)
            AttackData = IsGone(attack) ? null : new ATTACK_DATA(attack);
        Fill(m_FleetItems, JsonUtil.GetJsonList(jsonObject, "fleet_list"));
        foreach (var fleet in JsonUtil.GetJsonList(jsonObject, "fleet_call_list") ?? [])
            ReadCall(fleet);
        if (JsonUtil.GetJsonObject(jsonObject, "corps_move") is { } move)
            MoveData = IsGone(move) ? null : new MOVE_DATA(move);
    }

    public void InitConveneFleetList(JsonData? jsonConveneFleetList) =>
        Fill(m_FleetCallItems, jsonConveneFleetList?.Items);

    /// <summary>Scripts call it; pushes bring all that changes.</summary>
    public void UpdateCorps(JsonData? jsonObject) { }

    public int GetCorpsUnitStatus() => GetCorpsUnitStatus(ID);

    /// <summary>What a corps does; one that calls says so only by its fleets.</summary>
    public int GetCorpsUnitStatus(int corpsId)
    {
        if (
            m_FleetItems.Find(fleet => fleet.CorpsId == corpsId) is { iUnitStatus: UnitStatus.CALL }
        )
            return UnitStatus.CALL;
        return iUnitStatus is not UnitStatus.STAND and var status ? status : iCorpsUnitStatus;
    }

    public FLEET_CALL_DATA? GetFleetCallItemData(int uid) =>
        listFleetCallData.Find(call => call.Uid == uid);

    public FLEET_CALL_DATA? GetFleetCallItemData(int uid, int fleetIndex) =>
        GetFleetCallItemData(uid) is { } call && call.FleetIndex == fleetIndex ? call : null;

    public GuildCorpsFleetItemData? GetCorpsFleetItemData(int uid) =>
        m_FleetCallItems.Find(fleet => fleet.Uid == uid);

    private static bool IsGone(JsonData part) => JsonUtil.GetBool(part, "del", false);

    private static void Fill(List<GuildCorpsFleetItemData> fleets, IReadOnlyList<JsonData>? list)
    {
        if (list == null)
            return;
        fleets.Clear();
        foreach (var entry in list)
        {
            var fleet = new GuildCorpsFleetItemData();
            fleet.Init(entry);
            fleets.Add(fleet);
        }
    }

    private void ReadInfo(JsonData info)
    {
        if (IsGone(info))
        {
            ID = Stronghold = iFormationType = 0;
            // The next corps would seem to sail home with what is left of this one.
            (CallData, AttackData, MoveData) = (null, null, null);
            m_FleetItems.Clear();
            m_FleetCallItems.Clear();
            return;
        }
        ID = JsonUtil.GetInt32(info, "_id", ID);
        UId = JsonUtil.GetInt32(info, "uid", UId);
        Stronghold = JsonUtil.GetInt32(info, "stronghold", Stronghold);
        iFormationType = JsonUtil.GetInt32(info, "formation", iFormationType);
        iCorpsUnitStatus = JsonUtil.GetInt32(info, "move_status", iCorpsUnitStatus);
    }

    private void ReadCall(JsonData entry)
    {
        var uid = JsonUtil.GetInt32(entry, "uid", 0);
        if (IsGone(entry))
        {
            listFleetCallData.RemoveAll(call => call.Uid == uid);
            return;
        }
        if (GetFleetCallItemData(uid) is not { } known)
            listFleetCallData.Add(known = new FLEET_CALL_DATA());
        known.Init(entry);
    }

    /// <summary>A fleet on its way to a call.</summary>
    public sealed class FLEET_CALL_DATA
    {
        public int Uid;
        public int FleetIndex;
        public int EndTime;
        public int StartTime;
        public int EndPost;
        public int StartPost;
        public int UnionId;
        public int CorpsId;

        public void Init(JsonData entry)
        {
            Uid = JsonUtil.GetInt32(entry, "uid", Uid);
            FleetIndex = JsonUtil.GetInt32(entry, "fleet_index", FleetIndex);
            EndTime = JsonUtil.GetInt32(entry, "end_time", EndTime);
            StartTime = JsonUtil.GetInt32(entry, "start_time", StartTime);
            EndPost = JsonUtil.GetInt32(entry, "end_pos", EndPost);
            StartPost = JsonUtil.GetInt32(entry, "start_pos", StartPost);
            UnionId = JsonUtil.GetInt32(entry, "union_id", UnionId);
            CorpsId = JsonUtil.GetInt32(entry, "corps_id", CorpsId);
        }
    }

    public sealed class CALL_DATA(JsonData data)
    {
        public int UnionId = JsonUtil.GetInt32(data, "union_id", 0);
        public int CorpsId = JsonUtil.GetInt32(data, "corps_id", 0);
        public int Stronghold = JsonUtil.GetInt32(data, "stronghold", 0);
        public int CallEndTime = JsonUtil.GetInt32(data, "call_end_time", 0);
        public int CallStartTime = JsonUtil.GetInt32(data, "call_start_time", 0);
    }

    public sealed class MOVE_DATA(JsonData data)
    {
        public int UID = JsonUtil.GetInt32(data, "uid", 0);
        public int CorpsId = JsonUtil.GetInt32(data, "corps_id", 0);
        public int UnionId = JsonUtil.GetInt32(data, "union_id", 0);
        public int EndTime = JsonUtil.GetInt32(data, "end_time", 0);
        public bool IsBack = JsonUtil.GetBool(data, "is_back", false);
        public int StartTime = JsonUtil.GetInt32(data, "start_time", 0);
        public int EndPos = JsonUtil.GetInt32(data, "end_pos", 0);
        public int StartPos = JsonUtil.GetInt32(data, "start_pos", 0);
    }

    public sealed class ATTACK_DATA(JsonData data)
    {
        public int AttackGuildId = JsonUtil.GetInt32(data, "target_union", 0);
        public int AttackStrongholdId = JsonUtil.GetInt32(data, "end_pos", 0);
        public int StartTime = JsonUtil.GetInt32(data, "start_time", 0);
        public int EndTime = JsonUtil.GetInt32(data, "end_time", 0);
    }
}
