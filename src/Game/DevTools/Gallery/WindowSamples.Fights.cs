/*
 * Opens the window for a won or a lost fight with one fixed damage report. Both entry methods go
 * through ShowResult, which adds rewards only for a success and opens the damage list only on
 * request.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The results of fights; a choice of "damage" shows who did what.</summary>
internal static partial class WindowSamples
{
    private static void UICompleteWindowSuccess(string choice) =>
        ShowResult("UICompleteWindowSuccess", FightResult.Success, choice);

    private static void UICompleteWindowFail(string choice) =>
        ShowResult("UICompleteWindowFail", FightResult.Fail, choice);

    private static void ShowResult(string window, int result, string choice)
    {
        // Each total_hurt is the sum of its ships: 5200 + 3920 = 9120 and 1100 + 3200 = 4300. The
        // military values 12 and 11 are repeated in the ShowCarbonInfo call below.
        var data = JsonData.Parse(
            """
            {"damage_list":{
              "player":{"total_hurt":9120,"player_list":[{"military":12,"ship_list":[
                {"hurt":5200,"type":2011},{"hurt":3920,"type":3011}]}]},
              "enemy":{"total_hurt":4300,"player_list":[{"military":11,"ship_list":[
                {"hurt":1100,"type":4011},{"hurt":3200,"type":4012}]}]}}}
            """
        );
        if (result == FightResult.Success)
            data["reward_list"] = CampaignRewards.Of(ConfigManager.GetInstance(), 10106, true);
        var shown = UICompleteWindow.Show(window);
        shown?.ShowCarbonInfo(result, data, "Albatross", 12, "Raiders", 11);
        if (choice == "damage")
            shown?.ShowDamageList();
    }
}
