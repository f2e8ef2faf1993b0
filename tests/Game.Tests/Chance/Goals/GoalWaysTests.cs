using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Factory;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>
/// "Go there" leads from each goal that a port shows to where it can be reached, and what is offered there counts for it,
/// whatever the player did there last.
/// </summary>
public sealed class GoalWaysTests : IDisposable
{
    private readonly PortStates ports = new();
    private readonly WholeGame game = new();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    private static DataPool Data => DataPool.Instance;

    private UIMainWindow Port => game.Core.World.FindFirst<UIMainWindow>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void In_a_new_port_each_goal_leads_to_where_it_is_reached() => Follow(ports.All[0]);

    [OnDemandFact("GOALS")]
    public void In_any_port_each_goal_leads_to_where_it_is_reached()
    {
        foreach (var port in ports.All)
            Follow(port);
    }

    private void Follow((string Name, Action<Player> Bring) port)
    {
        game.AwaitPort();
        game.ChangePlayer(port.Bring);
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        new ActivityRequest().RequestMenuState();
        game.Run(2);
        var wrong = new List<string>();
        foreach (var (words, go) in Ways().ToList())
        {
            var wish = Wish.Read(words, SystemLanguage.English)!.Value;
            LeaveOtherOrders(wish.Thing);
            go();
            game.Run(2);
            game.Await(() => !SceneManagerEx.Instance.IsLoading, "the way");
            game.Run(0.5);
            if (!IsPlaceFor(wish) || !IsOffered(wish.Thing))
                wrong.Add($"{words}: {game.Scene} {UIManager.Instance.GetTopWndName()}");
            if (game.Scene != GameScenes.Home)
                WayBack.Back();
            else
                UIManager.Instance.PopToTopWindow();
            game.AwaitPort();
            if (Port.GetBuildInfoCtrlSelfActive())
                game.Core.World.FindFirst<UIMainBuildInfoControl>()!.OnBuildInfoBackClick();
            Port.OnBuildUnSelect();
        }
        Assert.True(wrong.Count == 0, $"{port.Name}:\n{string.Join('\n', wrong)}");
    }

    /// <summary>Each slot remembers another kind, with extra steps.</summary>
    private static void LeaveOtherOrders(int kind)
    {
        foreach (var place in (string[])["ship_choice", "arms_choice"])
            for (var slot = 1; slot <= 3; slot++)
                PlayerLocalData.SetInt($"{place}_{slot}", (kind == 3 ? 2 : 3) * 100 + 11);
    }

    /// <summary>Whoever follows the arrow, or takes what is there, doesn't pay for something else.</summary>
    private bool IsOffered(int kind)
    {
        var things = game.Core.World.FindFirst<UINewWarehouseTypeCtrl>();
        if (kind == 0 || UIManager.Instance.GetTopWndName() is not ("uifactory" or "uiwarehouse"))
            return true;
        if (things != null)
            return things.listData.Single(tab => tab.IsSelected).TagIndex == kind;
        var idle = game.Core.World.FindAll<FactoryIdleControl>();
        // What isn't open yet tells there what it waits for.
        return idle.Count == 0
            || game.Core.World.FindFirst<WayPointer>() is { } arrow
                && (
                    arrow.Object.Parent!.Get<UICheckBox>()?.TagIndex == kind
                    || idle.TrueForAll(slot =>
                        (slot.NowType, slot.GoldNum, slot.OtherNum) == (kind, 0, 0)
                    )
                );
    }

    /// <summary>The goals that have a button for the way, with what it does.</summary>
    private IEnumerable<(string Words, Action Go)> Ways()
    {
        var reached = Data.achievementDataMgr;
        var goals = ConfigAchievementService.Instance;
        foreach (
            var row in goals
                .GetOtherAchievementIdList(reached.GetOtherHasGotRewardList())
                .Prepend(goals.GetMainAchievementID(reached.GetMainCompletedList())!)
                .Concat(ActivityGoals.Open.SelectMany(ActivityGoals.Of))
                .Where(row => row.Guideid != 0)
                .DistinctBy(row => (row.Guideid, row.Sub_type, row.Param1))
        )
            yield return (
                UIAchievementCell.TitleOf(row),
                () => From("UIAchievement", GuideEventType.kGotoTagetUI, row)
            );
        foreach (var id in Data.activityDataMgr.ActivityKeys)
            if (Tables.ActiveTask().GetItem(id) is { Guideid: not 0 } row)
                yield return (
                    Core.Text.Spelling.Fill(row.Desc, row.Num),
                    () => From("UIAchievement", GuideEventType.kLaunchToTagetUI, row)
                );
        foreach (var task in Data.dailyTaskDataMgr.CurentTaskList)
        {
            var row = Tables.DailyTask().GetItem(task.TaskId)!;
            yield return (
                row.Des,
                () =>
                {
                    Port.btnDailyTasks!.Click();
                    game.AwaitSeen<UIDailyMissionWindow>().OnOpenSceneClick(row.OpenType);
                }
            );
        }
    }

    private void From(string window, int way, object row)
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UITASK, window);
        game.Run(0.5);
        EventEmitter.Instance.Emit(way, row);
    }

    private bool IsPlaceFor(Wish wish)
    {
        var place =
            game.Scene == GameScenes.ResourceIslands ? "map" : UIManager.Instance.GetTopWndName();
        return wish.Meaning.State switch
        {
            State.Level when Data.buildDataMgr.IsBuildExist(wish.Thing) =>
                Port.GetBuildInfoCtrlSelfActive()
                    && game.Core.World.FindFirst<UIMainBuildInfoControl>()?.BuildType == wish.Thing,
            State.Level or State.Buildings => place == "uicreatebuilding",
            State.Ships => place == "uifactory",
            State.Researched => place == "uitechnologycenter",
            State.None => wish.Meaning.Acts[0] switch
            {
                Act.Ship => place == "uifactory",
                Act.Arm => place
                    == (
                        Data.buildDataMgr.IsBuildExist(BUILD_TYPE.ARSENAL)
                            ? "uifactory"
                            : "uicreatebuilding"
                    ),
                Act.Improved => place is "uiwarehouse" or "uidock",
                Act.Repair => place == "uidock",
                Act.Recruit => place is "uicommandpost" or "uicommandpostrecruit",
                Act.Stage or Act.Raid or Act.Island => place == "map",
                _ => place == "uimain",
            },
            _ => place == "map",
        };
    }
}
