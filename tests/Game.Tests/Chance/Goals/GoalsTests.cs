using System.Diagnostics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Activities;
using Saltmere.Game.HomePort;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game.Features.Activities;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Each goal of the shipped tables is reached for real, by doing what its words say.</summary>
public sealed class GoalsTests : IDisposable
{
    /// <summary>Beyond those that are counted: an island has so many stages at most, and what they need.</summary>
    private const int MostSteps = 60;

    /// <summary>In which each task and each activity comes, some on one day of two.</summary>
    private const int MostDays = 40;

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

    public void Dispose()
    {
        game.Dispose();
        ServerTime.Ahead = 0;
    }

    /// <summary>The ledger looks at all goals after each of them, also at those that speak of something near it.</summary>
    [Fact]
    public void Each_deed_counts_as_the_words_say()
    {
        foreach (var act in Enum.GetValues<Act>())
        {
            deeds.Do(act);
            deeds.Do(act);
        }
    }

    [OnDemandFact("GOALS")]
    public void Achievements_are_reached_and_pay_once()
    {
        var timer = Stopwatch.StartNew();
        var reached = 0;
        var goals = ledger.Goals.Where(each => each.Goal.Kind == GoalKind.Achievement).ToList();
        foreach (var (goal, wish) in goals)
        {
            Fulfil(goal, wish);
            reached++;
        }
        output.WriteLine(
            $"{reached} achievements, {ledger.Past.Count} deeds, {timer.Elapsed.TotalSeconds:F0} s"
        );
        foreach (var (goal, _) in goals)
            CollectAchievement(goal);
        output.WriteLine($"{timer.Elapsed.TotalSeconds:F0} s");
    }

    private void CollectAchievement(Goal goal)
    {
        purse.Collect(
            $"{goal}",
            ConfigAchievementService.Instance.GetAchievement(goal.Id)!.Rewards,
            () => new AchievementRequest().GetReward(goal.Id)
        );
        Assert.Equal(2, Ledger.StatusOf(goal));
    }

    /// <summary>All that comes and goes with days, weeks and activities, on each level of the command post.</summary>
    [OnDemandFact("GOALS")]
    public void Tasks_of_days_and_weeks_are_reached_and_pay_once()
    {
        var timer = Stopwatch.StartNew();
        var open = ledger
            .Goals.Where(each => each.Goal.Kind != GoalKind.Achievement)
            .ToDictionary(each => each.Goal, each => each.Wish);
        var all = open.Count;
        deeds.Do(Act.Arm);
        deeds.Do(Act.Research);
        deeds.Do(Act.Mine, RewardType.OIL);
        deeds.Do(Act.Raid);
        var level = Math.Max(
            BattlePass.OpensAt,
            ConfigManager.GetInstance().DailyTask().GetItems().Max(row => row.NeedRoleLevel)
        );
        while (deeds.Player["role"].Int("level") < level)
            deeds.Grow();
        foreach (
            var paid in ConfigManager
                .GetInstance()
                .ActivityMenu()
                .GetItems()
                .Where(row => row.Cost > 0)
        )
        {
            new ActivityRequest().BuyGrowth(paid.Id);
            game.Run(0.2);
            deeds.OnDone([new Done(Act.Diamonds, Times: paid.Cost)]);
        }
        for (var day = 0; open.Count > 0 && day < MostDays; day++)
        {
            // The tasks for points are those of the command post's level in the morning.
            var post = day % ConfigManager.GetInstance().ActiveTaskGroup().GetItems().Count() + 1;
            game.ChangePlayer(player =>
                player["building"]["build_list"]!.Items.First(each =>
                    each.Int("type") == BUILD_TYPE.COMMAND_POST
                )["lv"] = post
            );
            BeginDay();
            // So many tasks of the day pay; those that never did come first.
            foreach (
                var (goal, wish) in ledger.Goals.OrderBy(each =>
                    open.ContainsKey(each.Goal) ? 0 : 1
                )
            )
                if (Collect(goal, wish))
                    open.Remove(goal);
            output.WriteLine(
                $"{ServerDay.Today:ddd} {ServerDay.Today}: {open.Count} left of {all}, {timer.Elapsed.TotalSeconds:F0} s"
            );
        }
        Assert.True(open.Count == 0, string.Join('\n', open.Keys));
    }

    private void BeginDay()
    {
        ServerTime.Ahead += 86400;
        ledger.Forget(GoalKind.TaskOfDay, GoalKind.TaskForPoints, GoalKind.PassOfDay);
        if (ServerDay.Today == ServerDay.Monday)
            ledger.Forget(GoalKind.PassOfWeek);
        deeds.Ask<BattlePassRequest>(request => request.Info());
        game.Run(1);
        ledger.Check();
    }

