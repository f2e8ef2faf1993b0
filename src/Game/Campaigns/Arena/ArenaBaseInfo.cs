using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>Where the player stands in the arena.</summary>
public sealed class ArenaBaseInfo(JsonData? info)
{
    private const int Thousand = 1000;

    /// <summary>1 is the best.</summary>
    public int section = JsonUtil.GetInt32(info, "section", 0);
    public int section_rankings = JsonUtil.GetInt32(info, "section_rankings", 0);

    /// <summary>The place by points; below 1 there is none yet.</summary>
    public int score_rankings = JsonUtil.GetInt32(info, "score_rankings", 0);
    public int score = JsonUtil.GetInt32(info, "score", 0);
    public int season_num = JsonUtil.GetInt32(info, "season_num", 0);

    /// <summary>How often the player may still challenge somebody today.</summary>
    public int challenge_times = JsonUtil.GetInt32(info, "challenge_times", 0);
    public long season_start_time = JsonUtil.GetInt64(info, "season_start_time", 0);

    /// <summary>The fleet that attacks, and the one that defends.</summary>
    public List<ServerShipGroupData> fleet_list =
    [
        .. JsonUtil
            .GetValues(info, "fleet_list")
            .Select(group => new ServerShipGroupData
            {
                ship_list =
                [
                    .. JsonUtil
                        .GetValues(group, "ship_list")
                        .Select(ship => new ServerShipFleetData(
                            JsonUtil.GetInt32(ship, "position", 0),
                            JsonUtil.GetInt32(ship, "ship_id", 0)
                        )),
                ],
            }),
    ];

    public List<int> section_reward_received_list =
    [
        .. JsonUtil.GetValues(info, "section_reward_received_list").Select(id => id.ToInt32()),
    ];

    public int max_section = JsonUtil.GetInt32(info, "max_section", 0);
    public int max_section_rankings = JsonUtil.GetInt32(info, "max_section_rankings", 0);

    private HashSet<int>? set;

    private HashSet<int> Received => set ??= [.. section_reward_received_list];

    /// <summary>The best place so far; after a fall it lies above the present one.</summary>
    private (int Section, int Number) Best =>
        max_section > 0
        && (max_section, max_section_rankings).CompareTo((section, section_rankings)) < 0
            ? (max_section, max_section_rankings)
            : (section, section_rankings);

    private ConfigItemRankData? Section =>
        ConfigRankDataService.Instance.GetConfigRankData(section);

    /// <summary>Empty for a section that there isn't.</summary>
    public static string NameOf(int section) =>
        ConfigRankDataService.Instance.GetConfigRankData(section)?.Name ?? "";

    public string GetScore() =>
        score < Thousand
            ? $"{score}"
            : ((float)score / Thousand).ToString("N2", Spelling.Player) + "K";

    /// <summary>Shows the place by points: a large number, or a small text as long as there is none.</summary>
    public void SetScoreRankString(Label? text)
    {
        if (text == null)
            return;
        var (font, size, words) =
            score_rankings < 1
                ? (
                    "FZZhengHeiS-DB-GB",
                    24,
                    Localization.Instance.GetString(Language.ARENA_NO_IN_RANK)
                )
                : ("Arena-Condensed-Bold", 32, $"{score_rankings}");
        text.Font = ScriptLogicBase.Instance.GetAssetLoader()?.LoadFont(font);
        (text.FontSize, text.Text) = (size, words);
    }

    /// <summary>The points that the place brings in an hour.</summary>
    public string GetSectionPoint() =>
        Localization.Instance.GetStringFormat(
            Language.ARENA_SECTION_POINT_PER_HOUR,
            ConfigRankDataService.GetPoints(Section, section_rankings) * 60
        );

    /// <summary>Where the next reward waits; null for whoever has all. Each pays once, so none waits below the best place.</summary>
    public string? GetNextAvalableRewardTip() =>
        ConfigRankRewardService.Instance.GetFirstAvailableRankReward(Best.Section, Best.Number)
            is { } next
            ? Localization.Instance.GetStringFormat(
                Language.ARENA_RECORD_TIP,
                NameOf(next.RankLevel),
                next.RankNum
            )
            : null;

    public bool CanGetReward(ConfigItemRankReward reward) =>
        ConfigRankRewardService.Instance.CheckValid(max_section, max_section_rankings, reward);

    public bool IsRewardReceived(int id) => Received.Contains(id);

    public void AddReceivedWeward(int id) => Received.Add(id);

    public string GetSeasonString()
    {
        var start = DateTime.UnixEpoch.AddSeconds(season_start_time);
        return $"{Day(start)} — {Day(start.AddDays(Const.RANK_SEASON_DAYS))}";

        static string Day(DateTime day) =>
            day.ToString("yyyy'/'MM'/'dd", CultureInfo.InvariantCulture);
    }

    public string GetRankSectionStr() => NameOf(section);

    public string GetSectionRankStr() => $"{section_rankings}";

    public string GetCurrentRankStr() =>
        Localization.Instance.GetStringFormat(
            Language.ARENA_CURRENT_RANK,
            NameOf(section),
            section_rankings
        );
}
