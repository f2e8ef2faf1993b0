using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Activities;

/// <summary>
/// The tasks for points, with the points and their boxes, and the counts of the battle pass's tasks. The server counts
/// once for both: the pass takes off what its paid steps have used, a task shows all.
/// </summary>
public sealed class ActivityDataManager() : DataManager()
{
    public const int kStatusFinish = 10;
    public const int kStatusGotReward = 20;

    /// <summary>The day's full counts by what they count; empty before the server has told them, and after a day's end.</summary>
    private readonly Dictionary<(int Kind, int First, int Second), int> counts = [];

    /// <summary>Whether the finished tasks are those of a day that has ended.</summary>
    private bool isFinishedOld;

    /// <summary>The tasks for points by their ids.</summary>
    public Dictionary<int, AchievementItemData> ActivityDic { get; } = [];

    /// <summary>The ids of the tasks for points in the order in which they are shown.</summary>
    public List<int> ActivityKeys { get; } = [];

    /// <summary>Whether the next data begin a new list of tasks.</summary>
    public bool IsNeedReset { get; private set; } = true;

    /// <summary>Null before the server has told any.</summary>
    public ActivityData? activity_data { get; private set; }

    /// <summary>All tasks that have paid, in the order in which they did.</summary>
    public List<int> finishedTaskidList { get; private set; } = [];

    public List<BattlePassTaskInfo> taskInfoList { get; private set; } = [];

    /// <summary>The state of each activity by its id.</summary>
    public Dictionary<int, int> activityMenuState { get; } = [];

    public string notice_id { get; private set; } = "0";

    private static ConfigBattlePassRewardListService PassTasks =>
        ConfigBattlePassRewardListService.Instance;

    /// <summary>The notice that the server announced last.</summary>
    public string GetNoticeId() => notice_id;

    public void SetNoticeID(string id) => notice_id = id;

    public List<int> GetFinishedTaskidList() => finishedTaskidList;

    public List<BattlePassTaskInfo> GettaskInfoList() => taskInfoList;

    public AchievementItemData? GetActivityDataByID(int id)
    {
        if (!ActivityDic.TryGetValue(id, out var task))
            DebugHelp.LogError("GetActivityDataByID null id :{0}", id);
        return task;
    }

    /// <summary>Fills the caller's list with the tasks for points.</summary>
    public void GetActivityList(List<AchievementItemData> list)
    {
        list.Clear();
        list.AddRange(ActivityKeys.Select(id => ActivityDic[id]));
    }

    /// <summary>How many tasks for points wait to be collected.</summary>
    public int GetFinishNum() => ActivityKeys.Count(id => ActivityDic[id].Status == 1);

    public bool IsGetDayRewardByIndex(int index) => IsSet(activity_data?.DailyActivityFlag, index);

    public bool IsGetWeekRewardByIndex(int index) =>
        IsSet(activity_data?.WeeklyActivityFlag, index);

    public void SetDailyFlag(int index) => SetFlag(activity_data?.DailyActivityFlag, index);

    public void SetWeeklyFlag(int index) => SetFlag(activity_data?.WeeklyActivityFlag, index);

    public void SetGotReward(int id, int day, int week)
    {
        GetActivityDataByID(id)?.SetStatus(2);
        activity_data?.SetDayActivity(day);
        activity_data?.SetWeekActivity(week);
    }

    /// <summary>A new day or week has begun; the next data start from nothing.</summary>
    public void Reset()
    {
        IsNeedReset = true;
        isFinishedOld = true;
        counts.Clear();
    }

    public void RefreshActivityData(ActivityData data)
    {
        activity_data = data;
        if (!IsNeedReset)
            return;
        InitActivityData();
        IsNeedReset = false;
    }

    /// <summary>Lists the tasks for points of the player's group anew.</summary>
    public void InitActivityData()
    {
        ActivityDic.Clear();
        ActivityKeys.Clear();
        List<ConfigItemActiveTask> rows = [];
        ConfigActivityService.Instance.GetAcitvityTaskListByGroup(
            activity_data?.GroupID ?? 0,
            ref rows
        );
        foreach (var row in rows)
        {
            var task = new AchievementItemData();
            task.Init(row.Id, 0, row.Num);
            ActivityDic.Add(row.Id, task);
            ActivityKeys.Add(row.Id);
        }
        ReadTasks();
    }

    /// <summary>Both lists hold task ids and their states; those whose reward was taken count as finished.</summary>
    public void RefreshFinishData(IEnumeratorJsonObj? daily, IEnumeratorJsonObj? weekly)
    {
        finishedTaskidList = [];
        isFinishedOld = false;
        foreach (var tasks in (IEnumeratorJsonObj?[])[daily, weekly])
            while (tasks?.MoveNext() == true)
                if (
                    Number(tasks.GetCurrentValue()) == kStatusGotReward
                    && int.TryParse($"{tasks.GetCurrentKey()}", out var id)
                    && !finishedTaskidList.Contains(id)
                )
                    finishedTaskidList.Add(id);
    }

