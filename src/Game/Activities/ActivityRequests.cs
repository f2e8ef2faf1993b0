/*
 * Wraps numbered messages to the server in methods, one small class per feature. Each method fills
 * a message object from its arguments and passes it with its operation code to Send. The classes
 * hold no state, so callers create one where they need it, as in new
 * ActivityRequest().GetReward(...). Nothing is returned to the caller and no argument is checked
 * here.
 */
using Saltmere.Core.Logging;
using Saltmere.Game.Net.Messages;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;
using static Saltmere.Game.Net.Messages.NumberedMessages;

namespace Saltmere.Game.Activities;

/// <summary>Sends the activities' numbered messages.</summary>
public sealed class ActivityRequest
{
    public void QueryFinishedList() =>
        Send(C2M_ACTIVE_TASK_FINISHED_QUERY, new proto_C2M_ACTIVITY_FINISHED_QUERY());

    public void QueryNotFinishList() =>
        Send(C2M_ACTIVE_TASK_DETAIL_QUERY, new proto_C2M_ACTIVITY_DETAIL_QUERY());

    public void GetInfo() => Send(C2M_ACTIVE_TASK_INFO_GET, new proto_C2M_ACTIVITY_INFO_GET());

    /// <summary>
    /// The battle pass list passes the step as id, the chain it belongs to as listId and the
    /// chain's own TaskType.
    /// </summary>
    public void GetReward(int id, int listId, int taskType) =>
        Send(
            C2M_ACTIVE_TASK_REWARD_GET,
            new proto_C2M_ACTIVITY_REWARD_GET
            {
                id = id,
                listId = listId,
                taskType = taskType,
            }
        );

    public void GetDailyReward(int index) =>
        Send(
            C2M_DAILY_ACTIVITY_REWARD_GET,
            new proto_C2M_ACTIVITY_DAILY_REWARD_GET { index = index }
        );

    public void GetWeeklyReward(int index) =>
        Send(
            C2M_WEEK_ACTIVITY_REWARD_GET,
            new proto_C2M_ACTIVITY_WEEKLY_REWARD_GET { index = index }
        );

    public void RequestMenuState() =>
        Send(C2M_GET_ACTIVITY_MENU_STATE, new proto_C2M_GET_ACTIVITY_MENU_STATE());

    public void BuyGrowth(int activityId) =>
        Send(C2M_PAY_JOIN_ACTIVITY, new proto_C2M_PAY_JOIN_ACTIVITY { activityId = activityId });
}

/// <summary>Sends the achievements' numbered messages.</summary>
public sealed class AchievementRequest
{
    public void QueryNotFinishList() =>
        Send(C2M_ACHIEVEMENT_DETAIL_QUERY, new protoC2M_ACHIEVEMENT_DETAIL_QUERY());

    public void QueryFinishedList() =>
        Send(C2M_ACHIEVEMENT_FINISHED_QUERY, new protoC2M_ACHIEVEMENT_FINISHED_QUERY());

    /// <summary>
    /// A plain achievement takes the same message as GetBattleRewardReward, with 0 as the task:
    /// achievement 12 goes out as achieve_id 12 and activetasklist_id 0.
    /// </summary>
    public void GetReward(int achievementid)
    {
        DebugHelp.LogApp("requestGetReward============");
        GetBattleRewardReward(achievementid, 0);
    }

    /// <summary>
    /// Mind the order when calling: the first argument lands in achieve_id, although it is named
    /// TaskListId, and the second one in activetasklist_id.
    /// </summary>
    public void GetBattleRewardReward(int TaskListId, int taskId) =>
        Send(
            C2M_ACHIEVEMENT_REWARD_GET,
            new protoC2M_ACHIEVEMENT_REWARD_GET
            {
                achieve_id = TaskListId,
                activetasklist_id = taskId,
            }
        );
}

/// <summary>Asks about the gifts for time spent online.</summary>
public sealed class DailyActivityRequest
{
    public void GetOnlineReward() =>
        Send(C2M_GET_ONLINE_GIFT_INFO, new proto_C2M_GET_ONLINE_GIFT_INFO());

    /// <summary>
    /// Claims one gift by its id, whereas GetOnlineReward only asks for the gift information.
    /// </summary>
    public void GetOnlineRewardSuc(int reward_id) =>
        Send(
            C2M_GET_ONLINE_GIFT_REWARD,
            new proto_C2M_GET_ONLINE_GIFT_REWARD { reward_id = reward_id }
        );
}

/// <summary>Asks for the reward for downloading all resources.</summary>
public sealed class DownloadRequest
{
    public void RequestReward() =>
        Send(
            C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET,
            new proto_C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET()
        );
}
