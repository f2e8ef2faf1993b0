using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>One of a member's fleets in the guild's war. A message only changes what it carries.</summary>
public sealed class GuildFleetItemData
{
    public int IndexId;
    public int Uid;
    public int FleetIndex;

    /// <summary>0 for none.</summary>
    public int CorpsId;
    public string CorpsOwnerName = "";
    public bool IsDef;
    public int MoveEndTime;
    public int Power;
    public int FleetStatus;
    public int StrongholdTarget;
    public int StrongholdNow;
    public List<int> ListFleetShip = [];
    public int CorpsUid;
    public int GuildID;
    public int Stronghold;
    public int CorpsStatus;
    public int Formation;
    public string CorpsCommanderName = "";
    public int ConveneStartTime;
    public int ConveneEndTime;
    public int ConveneStronghold;
    public int ConveneGuildID;
    public int MoveStartTime;
    public int MoveTargetPosition;
    public bool IsBack;

    public void Init(JsonData? jsonObject)
    {
        InitFleetObj(JsonUtil.GetJsonObject(jsonObject, "fleet_info") ?? jsonObject);
        if (JsonUtil.GetJsonObject(jsonObject, "corps_info") is { } corps)
        {
            CorpsUid = JsonUtil.GetInt32(corps, "uid", CorpsUid);
            GuildID = JsonUtil.GetInt32(corps, "union_id", GuildID);
            Stronghold = JsonUtil.GetInt32(corps, "stronghold", Stronghold);
            Formation = JsonUtil.GetInt32(corps, "formation", Formation);
            CorpsCommanderName = JsonUtil.GetString(corps, "corps_user_name", CorpsCommanderName)!;
            CorpsStatus = JsonUtil.GetInt32(corps, "move_status", CorpsStatus);
        }
        if (JsonUtil.GetJsonObject(jsonObject, "corps_call") is { } call)
        {
            ConveneStartTime = JsonUtil.GetInt32(call, "call_start_time", ConveneStartTime);
            ConveneEndTime = JsonUtil.GetInt32(call, "call_end_time", ConveneEndTime);
            ConveneStronghold = JsonUtil.GetInt32(call, "stronghold", ConveneStronghold);
            ConveneGuildID = JsonUtil.GetInt32(call, "union_id", ConveneGuildID);
        }
        if (JsonUtil.GetJsonObject(jsonObject, "fleet_move") is { } move)
        {
            ReadWay(move);
            StrongholdTarget = JsonUtil.GetInt32(move, "end_pos", StrongholdTarget);
            StrongholdNow = JsonUtil.GetInt32(move, "start_pos", StrongholdNow);
        }
        if (JsonUtil.GetJsonObject(jsonObject, "fleet_call") is { } answer)
            ReadWay(answer);
    }

    public void InitFleetObj(JsonData? jsonObj)
    {
        IndexId = JsonUtil.GetInt32(jsonObj, "_id", IndexId);
        Uid = JsonUtil.GetInt32(jsonObj, "uid", Uid);
        FleetIndex = JsonUtil.GetInt32(jsonObj, "fleet_index", FleetIndex);
        CorpsId = JsonUtil.GetInt32(jsonObj, "corps_id", CorpsId);
        CorpsOwnerName = JsonUtil.GetString(jsonObj, "user_name", CorpsOwnerName)!;
        IsDef = JsonUtil.GetBool(jsonObj, "is_def", IsDef);
        GuildID = JsonUtil.GetInt32(jsonObj, "union_id", GuildID);
        Power = JsonUtil.GetInt32(jsonObj, "fight_power", Power);
        StrongholdTarget = JsonUtil.GetInt32(jsonObj, "stronghold_target", StrongholdTarget);
        StrongholdTarget = JsonUtil.GetInt32(jsonObj, "stronghold", StrongholdTarget);
        StrongholdNow = JsonUtil.GetInt32(jsonObj, "stronghold_now", StrongholdNow);
        FleetStatus = JsonUtil.GetInt32(jsonObj, "move_status", FleetStatus);
        if (jsonObj?["ship_list"] is { IsArray: true } ships)
            InitFleetShip(ships);
    }

    public void InitFleetShip(JsonData jsonArray) =>
        ListFleetShip = [.. jsonArray.Items.Select(id => id.ToInt32())];

    public void AddFleetShip(int shipId)
    {
        if (shipId > 0)
            ListFleetShip.Add(shipId);
    }

    public void RemoveFleetShip(int shipId) => ListFleetShip.Remove(shipId);

    private void ReadWay(JsonData way)
    {
        MoveEndTime = JsonUtil.GetInt32(way, "end_time", MoveEndTime);
        MoveStartTime = JsonUtil.GetInt32(way, "start_time", MoveStartTime);
        MoveTargetPosition = JsonUtil.GetInt32(way, "end_pos", MoveTargetPosition);
    }
}
