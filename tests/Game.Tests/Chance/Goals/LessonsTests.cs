/*
 * Runs each chosen lesson in each state of a port with each trouble, all in one running game. A
 * run logs the player out, puts him back to a snapshot with just this lesson before him, lets the
 * pupil obey until the lesson is over while the trouble strikes now and then, and then has him
 * find his way home. A run that fails is noted and the next one starts from the snapshot again, so
 * the test reports all that got stuck together.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Each lesson, begun from any state of a port and disturbed in any way: it ends, and leaves nobody stuck.</summary>
public sealed class LessonsTests : IDisposable
{
    /// <summary>
    /// Lessons up to this id are set as the mandatory one, those above it live in the list of
    /// optional states.
    /// </summary>
    private const int LastForced = 100005;
    private const int FirstStage = 10101;

    /// <summary>Seconds of the game in which somebody who does what he is told comes to a lesson's end.</summary>
    private const int Patience = 900;

    private readonly PortStates ports = new();
    private readonly WholeGame game = new(isTaught: true);
    private readonly ITestOutputHelper output;
    private readonly Pupil pupil;
    private readonly Hand hand;
    private readonly (string Name, Action Do)[] troubles;
    /// <summary>
    /// Taken once, when the prologue's fight stands, and copied for each run.
    /// </summary>
    private JsonData beginning = new();
    private Random random = new(1);

    public LessonsTests(ITestOutputHelper output)
    {
        this.output = output;
        pupil = new Pupil(game);
        hand = new Hand(game);
        // The pupil must exist by now, because pupil.Escape binds to him at once. The lambda for
        // the taps looks up random only when it runs, so it follows the new seed of each run.
        troubles =
        [
            ("nothing", () => { }),
            ("another window", Read),
            ("another scene", Leave),
            ("a login", StartAnew),
            ("a slow server", Obstruct),
            (
                "taps anywhere",
                () =>
                    hand.Tap(
                        World.Drawing.ScreenSize
                            * new Vector2(random.NextSingle(), random.NextSingle())
                    )
            ),
            ("the back key", pupil.Escape),
        ];
    }

    private static GuideDataManager Guide => GuideDataManager.Instance;

    private static IEnumerable<int> Lessons =>
        ConfigManager
            .GetInstance()
            .Guide()
            .GetConfig()
            .Values.Select(rows => rows.Values.First().Id);

    private World World => game.Core.World;

    private Player Player => game.Servers.Game.Players.All.Single();

    public void Dispose() => game.Dispose();

    /// <summary>LESSONS names some of them, or all.</summary>
    [OnDemandFact("LESSONS")]
    public void Each_lesson_ends_from_any_state_and_leaves_nobody_stuck()
    {
        game.Await(() => game.Scene == GameScenes.Fight && Fight.Current != null, "the prologue");
        beginning = JsonData.Parse(Player.State.ToJson())!;
        // The word "all" counts only as the first entry. Ids are compared as text, so a blank
        // after a comma makes the id behind it match nothing.
        var wanted = Environment.GetEnvironmentVariable("LESSONS")!.Split(',');
        var (runs, stuck) = (0, new List<string>());
        foreach (
            var lesson in Lessons.Where(each => wanted[0] == "all" || wanted.Contains($"{each}"))
        )
        foreach (var port in ports.All)
        foreach (var (trouble, disturb) in troubles)
        {
            runs++;
            // The taps depend on the number of the run alone, not on the runs before it. That
            // number counts only chosen lessons, so another choice in LESSONS gives the same
            // lesson other taps.
            random = new Random(runs);
            try
            {
                Begin(lesson, port.Bring);
                Follow(lesson, disturb);
                GoHome();
            }
            catch (Exception fault)
            {
                stuck.Add(
                    $"{lesson}, {port.Name}, {trouble}: {fault.Message.Split('\n')[0]} ({game.Scene}, {UIManager.Instance.GetTopWndName()}, step {Guide.CurrentStep} of {Guide.GuideDataClass.GuideType})"
                );
            }
        }
        output.WriteLine($"{runs} runs");
        Assert.True(stuck.Count == 0, string.Join('\n', stuck));
    }

    /// <summary>The player comes in with one lesson before him and his port in some state.</summary>
    private void Begin(int lesson, Action<Player> bring)
    {
        // The player must be gone from the server before his state is replaced.
        LogOut();
        game.ChangePlayer(player =>
        {
            // Parsed anew each time, so that what a run changes never reaches the snapshot. The
            // three names left out keep the values they have now.
            foreach (var (name, value) in JsonData.Parse(beginning.ToJson())!.Members)
                if (name is not ("saved" or "last_id" or "dues"))
                    player[name] = value;
            if (lesson > LastForced)
                player["role"]["level"] = 12;
            // Comes after the snapshot and the level, so a port's state may override both.
            bring(player);
            // The last lessons come after the first victory.
            foreach (
                var stage in lesson == GuideTypeNew.PrologueID ? []
                : lesson < LastForced ? [CampaignFight.Prologue]
                : (int[])[CampaignFight.Prologue, FirstStage]
            )
                player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = stage });
            var guide = player["role"]["beginner_guide"]!;
            guide["mandatory_guidance_id"] = lesson > LastForced ? 0 : lesson;
            guide["mandatory_guidance_step_id"] = 1;
            // With all other optional lessons finished, only the wanted one can come up. For a
            // mandatory lesson none stays open.
            var states = guide["optional_guidance_state_list"] = new JsonData();
            foreach (var other in Lessons.Where(other => other > LastForced))
                states[$"{other}"] =
                    other == lesson ? UnForceDataClass.Open : UnForceDataClass.Finished;
        });
        game.Await(() => game.Scene is GameScenes.Home or GameScenes.Fight, "the game");
    }

    private void LogOut()
    {
        game.Await(() => !SceneManagerEx.Instance.IsLoading, "the scene");
        LoginGame.Instance.LogoutGame(true);
        // The client's scene and the server's list of players are both awaited, as either may lag
        // behind the other.
        game.Await(
            () => game.Scene == "LoginScene" && game.Servers.Game.Find(Player.Id) == null,
            "the logout"
        );
    }

    private void StartAnew()
    {
        LogOut();
        game.Await(() => game.Scene is GameScenes.Home or GameScenes.Fight, "the game again");
    }

    private static void Read()
    {
        // Does nothing unless the main window is on top, so the mail never opens over another
        // window.
        if (UIManager.Instance.GetTopWndName() == "uimain")
            UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
    }

    private void Leave()
    {
        if (game.Scene != GameScenes.Home || SceneManagerEx.Instance.IsLoading)
            return;
        WayBack.Go(AssetFamilyName.SCENE_RESISLAND, null);
        game.Await(() => game.Scene == GameScenes.ResourceIslands, "the map");
    }

    /// <summary>His next taps are answered late.</summary>
    private void Obstruct()
    {
        // While this scope holds the lock, other threads that need it wait; they go on after the
        // fourth tap.
        using (game.Servers.Game.Turn.EnterScope())
            for (var taps = 0; taps < 4; taps++)
                pupil.Obey();
    }

    /// <summary>Does what he is told, with a trouble each few taps, a dozen in all.</summary>
    private void Follow(int lesson, Action trouble)
    {
        var (end, idle, troubled) = (Clock.Now + Patience, 0, 0);
        for (var turns = 1; !IsOver(lesson); turns++)
        {
            Assert.True(Clock.Now < end, "it doesn't end");
            // Turns count from 1, so trouble comes at turns 7, 14 and so on, the twelfth and last
            // at turn 84. After that the lesson must end undisturbed.
            if (turns % 7 == 0 && troubled < 12)
            {
                troubled++;
                trouble();
            }
            idle = pupil.IsTaught ? 0 : idle + 1;
            // On the 21st turn in a row without teaching he looks around for himself. In a fight
            // he just goes on obeying.
            if (idle > 20 && game.Scene != GameScenes.Fight)
            {
                pupil.LookAround();
                idle = 0;
            }
            // He reads what lies on top first.
            if (World.FindFirst<UIDialogueWindown>() is { } talk && !IsFree(talk.BgButton!))
                pupil.Escape();
            else
                pupil.Obey();
        }
    }

    /// <summary>
    /// An optional lesson is over when its state says finished. A mandatory one is over when the
    /// guide has moved on to another lesson, or stands at 0 with its end flag set; 0 without the
    /// flag doesn't count.
    /// </summary>
    private static bool IsOver(int lesson) =>
        lesson > LastForced
            ? Guide.guideDataUnforceCtrl.OptionalGuidanceidIdlist.Exists(each =>
                each.Guide_ID == lesson && each.State == UnForceDataClass.Finished
            )
            // At a login there is none for a moment.
            : Guide.GuideDataClass is var now
                && now.GuideType != lesson
                && (now.GuideType != 0 || now.GuideForceEnd);

    /// <summary>By what he sees and his back key; then the port answers him.</summary>
    private void GoHome()
    {
        for (var tries = 0; tries < 60; tries++)
        {
            // Fights and closed screens are played out first, and these turns don't use up tries.
            while (game.Scene == GameScenes.Fight || Guide.Screen.IsClosed)
                pupil.Obey();
            // One step for each try, from what lies on top downwards: a box, a dialogue, the map's
            // way back, the mail button, and the back key if none of them fits.
            if (WholeGame.Box is { } box)
                box.btnCancel!.Click();
            else if (World.FindFirst<UIDialogueWindown>() is { } talk)
                hand.Tap(talk.BgButton);
            else if (
                UIManager.Instance.CurrentWindowCount() == 1
                && World.FindFirst<UIResIslandMainWindow>()?.btnBack is { Answers: true } back
                && IsFree(back)
            )
                hand.Tap(back);
            else if (
                World.FindFirst<UIMainWindow>()?.btnMail is { Answers: true } mail
                && UIManager.Instance.GetTopWndName() == "uimain"
                && IsFree(mail)
            )
            {
                hand.Tap(mail);
                game.Run(1);
                // The mail window opened by a real tap is the proof that the port answers;
                // otherwise the next try begins.
                if (UIManager.Instance.GetTopWndName() == "uimail")
                    return;
            }
            else
                pupil.Escape();
            game.Run(1);
        }
        Assert.Fail("no way home");
    }

    /// <summary>
    /// Looks at what a tap on the button would really hit. It must be the button or something
    /// inside it; a window lying above, or no hit at all, gives false.
    /// </summary>
    private bool IsFree(Button button) =>
        World.Pointers.Hit(Hand.Of(button))?.Object is { } hit
        && (hit == button.Object || hit.GetInParents<Button>() == button);
}
