/*
 * Opens the windows that follow a fight and fills them with made-up data, so that they can be
 * looked at without fighting. The three results of a battle go through ShowResult, which builds
 * the damage data, adds the rewards of a victory, pushes the named window and then applies the
 * choice. The notice of protection and the stars stand alone and fill their windows themselves.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The results of fights; a choice of "damage" shows who did what, "uses" and "island" what else they may tell.</summary>
internal static partial class WindowSamples
{
    /// <summary>
    /// The time given lies 7 * 3600 = 25200 seconds, seven hours, after the server's present time.
    /// </summary>
    private static void UIPvpProtectTip() =>
        UIPvpProtectTipWindow.Ask(
            TimeSync.Instance.GetServerTime() + 7 * 3600,
            () => UITipUtil.Show("The fleet lands.")
        );

    [Choices("damage", "uses", "island")]
    private static void UICompleteWindowSuccess(string choice) =>
        ShowResult("UICompleteWindowSuccess", FightResult.Success, choice);

    [Choices("damage")]
    private static void UICompleteWindowFail(string choice) =>
        ShowResult("UICompleteWindowFail", FightResult.Fail, choice);

    private static void UIArenaCompleteWindow() =>
        ShowResult("UIArenaCompleteWindow", FightResult.Success, "", brings: false);

    private static void FightStar()
    {
        var stars = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFIGHT, "FightStar")
            ?.Get<FightStarControl>();
        // This call and AddStar are skipped when the window or its control is not there, as the
        // chain above then gives null.
        stars?.InitInfo(
            "Raiders",
            11,
            JsonData.Parse(
                """
                [{"reward_type":1,"reward_num":12000},{"reward_type":2,"reward_num":8000},
                 {"reward_type":3,"reward_num":3000},{"reward_type":14,"reward_num":20}]
                """
            ),
            400
        );
        stars?.AddStar();
    }

    /// <param name="brings">The arena brings no goods.</param>
    private static void ShowResult(string window, int result, string choice, bool brings = true)
    {
        // Keep the totals in step with the ships: 5200 + 3920 = 9120 for the player, 1100 + 3200 =
        // 4300 for the enemy.
        var data = JsonData.Parse(
            """
            {"damage_list":{
              "player":{"total_hurt":9120,"player_list":[{"military":12,"ship_list":[
                {"hurt":5200,"type":2011},{"hurt":3920,"type":3011}]}]},
              "enemy":{"total_hurt":4300,"player_list":[{"military":11,"ship_list":[
                {"hurt":1100,"type":4011},{"hurt":3200,"type":4012}]}]}}}
            """
        );
        // A defeat or the arena leaves the key out altogether instead of giving an empty list.
        if (result == FightResult.Success && brings)
            data["reward_list"] = CampaignRewards.Of(ConfigManager.GetInstance(), 10106, true);
        var shown = UICompleteWindow.Show(window);
        shown?.ShowCarbonInfo(result, data, "Albatross", 12, "Raiders", 11);
        if (result == FightResult.Fail)
        {
            shown?.TellReason(Localization.Instance.GetString(Language.LOST_FLEET));
            shown?.Advise(Localization.Instance.GetString(Language.FIGHT_LOST_STRONG));
        }
        // An empty choice matches none of these and leaves the plain result.
        if (choice == "damage")
            shown?.ShowDamageList();
        else if (choice == "uses")
            shown?.OfferUses(SkillType.SingleShipRepair, 2);
        else if (choice == "island")
            shown?.TellReason(
                ResIslandProcess.Describe(
                    ConfigManager.GetInstance().ResIsland().GetConfig().Values.First()
                )
            );
    }
}
