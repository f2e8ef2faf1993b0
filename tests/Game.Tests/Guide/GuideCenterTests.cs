using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Guide;

/// <summary>From a task to the window where it is done.</summary>
public sealed class GuideCenterTests : IDisposable
{
    private readonly WindowGame game = new();

    public GuideCenterTests()
    {
        ConfigManager
            .GetInstance()
            .AchievementGuidance()
            .Fill(
                "Id;TargetScene;TargetWindow;TargetControl",
                "1;MainScene;UICreateBuilding;Sheet/Close",
                "2;MainScene; ;",
                "3;FleetScene;UICreateBuilding;",
                "4;MainScene;UITechnologyCenter;",
                "5;MainScene;UIFactory;"
            );
        new SceneObject("Center").Add<GuideCenter>().Object.KeepAcrossScenes();
        game.Run(0.1);
        UIManager.Instance.PushWindow("uiplayersystem", "UIHelpWindow");
        UIManager.Instance.PushWindow("uioption", "UISetting");
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1, 140, "uicreatebuilding", true)]
    [InlineData(1, 160, "uicreatebuilding", false)]
    [InlineData(1, 30, "uisetting", false)]
    // Without a window the task is where the player is; another scene waits until he gets there.
    [InlineData(2, 140, "uihelpwindow", false)]
    [InlineData(3, 140, "uihelpwindow", false)]
    public void A_task_leads_to_its_window(int way, int kind, string window, bool isPointedAt)
    {
        Go(way, kind);
        Assert.Equal(window, UIManager.Instance.GetTopWndName());
        Assert.Equal(
            isPointedAt,
            UIManager.Instance.GetTopWindowSceneObject()!.Find("Sheet/Close/Pointer") != null
        );
    }

    [Fact]
    public void The_arrow_shows_while_the_player_can_press_what_it_points_at()
    {
        Go(1, 140);
        game.Run(1);
        var button = UIManager.Instance.GetTopWindowSceneObject()!.Find("Sheet/Close")!;
        var arrow = button.Find("Pointer/Arrow")!;
        Assert.True(arrow.IsActiveInTree);
        UIManager.Instance.PushWindow("uioption", "UISetting", false);
        game.Run(1);
        Assert.False(arrow.IsActiveInTree);
        UIManager.Instance.PopWindow();
        game.Run(1);
        Assert.True(arrow.IsActiveInTree);
        button.Get<Button>()!.IsInteractable = false;
        game.Run(0.1);
        Assert.False(arrow.IsActiveInTree);
        button.Get<Button>()!.IsInteractable = true;
        button.Get<Button>()!.Click();
        game.Run(0.1);
        Assert.Null(button.Find("Pointer"));
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Exception"));
    }

    [Fact]
    public void Research_leads_to_the_institute()
    {
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":1,"type":10015,"lv":1}]}""")
        );
        game.Run(0.1);
        Go(4, 70);
        Assert.Equal("uitechnologycenter", UIManager.Instance.GetTopWndName());
    }

    [Theory]
    [InlineData(0, "uisetting")]
    [InlineData(1, "uifactory")]
    public void Arms_lead_to_their_factory_once_it_is_finished(int level, string window)
    {
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse(
                $$"""{"build_list":[{"build_id":1,"type":10003,"lv":{{level}},"up_end_time":0}]}"""
            )
        );
        game.Run(0.1);
        Go(5, 100);
        Assert.Equal(window, UIManager.Instance.GetTopWndName());
    }

    [Fact]
    public void The_way_goes_on_in_the_next_scene()
    {
        Go(3, 160);
        EventEmitter.Instance.Emit(GuideEventType.kSceneLoadCompleted, "scene_fleet");
        game.Run(0.1);
        Assert.Equal("uihelpwindow", UIManager.Instance.GetTopWndName());
        game.Enter("FleetScene");
        game.Run(0.1);
        Assert.Equal("uicreatebuilding", UIManager.Instance.GetTopWndName());
    }

    [Fact]
    public void A_newer_way_takes_the_place_of_one_that_waits()
    {
        Go(3, 160);
        Go(1, 140);
        game.Enter("FleetScene");
        UIManager.Instance.PushWindow("uiplayersystem", "UIHelpWindow");
        EventEmitter.Instance.Emit(GuideEventType.kSceneLoadCompleted, "scene_fleet");
        game.Run(0.1);
        Assert.Equal("uihelpwindow", UIManager.Instance.GetTopWndName());
    }

    private static void Go(int way, int kind) =>
        EventEmitter.Instance.Emit(
            GuideEventType.kGotoTagetUI,
            new ConfigItemAchievement { Guideid = way, Sub_type = kind }
        );
}
