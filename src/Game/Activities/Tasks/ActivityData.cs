using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Game.Activities;

/// <summary>The points of the day and the week, and which of their boxes were taken.</summary>
public sealed class ActivityData
{
    /// <summary>The level that the command post had at the day's first login; it chooses tasks and boxes.</summary>
    public int GroupID;
    public int DayActivity;
    public int WeekActivity;

    /// <summary>1 for each box that was taken.</summary>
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

    public void SetDayActivity(int points) => DayActivity = points;

    public void SetWeekActivity(int points) => WeekActivity = points;

    private static List<int> Flags(JsonData jo, string name) =>
        [
            .. (JsonUtil.GetJsonList(jo, name) ?? []).Select(flag =>
                int.Parse(flag.ToString(), CultureInfo.InvariantCulture)
            ),
        ];
}
