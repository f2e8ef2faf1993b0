/*
 * Opens the windows of the sea chart, its islands and raids. The island and chart samples first
 * fill the data pool through MapGallery.Fill and then read or show what it holds, so that call has
 * to stay first. UIPlayerMain instead hands its data over in the PlayerMainSceneParams singleton
 * before the push.
 */
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal static partial class WindowSamples
{
    /// <param name="choice">"own" for an island of the player's.</param>
    private static void UIResIslandInfo(string choice)
    {
        MapGallery.Fill(2);
        var islands = DataPool.Instance.resIslandDataMgr.ListResIslandItem;
        // First throws when no island fits, so Fill(2) must yield both an own and a foreign one.
        // Every choice but "own", the empty one too, asks for a foreign one.
        ResIslandLoader.ShowResislandInfo(
            islands.First(each => each.IsMine == (choice == "own")),
            1840
        );
    }

    /// <summary>The chart; a number opens so many seas.</summary>
    private static void UIResIslandMapWindow(string choice)
    {
        // "25" fills 25 seas; text that is no number falls back to 10.
        MapGallery.Fill(int.TryParse(choice, out var seas) ? seas : 10);
        CarbonManager.Instance.Update();
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIResIslandMapWindow", false);
    }

    /// <summary>A raid before the landing.</summary>
    private static void UIPlayerMain()
    {
        // Set before the push, as the window is given no data in the call.
        var raid = PlayerMainSceneParams.Instance;
        (raid.Name, raid.Lv) = ("Halcyon", 14);
        raid.RewardList = JsonData.Parse(
            """
            [{"reward_type": 1, "reward_num": 4200}, {"reward_type": 2, "reward_num": 2600},
              {"reward_type": 3, "reward_num": 900}, {"reward_type": 14, "reward_num": 30}]
            """
        );
        UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERMAIN, "UIPlayerMain", false);
    }

    private static void UIPvpPlayerInfoWindow()
    {
        MapGallery.Fill(2);
        var rivals = DataPool.Instance.pvpIslandDataMgr;
        // Puts the last refresh 50000 before the present server time.
        rivals.UpdateRefreshTime(Core.Time.TimeSync.Instance.GetServerTime() - 50000);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIPvpPlayerInfoWindow", false)
            ?.Get<UIPvpPlayerInfoWindow>()
            ?.SetInfo(
                rivals.ListPvpResIslandItem[0],
                JsonData.Parse(
                    """
                    {"fight_power": 5230, "reward_list": [{"reward_type": 1, "reward_num": 4200},
                      {"reward_type": 2, "reward_num": 2600}, {"reward_type": 14, "reward_num": 30}]}
                    """
                )
            );
    }
}
