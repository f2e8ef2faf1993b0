using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>All that the arena's window shows when it opens.</summary>
public sealed class ArenaInitData(JsonData? data)
{
    public ArenaBaseInfo base_info = new(JsonUtil.GetJsonObject(data, "base_info"));

    public List<ArenaRankInfo> score_ranking_list =
    [
        .. JsonUtil.GetValues(data, "score_ranking_list").Select(line => new ArenaRankInfo(line)),
    ];

    public List<ArenaDefender> defender_list = ArenaDefender.Read(data);
}

/// <summary>A line of the ranking by points.</summary>
public sealed class ArenaRankInfo(JsonData line)
{
    public int rankings = JsonUtil.GetInt32(line, "rankings", 0);
    public int score = JsonUtil.GetInt32(line, "score", 0);
    public int head = JsonUtil.GetInt32(line, "head", 0);
    public string nick = JsonUtil.GetString(line, "nick", "")!;
}

/// <summary>Somebody whom the player may challenge.</summary>
public sealed class ArenaDefender(JsonData? defender)
{
    public int id = JsonUtil.GetInt32(defender, "id", 0);
    public int head = JsonUtil.GetInt32(defender, "head", 0);
    public int arena_fight_power = JsonUtil.GetInt32(defender, "arena_fight_power", 0);
    public int arena_section = JsonUtil.GetInt32(defender, "arena_section", 0);
    public int arena_rankings = JsonUtil.GetInt32(defender, "arena_rankings", 0);
    public string nick = JsonUtil.GetString(defender, "nick", "")!;

    public static List<ArenaDefender> Read(JsonData? reply) =>
        [.. JsonUtil.GetValues(reply, "defender_list").Select(each => new ArenaDefender(each))];
}

/// <summary>A place of the player's section.</summary>
public sealed class ArenaSectionRank(JsonData line)
{
    public int arena_section = JsonUtil.GetInt32(line, "arena_section", 0);
    public int arena_rankings = JsonUtil.GetInt32(line, "arena_rankings", 0);
    public string nick = JsonUtil.GetString(line, "nick", "")!;
}

/// <summary>How many challenges there were, and how they ended.</summary>
public sealed class ArenaStatistics(JsonData? record)
{
    public int challenge_times = JsonUtil.GetInt32(record, "challenge_times", 0);
    public int be_challenged_times = JsonUtil.GetInt32(record, "be_challenged_times", 0);
    public int victory_times = JsonUtil.GetInt32(record, "victory_times", 0);
    public int failure_times = JsonUtil.GetInt32(record, "failure_times", 0);
    public int max_section = JsonUtil.GetInt32(record, "max_section", 0);
    public int max_section_rankings = JsonUtil.GetInt32(record, "max_section_rankings", 0);

    public string GetChallengeTimes() => Tell(Language.ARENA_TOTAL_CHALLENGE, challenge_times);

    public string GetBeChallengeTimes() =>
        Tell(Language.ARENA_TOTAL_BE_CHALLENGED, be_challenged_times);

    public string GetVictoryTimes() => Tell(Language.ARENA_VITORY, victory_times);

    public string GetFailureTimes() => Tell(Language.ARENA_FAILURE, failure_times);

    public string GetHighestRank() =>
        Tell(Language.ARENA_HIGHEST_RANK, ArenaBaseInfo.NameOf(max_section), max_section_rankings);

    private static string Tell(int text, params object[] values) =>
        Localization.Instance.GetStringFormat(text, values);
}

/// <summary>A reward as the tables of the arena list it.</summary>
public sealed class ArenaRewardInfo(JsonData reward)
{
    public int reward_type = JsonUtil.GetInt32(reward, "reward_type", 0);
    public int reward_id = JsonUtil.GetInt32(reward, "reward_id", 0);
    public int reward_num = JsonUtil.GetInt32(reward, "reward_num", 0);

    public static List<ArenaRewardInfo> Read(JsonData? rewards) =>
        [.. rewards.Elements().Select(reward => new ArenaRewardInfo(reward))];
}

/// <summary>The best section that the player has reached, with its reward.</summary>
public sealed class ArenaRecordRewardInfo(JsonData reward)
{
    public int max_section = JsonUtil.GetInt32(reward, "max_section", 0);
    public int max_section_rankings = JsonUtil.GetInt32(reward, "max_section_rankings", 0);

    /// <summary>Diamonds.</summary>
    public int reward_num = JsonUtil.GetInt32(reward, "reward_num", 0);

    public string GetRecordString() =>
        Localization.Instance.GetStringFormat(
            Language.ARENA_RECORD_CONTENT,
            ArenaBaseInfo.NameOf(max_section),
            max_section_rankings
        );
}
