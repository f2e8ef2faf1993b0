using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>Whose corps it is, where it lies, and where it goes.</summary>
public abstract class GuildCorpsWay
{
    public int Id;
    public int Uid;
    public bool IsAttack;
    public int GuildTarget;
    public int GuildSrc;
    public int StrongholdTarget;
    public int StrongholdSrc;
    public int MoveStartTime;
    public int MoveEndTime;
    public int PrepareEndTime;
}

/// <summary>A corps at a stronghold.</summary>
public sealed class GuildCorpsItemData : GuildCorpsWay
{
    public void Init(JsonData? jsonObject)
    {
        Id = JsonUtil.GetInt32(jsonObject, "_id", 0);
        Uid = JsonUtil.GetInt32(jsonObject, "uid", 0);
        IsAttack = JsonUtil.GetBool(jsonObject, "is_attack", false);
        GuildTarget = JsonUtil.GetInt32(jsonObject, "union_target", 0);
        GuildSrc = JsonUtil.GetInt32(jsonObject, "union_now", 0);
        StrongholdTarget = JsonUtil.GetInt32(jsonObject, "stronghold_target", 0);
        StrongholdSrc = JsonUtil.GetInt32(jsonObject, "stronghold_now", 0);
        MoveStartTime = JsonUtil.GetInt32(jsonObject, "move_start_time", 0);
        MoveEndTime = JsonUtil.GetInt32(jsonObject, "move_end_time", 0);
        PrepareEndTime = JsonUtil.GetInt32(jsonObject, "prepare_end_time", 0);
    }
}

/// <summary>A corps on its way to a stronghold, or about to attack it.</summary>
public sealed class GuildCorpsMoveItemData : GuildCorpsWay
{
    public int FleetNum;

    public void Init(JsonData? jsonObject)
    {
        Id = JsonUtil.GetInt32(jsonObject, "corps_id", 0);
        Uid = JsonUtil.GetInt32(jsonObject, "uid", 0);
        StrongholdTarget = JsonUtil.GetInt32(jsonObject, "end_pos", 0);
        StrongholdSrc = JsonUtil.GetInt32(jsonObject, "start_pos", 0);
        MoveStartTime = JsonUtil.GetInt32(jsonObject, "start_time", 0);
        MoveEndTime = JsonUtil.GetInt32(jsonObject, "end_time", 0);
        FleetNum = JsonUtil.GetInt32(jsonObject, "fleet_num", 1);
    }
}
