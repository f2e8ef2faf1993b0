using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>A new player who touches only what the tutorial points at.</summary>
public sealed class TutorialRoadTests : IDisposable
{
    private const int FirstStage = 10101;
    private const int Prologue = 100001;
    private const int FirstFight = 100004;

    private readonly WholeGame game = new(isTaught: true);
    private readonly Hand hand;
    private readonly Pupil pupil;

    public TutorialRoadTests()
    {
        hand = new Hand(game);
        pupil = new Pupil(game);
    }

    private static GuideDataManager Guide => GuideDataManager.Instance;

    private static int Lesson => Guide.GuideDataClass.GuideType;

    private World World => game.Core.World;

    public void Dispose() => game.Dispose();

    /// <summary>He leaves after each step, and comes back.</summary>
    [Fact]
    public void Whoever_touches_only_what_is_pointed_out_comes_to_the_first_victory()
    {
        var places = new HashSet<(int, int)>();
        for (var turns = 0; !DataPool.Instance.carbonDataMgr.IsComplete(FirstStage); turns++)
        {
            Assert.True(turns < 20_000, $"lesson {Lesson} leads nowhere");
            if (Lesson is > Prologue and <= FirstFight && places.Add((Lesson, Guide.CurrentStep)))
                StartAnew();
            pupil.Obey();
        }
        Assert.Equal(13, places.Count);
        Assert.True(Guide.IsAwaitedAfterFirstVictory);
        var port = DataPool.Instance.buildDataMgr;
        Assert.Equal(2, port.GetCommandPostLv());
        Assert.True(port.IsBuildExist(BUILD_TYPE.ARSENAL));
        // Nobody was sent into a fight that looked too hard for him.
        Assert.True(
            ConfigManager.GetInstance().CarbonIsland().GetItem(FirstStage)!.RecommendPower
                <= FleetPlan.PowerOf(FleetPlan.OwnShips)
        );

        // From then on he hears of new things one by one; a victory brings no more than one.
        StartAnew();
        var told = new HashSet<int>();
        for (var turns = 0; turns < 300; turns++)
        {
            if (Lesson > 200000)
                told.Add(Lesson);
            if (!pupil.IsTaught)
                pupil.LookAround();
            pupil.Obey();
        }
        Assert.Equal([200001], told);
        Assert.True(IsOver(200001));
        StartAnew();
        game.Run(5);
        Assert.Equal("MainScene", game.Scene);
        Assert.Null(World.FindFirst<UIDialogueWindown>());

        static bool IsOver(int lesson) =>
            Guide.guideDataUnforceCtrl.OptionalGuidanceidIdlist.Exists(each =>
                each.Guide_ID == lesson && each.State == UnForceDataClass.Finished
            );
    }

    [Fact]
    public void Each_lesson_about_something_new_leads_to_it()
    {
        var lessons = OpenLessons();
        var seen = new HashSet<string>();
        var open = Guide.guideDataUnforceCtrl.OptionalGuidanceidIdlist;
        for (var turns = 0; open.Exists(each => each.State == UnForceDataClass.Open); turns++)
        {
            Assert.True(turns < 4000, $"lesson {Lesson} leads nowhere");
            pupil.Obey();
            game.Run(1);
            if (pupil.IsTaught)
                continue;
            seen.Add(game.Scene == "MainScene" ? UIManager.Instance.GetTopWndName() : game.Scene);
            pupil.LookAround();
        }
        Assert.DoesNotContain(
            game.Core.Lines,
            line => line.Contains("The tutorial goes on without")
        );
        // He has built what three of them asked for.
        Assert.Equal(
            lessons.Concat([190001, 190002, 200009]).Order(),
            open.Select(each => each.Guide_ID).Order()
        );
        Assert.Superset(
            new HashSet<string>
            {
                "ResIslandScene",
                "uibattlepasswindow",
                "uicommandpostrecruit",
                "uicompetitionwindow",
                "uifactory",
                "uiguildsearch",
                "uimainentermoveisland",
                "uisign",
                "uitechnologygovernmenttree",
            },
            seen
        );
    }

    /// <summary>He skips the words, and clicks elsewhere. That ends a lesson only after its first arrow, and so does Escape.</summary>
    [Fact]
    public void Each_lesson_about_something_new_stays_until_the_player_has_followed_its_first_arrow()
    {
        OpenLessons();
        var open = Guide.guideDataUnforceCtrl.OptionalGuidanceidIdlist;
        var (ended, beside) = (0, World.Drawing.ScreenSize * new Vector2(0.5f, 0.8f));
        while (open.Exists(each => each.State == UnForceDataClass.Open))
        {
            while (World.FindFirst<UIDialogueWindown>() == null)
                pupil.LookAround();
            var lesson = Lesson;
            pupil.Escape();
            if (ConfigManager.GetInstance().Guide().GetListItem(lesson)!.Count > 1)
            {
                game.Await(() => Guide.Screen.IsPointing, $"the arrow of {lesson}");
                hand.Tap(beside);
                game.Run(1);
                // His click may have chosen a building.
                World.FindFirst<MoveBuildGestures>()!.UnSelectBuild(false);
                Assert.Equal((lesson, 2), (Lesson, Guide.CurrentStep));
                while (Lesson == lesson && Guide.CurrentStep == 2)
                    pupil.Obey();
            }
            if (Lesson == lesson)
            {
                game.Await(() => Guide.Screen.IsPointing, $"the second arrow of {lesson}");
                game.Run(0.5);
                if (ended++ % 2 == 0)
                    hand.Tap(beside);
                else
                    pupil.Escape();
                Assert.NotEqual(lesson, Lesson);
            }
            game.Await(
                () =>
                    open.Find(each => each.Guide_ID == lesson)!.State == UnForceDataClass.Finished,
                $"the end of {lesson}"
            );
            World.FindFirst<MoveBuildGestures>()?.UnSelectBuild(false);
        }
        Assert.InRange(ended, 4, 20);
    }

