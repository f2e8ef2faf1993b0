/*
 * Opens the campaign and hell dog windows at a chosen point of progress. The island sample first
 * writes cleared stages and difficulty into shared game state through Clear, then pushes its
 * window, and the stage sample does the same with a fixed five stages. The hell dog sample fills
 * its own data manager before its window reads it. Nothing here restores the earlier state
 * afterwards.
 */
using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Campaign windows; a choice is the number of cleared stages, with "h" behind it for the hard form.</summary>
internal static partial class WindowSamples
{
    [Choices("12", "17h")]
    private static void UICarbonInfoWindow(string choice)
    {
        // An empty choice stands for five cleared stages in the normal form. Clear must run before
        // the window is told to show island 1, the same island whose stages it marks.
        Clear(choice == "" ? "5" : choice);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, nameof(UICarbonInfoWindow))!
            .Get<UICarbonWindow>()!
            .ShowIsland(1);
    }

    /// <param name="choice">A stage's id, "won" or "closed".</param>
    [Choices("won", "closed")]
    private static void UISubCarbonInfoWindow(string choice)
    {
        Clear("5");
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, nameof(UISubCarbonInfoWindow))!
            .Get<UISubCarbonWindow>()!;
        // A number is used as the stage id and shown open but not won, as is stage 10106 for an
        // empty choice. "won" takes 10106 with the last flag set, and "closed" takes 10206 with
        // the middle flag off.
        window.ShowCarbonInfo(
            int.TryParse(choice, out var stage) ? stage
                : choice == "closed" ? 10206
                : 10106,
            choice != "closed",
            choice == "won"
        );
    }

    [Choices("ships")]
    private static void UIPVEIslandInfo(string choice)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, nameof(UIPVEIslandInfo))!
            .Get<UIPVEIslandInfoWindow>()!;
        // The stage is set before the button handler runs, so that the handler finds it in place.
        window.CarbonId = 10106;
        if (choice == "ships")
            window.OnConfigButtonClicked();
    }

    /// <param name="choice">The number of waves beaten off; a reward of theirs waits.</param>
    [Choices("0", "20")]
    private static void HellDogWindows(string choice)
    {
        var wave = int.TryParse(choice, out var chosen) ? chosen : 3;
        // These are wave numbers, and a reward gets state 1 only when its wave lies below the
        // current one. With wave 20 the first six are 1 and the last is 0; with the default 3 all
        // are 0.
        int[] rewards = [3, 6, 9, 12, 15, 18, 20];
        DataPool.Instance.hellDogDataMgr.Init(
            new JsonData
            {
                ["isOpen"] = 1,
                ["end_time"] = Core.Time.TimeSync.Instance.GetServerTime() + 98_765,
                ["hell_dog_cur_wave"] = wave,
                ["hell_dog_reward_get_state"] = JsonData.NewArray(
                    rewards.Select(each => (JsonData)(each < wave ? 1 : 0))
                ),
            }
        );
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIHELLDOG, nameof(HellDogWindows))!
            .Get<HellDogWindos>()!
            .AnalysisJsonObject();
    }

    private static void Clear(string choice)
    {
        // "17h" gives 17 here and hard mode below. Any text other than digits with trailing "h"
        // makes the parse throw.
        var count = int.Parse(choice.TrimEnd('h'), CultureInfo.InvariantCulture);
        var island = ConfigCarbonService.Instance.GetCarbonUiItemByID(1)!;
        var cleared = JsonData.NewArray();
        // Normal stages come before hard ones, so hard stages count as cleared only once the
        // number exceeds the normal ones. A number beyond both lists simply takes them all.
        foreach (
            var stage in island
                .CarbonOrder.Elements()
                .Concat(island.HardCarbonOrder.Elements())
                .Take(count)
        )
            cleared.Add(new JsonData { ["carbon_id"] = stage.ToInt32() });
        DataPool.Instance.carbonDataMgr.Init(
            new JsonData
            {
                ["carbon_list"] = cleared,
                ["carbon_group_reward_get_state"] = JsonData.Parse("[[1,0,0,0]]"),
            }
        );
        ResIslandParams.Instance.carbonDiffMode = choice.EndsWith('h') ? 1 : 0;
        ResIslandParams.Instance.ToldIslands.Add(1);
    }
}
