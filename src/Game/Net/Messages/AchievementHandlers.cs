/*
 * Carries the server's achievement messages into achievementDataMgr of the DataPool and tells the
 * interface through EventEmitter. The manager is changed before an event goes out, so a listener
 * that reads it finds the new state. Ordinary and activity achievements have calls of their own
 * there, so several handlers pass the same values twice.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.Net.Messages;

public sealed class messageHdlr_M2C_ACHIEVEMENT_CHANGED : MessageHdlr<protoM2C_ACHIEVEMENT_CHANGED>
{
    protected override void Handle(protoM2C_ACHIEVEMENT_CHANGED message)
    {
        var achievements = DataPool.Instance.achievementDataMgr;
        achievements.Updated(message.eventType, message.p1, message.p2, message.new_value);
        achievements.UpdatedActivity(message.eventType, message.p1, message.p2, message.new_value);
        EventEmitter.Instance.Emit(UIEventType.ACHIEVEMENT_DATA_CHANGED, null);
        EventEmitter.Instance.Emit(UIEventType.ACHIVEMENT_NOTIFICATION, null);
    }
}

public sealed class messageHdlr_M2C_ACHIEVEMENT_FINISHED
    : MessageHdlr<protoM2C_ACHIEVEMENT_FINISHED>
{
    /// <summary>
    /// Emits nothing itself; whatever follows from the finish is left to the manager.
    /// </summary>
    protected override void Handle(protoM2C_ACHIEVEMENT_FINISHED message) =>
        DataPool.Instance.achievementDataMgr.OnAchievementFinished(message.achieve_id);
}

public sealed class messageHdlr_M2C_ACHIEVEMENT_FINISHED_MULTI
    : MessageHdlr<protoM2C_ACHIEVEMENT_FINISHED_MULTI>
{
    protected override void Handle(protoM2C_ACHIEVEMENT_FINISHED_MULTI message) =>
        DataPool.Instance.achievementDataMgr.OnAchievementFinishedMulti(message.achieve_id_list);
}

public sealed class messageHdlr_M2C_ACHIEVEMENT_FINISHED_QUERY
    : MessageHdlr<protoM2C_ACHIEVEMENT_FINISHED_QUERY>
{
    protected override void Handle(protoM2C_ACHIEVEMENT_FINISHED_QUERY message)
    {
        // The message type has no fields, so both calls pick their part out of the same raw JSON
        // object.
        DataPool.Instance.achievementDataMgr.InitFinishedQuery(message.GetJO()!);
        DataPool.Instance.achievementDataMgr.InitFinishedActivityQuery(message.GetJO()!);
        // On a slow line the port shows already, and names what comes next.
        EventEmitter.Instance.Emit(UIEventType.ACHIVEMENT_NOTIFICATION, null);
        // Comes after both finished lists are filled, so a guide that looks at the achievements
        // sees this reply and not the state before it.
        GuideDataManager.Instance.guideDataUnforceCtrl.OpenMissed();
    }
}

public sealed class messageHdlr_M2C_ACHIEVEMENT_DETAIL_QUERY
    : MessageHdlr<protoM2C_ACHIEVEMENT_DETAIL_QUERY>
{
    protected override void Handle(protoM2C_ACHIEVEMENT_DETAIL_QUERY message)
    {
        // Fills the unfinished side, ordinary and activity, from one object, and emits no event.
        DataPool.Instance.achievementDataMgr.InitNotFinish(message.GetJO()!);
        DataPool.Instance.achievementDataMgr.InitNotActivityAchievementFinish(message.GetJO()!);
    }
}

public sealed class messageHdlr_M2C_ACHIEVEMENT_REWARD_GET
    : MessageHdlr<protoM2C_ACHIEVEMENT_REWARD_GET>
{
    protected override void Handle(protoM2C_ACHIEVEMENT_REWARD_GET message)
    {
        // The message doesn't say which kind the id belongs to, so both setters get it.
        DataPool.Instance.achievementDataMgr.SetGotReward(message.achieve_id);
        DataPool.Instance.achievementDataMgr.SetGotActivityReward(message.achieve_id);
        // Carries the id of the reward; the two events after it carry null, so their listeners
        // must look up what changed.
        EventEmitter.Instance.Emit(UIEventType.ACHIEVEMENT_GOT_REWARD, message.achieve_id);
        EventEmitter.Instance.Emit(UIEventType.ACHIEVEMENT_UPDATE, null);
        EventEmitter.Instance.Emit(UIEventType.ACHIVEMENT_NOTIFICATION, null);
    }
}

/// <summary>
/// Accepts the message and drops it: no data changes and no event goes out.
/// </summary>
public sealed class messageHdlr_M2C_ACHIEVEMENT_AWARD : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase) { }
}
