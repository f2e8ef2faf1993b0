using Saltmere.Core.Net;
using Saltmere.Game.Net.Messages;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;
using static Saltmere.Game.Net.Messages.NumberedMessages;

namespace Saltmere.Game.Battle;

/// <summary>The player's ships of a fight, as its report needs them.</summary>
public interface IFightResult
{
    /// <summary>The player's own ships that sank, in that order.</summary>
    IEnumerable<int> SinkShipIdList { get; }

    /// <summary>Id and hit points of the ships that the player still has.</summary>
    IEnumerable<(int Id, int Hp)> OwnShips { get; }
}

/// <summary>Tells the server what happened in the fight on this side.</summary>
public static class FightRequest
{
    public static void TriggerCarbonEvent(int stage, int eventId, int index) =>
        Send(
            C2M_BATTLE_CARBON_EVENT_TRIGGER,
            new proto_C2M_BATTLE_CARBON_EVENT_TRIGGER
            {
                Stage = stage,
                EventId = eventId,
                Index = index,
            }
        );

    public static void CreatorState(int state, int sceneID) =>
        Send(
            C2M_BATTLE_CARBON_CREATOR_STATE,
            new protoM2C_FIGHT_CARBON_CREATOR_STATE { State = state, SceneId = sceneID }
        );

    public static void TargetDeath(long ownerId, int targetId, int targetType) =>
        Send(
            C2M_FIGHT_DEATH,
            new protoC2M_FIGHT_DEATH
            {
                OwnerID = ownerId,
                TargetID = targetId,
                TargetType = targetType,
            }
        );

    public static void FightEndRefreshHp(IFightResult dataSource)
    {
        var message = new protoC2M_FIGHT_REFRESH_SHIP_HP();
        message.AddHpList(dataSource);
        Send(C2M_FIGHT_REFRESH_SHIP_HP, message);
    }

    public static void FightAddStar() =>
        Send(C2M_FIGHT_PVP_STAR_ADD, new protoC2M_FIGHT_PVP_STAR_ADD());
}

/// <summary>Leaves a raid before it is decided.</summary>
public sealed class PvpFinishRequest : BaseRequest
{
    public void PvpCancel() =>
        Send(CM_MSG_PVP_ISLAND_FIGHT_CANCEL, new protoC2M_PVP_BATTLE_CANCEL());
}
