/*
 * Keeps the tasks of the day in step with what the server sends, and asks for the reward of one.
 * Init hands Co_Init to the data pool; that reads the paid ids, then the changes to the tasks on
 * offer, and tells the listeners after both. The two lists follow different rules: the paid ids
 * are replaced as a whole, while the tasks on offer are patched one by one. Counts and lookups are
 * worked out from these lists on each call.
 */
using System.Collections;
using System.Diagnostics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Game.Lua;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A task of the day, and how far the player is with it.</summary>
public sealed class DailyTaskItemData
{
    public int TaskId { get; private set; }

    public int Progress { get; private set; }

    public int TotalProgress { get; private set; }

    /// <summary>
    /// 3 of 5 isn't finished, 5 of 5 is; so is 0 of 0, which an entry has before it gets any
    /// numbers.
    /// </summary>
    public bool IsFinished => Progress >= TotalProgress;

    /// <summary>What isn't sent stays.</summary>
    public void Init(JsonData task)
    {
        TaskId = JsonUtil.GetInt32(task, "task_id", TaskId);
        Progress = JsonUtil.GetInt32(task, "progress", Progress);
        TotalProgress = JsonUtil.GetInt32(task, "total_progress", TotalProgress);
    }
}

/// <summary>The tasks of the day: those on offer, and which have paid.</summary>
public sealed class DailyTaskDataManager
{
    private readonly List<int> completeTaskList = [];

    /// <summary>The list itself.</summary>
    public List<DailyTaskItemData> CurentTaskList { get; } = [];

    /// <summary>
    /// A new list on each call, so changing it leaves the tasks alone.
    /// </summary>
    public List<int> ListCurentTask => [.. CurentTaskList.Select(task => task.TaskId)];

    /// <summary>How many tasks have paid today, of those that can.</summary>
    public string GetProgress =>
        Localization.Instance.GetStringFormat(
            Language.MISSION_COMPLETE_NUM,
            completeTaskList.Count,
            Const.DAILY_TASK_REWARD_NUM
        );

    /// <summary>How many rewards wait.</summary>
    public int FinishedCount => CurentTaskList.Count(task => task.IsFinished);

    /// <summary>
    /// Co_Init is an iterator: none of it runs until the pool steps it, so the lists can still be
    /// the old ones when this returns.
    /// </summary>
    public void Init(JsonData? jsonObject) =>
        DataPool.Instance.ReadLater(nameof(DailyTaskDataManager), Co_Init(jsonObject));

    /// <summary>
    /// Null for an index below 0 or past the end.
    /// </summary>
    public DailyTaskItemData? GetCurentTaskByIndex(int index) =>
        CurentTaskList.ElementAtOrDefault(index);

    public DailyTaskItemData? GetCurentTaskItemData(int taskId) =>
        CurentTaskList.Find(task => task.TaskId == taskId);

    public bool IsCompleteTask(int taskId) => completeTaskList.Contains(taskId);

    public void CallCB_DailyTaskData()
    {
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnDailyTask);
        HotLua_FunctionList.Instance.CB_OnDailyTaskChange.Tell();
    }

    private IEnumerator Co_Init(JsonData? jsonObject)
    {
        var begin = Stopwatch.GetTimestamp();
        yield return InitCompleteTaskData(JsonUtil.GetJsonArray(jsonObject, "complete_task_list"));
        yield return InitCurentTaskData(JsonUtil.GetJsonArray(jsonObject, "current_task_list"));
        DebugHelp.LogSlowRead(begin, nameof(DailyTaskDataManager));
        // Comes last so that listeners find both lists read; told earlier, they would mix new paid
        // ids with old tasks.
        CallCB_DailyTaskData();
    }

    /// <summary>All of them are sent each time.</summary>
    private IEnumerator InitCompleteTaskData(JsonData? sent)
    {
        // With null the known ids stay; an empty list clears them.
        if (sent != null)
        {
            completeTaskList.Clear();
            completeTaskList.AddRange(sent.Items.Select(id => id.ToInt32()));
        }
        yield return null;
    }

    /// <summary>Only what has changed is sent; what is marked "del" goes.</summary>
    private IEnumerator InitCurentTaskData(JsonData? sent)
    {
        foreach (var change in sent?.Items ?? [])
        {
            var task = GetCurentTaskItemData(JsonUtil.GetInt32(change, "task_id", 0));
            if (JsonUtil.GetBool(change, "del", false))
            {
                if (task != null)
                    CurentTaskList.Remove(task);
                // Without this, a deletion of an unknown id would reach the code below and add
                // that task.
                continue;
            }
            // A new task goes to the end. A known one is changed in place, so a window that holds
            // the object sees its new progress.
            if (task == null)
                CurentTaskList.Add(task = new DailyTaskItemData());
            task.Init(change);
        }
        yield return null;
    }
}

/// <summary>Collects the reward of a task of the day.</summary>
public sealed class DailyTaskRewardRequest : BaseRequest
{
    public void GetReward(int dailyTaskId) =>
        Claim(
            ProtocolRoute.DAILY_TASK_REWARD_GET,
            new JsonData { ["daily_task_id"] = dailyTaskId }
        );
}
