using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Activities;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Collects rewards with an impatient finger on a slow server, and counts what came.</summary>
internal sealed class Purse(WholeGame game, Deeds deeds)
{
    /// <summary>Stands for the pass's stars where others have a kind of reward.</summary>
    private const int Stars = -1;

    private static readonly Dictionary<int, string> Numbers = new()
    {
        [RewardType.GOLD] = "gold",
        [RewardType.STEEL] = "steel",
        [RewardType.OIL] = "oil",
        [RewardType.ALUMINUM] = "aluminum",
        [RewardType.DIAMOND] = "diamond",
        [RewardType.MEDAL] = "medal",
        [RewardType.MILITARY_TIME] = "military_accelerate_time",
        [RewardType.GOVERNMENT_TIME] = "government_accelerate_time",
        [RewardType.SILVER] = "recruit_silver",
        [RewardType.GOLDEN] = "recruit_golden",
        [RewardType.REWAED_TYPE_TICKET] = "ticket",
        [RewardType.MATERIAL] = "material",
        [RewardType.EXP] = "exp",
    };

    private static readonly Dictionary<int, string> Things = new()
    {
        [RewardType.GUNS] = "gun_list",
        [RewardType.EQUIP] = "equip_list",
        [RewardType.PLANE] = "plane_list",
    };

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Asks twice before the server answers: what the goal shows comes once.</summary>
    public void Collect(Goal goal) => Expect(goal, RewardsOf(goal));

    /// <summary>The same for what has paid already, or expired.</summary>
    public void CollectInVain(Goal goal) => Expect(goal, []);

    private void Expect(Goal goal, IEnumerable<(int Type, int Number)> rewards)
    {
        // No new level brings gifts of its own.
        game.ChangePlayer(player => player["role"]["exp"] = 0);
        var expected = Count();
        foreach (var (type, number) in rewards)
            expected[type] += number;
        expected[Stars] = Math.Min(expected[Stars], LevelsOfPass.Sum(row => row.Star));
        var chain = PassStep.Of(goal)?.Chain?.Id ?? 0;
        using (game.Servers.Game.Turn.EnterScope())
            for (var taps = 0; taps < 2; taps++)
            {
                Ask(goal, chain);
                game.Run(0.05);
            }
        game.Run(0.2);
        var wrong = Count().Where(each => each.Value != expected[each.Key]).ToList();
        Assert.True(
            wrong.Count == 0,
            $"{goal} gives {string.Join(", ", wrong.Select(each => $"{each.Value - expected[each.Key]} too much of {each.Key}"))}"
        );
    }

    private static void Ask(Goal goal, int chain)
    {
        if (goal.Kind is GoalKind.Achievement or GoalKind.Activity)
            new AchievementRequest().GetReward(goal.Id);
        else if (goal.Kind == GoalKind.TaskOfDay)
            new DailyTaskRewardRequest { IsShowTip = false }.GetReward(goal.Id);
        else
            new ActivityRequest().GetReward(goal.Id, chain, PassStep.Of(goal)?.Type ?? 0);
    }

    private static IEnumerable<(int Type, int Number)> RewardsOf(Goal goal) =>
        goal.Kind switch
        {
            GoalKind.Achievement or GoalKind.Activity => Read(
                ConfigAchievementService.Instance.GetAchievement(goal.Id)!.Rewards
            ),
            GoalKind.TaskOfDay => Tables
                .DailyTaskReward()
                .GetListItem(goal.Id)!
                .Values.Select(row => (row.RewardType, row.RewardNum)),
            GoalKind.TaskForPoints => Read(Tables.ActiveTask().GetItem(goal.Id)!.Rewards),
            _ => [(Stars, PassStep.Of(goal)!.Stars)],
        };

    private static IEnumerable<(int Type, int Number)> Read(JsonData? rewards) =>
        rewards.Elements().Select(reward => (reward.Int("reward_type"), reward.Int("reward_num")));

    private Dictionary<int, long> Count()
    {
        var player = deeds.Player;
        var owned = Numbers.ToDictionary(
            each => each.Key,
            each => JsonUtil.GetInt64(player["role"], each.Value, 0)
        );
        foreach (var (type, list) in Things)
            owned[type] = player["bag"][list]!.Count;
        owned[RewardType.ACTIVITY_SCORE] = player["activity"].Int("daily_activity");
        var pass = player["battle_pass_info"];
        owned[Stars] =
            LevelsOfPass
                .Where(row => row.Level < pass.Int("battle_pass_level"))
                .Sum(row => row.Star) + pass.Int("battle_pass_star");
        return owned;
    }

    private IEnumerable<ConfigItembattlePassRewardList> LevelsOfPass
    {
        get
        {
            var pass = deeds.Player["battle_pass_info"];
            var season = (pass.Int("batte_pass_season_id"), pass.Int("batte_pass_season_bplv"));
            return Tables
                .battlePassRewardList()
                .GetItems()
                .Where(row => (row.SeasonId, row.BpLevel) == season);
        }
    }
}
