using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>"Go there" leads to where a goal can be reached, also in a port that lacks what it needs.</summary>
public sealed class GoalWaysTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(1)]
    public void Ways(int state)
    {
        using var game = new WholeGame();
        game.AwaitPort();
        if (state > 0)
        {
            game.ChangePlayer(player => PortStates.All[state].Bring(player, game.Servers.Game));
            LoginGame.Instance.LogoutGame(true);
            game.Await(() => game.Scene == "LoginScene", "the login");
            game.AwaitPort();
        }
        game.Run(2);
        var world = game.Core.World;
        var rows = ConfigManager
            .GetInstance()
            .Achievement()
            .GetItems()
            .Where(row =>
                !ConfigAchievementService.Instance.JugeIsBeyongdGuideData(row) && row.Guideid != 0
            )
            .DistinctBy(row => (row.Guideid, row.Sub_type, row.Param1))
            .ToList();
        var seen = new Dictionary<string, List<string>>();
        foreach (var row in rows)
            Go(
                $"{UIAchievementCell.TitleOf(row)} [{row.Guideid}/{row.Sub_type}]",
                () =>
                {
                    UIManager.Instance.PushWindow(AssetFamilyName.UITASK, "UIAchievement");
                    game.Run(1);
                    EventEmitter.Instance.Emit(GuideEventType.kGotoTagetUI, row);
                }
            );
        foreach (
            var row in ConfigManager
                .GetInstance()
                .ActiveTask()
                .GetItems()
                .Where(row => row.HeadquarterLv == 20)
        )
            Go(
                $"{row.Desc} [{row.Guideid}/{row.Sub_type}]",
                () =>
                {
                    UIManager.Instance.PushWindow(AssetFamilyName.UITASK, "UIAchievement");
                    game.Run(1);
                    EventEmitter.Instance.Emit(GuideEventType.kLaunchToTagetUI, row);
                }
            );
        foreach (var row in ConfigManager.GetInstance().DailyTask().GetItems())
            Go(
                $"{row.Des} [{row.OpenType}]",
                () =>
                {
                    new Hand(game).Tap(world.FindFirst<UIMainWindow>()!.btnDailyTasks);
                    game.AwaitSeen<UIDailyMissionWindow>().OnOpenSceneClick(row.OpenType);
                }
            );
        foreach (var (place, goals) in seen)
            output.WriteLine($"{place}\n      {string.Join("; ", goals)}");

        void Go(string name, Action go)
        {
            go();
            game.Run(3);
            game.Await(() => !SceneManagerEx.Instance.IsLoading, "the scene");
            game.Run(1);
            var place =
                $"{game.Scene} {UIManager.Instance.GetTopWndName()} tip:{world.FindFirst<UITipWindow>()?.TipText} panel:{world.FindFirst<UIMainWindow>()?.GetBuildInfoCtrlSelfActive} create:{world.FindFirst<UICreateBuildingWindow>() != null} arrow:{world.Find("Pointer")?.Parent?.Path}";
            if (!seen.TryGetValue(place, out var list))
                seen[place] = list = [];
            list.Add(name);
            if (game.Scene != "MainScene")
                WayBack.Back();
            else
                UIManager.Instance.PopToTopWindow();
            game.Await(() => game.Scene == "MainScene", "home");
            world.FindFirst<UIMainWindow>()?.OnBuildUnSelect();
            game.AwaitPort();
            game.Run(2);
        }
    }
}
