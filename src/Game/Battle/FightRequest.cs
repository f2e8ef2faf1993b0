using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Net.Messages;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Game.Battle;

/// <summary>The player's ships of a fight, as its report needs them.</summary>
public interface IFightResult
{
    /// <summary>The player's own ships that sank, in that order.</summary>
    IEnumerable<int> SinkShipIdList { get; }

    /// <summary>Id and hit points of the ships that the player still has.</summary>
    IEnumerable<(int Id, int Hp)> OwnShips { get; }
}

/// <summary>Tells the judge of the fight what happened on this side.</summary>
public sealed class FightRequest : BaseRequest
{
    public void RecoverCharacterHp(long cid, int shipUid, int buffId) =>
        Ask(
            ProtocolRoute.BATTLE_ATTCKGANDLER_CAPTAINRECOVERHP,
            new JsonData
            {
                ["recover_hp"] = new JsonData
                {
                    ["target_cid"] = cid,
                    ["ship_uid"] = shipUid,
                    ["buff_id"] = buffId,
                },
            }
        );

    public void PlaneTakeOff(long cid, int shipUid, int planeUid) =>
        Ask(
            ProtocolRoute.BATTLE_ATTACKHANDLER_PLANETAKEOFF,
            new JsonData
            {
                ["plane_info"] = new JsonData
                {
                    ["owner_cid"] = cid,
                    ["ship_uid"] = shipUid,
                    ["plane_uid"] = planeUid,
                },
            }
        );

    /// <summary>Asks whether a fleet that lacks a kind of ships gets its bonus all the same.</summary>
    public void CombinationIsTrigger(JsonData players) =>
        Ask(
            ProtocolRoute.BATTLE_CAPTAINBUFF_PARTCOMBINATIONISTRIGGER,
            new JsonData { ["is_trigger_partcombination"] = players }
        );

    /// <summary>A ship reached the end of her way.</summary>
    public void ShipArrive(long cid, int uid, int carbonStage, int x, int z) =>
        Ask(
            ProtocolRoute.BATTLE_CARBON_FINISH_ARRIVE,
            new JsonData
            {
                ["cid"] = cid,
                ["carbon_stage"] = carbonStage,
                ["ship_uid"] = uid,
                ["x"] = x,
                ["z"] = z,
            }
        );

    public void TriggerCarbonEvent(int stage, int eventId, int index) =>
        FightRoad.Send(
            C2M_BATTLE_CARBON_EVENT_TRIGGER,
            new proto_C2M_BATTLE_CARBON_EVENT_TRIGGER
            {
                Stage = stage,
                EventId = eventId,
                Index = index,
            }
        );

    public void CreatorState(int state, int sceneID) =>
        FightRoad.Send(
            C2M_BATTLE_CARBON_CREATOR_STATE,
            new protoM2C_FIGHT_CARBON_CREATOR_STATE { State = state, SceneId = sceneID }
        );

    public void TargetDeath(long ownerId, int targetId, int targetType) =>
        FightRoad.Send(
            C2M_FIGHT_DEATH,
            new protoC2M_FIGHT_DEATH
            {
                OwnerID = ownerId,
                TargetID = targetId,
                TargetType = targetType,
            }
        );

    public void FightEndRefreshHp(IFightResult dataSource)
    {
        var message = new protoC2M_FIGHT_REFRESH_SHIP_HP();
        message.AddHpList(dataSource);
        FightRoad.Send(C2M_FIGHT_REFRESH_SHIP_HP, message);
    }

    public void FightAddStar() =>
        FightRoad.Send(C2M_FIGHT_PVP_STAR_ADD, new protoC2M_FIGHT_PVP_STAR_ADD());

    private void Ask(string route, JsonData body) => FightRoad.Ask(this, route, body);
}
