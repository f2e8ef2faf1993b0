using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Net;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Guide;

/// <summary>Where a lesson goes on after a break, and what follows it.</summary>
public sealed class GuideProgressTests : IDisposable
{
    private const string Columns =
        "Id;Seq;Order;Type;Model_type;Finish;IsUI;SceneName;ComponentName;ObjValue;TipOffest";

    private readonly WindowGame game = new();

    public GuideProgressTests()
    {
        ConfigManager
            .GetInstance()
            .Guide()
            .Fill(
                Columns,
                "100001;0;1;1;20001;1;3;FightScene;;0;[]",
                "100002;0;1;1;10001;0;7;MainScene;;0;[]",
                "100002;1;2;1;10001;0;7;MainScene;;0;[]",
                "100002;2;3;1;10001;1;7;MainScene;;0;[]",
                "100003;0;1;1;20002;0;7;MainScene;;0;[]",
                "100003;1;2;1;10001;1;7;ResIslandScene;;0;[]",
                "100004;0;1;1;0;1;7;MainScene;;0;[]",
                "100005;0;1;1;10001;0;7;MainScene;;0;[]",
                "100005;1;2;1;10001;1;7;MainScene;;0;[]",
                "100006;0;1;1;0;1;7;MainScene;;0;[]",
                "200001;0;1;0;10005;0;0;MainScene;carbon;1;[]",
                "200001;1;2;0;10005;1;0;MainScene;carbon;1;[]",
                "200002;0;1;0;10001;1;0;MainScene;carbon;1;[]"
            );
        ProfileSetting.Instance.EnableGuide(true);
    }

    private static GuideDataManager Guide => GuideDataManager.Instance;

