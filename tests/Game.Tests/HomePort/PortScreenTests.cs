using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.HomePort;

/// <summary>A new player's port, played through its main window.</summary>
public sealed class PortScreenTests : IDisposable
{
    private const int Ornament = 20001;

    private readonly WholeGame game = new();
    private readonly UIMainWindow window;

    public PortScreenTests()
    {
        game.AwaitPort();
        window = game.Core.World.FindFirst<UIMainWindow>()!;
        game.Await(
            () => window.BuildLoader!.GetBuildByType(BUILD_TYPE.COMMAND_POST).Count == 1,
            "the buildings"
        );
        game.Run(1);
    }

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_button_opens_a_window_and_leads_back()
    {
        var errors = game.Core.Errors.Count();
        var buttons = window
            .Object.GetAllInChildren<Button>()
            // The map is another scene.
            .Where(button => button.IsInteractable && button != window.btnResIsland)
            .ToList();
        Assert.InRange(buttons.Count, 6, 30);
        foreach (var button in buttons)
        {
            button.Click();
            game.Run(0.5);
            while (UIManager.Instance.CurrentWindowCount() > 1)
            {
                UIManager.Instance.PopWindow();
                game.Run(0.5);
            }
            Assert.Equal("uimain", UIManager.Instance.GetTopWndName());
        }
        var found = string.Join("\n", game.Core.Errors.Skip(errors));
        Assert.True(found == "", found);
    }

    [Fact]
    public void Beside_a_chosen_building_a_click_goes_through_the_menus_that_have_faded()
    {
        var hand = new Hand(game);
        window.SetSelectBuild(
            window.BuildLoader!.GetBuildByType(BUILD_TYPE.COMMAND_POST)[0],
            false
        );
        game.Run(1);
        hand.Tap(Hand.Of(window.btnShop!));
        game.Run(1);
        Assert.Equal("uimain", UIManager.Instance.GetTopWndName());
        hand.Tap(window.btnShop);
        game.Await(() => UIManager.Instance.GetTopWndName() != "uimain", "the shop");
    }

