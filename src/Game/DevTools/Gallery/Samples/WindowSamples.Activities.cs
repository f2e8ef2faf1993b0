/*
 * Opens the windows of sign-ins, activities and the battle pass on invented player data. Sign-ins
 * and activities open first and get their data through Later, after which the window is refreshed;
 * the battle pass goes the other way, with GivePass filling the data before the window opens. All
 * of it is written into the shared DataPool, so what one sample sets remains there for the next.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Sign-ins, activities and the battle pass.</summary>
internal static partial class WindowSamples
{
    /// <summary>The sign-ins after some days; "late" has missed some, "end" is nearly through.</summary>
    [Choices("late", "end")]
    private static void UISign(string choice)
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UISIGNIN, nameof(UISign));
        ShowSignIns(choice);
    }

    private static void ShowSignIns(string choice)
    {
        // The plain state has 5 sign-ins with today's still open. "late" has 9, today's done and 2
        // added afterwards; "end" has 28 in group 2, with today's open.
        var state = choice switch
        {
            "late" =>
                """{"group_id":1,"checkin_count":9,"today_ischeckin":1,"add_checkin_count":2}""",
            "end" =>
                """{"group_id":2,"checkin_count":28,"today_ischeckin":0,"add_checkin_count":0}""",
            _ => """{"group_id":1,"checkin_count":5,"today_ischeckin":0,"add_checkin_count":0}""",
        };
        // Two samples share this, each with a window of its own; the null checks refresh whichever
        // is open and pass over the other.
        Later(() =>
        {
            DataPool.Instance.signDataMgr.Init(JsonData.Parse(state));
            World.Current.FindFirst<SignInWindow>()?.ShowInfo();
            World.Current.FindFirst<UIActivityWindowNew>()?.InitInfo();
        });
    }

    /// <summary>Opens at the page of a number: 4 is the growth fund, 5 to 8 are those of the weeks.</summary>
    [Choices("4", "6", "7", "8")]
    private static void UINewsWindows(string choice)
    {
        // An empty or unreadable choice gives 5, the first of the weekly pages.
        var activity = int.TryParse(choice, out var chosen) ? chosen : 5;
        UIManager.Instance.PushWindow(AssetFamilyName.UINEWS, nameof(UINewsWindows));
        Later(() =>
        {
            // The mark # takes the activity's number: 6 adds "6":1 to the entries 1 to 4. Replace
            // is used because the braces of JSON would clash with those of an interpolated string.
            DataPool.Instance.activityDataMgr.UpdateMenu(
                JsonUtil.GetObjAsHash(
                    JsonData.Parse(
                        """{"s":{"1":1,"2":1,"3":1,"4":1,"#":1}}""".Replace("#", $"{activity}")
                    ),
                    "s"
                )
            );
            // The list must hold at least two goals, as both goals[0] and goals[1] are read below.
            var goals = ActivityGoals
                .Of(ConfigManager.GetInstance().ActivityMenu().GetItem(activity))
                .ToList();
            // Every goal gets the same progress, one more than the second one asks for: with
            // targets of 3, 5 and 10 all stand at 6, so two are reached and the third isn't.
            foreach (var goal in goals)
                DataPool.Instance.achievementDataMgr.UpdatedActivity(
                    goal.Sub_type,
                    goal.Param1,
                    goal.Param2,
                    goals[1].Num + 1
                );
            // With the first reward marked as taken and the second only reached, the page shows
            // taken, ready and open goals side by side.
            DataPool.Instance.achievementDataMgr.SetGotActivityReward(goals[0].Id);
            var window = World.Current.FindFirst<UINewActivityWindow>()!;
            window.BuySuccess();
            window.BtnFunction(activity);
        });
    }

    /// <summary>Takes the number of a panel.</summary>
    [Choices("0", "1", "3")]
    private static void UIActivityWindowNew(string choice)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UINEWS, nameof(UIActivityWindowNew))!
            .Get<UIActivityWindowNew>()!;
        // Queues the sign-in data before the block that chooses the panel.
        ShowSignIns("late");
        Later(() =>
        {
            // Panel 2 is the default, which is why it isn't among the choices.
            window.Choose(int.TryParse(choice, out var panel) ? panel : 2);
            UIActivityCenter.Instance.SetOnlineRewardTime(
                JsonData.Parse("""["1","0","0","0"]"""),
                700
            );
            window.SetButtonIndex();
        });
    }

    /// <summary>"tasks" and "privileges" open these pages, "stars" has those of a task fly, "vip" has the higher pass.</summary>
    [Choices("tasks", "privileges", "vip", "owned")]
    private static void UIBattlePassWindow(string choice)
    {
        // "vip" and "owned" both have the higher pass; "owned" also opens the page of privileges
        // further down.
        GivePass(choice is "vip" or "owned" ? 1 : 0);
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIBATTLEPASS, nameof(UIBattlePassWindow))!
            .Get<UIBattlePassWindow>()!;
        if (choice is "tasks" or "stars")
            Later(window.OnBtnActiveTaskClick, 0.3f);
        // First throws if no task shows an active reward button, so the pass must contain a
        // finished task whose reward isn't taken.
        if (choice == "stars")
            Later(() =>
                window
                    .Object.GetAllInChildren<UIBattlePassTaskChildCell>()
                    .First(task => task.btnGetTaskReward!.Object.IsActive)
                    .btnGetTaskReward!.Click()
            );
        else if (choice is "privileges" or "owned")
            Later(window.OnBtnPrivilegeClick);
    }

    private static void UIBattlePassVIPWindow()
    {
        // The window is shown to a player who doesn't have the higher pass yet.
        GivePass(0);
        UIManager.Instance.PushWindow(AssetFamilyName.UIBATTLEPASS, nameof(UIBattlePassVIPWindow));
    }

    private static void GivePass(int vip)
    {
        var tables = ConfigManager.GetInstance();
        var chains = tables.activeTaskList().GetConfig().Values;
        // The value of vip, 0 or 1, runs through the whole pass. In the reward states the doubled
        // braces insert it and the single ones are JSON: 1 turns the first two entries into [1,1],
        // while the last two stay [1,0]. Take(3 * vip) gives three buffs or an empty list. The
        // seconds left are 8:53:20 for the day and 3 days 20:13:20 for the week.
        var pass = new JsonData
        {
            ["batte_pass_season_id"] = 1,
            ["batte_pass_season_bplv"] = 1,
            ["battle_pass_level"] = 7,
            ["battle_pass_star"] = 13,
            ["battle_pass_vip"] = vip,
            ["battle_pass_left_days"] = 19,
            ["batte_pass_reward_get_state"] = JsonData.Parse(
                $$"""{"11001":[1,{{vip}}],"11002":[1,{{vip}}],"11003":[1,0],"11004":[1,0]}"""
            ),
            ["battle_pass_task_day_left_sec"] = 32000,
            ["battle_pass_task_week_left_sec"] = 332000,
            ["battle_pass_buff"] = JsonData.NewArray(
                tables
                    .battlePassType()
                    .GetItemByIndex(0)!
                    .BuffReward!.Items.Take(3 * vip)
                    .Select(id => new JsonData { ["buff_conf_id"] = id })
            ),
            ["battle_pass_tasklist"] = List(UIBattlePassTaskCellType.DailyTask),
            ["battle_pass_tasklist_weekly"] = List(UIBattlePassTaskCellType.WeekTask),
        };
        DataPool.Instance.roleDataMgr.InitBattlePassInfo(pass);
        DataPool.Instance.activityDataMgr.InitDetailData(
            JsonData.Parse(
                """{"detail_list":{"500":{"1":{"0":1}},"520":{"0":{"0":2}}},"detail_list_weekly":{"500":{"1":{"0":9}}}}"""
            )
        );
        // Marks these tasks as finished on top of the progress just loaded, so that the lists show
        // finished and unfinished ones together.
        foreach (var id in (int[])[1041, 1042, 1011, 1012, 1013])
            DataPool.Instance.activityDataMgr.AddFinishTaskId(id);

        // Picks the ids of all chains of one type from the table; a type without chains gives an
        // empty array, not null.
        JsonData List(int type) =>
            JsonData.NewArray(
                chains.Where(chain => chain.TaskType == type).Select(chain => (JsonData)chain.Id)
            );
    }
}