    private static (int Lesson, int Step) Place =>
        (Guide.GuideDataClass.GuideType, Guide.CurrentStep);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(100001, 1, "{}", 100001, 1)]
    [InlineData(100002, 2, "{}", 100002, 1)]
    [InlineData(100002, 3, "{}", 100003, 1)]
    [InlineData(100003, 1, "{}", 100003, 1)]
    [InlineData(100003, 2, "{}", 100004, 1)]
    // A lesson of one talk, whose row is about nothing.
    [InlineData(100004, 1, "{}", 100005, 1)]
    // The dock has told all with its first step.
    [InlineData(100005, 1, "{}", 100006, 1)]
    // The last one, and one that there isn't.
    [InlineData(100006, 1, "{}", 0, 1)]
    [InlineData(100009, 1, "{}", 0, 1)]
    [InlineData(0, 1, "{}", 0, 1)]
    // An open lesson that may be left aside comes first.
    [InlineData(100002, 2, """{"200002":0,"200001":0,"200000":1}""", 200001, 1)]
    public void Who_comes_back_finishes_what_he_has_begun(
        int lesson,
        int step,
        string optional,
        int nextLesson,
        int nextStep
    )
    {
        LogIn(lesson, step, optional);
        Assert.Equal((nextLesson, nextStep), Place);
        Assert.Equal(nextLesson, Guide.CurrentData.Id);

        // What the server tells later is what the client has told it.
        LogIn(100002, 1, "{}");
        Assert.Equal((nextLesson, nextStep), Place);
    }

    /// <summary>An open one would take the place of the first lessons at the next login.</summary>
    [Theory]
    [InlineData(100002, false)]
    [InlineData(0, true)]
    public void What_is_reached_ahead_of_the_login_opens_no_lesson_within_the_first_ones(
        int lesson,
        bool isOpened
    )
    {
        const int FactoryStands = 9005;
        WindowGame.LoadTables();
        Guide.UnForceGuide(FactoryStands);
        Assert.False(IsReported());
        LogIn(lesson, 1, "{}");
        Assert.Equal(isOpened, IsReported());

        bool IsReported() => game.Core.Lines.Any(line => line.Contains("setOptionalState"));
    }

    /// <summary>Who left within the last of the first lessons learns at his login that they are over.</summary>
    [Theory]
    [InlineData(100006, true)]
    [InlineData(100002, false)]
    public void What_the_first_lessons_held_up_opens_after_them(int lesson, bool isOpened)
    {
        WindowGame.LoadTables();
        LogIn(lesson, 1, "{}");
        const int Finished = 7192;
        InitGame_Proto.InitGameProto();
        var message = ProtoMapping.Instance.unpackFrom(
            Finished,
            JsonData.Parse("""{"9005":10}"""),
            [],
            out _
        );
        MessageHdlrMgr.Instance.GetHdlrById(Finished)!.processMessage(null!, message);
        Assert.Equal(isOpened, game.Core.Lines.Any(line => line.Contains("setOptionalState")));
    }

    [Fact]
    public void A_lesson_follows_the_other_until_none_is_left()
    {
        LogIn(100002, 1, "{}");
        var places = new List<(int, int)>();
        while (Guide.HasStep)
        {
            places.Add(Place);
            Guide.NormalDelegateProcess();
        }
        Assert.Equal(
            [
                (100002, 1),
                (100002, 2),
                (100002, 3),
                (100003, 1),
                (100003, 2),
                (100004, 1),
                (100005, 1),
                (100005, 2),
                (100006, 1),
            ],
            places
        );
        Assert.False(Guide.IsGuideSet);
        Assert.False(Guide.IsInForcePeriod());
    }

    [Fact]
    public void A_lesson_that_was_left_for_another_scene_begins_anew_at_home()
    {
        LogIn(100003, 1, "{}");
        Guide.NormalDelegateProcess();
        Guide.OnLoadSceneCompleted("scene_resisland");
        Assert.Equal((100003, 2), Place);
        Guide.OnLoadSceneCompleted("scene_main");
        Assert.Equal((100003, 1), Place);
    }

    /// <summary>The lesson asks for an institute.</summary>
    [Theory]
    [InlineData("", 200001, 200001)]
    [InlineData("10016", 200001, 200001)]
    [InlineData("10015", 200001, 0)]
    [InlineData("10015,10016", 200001, 0)]
    // One that everybody goes through leads on to the next.
    [InlineData("", 100002, 100002)]
    [InlineData("10015", 100002, 100003)]
    public void Nobody_asks_for_a_building_that_stands(string built, int lesson, int next)
    {
        ConfigManager
            .GetInstance()
            .Guide()
            .Fill(
                Columns,
                "200001;0;1;0;0;0;4;MainScene;;10015;[]",
                "100002;0;1;1;10001;0;4;MainScene;;10015;[]",
                "100002;1;2;1;10001;1;4;ResIslandScene;;0;[]",
                "100003;0;1;1;10001;1;7;MainScene;;0;[]"
            );
        DataPool.Instance.buildDataMgr.InitBuildList(
            built
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(type =>
                    JsonData.Parse($$"""{"build_id":{{type}},"type":{{type}},"lv":1}""")
                )
        );
        (Guide.GuideDataClass.GuideType, Guide.CurrentStep) = (lesson, 1);
        Guide.guideDataCtrl.RefreshGuideData();
        Guide.ShowNextGuideEx(true);
        Assert.Equal(next, Place.Lesson);
    }

    [Theory]
    [InlineData(100, 9)]
    [InlineData(60, 5)]
    public void The_way_back_into_a_fight_leads_on_to_the_lesson_it_broke_into(int health, int step)
    {
        Hurt(health);
        LogIn(100002, 1, "{}");
        Guide.DropProcessAction();
        Assert.Equal((100002, 1), Place);

        Guide.FightDropLineClass = new()
        {
            IsDropLine = true,
            Record_OrigilGuideTypeValue = 100003,
            Record_OrigilGuideSept = 2,
        };
        Guide.fightDropGuideClassData = new() { CurrentGuideSetp = 3 };
        Guide.DropProcessAction();
        Guide.NormalDelegateProcess();
        Assert.Equal((100002, 1), Place);
        // Who has no hurt ship needs no repair.
        Guide.DropProcessAction();
        Assert.Equal(step, Guide.fightDropGuideClassData.CurrentGuideSetp);
        for (; step < 10; step++)
        {
            Assert.True(Guide.IsDropLineData.IsDropLine);
            Guide.DropProcessAction();
        }
        Assert.False(Guide.IsDropLineData.IsDropLine);
        Assert.Equal((100003, 2), Place);
        Assert.Equal((100003, 2), (Guide.CurrentData.Id, Guide.CurrentData.Order));
    }

    [Fact]
    public void Without_the_tutorial_nobody_is_taught()
    {
        ProfileSetting.Instance.EnableGuide(false);
        LogIn(100002, 2, "{}");
        Assert.Equal((0, 1), Place);
        Assert.False(Guide.guideDataUnforceCtrl.GetUnForceGuideIsExist(0));
    }

    [Fact]
    public void A_tip_stays_on_the_screen_and_off_its_target()
    {
        var canvas = UIManager.Instance.GetCurrentCanvas()!.Object;
        foreach (var corner in new[] { "top-left", "top-right", "bottom-left", "bottom-right" })
        foreach (var offset in new[] { -110, 0, 110 })
        {
            var target = game.Make($"""<panel name="Target" at="{corner}" size="120,60" />""");
            var tip = AssetLoader
                .Instance.LoadSceneObject("uidialogue", "GuideTips")!
                .Get<GuideTip>()!;
            tip.Object.SetParent(target, false);
            tip.Show(
                "Words enough to fill two lines of the small box beside what they are about.",
                new(0, offset)
            );
            var (low, high) = Corners(tip.Object);
            var (left, right) = Corners(target);
            var (from, to) = Corners(canvas);
            Assert.True(low.X >= from.X && low.Y >= from.Y && high.X <= to.X && high.Y <= to.Y);
            Assert.True(
                high.Y <= left.Y || low.Y >= right.Y || high.X <= left.X || low.X >= right.X
            );
        }

        static (Vector2 Low, Vector2 High) Corners(SceneObject element) =>
            (
                element.Rect!.LocalToScreen(element.Rect.Min),
                element.Rect.LocalToScreen(element.Rect.Max)
            );
    }

    /// <summary>Gives the first fleet one ship.</summary>
    private static void Hurt(int health)
    {
        var fleet = new FleetItemData();
        fleet.AddShipToFleet(7, 1);
        DataPool.Instance.fleetDataMgr.ListFleetItem.Add(fleet);
        DataPool.Instance.shipDataMgr.ListShipItem.Add(
            new ShipItemData
            {
                ShipId = 7,
                Hp = health,
                TotalHp = 100,
            }
        );
    }

    private static void LogIn(int lesson, int step, string optional) =>
        Guide.guideDataCtrl.InitPushGuideJsonData(
            new JsonData
            {
                ["beginner_guide"] = new JsonData
                {
                    ["mandatory_guidance_id"] = lesson,
                    ["mandatory_guidance_step_id"] = step,
                    ["optional_guidance_state_list"] = JsonData.Parse(optional),
                },
            }
        );
}
