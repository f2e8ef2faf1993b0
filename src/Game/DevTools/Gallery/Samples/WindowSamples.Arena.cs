/*
 * Opens the arena's windows on made-up standings, opponents and battle records. The record list
 * goes into the arena data manager before its window is pushed, while the other figures are handed
 * to the window component once PushWindow has returned it. Nicknames come from one shared array
 * that the loops index by place or position, so its length bounds them. Where a pushed window is
 * used further, a null result would end the sample with an exception.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The arena's windows.</summary>
internal static partial class WindowSamples
{
    /// <summary>
    /// Shared by the samples below. Loops that run past eight entries wrap round with a remainder,
    /// while the record sample uses each index once, so shortening this array would make that one
    /// run out of range.
    /// </summary>
    private static readonly string[] captains =
    [
        "Albatross",
        "K. Lindqvist",
        "Brandt",
        "W. Westcott",
        "Quintero",
        "Calloway",
        "Z. Ashdown",
        "Novak",
    ];

    /// <param name="choice">The number of a tab from 0, "sums" for the statistics.</param>
    [Choices("1", "2", "3", "sums")]
    private static void UICompetitionWindow(string choice)
    {
        // Scores fall by 31,250 a place, from 781,150 at place 1 to 187,400 at place 20, so the
        // list is already in ranking order when it is passed on.
        var scores = JsonData.NewArray();
        for (var place = 1; place <= 20; place++)
            scores.Add(
                new JsonData
                {
                    ["rankings"] = place,
                    ["score"] = 812_400 - 31_250 * place,
                    ["head"] = 1 + place % 12,
                    ["nick"] = captains[place % captains.Length],
                }
            );
        // Whole-number division puts the four opponents in sections 4, 4, 3 and 3, and their
        // rankings run 97, 66, 35 and 4. Names start at index 1 of the captains.
        var others = JsonData.NewArray(
            Enumerable
                .Range(0, 4)
                .Select(at => new JsonData
                {
                    ["id"] = 100 + at,
                    ["head"] = 3 + at,
                    ["arena_fight_power"] = 24_100 + 2150 * at,
                    ["arena_section"] = 4 - at / 2,
                    ["arena_rankings"] = 97 - 31 * at,
                    ["nick"] = captains[at + 1],
                })
        );
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMPETITION, nameof(UICompetitionWindow))!
            .Get<UICompetitionWindow>()!;
        // The window gets its own standing, the score list and the opponents in one object, before
        // the section ranking and before any tab is chosen.
        window.InitArenaData(
            new JsonData
            {
                ["arena_deailed_info"] = new JsonData
                {
                    ["base_info"] = JsonData.Parse(
                        """{"section":4,"section_rankings":112,"score":94512,"score_rankings":287,"season_num":24,"challenge_times":7,"season_start_time":1796083200}"""
                    ),
                    ["score_ranking_list"] = scores,
                    ["defender_list"] = others,
                },
            }
        );
        // Fifty places share eight names: place 1 takes index 1, place 8 wraps to index 0, and
        // place 9 takes index 1 again.
        var ranking = JsonData.NewArray(
            Enumerable
                .Range(1, 50)
                .Select(place => new JsonData
                {
                    ["arena_rankings"] = place,
                    ["nick"] = captains[place % captains.Length],
                })
        );
        window.ShowSection(new JsonData { ["ranking_list"] = ranking });
        // Both branches go through Later, after the data has been handed over. Text that is
        // neither "sums" nor a number, such as the empty choice, leaves the window on the tab it
        // opened with.
        if (choice == "sums")
            Later(() =>
                window.ShowStatistics(
                    JsonData.Parse(
                        """{"challenge_times":212,"be_challenged_times":84,"victory_times":201,"failure_times":95,"max_section":3,"max_section_rankings":98}"""
                    )
                )
            );
        else if (int.TryParse(choice, CultureInfo.InvariantCulture, out var tab))
            Later(() =>
                window.GetTargetUIComponent<UICSList>("UICSList_btns")?.TriggerListItemAction(tab)
            );
    }

    private static void UICompetitionRecordWindow()
    {
        // Record times are counted back from the server's clock, so the list looks equally recent
        // whenever the sample is opened.
        var now = TimeSync.Instance.GetServerTime();
        // Records 1, 4 and 7 have a foreign attacker and no replay id; the others are the player's
        // own attacks. Defenders are read from the end of the name array, so record 0 sets
        // Albatross against Novak. Each record is 43,000 seconds, just under twelve hours, older
        // than the one before, written as UTC. Records 2 and 6 are defeats.
        DataPool.Instance.arenaDataMgr.SetRecordData([
            .. Enumerable
                .Range(0, 8)
                .Select(at => new ArenaRecordData(
                    new JsonData
                    {
                        ["atk_gcid"] = at % 3 == 1 ? 5 : DataPool.Instance.roleDataMgr.Cid,
                        ["atk_nick"] = captains[at],
                        ["def_nick"] = captains[^(at + 1)],
                        ["replay_id"] = at % 3 == 1 ? "" : $"{at}",
                        ["replay_url"] = "there",
                        ["create_time"] = DateTimeOffset
                            .FromUnixTimeSeconds(now - 43_000 * at)
                            .ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
                        ["atk_section"] = 4,
                        ["atk_rankings"] = 112 + 9 * at,
                        ["def_section"] = 4,
                        ["def_rankings"] = 113 + 9 * at,
                        ["is_challenge_success"] = at % 4 != 2,
                    }
                )),
        ]);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMPETITION, nameof(UICompetitionRecordWindow))!
            .Get<UICompetitionRecordWindow>()!
            .ShowStatistics(
                JsonData.Parse(
                    """{"challenge_times":212,"be_challenged_times":84,"victory_times":201,"failure_times":95,"max_section":3,"max_section_rankings":98}"""
                )
            );
    }

    private static void UICompetitionShipFleetWindow()
    {
        GiveShips();
        UIManager.Instance.PushWindow(
            AssetFamilyName.UICOMPETITION,
            nameof(UICompetitionShipFleetWindow)
        );
    }

    /// <summary>
    /// The ranking 75 appears twice, inside the parsed record that yields the text and as the
    /// second argument, so both must be changed together.
    /// </summary>
    private static void UICompetitionNewRecordWindow() =>
        UIManager
            .Instance.PushWindow(
                AssetFamilyName.UICOMPETITION,
                nameof(UICompetitionNewRecordWindow)
            )!
            .Get<UICompetitionNewRecordWindow>()!
            .ShowContent(
                new ArenaRecordRewardInfo(
                    JsonData.Parse("""{"max_section":4,"max_section_rankings":75}""")
                ).GetRecordString(),
                75
            );
}
