using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class AchievementRoadTests
{
    [Fact]
    public void The_home_screen_leads_from_one_achievement_to_the_next()
    {
        using var game = new WholeGame();
        var hand = new Hand(game);
        game.AwaitPort();
        game.Run(3);
        var world = game.Core.World;
        var main = world.FindFirst<UIMainWindow>()!;
        hand.Tap(main.m_Achievement!.GetInChildren<Button>());
        game.Run(0.5);
        hand.Tap(Row(1).m_GoBtn);
        game.Await(
            () => main.GetBuildInfoCtrlSelfActive(),
            "the way to the command post's upgrade"
        );
        game.Run(1);
        hand.Tap(world.FindFirst<UIMainBuildInfoControl>(inactive: true)!.btnUp);
        game.Await(() => main.AchievementTip!.IsActive, "the first achievement");
        main.OnBuildUnSelect();
        game.Run(1);

        // A building that doesn't stand can't be raised, but built.
        EventEmitter.Instance.Emit(
            GuideEventType.kGotoTagetUI,
            new ConfigItemAchievement
            {
                Guideid = 8,
                Sub_type = 40,
                Param1 = BUILD_TYPE.BUNKER,
            }
        );
        game.AwaitSeen<UICreateBuildingWindow>();
        UIManager.Instance.PopWindow();
        game.Run(1);

        // Where the way ends in a window, an arrow shows what to press there, until he has pressed it or its like.
        foreach (var (guide, kind) in new[] { (2, 90), (3, 140) })
        {
            EventEmitter.Instance.Emit(
                GuideEventType.kGotoTagetUI,
                new ConfigItemAchievement { Guideid = guide, Sub_type = kind }
            );
            game.Await(
                () => world.Find("Pointer")?.Parent?.Get<Button>() is { IsActiveAndEnabled: true },
                $"the arrow for {kind}"
            );
            var wanted = world.Find("Pointer")!.Parent!.Name;
            world.FindAll<Button>().Last(button => button.Object.Name == wanted).Click();
            game.Await(() => world.Find("Pointer") == null, "the used arrow's end");
            UIManager.Instance.PopToTopWindow();
            game.Run(1);
        }

        var diamonds = DataPool.Instance.roleDataMgr.Diamond;
        hand.Tap(main.m_Achievement!.GetInChildren<Button>());
        game.Run(0.5);
        // One click too many doesn't lead away.
        hand.TapTwice(Row(3).m_ReceiveBtn!);
        game.Await(() => DataPool.Instance.roleDataMgr.Diamond >= diamonds + 20, "the reward");
        game.Run(0.5);
        Assert.DoesNotContain(
            world.FindAll<UIAchievementCell>(),
            cell => cell.m_ReceiveBtn is { IsInteractable: true, Object.IsActiveInTree: true }
        );
        Assert.False(main.AchievementTip!.IsActive);
        Assert.Equal("uiachievement", UIManager.Instance.GetTopWndName());
        hand.Tap(Row(1).m_GoBtn);
        game.Await(
            () => world.FindFirst<UIPVEIslandInfoWindow>() is { CarbonId: 10101 },
            "the way to the first stage"
        );
        game.Run(0.2);
        // What his own fleet burns on the way.
        Assert.Equal("100", world.FindFirst<UIPVEIslandInfoWindow>()!.m_ConsumeOilText!.Text);

        // An island that isn't open yet lies behind the last open one.
        EventEmitter.Instance.Emit(
            GuideEventType.kGotoTagetUI,
            new ConfigItemAchievement
            {
                Guideid = 6,
                Sub_type = 20,
                Param1 = 10212,
            }
        );
        game.AwaitSeen<UICarbonWindow>();

        UIAchievementCell Row(int row)
        {
            UIAchievementCell? found = null;
            game.Await(
                () =>
                    (found = world.FindAll<UIAchievementCell>().Find(cell => cell.RowIndex == row))
                        is not null,
                "the list of achievements"
            );
            return found!;
        }
    }
}
