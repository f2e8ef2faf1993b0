using Saltmere.Core.Net;
using Saltmere.Game.Net.Messages;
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
            3119,
            new proto_C2M_BATTLE_CARBON_EVENT_TRIGGER
            {
                Stage = stage,
                EventId = eventId,
                Index = index,
            }
        );

    public static void CreatorState(int state, int sceneID) =>
        Send(3121, new protoM2C_FIGHT_CARBON_CREATOR_STATE { State = state, SceneId = sceneID });

    public static void TargetDeath(long ownerId, int targetId, int targetType) =>
        Send(
            3130,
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
        Send(3131, message);
    }

    public static void FightAddStar() => Send(3132, new protoC2M_FIGHT_PVP_STAR_ADD());
}

/// <summary>Leaves a raid before it is decided.</summary>
public sealed class PvpFinishRequest : BaseRequest
{
    public void PvpCancel() => Send(4438, new protoC2M_PVP_BATTLE_CANCEL());
}
