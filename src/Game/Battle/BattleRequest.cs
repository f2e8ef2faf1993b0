using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Battle;

/// <summary>What a fight asks of the game server beside its judge.</summary>
public sealed class BattleRequest : BaseRequest
{
    /// <summary>The player has released a skill, which takes one of its uses.</summary>
    public void SkillAttackStart(JsonData msg) =>
        FightRoad.Ask(this, ProtocolRoute.BATTLE_SKILL_ATTACK_START, msg);

    // Scripts send these; their data go out as they are.
    public void ShipAttackStart(JsonData msg) =>
        Request(ProtocolRoute.BATTLE_SHIP_ATTACK_START, msg);

    public void BuildAttackStart(JsonData msg) =>
        Request(ProtocolRoute.BATTLE_BUILD_ATTACK_START, msg);

    public void RecoveryHpStart(JsonData msg) =>
        Request(ProtocolRoute.BATTLE_SKILL_RECOVERY_HP_START, msg);

    public void RecoveryHpPlay(JsonData msg) =>
        Request(ProtocolRoute.BATTLE_SKILL_RECOVERY_HP_PLAY, msg);

    /// <summary>Calls the ships of a skill to a place.</summary>
    public void CallReinforcement(JsonData msg) =>
        FightRoad.Ask(this, ProtocolRoute.BATTLE_SKILL_CALL_REINFORCEMENT, msg);

    public void AttackHit(JsonData msg) => Request(ProtocolRoute.BATTLE_ATTACK_HIT, msg);

    public void TriggerWaterMine(JsonData msg) =>
        Request(ProtocolRoute.BATTLE_TRIGGER_WATER_MINE, msg);

    public void SingleRepairSkillStart(JsonData msg) =>
        Request(ProtocolRoute.BATTLE_SKILL_REPAIR_ONCE_START, msg);

    /// <summary>Tells where a fight's recording is stored.</summary>
    public void SetReplayUrl(int sceneID, string url, string? replayID)
    {
        var body = new JsonData { ["scene_id"] = sceneID, ["url"] = url };
        if (!string.IsNullOrEmpty(replayID))
            body["replay_id"] = replayID;
        Request(ProtocolRoute.BATTLE_REPLAY_SET, body);
    }
}
