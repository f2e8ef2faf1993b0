using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Activities;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Collects rewards with an impatient finger, and counts what came.</summary>
internal sealed class Purse(WholeGame game, Deeds deeds)
{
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
        [RewardType.EXP] = "exp",
        [RewardType.MATERIAL] = "material",
    };

    private static readonly Dictionary<int, string> Things = new()
    {
        [RewardType.GUNS] = "gun_list",
        [RewardType.EQUIP] = "equip_list",
        [RewardType.PLANE] = "plane_list",
    };

    /// <summary>Asks twice before the server answers. What is shown comes, once.</summary>
    /// <param name="rewards">As the tables have them; chests hold anything.</param>
    public void Collect(string what, JsonData? rewards, Action ask)
    {
        game.ChangePlayer(player => player["role"]["exp"] = 0);
        var (expected, isChest) = (Count(), false);
        foreach (var reward in rewards.Elements())
            if (reward.Int("reward_type") == RewardType.CHEST)
                isChest = true;
            else
                expected[reward.Int("reward_type")] += reward.Int("reward_num");
        using (game.Servers.Game.Turn.EnterScope())
            for (var taps = 0; taps < 2; taps++)
            {
                ask();
                game.Run(0.05);
            }
        game.Run(0.2);
        var wrong = Count().Where(each => each.Value != expected[each.Key]).ToList();
        Assert.True(
            isChest ? wrong.Count > 0 : wrong.Count == 0,
            $"{what} gives {string.Join(", ", wrong.Select(each => $"{each.Value - expected[each.Key]} too much of {each.Key}"))}"
        );
    }

    private Dictionary<int, long> Count()
    {
        var (role, bag) = (deeds.Player["role"], deeds.Player["bag"]);
        var owned = Numbers.ToDictionary(
            each => each.Key,
            each => JsonUtil.GetInt64(role, each.Value, 0)
        );
        foreach (var (type, list) in Things)
            owned[type] = bag[list]!.Count;
        owned[RewardType.ACTIVITY_SCORE] = deeds.Player["activity"].Int("daily_activity");
        return owned;
    }
}
