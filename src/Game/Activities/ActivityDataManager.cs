using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Game.Activities;

/// <summary>The activity points of the day and the week, and which of their rewards were taken.</summary>
public sealed class ActivityData
{
    public int GroupID;
    public int DayActivity;
    public int WeekActivity;
    public List<int> DailyActivityFlag = [];
    public List<int> WeeklyActivityFlag = [];

    public bool unpackFrom(JsonData jo)
    {
        DayActivity = JsonUtil.GetInt32(jo, "daily_activity", 0);
        WeekActivity = JsonUtil.GetInt32(jo, "weekly_activity", 0);
        GroupID = JsonUtil.GetInt32(jo, "current_first_login_commandpost_lv", 0);
        DailyActivityFlag = Flags(jo, "daily_activity_reward_get_state");
        WeeklyActivityFlag = Flags(jo, "weekly_activity_reward_get_state");
        return true;
    }

    private static List<int> Flags(JsonData jo, string name) =>
        [
            .. (JsonUtil.GetJsonList(jo, name) ?? []).Select(flag =>
                int.Parse(flag.ToString(), CultureInfo.InvariantCulture)
            ),
        ];
}

/// <summary>Progress of the activities and of the battle pass's tasks.</summary>
public sealed class ActivityDataManager() : DataManager()
{
    public const int kStatusGotReward = 20;

    private readonly Dictionary<(int Kind, int First, int Second), (int Day, int Week)> progress =
    [];
    private List<int>? finishedTasks;
    private string noticeId = "0";
    private bool isResetPending;

    /// <summary>Null before the server has told any.</summary>
    public ActivityData? activity_data { get; private set; }

    /// <summary>The state of each activity menu by its id.</summary>
    public Dictionary<int, int> Menu { get; } = [];

    /// <summary>The notice that the server announced last.</summary>
    public string GetNoticeId() => noticeId;

    public void SetNoticeID(string id) => noticeId = id;

    /// <summary>The battle pass's tasks in the order in which they were finished; null before the server has told any.</summary>
    public List<int>? GetFinishedTaskidList() => finishedTasks;

    /// <summary>Day and week count of one kind of task, beyond the finished ones.</summary>
    public (int Day, int Week) GetProgress(int subType, int param1, int param2) =>
        progress.GetValueOrDefault((subType, param1, param2));

    public void AddFinishTaskId(int id)
    {
        finishedTasks ??= [];
        if (!finishedTasks.Contains(id))
            finishedTasks.Add(id);
    }

    public void UpdateData(int subType, int param1, int param2, int num, int numWeekly) =>
        progress[(subType, param1, param2)] = (num, numWeekly);

    /// <summary>Both lists hold task ids and their states; those whose reward was taken count as finished.</summary>
    public void RefreshFinishData(IEnumeratorJsonObj? daily, IEnumeratorJsonObj? weekly)
    {
        finishedTasks = [];
        foreach (var tasks in (IEnumeratorJsonObj?[])[daily, weekly])
            while (tasks?.MoveNext() == true)
                if (
                    Number(tasks.GetCurrentValue()) == kStatusGotReward
                    && int.TryParse($"{tasks.GetCurrentKey()}", out var id)
                )
                    AddFinishTaskId(id);
    }

    public void InitDetailData(JsonData data)
    {
        progress.Clear();
        Read("detail_list", (now, number) => (number, now.Week));
        Read("detail_list_weekly", (now, number) => (now.Day, number));

        void Read(string list, Func<(int Day, int Week), int, (int, int)> put)
        {
            foreach (var (kind, byFirst) in JsonUtil.GetJsonObject(data, list)?.Members ?? [])
            foreach (var (first, bySecond) in byFirst.Members)
            foreach (var (second, number) in bySecond.Members)
            {
                var key = (ToInt(kind), ToInt(first), ToInt(second));
                progress[key] = put(progress.GetValueOrDefault(key), Number(number));
            }
        }
    }

    public void RefreshActivityData(ActivityData data)
    {
        activity_data = data;
        if (isResetPending)
            progress.Clear();
        isResetPending = false;
    }

    /// <summary>A new day or week has begun; the next data start from nothing.</summary>
    public void Reset() => isResetPending = true;

    public void SetDailyFlag(int index) => SetFlag(activity_data?.DailyActivityFlag, index);

    public void SetWeeklyFlag(int index) => SetFlag(activity_data?.WeeklyActivityFlag, index);

    public void UpdateMenu(IEnumeratorJsonObj? states)
    {
        Menu.Clear();
        while (states?.MoveNext() == true)
            if (int.TryParse($"{states.GetCurrentKey()}", out var id))
                Menu[id] = Number(states.GetCurrentValue());
    }

    private static void SetFlag(List<int>? flags, int index)
    {
        if (flags != null && index >= 0 && index < flags.Count)
            flags[index] = 1;
    }

    private static int Number(JsonData? value) =>
        int.TryParse(value?.ToString(), CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static int ToInt(string key) => int.Parse(key, CultureInfo.InvariantCulture);
}