    [Fact]
    public void An_arrow_over_a_building_shows_only_while_a_tap_there_chooses_it()
    {
        OpenLessons();
        for (var turns = 0; Guide is not { IsClickBuild: true, Screen.IsPointing: true }; turns++)
        {
            Assert.True(turns < 200, $"lesson {Lesson} leads to no building");
            pupil.Obey();
        }
        game.Run(4);
        var port = World.FindFirst<UIMainWindow>()!;
        var building = Guide.effect!.Get<UIFollow>()!.TargetObject!;
        port.OnBuildEnterMoveIsland();
        game.Run(1);
        Assert.False(IsSeen());
        game.PressBack();
        game.Run(1);
        Assert.True(IsSeen());

        port.IsShowQueue = true;
        game.Run(1);
        Assert.True(IsSeen());
        // The player has moved the view until the list lies over the building.
        var view = World.FindFirst<CameraManagerEx>()!;
        view.SetPosition(building.Position + Camera.Main!.Object.Right * 900, view.GetTargetDis());
        game.Run(0.5);
        Assert.False(IsSeen());
        port.IsShowQueue = false;
        game.Run(1);
        Assert.True(IsSeen());

        static bool IsSeen() => Guide.effect!.Get<Group>()!.Alpha > 0;
    }

    /// <summary>
    /// Brings the player home with all that is new before him. The lessons about buildings that he doesn't have are left out.
    /// </summary>
    private List<int> OpenLessons()
    {
        game.Await(() => game.Scene == "FightScene" && Fight.Current != null, "the prologue");
        var lessons = ConfigManager
            .GetInstance()
            .Guide()
            .GetConfig()
            .Values.Select(rows => rows.Values.First())
            .Where(row => row.Type == 0 && row.Id is > 200000 and not (200005 or 200009))
            .Select(row => row.Id)
            .ToList();
        game.ChangePlayer(player =>
        {
            player["role"]["level"] = 12;
            player["carbon"]["carbon_list"]!.Add(
                new Core.Json.JsonData { ["carbon_id"] = CampaignFight.Prologue }
            );
            var guide = player["role"]["beginner_guide"]!;
            guide["mandatory_guidance_id"] = 0;
            foreach (var lesson in lessons)
                guide["optional_guidance_state_list"]![$"{lesson}"] = UnForceDataClass.Open;
        });
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        return lessons;
    }

    /// <summary>He has sent his ship somewhere, and takes his time before he does what the last words say.</summary>
    [Fact]
    public void Whoever_has_chosen_his_ship_again_finds_an_enemy_before_him()
    {
        for (var turns = 0; (Lesson, Guide.CurrentStep) != (Prologue, 4); turns++)
        {
            Assert.True(turns < 2000, $"step {Guide.CurrentStep} of {Lesson} leads nowhere");
            pupil.Obey();
        }
        game.Run(6);
        var fight = Fight.Current!.DataSources;
        var enemy = fight.GetShips(true).Find(ship => IsInSight(ship.Position));
        Assert.NotNull(enemy);
        hand.Tap(enemy.Position);
        Assert.Contains(
            fight.GetShips(false),
            ship => ship.SelectControl?.AttackTarget is ShipBase { IsEnemy: true }
        );

        // Between the ships' cards and the bars.
        bool IsInSight(Vector3 place) =>
            Hand.Seen(place) / World.Drawing.ScreenSize
                is { X: > 0.1f and < 0.9f, Y: > 0.2f and < 0.8f };
    }

    /// <summary>His ships win before he has chosen one again.</summary>
    [Fact]
    public void No_lesson_about_a_fight_points_into_its_result()
    {
        for (var turns = 0; (Lesson, Guide.CurrentStep) != (Prologue, 3); turns++)
        {
            Assert.True(turns < 2000, $"step {Guide.CurrentStep} of {Lesson} leads nowhere");
            pupil.Obey();
        }
        for (var turns = 0; pupil.Result == null; turns++)
        {
            Assert.True(turns < 20_000, "the fight doesn't end");
            if (World.FindFirst<UIDialogueWindown>() is { } talk)
                hand.Tap(talk.BgButton);
            game.Run(1);
        }
        game.Run(5);
        Assert.Equal((Prologue, 3), (Lesson, Guide.CurrentStep));
        Assert.Null(World.FindFirst<GuideTip>());
    }

    /// <summary>He leaves in the prologue's fight, and later is too slow for a lesson.</summary>
    [Fact]
    public void A_lesson_that_is_given_up_is_followed_by_the_next_one()
    {
        game.Await(() => game.Scene == "FightScene" && Fight.Current != null, "the prologue");
        game.ChangePlayer(player =>
            player["carbon"]["carbon_list"]!.Add(
                new Core.Json.JsonData { ["carbon_id"] = CampaignFight.Prologue }
            )
        );
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        Assert.Null(PrologueStateMgr.Instance.GetCurrenState());

        for (var turns = 0; Lesson != Prologue + 1 || Guide.CurrentStep < 3; turns++)
        {
            Assert.True(turns < 200, $"lesson {Lesson} leads nowhere");
            pupil.Obey();
        }
        Guide.GiveUpLesson();
        Assert.Equal(Prologue + 2, Lesson);
        game.Await(() => World.FindFirst<UIDialogueWindown>() != null, "the next lesson", 10);
    }

    private void StartAnew()
    {
        // What the last tap has begun comes about first.
        game.Run(2);
        game.Await(() => !SceneManagerEx.Instance.IsLoading, "the scene");
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.Await(() => game.Scene != "LoginScene", "the game again");
    }
}
