/*
 * Turns one entry of the server's war list into typed data. The constructor's status says which
 * side the corps is on and so whether CorpsInfo or CorpsAtkInfo is filled; the other stays null,
 * and readers tell the sides apart by that. NowDataStatus is then worked out from which parts the
 * entry holds. The nested classes copy the fields of one JSON object each, with 0 or an empty text
 * for what is missing.
 */
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.Guild;

/// <summary>Something that goes on in the war: an own corps that calls or attacks, or an enemy's that comes.</summary>
public sealed class WarInfoItemData
{
    /// <param name="iUnitStatus"><see cref="UnitStatus.DEF"/> for a corps that comes at the guild.</param>
    public WarInfoItemData(JsonData? jsonObj, int iUnitStatus)
    {
        // Without corps_info every property keeps its default, so both corps are null and the
        // status is 0. The patterns that the war list is filtered with then reject the entry.
        if (JsonUtil.GetJsonObject(jsonObj, "corps_info") is not { } info)
            return;
        var attack = JsonUtil.GetJsonObject(jsonObj, "corps_attack");
        if (iUnitStatus == UnitStatus.DEF)
        {
            CorpsAtkInfo = new CORPS_ATK_INFO(info);
            // An enemy's corps that isn't attacking keeps status 0 and gets no CorpsAtk, even if
            // the entry has attack data.
            if (CorpsAtkInfo.MoveStatus != UnitStatus.ATTACK)
                return;
            Log.Info("DEF");
            NowDataStatus = UnitStatus.DEF;
        }
        else
        {
            CorpsInfo = new CORPS_INFO(info);
            // A call is noted first and an attack may overrule it below. With both parts the
            // status ends as ATTACK while CorpsCall stays filled; with the call alone it stays
            // CALL and CorpsAtk is null.
            if (JsonUtil.GetJsonObject(jsonObj, "corps_call") is { } call)
            {
                Log.Info("CALL");
                NowDataStatus = UnitStatus.CALL;
                CorpsCall = new CORPS_CALL(call);
            }
            if (attack == null)
                return;
            Log.Info("ATTACK");
            NowDataStatus = UnitStatus.ATTACK;
        }
        if (attack != null)
            CorpsAtk = new CORPS_ATTACK(attack);
    }

    /// <summary>
    /// Comes from the parts of the entry, unlike the corps' own MoveStatus, which the server sends.
    /// The two are read separately and needn't agree.
    /// </summary>
    public int NowDataStatus { get; }
    public CORPS_INFO? CorpsInfo { get; }
    public CORPS_ATK_INFO? CorpsAtkInfo { get; }
    public CORPS_CALL? CorpsCall { get; }
    public CORPS_ATTACK? CorpsAtk { get; }

    /// <summary>
    /// Fields that own and enemy corps share. They are read once when the object is made and don't
    /// follow later changes on the server.
    /// </summary>
    public abstract class CORPS_INFO_BASE(JsonData data)
    {
        public int ID = JsonUtil.GetInt32(data, "_id", 0);
        public int UID = JsonUtil.GetInt32(data, "uid", 0);
        public int UnionId = JsonUtil.GetInt32(data, "union_id", 0);
        public int Stronghold = JsonUtil.GetInt32(data, "stronghold", 0);
        public int MoveStatus = JsonUtil.GetInt32(data, "move_status", 0);
        public int Formation = JsonUtil.GetInt32(data, "formation", 0);
        public int SpeedUpTime = JsonUtil.GetInt32(data, "speed_up_time", 0);
        public int FightPower = JsonUtil.GetInt32(data, "fight_power", 0);
        public string UserName = JsonUtil.GetString(data, "user_name", "")!;
        public int FleetNum = JsonUtil.GetInt32(data, "fleet_num", 0);
    }

    public sealed class CORPS_INFO(JsonData data) : CORPS_INFO_BASE(data);

    public sealed class CORPS_ATK_INFO(JsonData data) : CORPS_INFO_BASE(data);

    public sealed class CORPS_CALL(JsonData data)
    {
        public int UID = JsonUtil.GetInt32(data, "uid", 0);
        public int CorpsId = JsonUtil.GetInt32(data, "corps_id", 0);
        public int UnionId = JsonUtil.GetInt32(data, "union_id", 0);
        public int Stronghold = JsonUtil.GetInt32(data, "stronghold", 0);
        public int NeedTime = JsonUtil.GetInt32(data, "need_time", 0);
        /// <summary>
        /// Compared with the server's clock, as the countdowns take it; 0 if the entry has none.
        /// </summary>
        public int CallEndTime = JsonUtil.GetInt32(data, "call_end_time", 0);
        public int CallStartTime = JsonUtil.GetInt32(data, "call_start_time", 0);
    }

    public sealed class CORPS_ATTACK(JsonData data)
    {
        public int UID = JsonUtil.GetInt32(data, "uid", 0);
        public int CorpsId = JsonUtil.GetInt32(data, "corps_id", 0);
        public int UnionId = JsonUtil.GetInt32(data, "union_id", 0);
        public int TargetUnion = JsonUtil.GetInt32(data, "target_union", 0);
        public int EndTime = JsonUtil.GetInt32(data, "end_time", 0);
        public int StartTime = JsonUtil.GetInt32(data, "start_time", 0);
        public int NeedTime = JsonUtil.GetInt32(data, "need_time", 0);
        /// <summary>
        /// Stronghold that is attacked, while StartPos is read from the entry's start_pos.
        /// </summary>
        public int EndPos = JsonUtil.GetInt32(data, "end_pos", 0);
        public int StartPos = JsonUtil.GetInt32(data, "start_pos", 0);
    }
}