    /// <summary>Reaches a goal and takes what it pays, if it is on offer.</summary>
    private bool Collect(Goal goal, Wish wish)
    {
        if (!IsOffered(goal))
            return false;
        Fulfil(goal, wish);
        switch (goal.Kind)
        {
            case GoalKind.Activity:
                CollectAchievement(goal);
                break;
            case GoalKind.TaskOfDay:
                purse.Collect(
                    $"{goal}",
                    JsonData.NewArray(
                        ConfigManager
                            .GetInstance()
                            .DailyTaskReward()
                            .GetListItem(goal.Id)!
                            .Values.Select(row => new JsonData
                            {
                                ["reward_type"] = row.RewardType,
                                ["reward_num"] = row.RewardNum,
                            })
                    ),
                    () => new DailyTaskRewardRequest { IsShowTip = false }.GetReward(goal.Id)
                );
                break;
            case GoalKind.TaskForPoints:
                purse.Collect(
                    $"{goal}",
                    ConfigManager.GetInstance().ActiveTask().GetItem(goal.Id)!.Rewards,
                    () => new ActivityRequest().GetReward(goal.Id, 0, 0)
                );
                break;
            default:
                var type = goal.Kind == GoalKind.PassOfDay ? 1 : 2;
                var (chain, stars) = (ChainOf(goal)!.Id, Stars);
                purse.Collect(
                    $"{goal}",
                    null,
                    () => new ActivityRequest().GetReward(goal.Id, chain, type)
                );
                ledger.Use(goal, wish);
                Assert.Equal((goal, Math.Min(stars + StarsOf(goal), MostStars)), (goal, Stars));
                break;
        }
        ledger.Check();
        return true;
    }

    private static int StarsOf(Goal step) =>
        step.Kind == GoalKind.PassOfDay
            ? ConfigManager.GetInstance().activeDayTasks().GetItem(step.Id)!.Reward
            : ConfigManager.GetInstance().activeWeekTasks().GetItem(step.Id)!.Reward;

    /// <summary>All of the season, also those that have become levels.</summary>
    private int Stars =>
        LevelsOfPass.Where(row => row.Level < Pass.Int("battle_pass_level")).Sum(row => row.Star)
        + Pass.Int("battle_pass_star");

    private int MostStars => LevelsOfPass.Sum(row => row.Star);

    private JsonData Pass => deeds.Player["battle_pass_info"];

    private IEnumerable<ConfigItembattlePassRewardList> LevelsOfPass =>
        ConfigManager
            .GetInstance()
            .battlePassRewardList()
            .GetItems()
            .Where(row =>
                (row.SeasonId, row.BpLevel)
                == (Pass.Int("batte_pass_season_id"), Pass.Int("batte_pass_season_bplv"))
            );

    private static bool IsOffered(Goal goal) =>
        goal.Kind switch
        {
            GoalKind.Achievement => false,
            GoalKind.PassOfDay or GoalKind.PassOfWeek => ChainOf(goal) is { } chain
                && chain
                    .Task!.Items.Select(id => id.ToInt32())
                    .First(id =>
                        !DataPool.Instance.activityDataMgr.GetFinishedTaskidList().Contains(id)
                    ) == goal.Id,
            _ => Ledger.Shown(goal) != null && Ledger.StatusOf(goal) != 2,
        };

    /// <summary>The chain of the pass in which a step stands, if that is offered and not done.</summary>
    private static ConfigItemactiveTaskList? ChainOf(Goal step)
    {
        var role = DataPool.Instance.roleDataMgr;
        return (
            step.Kind == GoalKind.PassOfDay
                ? role.BattlePassTaskDailyList
                : role.BattlePassTaskWeekList
        )
            .Select(id => ConfigManager.GetInstance().activeTaskList().GetItem(id)!)
            .FirstOrDefault(chain =>
                chain.Task!.Items.Any(id => id.ToInt32() == step.Id)
                && chain.Task!.Items.Any(id =>
                    !DataPool
                        .Instance.activityDataMgr.GetFinishedTaskidList()
                        .Contains(id.ToInt32())
                )
            );
    }

    private void Fulfil(Goal goal, Wish wish)
    {
        for (var steps = 0; ledger.Count(goal, wish) < goal.Number; steps++)
        {
            Assert.True(steps < goal.Number + MostSteps, $"{goal} can't be reached");
            if (goal.Kind is not (GoalKind.PassOfDay or GoalKind.PassOfWeek))
                Assert.Equal(0, Ledger.StatusOf(goal));
            deeds.Strive(wish);
        }
        if (goal.Kind is GoalKind.PassOfDay or GoalKind.PassOfWeek)
            return;
        Assert.True(Ledger.StatusOf(goal) != 0, $"{goal} is reached, and nobody says so");
    }
}