    /// <summary>Takes over the counts, once the finished tasks are known.</summary>
    public void InitDetailData(JsonData data)
    {
        taskInfoList = [];
        counts.Clear();
        if (JsonUtil.GetJsonObject(data, "detail_list") is { } daily)
        {
            foreach (var (counter, number) in CountTree.Read(daily))
            {
                counts[counter] = number;
                AddCount(BattlePassTaskInfo.Daily, counter, number - UsedByDay(counter.Kind));
            }
            foreach (
                var (counter, number) in CountTree.Read(
                    JsonUtil.GetJsonObject(data, "detail_list_weekly")
                )
            )
                AddCount(BattlePassTaskInfo.Weekly, counter, number - UsedByWeek(counter.Kind));
        }
        ReadTasks();
    }

    /// <summary>One count of the day and the week has changed.</summary>
    /// <param name="num">Of the day, without what the pass's paid steps have used.</param>
    /// <param name="numWeekly">The same of the week.</param>
    /// <param name="count">All of the day; null where that is the same.</param>
    public void UpdateData(
        int subType,
        int param1,
        int param2,
        int num,
        int numWeekly,
        int? count = null
    )
    {
        counts[(subType, param1, param2)] = count ?? num;
        if (
            activity_data != null
            && ConfigActivityService.Instance.GetActivityTask(
                activity_data.GroupID,
                subType,
                param1,
                param2
            )
                is { } row
        )
        {
            if (GetActivityDataByID(row.Id) is { } task)
                SetCount(task, count ?? num);
            else
                DebugHelp.LogError("ssss");
        }
        RefreshTaskInfolistData(subType, param1, param2, num, numWeekly);
    }

    public void RefreshTaskInfolistData(int subType, int param1, int param2, int num, int weekNum)
    {
        Update(BattlePassTaskInfo.Daily, num);
        Update(BattlePassTaskInfo.Weekly, weekNum);

        // From the week's second day on, the week has counts that the day lacks.
        void Update(int taskType, int number)
        {
            var known = taskInfoList.FindAll(info =>
                info.taskType == taskType && info.subtype == subType
            );
            foreach (var info in known)
                info.InitData(taskType, subType, param1, param2, number);
            if (known.Count == 0 && number != 0)
                AddCount(taskType, (subType, param1, param2), number);
        }
    }

    /// <summary>A task has paid. A step of the pass uses up what it counted.</summary>
    public void AddFinishTaskId(int id)
    {
        if (finishedTaskidList.Contains(id))
            return;
        finishedTaskidList.Add(id);
        if (ActivityDic.TryGetValue(id, out var task))
            task.SetStatus(2);
        var tables = ConfigManager.GetInstance();
        if (tables.activeDayTasks().GetItem(id) is { } day)
            Use(BattlePassTaskInfo.Daily, day.Sub_type, day.Num);
        else if (tables.activeWeekTasks().GetItem(id) is { } week)
            Use(BattlePassTaskInfo.Weekly, week.Sub_type, week.Num);
    }

    /// <summary>For scripts, which can replace it.</summary>
    public void AddFinishData(int id) { }

    public void UpdateMenu(IEnumeratorJsonObj? states)
    {
        activityMenuState.Clear();
        while (states?.MoveNext() == true)
            if (int.TryParse($"{states.GetCurrentKey()}", out var id))
                activityMenuState[id] = Number(states.GetCurrentValue());
    }

    /// <summary>The list of tasks and what they have come to arrive one after the other, in either order.</summary>
    private void ReadTasks()
    {
        foreach (var (id, task) in ActivityDic)
        {
            if (
                ConfigActivityService.Instance.GetActivityTaskByID(id) is { } row
                && counts.TryGetValue((row.Sub_type, row.Param1, row.Param2), out var count)
            )
                SetCount(task, count);
            if (!isFinishedOld && finishedTaskidList.Contains(id))
                task.SetStatus(2);
        }
    }

    private static void SetCount(AchievementItemData task, int count)
    {
        task.SetNum(count);
        if (task.Status == 0 && count >= task.MaxNum)
            task.SetStatus(1);
    }

    private void AddCount(int taskType, (int Kind, int First, int Second) counter, int number)
    {
        var info = new BattlePassTaskInfo();
        info.InitData(taskType, counter.Kind, counter.First, counter.Second, number);
        taskInfoList.Add(info);
    }

    private void Use(int taskType, int kind, int number)
    {
        foreach (var info in taskInfoList)
            if (info.taskType == taskType && info.subtype == kind)
                info.num -= number;
    }

    private static int UsedByDay(int kind) =>
        PassTasks
            .GetFInishedDailyTaskList()
            .Values.Where(row => row.Sub_type == kind)
            .Sum(row => row.Num);

    private static int UsedByWeek(int kind) =>
        PassTasks
            .GetFinishedDWeeklyTaskList()
            .Values.Where(row => row.Sub_type == kind)
            .Sum(row => row.Num);

    private static bool IsSet(List<int>? flags, int index) =>
        flags != null && index >= 0 && index < flags.Count && flags[index] == 1;

    private static void SetFlag(List<int>? flags, int index)
    {
        if (flags != null && index >= 0 && index < flags.Count)
            flags[index] = 1;
    }

    private static int Number(JsonData? value) =>
        int.TryParse(value?.ToString(), CultureInfo.InvariantCulture, out var number) ? number : 0;
}
