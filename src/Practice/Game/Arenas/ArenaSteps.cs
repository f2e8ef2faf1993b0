/*
 * Pays the rewards of ladder steps and remembers the best place that a player has had. PayReached
 * compares his present place with that best and, if it is better, stores it and pays the steps
 * reached but not yet received. Receive pays a single step that the client names. Both go through
 * Pay, which adds the step's id to the received list that both check first, so neither way pays
 * again what the other has paid.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>What a player gets for each step of the ladder that he reaches for the first time.</summary>
internal static class ArenaSteps
{
    public const string Received = "section_reward_received_list";

    /// <summary>Pays what the player's place brings for the first time.</summary>
    public static void PayReached(Request request)
    {
        var (own, ladder) = (request.Player[ArenaLadder.Feature], request.Server.Arena);
        var place = ladder.SectionOf(ladder.PlaceOf(request.Player));
        // Lower is better, so a player with no stored section starts from int.MaxValue and his
        // first place beats it.
        var best = new ArenaPlace(
            JsonUtil.GetInt32(own, "max_section", int.MaxValue),
            own.Int("max_section_rankings")
        );
        // The section decides before the number: with a best of (3, 10), a place of (3, 8) goes
        // on, while (3, 12) and (4, 1) return.
        if ((place.Section, place.Number).CompareTo((best.Section, best.Number)) >= 0)
            return;
        (own["max_section"], own["max_section_rankings"]) = (place.Section, place.Number);
        var received = own[Received].Elements().Select(id => id.ToInt32()).ToHashSet();
        var reached = request
            .Server.Tables.RankReward()
            .GetConfig()
            .Values.Where(step => !received.Contains(step.Id) && IsReached(place, step))
            .ToList();
        if (reached.Count == 0)
            return;
        // This sum does the paying: Pay runs for each step while its diamonds are added up for the
        // message.
        var diamonds = reached.Sum(step => Pay(request, step));
        request.Changes.Tell(
            M2C_ARENA_SECTION_RANKING_REWARD,
            new JsonData
            {
                ["reward_info"] = new JsonData
                {
                    ["max_section"] = place.Section,
                    ["max_section_rankings"] = place.Number,
                    ["reward_num"] = diamonds,
                },
            }
        );
    }

    /// <summary>For scripts that let the player take a step's reward by himself.</summary>
    public static Reply Receive(Request request)
    {
        var (own, id) = (request.Player[ArenaLadder.Feature], request.Int("reward_id"));
        // The best place counts here, not the present one, so a player who has fallen since can
        // still take the reward.
        var best = new ArenaPlace(
            JsonUtil.GetInt32(own, "max_section", int.MaxValue),
            JsonUtil.GetInt32(own, "max_section_rankings", int.MaxValue)
        );
        if (
            request.Server.Tables.RankReward().GetItem(id) is not { } step
            || !IsReached(best, step)
            || own[Received].Elements().Any(each => each.ToInt32() == id)
        )
            return Reply.Refuse(Refusal.NothingThere);
        Pay(request, step);
        return Reply.Ok();
    }

    private static bool IsReached(ArenaPlace place, ConfigItemRankReward step) =>
        ConfigRankRewardService.Instance.CheckValid(place.Section, place.Number, step);

    /// <summary>Answers the diamonds among it.</summary>
    private static int Pay(Request request, ConfigItemRankReward step)
    {
        Rewards.Give(request, step.Rewards);
        request.Player[ArenaLadder.Feature][Received]!.Add(step.Id);
        // Rewards of other kinds are given above but left out of this sum, which PayReached
        // reports and Receive ignores.
        return step
            .Rewards.Elements()
            .Where(reward => reward.Int("reward_type") == RewardType.DIAMOND)
            .Sum(reward => reward.Int("reward_num"));
    }
}