    /// <summary>All that happens between two of a slow machine's pictures comes at once.</summary>
    [Theory]
    [InlineData(0.02)]
    [InlineData(0.4)]
    public void The_menus_fade_for_whoever_is_led_to_a_building(double frame)
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UITASK, "UIAchievement");
        game.Run(1);
        LeadTo(BUILD_TYPE.DOCK);
        for (var time = 0.0; time < 2; time += frame)
            game.Core.Step(frame);
        Assert.True(window.GetBuildInfoCtrlSelfActive());
        Assert.False(window.btnMail!.Object.IsActiveInTree);
        Assert.True(window.StepBack());
        Assert.True(window.StepBack());
        game.Run(1);
        Assert.True(window.btnMail.Object.IsActiveInTree);
    }

    [Fact]
    public void The_way_from_another_scene_to_a_building_waits_until_that_stands()
    {
        WayBack.Go(AssetFamilyName.SCENE_DOCK, null);
        game.Await(() => game.Scene == "DockScene", "the dock");
        game.Run(1);
        LeadTo(BUILD_TYPE.DOCK);
        game.Await(
            () => game.Core.World.FindFirst<UIMainWindow>()?.GetBuildInfoCtrlSelfActive() == true,
            "the dock's upgrade"
        );
    }

    private static void LeadTo(int building) =>
        EventEmitter.Instance.Emit(
            GuideEventType.kGotoTagetUI,
            new ConfigItemAchievement
            {
                Guideid = 8,
                Sub_type = 40,
                Param1 = building,
            }
        );

    [Fact]
    public void Buttons_that_are_given_free_stay_shut_while_the_players_level_is_too_low()
    {
        window.SetButtonMenusInteractable(true);
        Assert.True(window.btnShop!.IsInteractable);
        Assert.False(window.btnArena!.IsInteractable);
    }

    [Fact]
    public void A_tap_on_the_next_counter_closes_what_the_first_one_tells_and_so_does_the_back_key()
    {
        var hand = new Hand(game);
        var counters = window.Object.GetAllInChildren<UIMainMinedResInfo>();
        hand.Tap(counters[0].tipEvent);
        game.Run(0.1);
        Assert.NotNull(game.Core.World.FindFirst<UIMainResInfoCell>());
        hand.Tap(counters[1].tipEvent);
        game.Run(0.1);
        Assert.Null(game.Core.World.FindFirst<UIMainResInfoCell>());

        game.Run(2);
        hand.Tap(counters[0].tipEvent);
        game.Run(0.1);
        game.Core.World.FindFirst<IOverlay>()!.OnBack();
        Assert.Null(game.Core.World.FindFirst<UIMainResInfoCell>());
    }

    [Fact]
    public void The_back_key_closes_the_list_of_buildings_first()
    {
        window.AllBuildParentActiveEnable = true;
        Assert.True(window.StepBack());
        Assert.False(window.AllBuildParentActiveEnable);
        Assert.False(window.StepBack());
    }

    [Fact]
    public void A_finger_on_the_guild_closes_the_list_of_buildings()
    {
        window.AllBuildParentActiveEnable = true;
        new Hand(game).Tap(window.btnGuild);
        Assert.False(window.AllBuildParentActiveEnable);
    }

    /// <summary>On a screen that isn't wide, buildings at the edge would have theirs below those of the port.</summary>
    [Fact]
    public void A_buildings_buttons_lie_beside_those_of_the_port()
    {
        var world = game.Core.World;
        world.Drawing.Resize(new Vector2(1024, 768));
        game.Run(0.5);
        var building = window.BuildLoader!.GetBuildByType(BUILD_TYPE.DOCK).First();
        window.SetSelectBuild(building, true);
        game.Run(1);
        // The player has moved the view since.
        var place = building.BuildSceneObject.Position;
        var view = world.FindFirst<CameraManagerEx>()!;
        view.SetPosition(place + Camera.Main!.Object.Right * 300, view.GetTargetDis());
        game.Run(0.2);
        Assert.InRange(Hand.Seen(place).X, 0, 300);
        var column = window.btnMail!.Object;
        var edge = column.PointToWorld(new Vector3(column.Rect!.Max, 0)).X;
        var buttons = world
            .FindFirst<SelectBuildPanel>()!
            .Object.GetAllInChildren<UIButtonAnimation>();
        Assert.NotEmpty(buttons);
        Assert.All(
            buttons.Select(button => button.Object),
            button => Assert.True(button.PointToWorld(new Vector3(button.Rect!.Min, 0)).X >= edge)
        );
    }

    [Theory]
    [InlineData(0, 3000)]
    [InlineData(90000, 0)]
    public void An_upgrade_waits_for_busy_builders_until_they_are_paid(int stored, int diamonds)
    {
        var purse = new JsonData
        {
            ["government_accelerate_time"] = stored,
            ["diamond"] = diamonds,
        };
        game.ChangePlayer(player =>
        {
            foreach (var (name, value) in purse.Members)
                player["role"][name] = value;
        });
        DataPool.Instance.roleDataMgr.Init(purse);
        var (post, dock) = AskForTwoUpgrades();
        Assert.Equal(post.BuildId, Records.GetHasUpBuildId);
        game.Core.World.FindFirst<UIOneKeyHarvestWindow>()!.btnOk!.Click();
        game.Await(() => Records.GetHasUpBuildId == dock.BuildId, "the dock's work");
        Assert.Equal(2, Records.GetBuildLvById(post.BuildId));
    }

    [Fact]
    public void An_upgrade_costs_no_diamonds_when_the_builders_have_finished_while_the_player_was_asked()
    {
        var (post, dock) = AskForTwoUpgrades();
        var diamonds = DataPool.Instance.roleDataMgr.Diamond;
        game.ChangePlayer(player =>
            player["building"]["build_list"]!.Items.First(each =>
                each["build_id"]!.ToInt32() == post.BuildId
            )["up_end_time"] = 1
        );
        Records.GetBuildItemById(post.BuildId)!.UpEndTime = 1;
        game.Core.World.FindFirst<UIOneKeyHarvestWindow>()!.btnOk!.Click();
        game.Await(() => Records.GetBuildItemById(dock.BuildId)!.UpEndTime > 1, "the dock's work");
        Assert.Equal(diamonds, DataPool.Instance.roleDataMgr.Diamond);
    }

    /// <summary>The command post's is under way; for the dock's the player is asked to pay.</summary>
    private (BuildObject Post, BuildObject Dock) AskForTwoUpgrades()
    {
        var (post, dock) = (Building(BUILD_TYPE.COMMAND_POST), Building(BUILD_TYPE.DOCK));
        Upgrade(post);
        game.Await(() => Records.GetHasUpBuildId == post.BuildId, "the command post's work");
        Upgrade(dock);
        game.Run(0.5);
        return (post, dock);
    }

    private BuildObject Building(int type) => window.BuildLoader!.GetBuildByType(type)[0];

    private void Upgrade(BuildObject building)
    {
        window.SetSelectBuild(building, false);
        window.OnBtnSelectBuildUpgrade();
        game.Run(0.5);
        window.Object.GetInChildren<UIMainBuildInfoControl>()!.OnBuildInfoConfirmUpClick();
    }

    [Fact]
    public void A_higher_building_tells_what_else_it_can_work_on()
    {
        Assert.InRange(WorksOfLevel.NewestShip(1), 1, WorksOfLevel.NewestShip(10) - 1);
        Assert.InRange(WorksOfLevel.NewestArms(1), 1, WorksOfLevel.NewestArms(10) - 1);
        Assert.InRange(WorksOfLevel.CountResearch(1), 1, WorksOfLevel.CountResearch(2) - 1);
    }

    [Fact]
    public void A_new_building_gets_a_free_place_and_the_servers_id()
    {
        window.OnShopBuild(BUILD_TYPE.ARSENAL);
        game.Run(0.2);
        Assert.True(window.GetCreateBuildActive());
        var building = window.CreateBuildGestures!.GetBuild()!;
        Assert.True(window.BuildLoader!.CheckPath());
        window.OnBtnCreateBuildOk();
        var turn = building.RotateType;
        window.CreateBuildGestures.RotateSelectBuild();
        Assert.Equal(turn, building.RotateType);
        game.Await(() => Records.IsBuildExist(BUILD_TYPE.ARSENAL), "the arsenal");
        Assert.False(window.GetCreateBuildActive());
        Assert.Equal(Records.GetBuildId(BUILD_TYPE.ARSENAL), building.BuildId);
        Assert.NotEqual(0, building.UpEndTime);
    }

    [Theory]
    [InlineData(BUILD_TYPE.ARSENAL)]
    [InlineData(Ornament)]
    public void A_building_that_is_taken_back_too_late_stands_all_the_same(int type)
    {
        var stored = new JsonData
        {
            ["build_id"] = Ornament,
            ["type"] = Ornament,
            ["position"] = -1,
        };
        game.ChangePlayer(player => player["building"]["ornament_build"]!.Add(stored));
        Records.Init(new JsonData { ["ornament_build"] = JsonData.NewArray([stored]) });
        game.Run(0.2);
        window.OnShopBuild(type);
        game.Run(0.2);
        window.OnBtnCreateBuildOk();
        Assert.True(window.StepBack());
        Assert.Empty(window.BuildLoader!.GetBuildByType(type));
        game.Await(
            () => Records.GetBuildItemData(type) is { Position: not -1 },
            "the building's record"
        );
        game.Run(0.5);
        Assert.Equal(Records.GetBuildId(type), Building(type).BuildId);
    }
}
