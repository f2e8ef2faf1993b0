/*
 * Describes the activity messages as JSON: requests write their ids in Write, or have no body of
 * their own, and replies copy their values out in Read or unpackFrom for the handlers. Most of
 * this is plain copying. The progress message does more: while it is read, it asks
 * ConfigBattlePassRewardListService for the finished tasks and takes their targets off the totals.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Activities;

namespace Saltmere.Game.Net.Messages;

/// <summary>
/// Asks without arguments, like the four requests after it, so there is nothing to fill in before
/// sending.
/// </summary>
public sealed class proto_C2M_ACTIVITY_FINISHED_QUERY : EmptyMessage;

public sealed class proto_C2M_ACTIVITY_DETAIL_QUERY : EmptyMessage;

public sealed class proto_C2M_ACTIVITY_INFO_GET : EmptyMessage;

public sealed class proto_C2M_GET_ONLINE_GIFT_INFO : EmptyMessage;

public sealed class proto_C2M_GET_ACTIVITY_MENU_STATE : EmptyMessage;

public sealed class proto_C2M_ACTIVITY_REWARD_GET : SentMessage
{
    public int id;
    public int listId;
    public int taskType;

    /// <summary>
    /// The keys differ from the field names: id goes out as activetask_id and listId as
    /// activetasklist_id.
    /// </summary>
    protected override JsonData Write() =>
        new()
        {
            ["activetask_id"] = id,
            ["activetasklist_id"] = listId,
            ["task_type"] = taskType,
        };
}

public sealed class proto_C2M_ACTIVITY_DAILY_REWARD_GET : SentMessage
{
    public int index;

    /// <summary>
    /// The one index is sent under both keys, whereas the weekly request sends reward_index alone.
    /// </summary>
    protected override JsonData Write() =>
        new() { ["reward_index"] = index, ["task_type"] = index };
}

public sealed class proto_C2M_ACTIVITY_WEEKLY_REWARD_GET : SentMessage
{
    public int index;

    protected override JsonData Write() => new() { ["reward_index"] = index };
}

public sealed class proto_C2M_GET_ONLINE_GIFT_REWARD : SentMessage
{
    public int reward_id;

    protected override JsonData Write() => new() { ["reward_id"] = reward_id };
}

public sealed class proto_C2M_PAY_JOIN_ACTIVITY : SentMessage
{
    public int activityId;

    protected override JsonData Write() => new() { ["activity_id"] = activityId };
}

/// <summary>Progress of one kind of task, beyond the targets of those that are finished.</summary>
public sealed class proto_M2C_ACTIVITY_CHANGED : ReceivedMessage
{
    public int subType;
    public int param1;
    public int param2;
    public int num;
    public int numWeekly;

    /// <summary>All that the day has brought, finished tasks or not.</summary>
    public int count;
    public int uid;

    protected override void Read()
    {
        // The wire calls it eventType; it is compared with Sub_type of the tasks below.
        subType = GetJOInt32("eventType");
        param1 = GetJOInt32("p1");
        param2 = GetJOInt32("p2");
        // Both start from the day's total; num is reduced below and count is left as it came.
        num = count = GetJOInt32("new_value");
        numWeekly = GetJOInt32("new_value_weekly");
        uid = GetJOInt32("uid");
        var service = ConfigBattlePassRewardListService.Instance;
        // With new_value 12 and finished daily tasks of this kind with targets 3 and 5, num ends
        // as 4 and count stays 12. Tasks of another kind take off 0. A total of 0 skips the loop,
        // so it can't fall below 0 that way. The finished list is the one known at the time of
        // reading, not at the time of handling.
        if (num != 0)
            foreach (var (_, task) in service.GetFInishedDailyTaskList())
                num -= task.Sub_type == subType ? task.Num : 0;
        // The same for the week, from new_value_weekly and the finished weekly tasks: 20 less one
        // target of 15 leaves 5.
        if (numWeekly != 0)
            foreach (var (_, task) in service.GetFinishedDWeeklyTaskList())
                numWeekly -= task.Sub_type == subType ? task.Num : 0;
    }
}

public sealed class proto_M2C_ACTIVITY_FINISHED : ReceivedMessage
{
    public int achieve_id;
    public int uid;

    protected override void Read()
    {
        achieve_id = GetJOInt32("activetask_id");
        uid = GetJOInt32("uid");
    }
}

public sealed class proto_M2C_ACTIVITY_FINISHED_QUERY : ReceivedMessage;

public sealed class proto_M2C_ACTIVITY_DETAIL_QUERY : ReceivedMessage;

public sealed class proto_M2C_ACTIVITY_REWARD_GET : ReceivedMessage
{
    /// <summary>
    /// Read from a key of its own; the task whose reward was fetched is in achievementID, from
    /// activetask_id.
    /// </summary>
    public int achieve_id;
    public int achievementID;
    public int uid;
    public int battlePassStar;

    protected override void Read()
    {
        achieve_id = GetJOInt32("achieve_id");
        achievementID = GetJOInt32("activetask_id");
        uid = GetJOInt32("uid");
        battlePassStar = GetJOInt32("battle_pass_star");
    }
}

public sealed class proto_M2C_ACTIVITY_INFO_GET : ReceivedMessage
{
    public readonly ActivityData activity_data = new();

    /// <summary>
    /// ActivityData unpacks itself from the whole object, so its keys are its own matter. The
    /// object must not be null here.
    /// </summary>
    protected override void Read() => activity_data.unpackFrom(jo!);
}

public sealed class proto_M2C_ACTIVITY_WEEKLY_REWARD_GET : ReceivedMessage
{
    public int index;

    protected override void Read() => index = GetJOInt32("index");
}

public sealed class proto_M2C_ACTIVITY_DAILY_REWARD_GET : ProtoBase
{
    public int index;

    public override bool packTo() => PackJson(new JsonData { ["reward_index"] = index });

    /// <summary>
    /// Reports failure when there is no JSON object at all. An object alone is enough for true,
    /// whatever index turns out to be.
    /// </summary>
    public override bool unpackFrom()
    {
        index = GetJOInt32("index");
        return jo != null;
    }
}

/// <summary>A new day or week has begun.</summary>
public sealed class proto_M2C_ACTIVITY_RESET : ProtoBase
{
    public override bool packTo() => true;

    /// <summary>
    /// Succeeds without looking at the body, because the arrival itself is the news.
    /// </summary>
    public override bool unpackFrom() => true;
}

public sealed class proto_B2C_ACTIVITY_NOTICE_GET : ReceivedMessage
{
    public string notice_id = "";

    protected override void Read() => notice_id = GetJOString("notice_id");
}

public sealed class proto_M2C_GET_ONLINE_GIFT_INFO : ReceivedMessage
{
    public int online_sec;
    public JsonData? get_online_gift_reward_state;

    protected override void Read()
    {
        online_sec = GetJOInt32("online_sec");
        // Kept as a raw array for UIActivityCenter; null if GetJOArray gives none.
        get_online_gift_reward_state = GetJOArray("get_online_gift_reward_state");
    }
}

public sealed class proto_M2C_GET_ACTIVITY_MENU_STATE : ReceivedMessage
{
    public IEnumeratorJsonObj? activity_menu_state;

    /// <summary>
    /// Not unpacked further: the manager walks the hash itself, and may be given null.
    /// </summary>
    protected override void Read() =>
        activity_menu_state = JsonUtil.GetObjAsHash(jo, "activity_menu_state");
}

/// <summary>
/// Takes all its fields from AwardMessage, as the achievement award does.
/// </summary>
public sealed class proto_M2C_ACTIVITY_AWARD : AwardMessage;
