using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Where a goal stands, and since when things count for it.</summary>
internal enum GoalKind
{
    Achievement,
    Activity,
    TaskOfDay,
    TaskForPoints,
    PassOfDay,
    PassOfWeek,
}

/// <summary>A goal that players see, of any table.</summary>
/// <param name="Words">What it asks for, with its number.</param>
/// <param name="Number">To which it counts.</param>
internal sealed record Goal(GoalKind Kind, int Id, string Words, int Number)
{
    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>All of the shipped tables, in the language in which these were loaded.</summary>
    public static IEnumerable<Goal> All() =>
        [
            .. Tables
                .Achievement()
                .GetItems()
                .Where(row => !ConfigAchievementService.Instance.JugeIsBeyongdGuideData(row))
                .Select(row => new Goal(
                    row.Sub_type > ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS
                        ? GoalKind.Activity
                        : GoalKind.Achievement,
                    row.Id,
                    Fill(row.Title, row.Num),
                    row.Num
                )),
            .. Tables
                .DailyTask()
                .GetItems()
                .Select(row => new Goal(GoalKind.TaskOfDay, row.Id, row.Des, row.Value)),
            .. Tables
                .ActiveTask()
                .GetItems()
                .Select(row => new Goal(
                    GoalKind.TaskForPoints,
                    row.Id,
                    Fill(row.Desc, row.Num),
                    row.Num
                )),
            .. Tables
                .activeDayTasks()
                .GetItems()
                .Select(row => new Goal(
                    GoalKind.PassOfDay,
                    row.Id,
                    Fill(row.Desc, row.Num),
                    row.Num
                )),
            .. Tables
                .activeWeekTasks()
                .GetItems()
                .Select(row => new Goal(
                    GoalKind.PassOfWeek,
                    row.Id,
                    Fill(row.Desc, row.Num),
                    row.Num
                )),
        ];

    /// <summary>Without the count that the pass shows behind its words.</summary>
    private static string Fill(string words, int number) =>
        Spelling.Fill(words.Replace(" ({1}/{2})", ""), number);
}
