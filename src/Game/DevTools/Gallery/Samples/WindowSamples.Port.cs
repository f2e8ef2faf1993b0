/*
 * Opens windows about buildings, tasks, bonuses and islands after putting the data they show into
 * DataPool. Most samples follow one order: fill the data managers, load a panel or push a window,
 * then set its fields and call the method that draws it. Panels loaded through AssetLoader have to
 * be placed under the current canvas by the sample, while those opened through UIManager or their
 * own Open method are not. GivePoints, GiveBonuses and ChooseIsland hold the setup that samples
 * share or that would crowd them.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Windows that need a piece of the home port.</summary>
internal static partial class WindowSamples
{
    /// <summary>
    /// The panel is given the same id and type as the building added to the data first, so both
    /// describe one dock, at level 7.
    /// </summary>
    [Choices("moving")]
    private static void SelectBuildPanel(string choice)
    {
        DataPool.Instance.buildDataMgr.ListBuildItem.Add(
            new BuildItemData
            {
                BuildId = 1,
                Type = BUILD_TYPE.DOCK,
                Lv = 7,
            }
        );
        var panel = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIMAIN, nameof(SelectBuildPanel))!
            .Get<SelectBuildPanel>()!;
        panel.Object.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        (panel.BuildId, panel.BuildType) = (1, BUILD_TYPE.DOCK);
        panel.ShowSelectMoveBtn(choice == "moving");
        // A bare object 60 units along z serves as the building the panel points at, since no port
        // is loaded here. It is set before edit mode begins.
        panel.SetTarget(new SceneObject("Dock") { Position = new Vector3(0, 0, 60) });
        if (choice == "moving")
            panel.OnEditMode();
    }

    /// <summary>
    /// What the next level of a building brings; the choice is its type, "post" one that waits for the command post, "most"
    /// one of the highest level.
    /// </summary>
    [Choices("10001", "10012", "post", "most")]
    private static void BuildInfoPanelBg(string choice)
    {
        // A number is taken as the building type. "post" and "most" are no numbers, so they show a
        // gun platform and only change its level: "10012" gives type 10012 at level 7, "post" a
        // gun platform at level 11.
        var type = int.TryParse(choice, out var chosen) ? chosen : BUILD_TYPE.GUN_PLATFORM;
        DataPool.Instance.buildDataMgr.ListBuildItem.AddRange([
            new BuildItemData
            {
                BuildId = 1,
                Type = type,
                Lv = choice switch
                {
                    "post" => 11,
                    "most" => ConfigBuildService.Instance.GetBuildMaxLevel(type),
                    _ => 7,
                },
            },
        ]);
        var panel = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIMAIN,
            nameof(BuildInfoPanelBg)
        )!;
        panel.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        // The search includes inactive objects, so the control is found even if the panel loads
        // with it switched off.
        var info = panel.GetInChildren<UIMainBuildInfoControl>(inactive: true)!;
        (info.BuildId, info.BuildType) = (1, type);
        // Takes no arguments, so the id and type have to be set on the control before this call.
        info.InitBuildInfo();
    }

    /// <summary>The buildings of an island that changes, an ornament among them.</summary>
    private static void UIMainChangeIsland()
    {
        // The ornament's id comes from the first entry of the config, which must therefore hold at
        // least one.
        var ornament = ConfigManager.GetInstance().OrnamentBuild().GetItemByIndex(0)!.Id;
        int[] types = [BUILD_TYPE.DOCK, BUILD_TYPE.AIRPORT, BUILD_TYPE.GOLD_MINE, ornament];
        // The type doubles as the id, which keeps the ids apart because each type appears once.
        // The same types are then handed to the window.
        DataPool.Instance.buildDataMgr.ListBuildItem.AddRange(
            types.Select(type => new BuildItemData
            {
                BuildId = type,
                Type = type,
                Lv = 7,
            })
        );
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, nameof(UIMainChangeIsland))!
            .Get<UIMainChangeIslandWindow>()!;
        window.AddReBuildList(types);
        // There is no port in which they could be placed.
        window.CallLater(nameof(window.StopRoutines), 0.01f);
    }

    /// <summary>Some way into the game, with rewards that wait.</summary>
    [Choices("days", "tasks", "week", "box")]
    private static void UIAchievement(string tab)
    {
        // Progress, the reward already taken and the points are all in place before the window is
        // pushed.
        var achievements = DataPool.Instance.achievementDataMgr;
        achievements.InitNotFinish(
            JsonData.Parse(
                """{"20":{"10101":{"0":1}},"30":{"0":{"0":4}},"40":{"10012":{"0":3}},"91":{"0":{"0":3}},"520":{"0":{"0":7}}}"""
            )
        );
        achievements.SetGotReward(1001);
        GivePoints();
        var window = UIManager.Instance.PushWindow(AssetFamilyName.UITASK, nameof(UIAchievement));
        // Without a choice the window stays on the tab it opens with.
        if (tab == "")
            return;
        if (tab == "days")
        {
            // The tab is switched only after 0.4 seconds, while the sign-in data below is asked
            // for at once, so it comes first.
            Later(
                () =>
                    window!
                        .Get<UIAchievementWindow>()!
                        .ToggleTab(UIAchievementWindow.TabType.DARYCHECKIN),
                0.4f
            );
            ShowSignIns("");
            return;
        }
        Later(() =>
        {
            // Inside this lambda the name means the window, not the data manager of the same name
            // above.
            var achievements = window!.Get<UIAchievementWindow>()!;
            achievements.ToggleTab(UIAchievementWindow.TabType.ACTIVITY);
            var page = achievements.UIActivityWindow!;
            // "tasks" ends with the tab open. "week" also shows the rewards of the second weekly
            // button, and "box" waits once more after the switch before it clicks the box at index
            // 4.
            if (tab == "week")
                page.WeekBtns[1].ShowDetailReward(page.Object);
            else if (tab == "box")
                Later(() => page.GetMaskByIndex(4).TipButton!.Get<ButtonItem>()!.OnButtonClick());
        });
    }

    /// <summary>Some tasks for points are done, and some boxes can be opened.</summary>
    private static void GivePoints()
    {
        // The building is at level 12, the same as the command post level in the points below;
        // change the two together.
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":1,"type":10012,"lv":12}]}""")
        );
        var tasks = DataPool.Instance.activityDataMgr;
        var points = new ActivityData();
        // The points are unpacked in full before they are handed over. One of the five daily
        // reward states is set, and both weekly ones are not.
        points.unpackFrom(
            JsonData.Parse(
                """
                {"daily_activity":65,"weekly_activity":340,"current_first_login_commandpost_lv":12,
                 "daily_activity_reward_get_state":[1,0,0,0,0],"weekly_activity_reward_get_state":[0,0]}
                """
            )
        );
        tasks.RefreshActivityData(points);
        tasks.InitDetailData(
            JsonData.Parse(
                """{"detail_list":{"500":{"1":{"0":12}},"510":{"0":{"0":1}},"511":{"0":{"0":3}},"601":{"0":{"0":2}}}}"""
            )
        );
        tasks.AddFinishTaskId(60112);
    }

    /// <summary>
    /// The tasks cover the cases of a progress bar: not started (0 of 1), under way (1 of 3, 7 of
    /// 8), exactly full (2 of 2) and past the goal (12 of 10).
    /// </summary>
    private static void UIDailyMission()
    {
        DataPool.Instance.dailyTaskDataMgr.Init(
            JsonData.Parse(
                """
                {"complete_task_list":[1,2],"current_task_list":[
                  {"task_id":3,"progress":1,"total_progress":3},{"task_id":4,"progress":12,"total_progress":10},
                  {"task_id":5,"progress":0,"total_progress":1},{"task_id":9,"progress":2,"total_progress":2},
                  {"task_id":10,"progress":0,"total_progress":1},{"task_id":15,"progress":7,"total_progress":8}]}
                """
            )
        );
        UIDailyMissionWindow.Open();
    }

    /// <summary>
    /// The bonuses are given first, so the window has something to list when it opens.
    /// </summary>
    private static void UIFunctionBuff()
    {
        GiveBonuses();
        UIFunctionBuffWindow.Open();
    }

    /// <summary>
    /// The queue ends 5000 seconds from now, which is 1 hour, 23 minutes and 20 seconds. The
    /// callback is empty, so nothing follows when the window calls it.
    /// </summary>
    private static void UIMainQueueRepid() =>
        UIMainQueueRepidWindow.Open(
            "Dock: 7 → 8",
            TimeSync.Instance.GetServerTime() + 5000,
            StoredTime.Building,
            () => { }
        );

    private static void UINewBuffDetail()
    {
        GiveBonuses();
        UINewBuffDetailWindow.Open(
            FunctionBuff.BuffType.MonthCard,
            (Sprite?)ContentFolder.Shipped.FindAsset(typeof(Sprite), "symbols/Calendar")
        );
    }

    /// <summary>
    /// Gives the role a protection and a month card that both still run, reckoned from server time
    /// so that they never start out expired.
    /// </summary>
    private static void GiveBonuses()
    {
        var now = TimeSync.Instance.GetServerTime();
        var role = DataPool.Instance.roleDataMgr;
        // Protection lasts another 8 hours, 3 minutes and 20 seconds.
        role.Init(new JsonData { ["protect_end_time"] = now + 29_000 });
        role.InitMonthCard([
            new JsonData
            {
                // The 700 seconds on top of 12 days keep the time left above 12 whole days for
                // more than 11 minutes of viewing. The receive date lies far in the past, so it
                // cannot be today.
                ["card_id"] = 1,
                ["end_time"] = now + 12 * 86_400 + 700,
                ["receive_date"] = "1970-01-01",
            },
        ]);
    }

    private static void UIMainGuildBtns()
    {
        var buttons = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIMAIN,
            nameof(UIMainGuildBtns)
        )!;
        buttons.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        // Moved after being placed under the canvas, so that the offset of 700 counts within it.
        buttons.Rect!.AnchoredPosition = new Vector2(700, 0);
    }

    /// <summary>
    /// An end time in the future makes the dock a building whose upgrade is still running, which is
    /// what the tip is about.
    /// </summary>
    private static void UIBuildUpExistTip()
    {
        DataPool.Instance.buildDataMgr.ListBuildItem.Add(
            new BuildItemData
            {
                BuildId = 1,
                Type = BUILD_TYPE.DOCK,
                UpEndTime = TimeSync.Instance.GetServerTime() + 5000,
            }
        );
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIBuildUpExistTip, false);
    }

    /// <summary>
    /// ChooseIsland has already set the island type and applied it; the name and the number of grid
    /// cells are added to the open window afterwards.
    /// </summary>
    private static void UISelectCreateIsland()
    {
        var picker = ChooseIsland(nameof(UISelectCreateIsland));
        picker.OrigialIslandName = "Gull Rock";
        picker.BuildRequireGridCount = 17;
    }

    private static void UISelectUnlockIsland() =>
        ChooseIsland(nameof(UISelectUnlockIsland)).HideCostPanel();

    /// <summary>
    /// Opens either island picker, named by the argument, and returns it for the caller to finish.
    /// </summary>
    private static UISelectIslandWindow ChooseIsland(string window)
    {
        // The projector is created and named before the window is pushed, so it is already in the
        // scene when the window opens.
        ContentFolder.Shipped.Create("scenery/projector").Name = "IslandProjector";
        var picker = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, window)!
            .Get<UISelectIslandWindow>()!;
        picker.IslandType = 2001;
        // Takes no argument, so the type must be set on the line before.
        picker.SetIslanType();
        return picker;
    }
}
