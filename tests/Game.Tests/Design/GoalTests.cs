using Saltmere.Core.Data;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Design;

/// <summary>What the shipped tables ask of players can be done.</summary>
public sealed class GoalTests : IDisposable
{
    private readonly WindowGame game = new();

    public GoalTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_that_goals_and_tasks_ask_for_is_counted()
    {
        var tables = ConfigManager.GetInstance();
        var unreachable = tables
            .Achievement()
            .GetItems()
            .Where(row =>
                row.Sub_type > ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS
                    ? !Achievements.CanReach(row.Sub_type - ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS)
                    : !Achievements.CanReach(row.Sub_type)
            )
            .Select(row => $"Achievement {row.Id} of kind {row.Sub_type}")
            .Concat(
                tables
                    .ActiveTask()
                    .GetItems()
                    .Where(row => !Achievements.CanReach(row.Sub_type, isTask: true))
                    .Select(row => $"ActiveTask {row.Id} of kind {row.Sub_type}")
            )
            .Concat(
                tables
                    .DailyTask()
                    .GetItems()
                    .Where(row => !Achievements.CanReach(row.Type, isTask: true))
                    .Select(row => $"DailyTask {row.Id} of kind {row.Type}")
            );
        Assert.Empty(unreachable);
    }
}
