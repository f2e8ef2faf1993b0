/*
 * Opens sample windows for the island map, expeditions and raids, with data a server would
 * otherwise send. MapGallery and ExpeditionGallery fill the shared managers first, and the windows
 * then read from these or are given values directly. Some windows take their input from global
 * objects instead, such as SceneState and PlayerMainSceneParams, which must be set before the
 * push. Spoils and ShowGarrison hold the steps that two samples have in common.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal static partial class WindowSamples
{
    /// <param name="choice">"own" for an island of the player's, "held" for a rival's.</param>
    [Choices("own", "held")]
    private static void UIResIslandInfo(string choice)
    {
        // Fills the island list that is read on the next line, so the order matters.
        MapGallery.Fill(10);
        var islands = DataPool.Instance.resIslandDataMgr.ListResIslandItem;
        // Takes the first island that fits: the player's own, a rival's with a HeatValue above 1,
        // or by default one that nobody holds. First throws when the filled map has none. An end
        // time, 4000 ahead, is passed for "held" alone; the others get 0.
        ResIslandLoader.ShowResislandInfo(
            islands.First(each =>
                choice switch
                {
                    "own" => each.IsMine,
                    "held" => !each.IsMine && each.OccupantId != 0 && each.Row!.HeatValue > 1,
                    _ => each.OccupantId == 0,
                }
            ),
            1840,
            choice == "held" ? Core.Time.TimeSync.Instance.GetServerTime() + 4000 : 0
        );
    }

    /// <summary>The chart; a number opens so many seas.</summary>
    [Choices("2")]
    private static void UIResIslandMapWindow(string choice)
    {
        // "2" opens two seas, and a choice that is no number opens ten.
        MapGallery.Fill(int.TryParse(choice, out var seas) ? seas : 10);
        // Stands between filling and opening, so it works on the new map data before a window
        // shows it.
        CarbonManager.Instance.Update();
        // It leads the view of the map's own window.
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, nameof(UIResIslandMainWindow));
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIResIslandMapWindow", false);
    }

    private static void UIExpeditionMain()
    {
        ExpeditionGallery.Fill();
        // nameof refers to this method, so its name has to stay equal to the window's asset.
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, nameof(UIExpeditionMain));
    }

    private static void UIOnAnExpedition()
    {
        ExpeditionGallery.Fill();
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, nameof(UIOnAnExpedition));
    }

    /// <summary>
    /// This sample and the next show the same goods. They differ in the window's class, which must
    /// derive from UIShortRewardWindows for BegingDisplayReward to be there.
    /// </summary>
    private static void UIExpeditionRewardWindows() =>
        Spoils<UIExpeditionRewardWindow>(nameof(UIExpeditionRewardWindows));

    private static void UIExpeditionSpoilsWindows() =>
        Spoils<UIExpeditionSpoilsWindow>(nameof(UIExpeditionSpoilsWindows));

    /// <summary>Seven goods and a chest.</summary>
    private static void Spoils<T>(string window)
        where T : UIShortRewardWindows =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, window, false)!
            .Get<T>()!
            .BegingDisplayReward(
                GoodsDataManager.Instance.List(
                    JsonData
                        .Parse(
                            """
                            [{"reward_type":1,"reward_num":18400},{"reward_type":3,"reward_num":6200},
                            {"reward_type":2,"reward_num":12900},{"reward_type":4,"reward_num":5100},
                            {"reward_type":23,"reward_num":3},{"reward_type":5,"reward_num":20},
                            {"reward_type":7,"reward_num":12},
                            {"reward_type":21,"reward_id":3,"reward_num":1,"chest_reward_list":
                            [{"reward_type":1,"reward_num":900},{"reward_type":18,"reward_num":1800}]}]
                            """
                        )!
                        .Items
                )
            );

    private static void UIResSkipsGuide() =>
        UIResBuySkipsGuideTip.Open(RewardType.GOLD, null, BuyShopType.Carda);

    /// <summary>
    /// What scripts can open of an island: "rival" and "stage" show others than a resource island, "stage/2" its second
    /// page.
    /// </summary>
    [Choices("rival", "stage", "stage/2")]
    private static void UIResIslandsInfo(string choice)
    {
        // The map data comes first, because the window is then pointed at one island by type, id
        // and carbon id.
        MapGallery.Fill(2);
        var window = UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIResIslandsInfo, false)!
            .Get<UIResIslandsInfoWindow>()!;
        (window.IslandType, window.IslandId, window.CarbonId) = (11, 1, 10103);
        // "stage/2" gives the parts "stage" and "2", so the type is Pve and the start page 2 - 1 =
        // 1, as pages count from 0. "stage" alone leaves the start page as it is, and an empty
        // choice shows the resource island.
        var parts = choice.Split('/');
        window.iResIslandInfoType = parts[0] switch
        {
            "rival" => ResIslandInfoType.Pvp,
            "stage" => ResIslandInfoType.Pve,
            _ => ResIslandInfoType.ResIsland,
        };
        // The island's and the rival's panels are filled whatever the choice is;
        // iResIslandInfoType alone tells the window which kind to show.
        ShowGarrison(window.resIslandControl!);
        window.pvpControl!.InitResInfo(
            JsonData.Parse("""{"reward_type": 1, "reward_num": 4200}""")
        );
        // One call per reward, so this adds a second kind beside the first.
        window.pvpControl.InitResInfo(JsonData.Parse("""{"reward_type": 14, "reward_num": 30}"""));
        if (parts.Length > 1)
            window.pveControl!.pageView!.startPageIndex = int.Parse(parts[1]) - 1;
    }

    private static void UIResIsland()
    {
        var window = UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIResIsland, false)!
            .Get<UIResIslandWindow>()!;
        // The island's type is set by hand, and the garrison is filled by the same helper that
        // UIResIslandsInfo uses.
        window.IslandType = 12;
        ShowGarrison(window.resIslandControl!);
    }

    /// <summary>What the server would answer.</summary>
    private static void ShowGarrison(UIResIslandsInfoResIslandControl island)
    {
        // The ships come from row 206 of the config table, which must exist. Their types are
        // counted and handed over as the defence, so the picture follows the table, while the
        // fighting value is a fixed number and doesn't.
        var types = ConfigManager.GetInstance().ResIslandShip().GetListItem(206)!.Values;
        island.SetDefendForce(UIResIslandsInfoControl.Count(types.Select(ship => ship.ShipType)));
        island.FightingValue = 6400;
    }

    private static void UIResIslandPlayer() =>
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIResIslandPlayer, false);

    private static void UIResIslandPreviewWindow()
    {
        (SceneState.Instance.RES_IslandType, SceneState.Instance.RES_IslandLv) = (12, 6);
        // The window is given no arguments, so type 12 and level 6 have to be in SceneState before
        // this push. They stay there after the window closes.
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIResIslandPreviewWindow");
    }

    /// <summary>A raid's result, as scripts show it.</summary>
    private static void UIPvpCompleteWindow()
    {
        // Fills the map before the result window opens; the rewards and both names are then passed
        // straight to ShowInfo.
        MapGallery.Fill(2);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIFIGHT, "UIPvpCompleteWindow")!
            .Get<UIPvpCompleteWindow>()!
            .ShowInfo(
                1,
                JsonData.Parse("""{"reward_list": [{"reward_type": 1, "reward_num": 4200}]}"""),
                2,
                "Albatross",
                "Halcyon"
            );
    }

    /// <summary>A raid before the landing.</summary>
    private static void UIPlayerMain()
    {
        // The raid's data goes into a shared object and not to the window, so it must be complete
        // before the push at the end.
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

    /// <param name="choice">"safe" while nobody can raid the player himself.</param>
    [Choices("safe")]
    private static void UIPvpPlayerInfoWindow(string choice)
    {
        MapGallery.Fill(2);
        // Protection ends 9000 after the server's present time, so it still holds when the window
        // opens. For other choices the role data isn't touched here.
        if (choice == "safe")
            DataPool.Instance.roleDataMgr.Init(
                new JsonData
                {
                    ["protect_end_time"] = Core.Time.TimeSync.Instance.GetServerTime() + 9000,
                }
            );
        var rivals = DataPool.Instance.pvpIslandDataMgr;
        // Passes a time 50000 before the server's present one, so it lies in the past whenever the
        // sample is opened.
        rivals.UpdateRefreshTime(Core.Time.TimeSync.Instance.GetServerTime() - 50000);
        var reply = JsonData.Parse(
            """
            {"fight_power": 5230, "reward_list": [{"reward_type": 1, "reward_num": 4200},
              {"reward_type": 2, "reward_num": 2600}, {"reward_type": 14, "reward_num": 30}]}
            """
        );
        // The preview is put together in three steps before the window sees it. The name comes
        // from the first rival, so MapGallery.Fill must have left at least one in the list;
        // rewards and fighting power are both read from the one reply.
        var preview = new PvpPlayerPreviewData();
        preview.InitName(rivals.ListPvpResIslandItem[0]);
        preview.InitReward(reply);
        preview.InitFightPower(reply);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIPvpPlayerInfoWindow", false)
            ?.Get<UIPvpPlayerInfoWindow>()
            ?.SetInfo(preview);
    }
}
