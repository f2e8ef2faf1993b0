using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Activities;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game.Features.Activities;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>
/// Each goal of the shipped tables is reached for real, by doing what its words say. The ledger looks at all goals after each
/// deed, also at those that speak of something near it.
/// </summary>
public sealed class GoalsTests : IDisposable
{
    private const int Day = 86400;

    /// <summary>Beyond those that are counted: an island has so many stages at most, and what they need.</summary>
    private const int MostSteps = 60;

    /// <summary>In which each task and each activity comes, some on one day of two.</summary>
    private const int MostDays = 45;

    private readonly WholeGame game = new();
    private readonly ITestOutputHelper output;
    private readonly Deeds deeds;
    private readonly Ledger ledger;
    private readonly Purse purse;

    public GoalsTests(ITestOutputHelper output)
    {
        this.output = output;
        game.AwaitPort();
        // Windows ask for it when they open.
        new ActivityRequest().RequestMenuState();
        game.Run(2);
        deeds = new Deeds(game);
        ledger = new Ledger(deeds);
        purse = new Purse(game, deeds);
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose()
    {
        game.Dispose();
        ServerTime.Ahead = 0;
    }

    [Fact]
    public void Each_deed_counts_as_the_words_say_and_what_comes_to_nothing_does_not()
    {
        foreach (var act in Enum.GetValues<Act>())
        {
            deeds.Do(act);
            deeds.Do(act);
        }
        foreach (var (what, tryIt) in deeds.InVain())
        {
            tryIt();
            game.Run(0.2);
            ledger.Check(what);
        }
    }

    [OnDemandFact("GOALS")]
    public void Achievements_are_reached_and_pay_once()
    {
        var goals = ledger.Goals.Where(each => each.Goal.Kind == GoalKind.Achievement).ToList();
        foreach (var (goal, wish) in goals)
            Fulfil(goal, wish);
        foreach (var (goal, _) in goals)
            Collect(goal);
        // Who comes back finds it so, and gets nothing again.
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        game.Run(2);
        ledger.Check("a login");
        foreach (var (goal, _) in goals)
        {
            Assert.Equal((goal, 2), (goal, Ledger.StatusOf(goal)));
            purse.CollectInVain(goal);
        }
        output.WriteLine($"{goals.Count} achievements by {ledger.Past.Count} deeds");
    }

    /// <summary>All that comes and goes with days, weeks and activities, on each level of the command post.</summary>
    [OnDemandFact("GOALS")]
    public void Tasks_of_days_and_weeks_are_reached_and_pay_once()
    {
        var open = ledger
            .Goals.Select(each => each.Goal)
            .Where(goal => goal.Kind != GoalKind.Achievement)
            .ToHashSet();
        var all = open.Count;
        Settle();
        var left = new List<Goal>();
        for (var day = 0; open.Count > 0; day++)
        {
            Assert.True(day < MostDays, $"Never on offer:\n{string.Join('\n', open)}");
            BeginDay(day);
            left.ForEach(purse.CollectInVain);
            left.Clear();
            // So many tasks of the day pay; those that never did come first.
            foreach (
                var (goal, wish) in ledger.Goals.OrderBy(each => open.Contains(each.Goal) ? 0 : 1)
            )
            {
                if (!Ledger.IsOffered(goal))
                    continue;
                Fulfil(goal, wish);
                // What has paid before may expire for once.
                if (goal.Kind == GoalKind.TaskOfDay && !open.Contains(goal) && left.Count == 0)
                {
                    left.Add(goal);
                    continue;
                }
                Collect(goal);
                if (PassStep.Of(goal) != null)
                    ledger.Use(goal, wish);
                ledger.Check($"the reward of {goal}");
                open.Remove(goal);
            }
        }
        output.WriteLine($"{all} tasks and goals of activities by {ledger.Past.Count} deeds");
    }

    /// <summary>A port in which all tasks may come, and all activities that cost something.</summary>
    private void Settle()
    {
        foreach (var act in (Act[])[Act.Arm, Act.Research, Act.Raid])
            deeds.Do(act);
        deeds.Do(Act.Mine, RewardType.OIL);
        var level = Tables.DailyTask().GetItems().Max(row => row.NeedRoleLevel);
        while (deeds.Player["role"].Int("level") < Math.Max(BattlePass.OpensAt, level))
            deeds.Grow();
        foreach (var paid in Tables.ActivityMenu().GetItems().Where(row => row.Cost > 0))
        {
            new ActivityRequest().BuyGrowth(paid.Id);
            game.Run(0.2);
            deeds.OnDone([new Done(Act.Diamonds, Times: paid.Cost)]);
        }
    }

    private void BeginDay(int day)
    {
        // The tasks for points are those of the command post's level in the morning.
        var post = day % Tables.ActiveTaskGroup().GetItems().Count() + 1;
        game.ChangePlayer(player =>
            player["building"]["build_list"]!.Items.First(each =>
                each.Int("type") == BUILD_TYPE.COMMAND_POST
            )["lv"] = post
        );
        ServerTime.Ahead += Day;
        ledger.Forget(GoalKind.TaskOfDay, GoalKind.TaskForPoints, GoalKind.PassOfDay);
        if (ServerDay.Today == ServerDay.Monday)
            ledger.Forget(GoalKind.PassOfWeek);
        deeds.Ask<BattlePassRequest>(request => request.Info());
        game.Run(1);
        ledger.Check("midnight");
    }

    private void Fulfil(Goal goal, Wish wish)
    {
        for (var steps = 0; ledger.Count(goal, wish) < goal.Number; steps++)
        {
            Assert.True(steps < goal.Number + MostSteps, $"{goal} can't be reached");
            Assert.Equal((goal, 0), (goal, Ledger.StatusOf(goal)));
            deeds.Strive(wish);
        }
        Assert.Equal((goal, 1), (goal, Ledger.StatusOf(goal)));
    }

    private void Collect(Goal goal)
    {
        purse.Collect(goal);
        Assert.Equal((goal, 2), (goal, Ledger.StatusOf(goal)));
    }
}
