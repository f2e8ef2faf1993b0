/*
 * Applies the server's activity messages to activityDataMgr of the DataPool and announces the
 * change through EventEmitter. The data is stored first and the event follows, since many events
 * carry null and leave the listener to read the manager. The online gift differs: its state goes
 * to UIActivityCenter, and its event carries the raw JSON. Three handlers do nothing with what
 * they get.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Activities;
using Saltmere.Game.UI;

namespace Saltmere.Game.Net.Messages;

public sealed class messageHdlr_M2C_ACTIVITY_CHANGED : MessageHdlr<proto_M2C_ACTIVITY_CHANGED>
{
    protected override void Handle(proto_M2C_ACTIVITY_CHANGED message)
    {
        // num and numWeekly have already lost the targets of finished tasks while the message was
        // read; count is still the day's full amount.
        DataPool.Instance.activityDataMgr.UpdateData(
            message.subType,
            message.param1,
            message.param2,
            message.num,
            message.numWeekly,
            message.count
        );
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_CHANGED, null);
    }
}

/// <summary>
/// Drops the message: neither the finished task nor any event is passed on from here.
/// </summary>
public sealed class messageHdlr_M2C_ACTIVITY_FINISHED : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase) { }
}

public sealed class messageHdlr_M2C_ACTIVITY_FINISHED_QUERY : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase) { }
}

public sealed class messageHdlr_M2C_ACTIVITY_DETAIL_QUERY
    : MessageHdlr<proto_M2C_ACTIVITY_DETAIL_QUERY>
{
    protected override void Handle(proto_M2C_ACTIVITY_DETAIL_QUERY message)
    {
        var jo = message.GetJO()!;
        // The two finished lists are cut out of the reply here, while InitDetailData below gets
        // the whole object.
        DataPool.Instance.activityDataMgr.RefreshFinishData(
            JsonUtil.GetObjAsHash(jo, "finish_list"),
            JsonUtil.GetObjAsHash(jo, "finish_list_weekly")
        );
        DataPool.Instance.activityDataMgr.InitDetailData(jo);
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_CHANGED, null);
    }
}

public sealed class messageHdlr_M2C_ACTIVITY_REWARD_GET : MessageHdlr<proto_M2C_ACTIVITY_REWARD_GET>
{
    protected override void Handle(proto_M2C_ACTIVITY_REWARD_GET message)
    {
        // achievementID holds the activetask_id of the reply; the similar achieve_id comes from
        // another key and isn't used here.
        DataPool.Instance.activityDataMgr.AddFinishTaskId(message.achievementID);
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_GOT_REWARD, null);
    }
}

public sealed class messageHdlr_M2C_ACTIVITY_GET_INFO : MessageHdlr<proto_M2C_ACTIVITY_INFO_GET>
{
    protected override void Handle(proto_M2C_ACTIVITY_INFO_GET message)
    {
        // Hands over the ActivityData that the message filled while it was read.
        DataPool.Instance.activityDataMgr.RefreshActivityData(message.activity_data);
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_CHANGED, null);
    }
}

public sealed class messageHdlr_M2C_ACTIVITY_DAILY_REWARD_GET
    : MessageHdlr<proto_M2C_ACTIVITY_DAILY_REWARD_GET>
{
    protected override void Handle(proto_M2C_ACTIVITY_DAILY_REWARD_GET message)
    {
        // The reply counts rewards from 1 and the flags start at 0: index 1 sets flag 0, index 3
        // sets flag 2.
        DataPool.Instance.activityDataMgr.SetDailyFlag(message.index - 1);
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_GOT_REWARD, null);
    }
}

public sealed class messageHdlr_M2C_ACTIVITY_WEEKLY_REWARD_GET
    : MessageHdlr<proto_M2C_ACTIVITY_WEEKLY_REWARD_GET>
{
    protected override void Handle(proto_M2C_ACTIVITY_WEEKLY_REWARD_GET message)
    {
        // Shifted as for the daily rewards, so index 1 sets weekly flag 0.
        DataPool.Instance.activityDataMgr.SetWeeklyFlag(message.index - 1);
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_GOT_REWARD, null);
    }
}

public sealed class messageHdlr_M2C_ACTIVITY_RESET : MessageHdlr
{
    /// <summary>
    /// Neither argument is looked at, so the reset happens even for a null message. No event is
    /// emitted here.
    /// </summary>
    public override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        DataPool.Instance.activityDataMgr.Reset();
}

public sealed class messageHdlr_B2C_ACTIVITY_NOTICE : MessageHdlr<proto_B2C_ACTIVITY_NOTICE_GET>
{
    protected override void Handle(proto_B2C_ACTIVITY_NOTICE_GET message)
    {
        // Stored before the event, which carries null; a listener gets the id from the manager.
        DataPool.Instance.activityDataMgr.SetNoticeID(message.notice_id);
        EventEmitter.Instance.Emit(UIEventType.ACTIVITY_NOTICE, null);
    }
}

public sealed class messageHdlr_M2C_GET_ONLINE_GIFT_INFO
    : MessageHdlr<proto_M2C_GET_ONLINE_GIFT_INFO>
{
    protected override void Handle(proto_M2C_GET_ONLINE_GIFT_INFO message)
    {
        // The reward states may be null when the reply has no such array, and are passed on as
        // they are.
        UIActivityCenter.Instance.SetOnlineRewardTime(
            message.get_online_gift_reward_state,
            message.online_sec
        );
        EventEmitter.Instance.Emit(UIEventType.UIACTIVITY_ONLINE_REWARD, message.GetJO());
    }
}

public sealed class messageHdlr_M2C_GET_ACTIVITY_MENU_STATE
    : MessageHdlr<proto_M2C_GET_ACTIVITY_MENU_STATE>
{
    protected override void Handle(proto_M2C_GET_ACTIVITY_MENU_STATE message)
    {
        // Passes on the menu hash alone, while the event below carries the whole reply.
        DataPool.Instance.activityDataMgr.UpdateMenu(message.activity_menu_state);
        EventEmitter.Instance.Emit(UIEventType.UIACTIVITY_GTOUP_BUY, message.GetJO());
    }
}

public sealed class messageHdlr_M2C_ACTIVITY_AWARD : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase) { }
}
