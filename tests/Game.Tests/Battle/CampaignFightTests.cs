/*
 * Plays stages of the campaign and checks who wins, which ships sink and what the screen shows
 * meanwhile. Some tests hand a whole fight to StageFight.Play, which calls back for the length of
 * each frame and returns the Fight with its result and its losses. The others use
 * StageFight.Enter, which leaves the fight running, and drive it themselves with game.Core.Step or
 * game.Run. These find windows and managers through World.Current, so they can look only after
 * entering, and they end with FightRoad.LeadHome and a change to MainScene.
 */
using System.Diagnostics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Plays campaign fights in their scene, without a window or a server.</summary>
public sealed class CampaignFightTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no test goes on with the game of another.
    /// </summary>
    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public CampaignFightTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// For balancing: `dotnet test tests/Game.Tests --filter First_island --logger "console;verbosity=detailed"`
    /// prints who wins each stage, when, and with what losses.
    /// </summary>
    [Fact]
    public void First_island_can_be_won()
    {
        // In ascending order, because the assertion at the end compares this list with the sorted
        // wins.
        int[] stages = [10101, 10102, 10103, 10104, 10105, 10106];
        var won = new HashSet<int>();
        foreach (var stage in stages)
            for (var scene = 1; scene <= 4; scene++)
            {
                // Runs in real time and includes the loading of the scene. A fight of 300 s that
                // took 2 s is printed as 150 times as fast.
                var watch = Stopwatch.StartNew();
                // The stages 10101 to 10103 get no fleet of their own choice; from 10104 on Grown
                // adds a cruiser. The long frames of 0.3 s save time, and
                // Frame_rate_speed_and_pauses_change_nothing checks that such a length doesn't
                // alter who sinks.
                var fight = StageFight.Play(
                    game,
                    stage,
                    scene,
                    () => 0.3,
                    stage < 10104 ? null : Grown
                );
                output.WriteLine(
                    $"{stage}: {(fight.HasWon ? "won" : "lost")} after {fight.Seconds:F0} s, "
                        + $"{fight.Sunk.Count(sunk => !sunk.IsEnemy)} own and {fight.Sunk.Count(sunk => sunk.IsEnemy)} enemy ships "
                        + $"sunk; played {fight.Seconds / watch.Elapsed.TotalSeconds:F0} times as fast"
                );
                // One win in the four scenes is enough for a stage, and the set keeps it once
                // however often it is won.
                if (fight.HasWon)
                    won.Add(stage);
            }
        // A HashSet promises no order, so the wins are sorted before they are compared. A stage
        // that was lost four times is missing here and fails the test.
        Assert.Equal(stages, won.Order());
    }

    [Fact]
    public void Ships_that_flee_can_be_headed_off()
    {
        // The query is lazy: the fights are played only when the assertion below goes through
        // them, and one victory satisfies it.
        var fights = Enumerable
            .Range(1, 3)
            .Select(scene =>
                StageFight.Play(
                    game,
                    10205,
                    scene,
                    () => 0.3,
                    ships => Fleet(ships, 3011, 4011, 3011),
                    HeadOff
                )
            );
        Assert.Contains(fights, fight => fight.HasWon);

        static void HeadOff(Fight fight)
        {
            // The enemy with the smallest Z is the one to stop. MinBy gives null for an empty list
            // of ships, as when no enemy is left, and then there is nobody to aim at.
            var first = fight.DataSources.GetShips(true).MinBy(ship => ship.Position.Z);
            if (first == null || fight.Context.currentFrame % 100 != 50)
                return;
            // Orders are renewed at frames 50, 150, 250 and so on, so that the fleet turns to
            // another ship when the foremost one changes.
            foreach (var ship in fight.DataSources.GetShips(false))
                ship.SelectControl?.SetAttackTarget(first);
        }
    }

    [Fact]
    public void Frame_rate_speed_and_pauses_change_nothing()
    {
        // The ships sunk in scene 5 at about 30 frames a second are the measure for the other
        // runs.
        var usual = StageFight.Play(game, CampaignFight.Prologue, 5, () => 0.033).Sunk;
        // Two empty lists would be equal as well, and the comparisons below would prove nothing.
        Assert.NotEmpty(usual);
        // Short frames of 7 ms and long ones of 300 ms must give the same losses in the same
        // order.
        Assert.Equal(usual, StageFight.Play(game, CampaignFight.Prologue, 5, () => 0.007).Sunk);
        Assert.Equal(usual, StageFight.Play(game, CampaignFight.Prologue, 5, () => 0.3).Sunk);
        // Counts the calls for a frame's length, which serve as the clock for the player's clicks
        // below.
        var frame = 0;
        var hurried = StageFight.Play(
            game,
            CampaignFight.Prologue,
            5,
            () =>
            {
                var manager = World.Current.FindFirst<FightReplayManager>()!;
                // Speeds the fight up once, at the 20th frame, and leaves it so.
                if (++frame == 20)
                    manager.OnAccelerate();
                // Stops at frames 50, 100, 150 and goes on at 60, 110, 160, so each pause lasts
                // ten frames. The call at frame 10 comes before the first stop.
                if (frame % 50 == 0)
                    manager.StopFight();
                if (frame % 50 == 10)
                    manager.ContinueFight();
                return 0.05;
            }
        );
        Assert.Equal(usual, hurried.Sunk);
        // The counter-check: another scene number must give other losses, or the fight would be
        // equal whatever happened.
        Assert.NotEqual(usual, StageFight.Play(game, CampaignFight.Prologue, 6, () => 0.033).Sunk);
    }

    [Fact]
    public void Missions_count_the_ships_that_join_for_them()
    {
        var local = new LocalFight(10106) { Left = () => { } };
        var fight = StageFight.Enter(game, local, 1);
        // Sinks each wave at once until a ship of the second one appears. The limit of 1000
        // frames, 33 s, lets the test fail at the assertion below instead of running for ever.
        for (
            var frame = 0;
            frame < 1000 && !fight.DataSources.GetShips(true).Exists(IsLate);
            frame++
        )
        {
            // The loop ends as soon as a late ship is seen, so the late ones are not sunk here and
            // the mission still stands at 0.
            foreach (var ship in fight.DataSources.GetShips(true))
                ship.ShipData.Hp = 0;
            // Talks can pause the fight, and nobody is there to click them away, so they are
            // closed every 50 frames. Otherwise the next wave might not come.
            if (frame % 50 == 0 && fight.IsPaused)
                World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
            game.Core.Step(0.033);
        }
        var foes = fight.DataSources.GetShips(true);
        Assert.Contains(foes, IsLate);
        // Inactive items are searched too, since the list of missions need not be on show. With
        // five enemies one text must end in " 0/5".
        var missions = World
            .Current.FindAll<FightConditionItem>(inactive: true)
            .Select(item => item.TextDecp!.Text);
        Assert.Contains(missions, text => text.EndsWith($" 0/{foes.Count}"));
        FightRoad.LeadHome();
        game.Enter("MainScene");

        static bool IsLate(ShipBase ship) => ship.CarbonStage == 2;
    }

    /// <summary>The victory comes while people talk, and the campaign has a last word of its own.</summary>
    [Fact]
    public void Nothing_lies_over_the_last_words()
    {
        var local = new LocalFight(10103) { Left = () => { } };
        var fight = StageFight.Enter(game, local, 1);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        // Lets the fight get going first, in at most 500 steps of 0.02 s, which is 10 s.
        for (var frame = 0; frame < 500 && fight.Context.currentTime < 1000; frame++)
            game.Core.Step(0.02);
        var manager = World.Current.FindFirst<FightReplayManager>()!;
        // The order matters: the talk is open when the victory arrives, so the result has to wait
        // behind it.
        manager.ShowEventDialogue(101032, 0, 1);
        manager.FightFinish(JsonData.Parse("""{"result":{"winner_cid":1}}"""));
        game.Run(1);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        game.Run(0.5);
        // The window found now is the campaign's last word, since the talk before it was just
        // closed. DownParent must stay hidden as long as it is open.
        Assert.NotNull(World.Current.FindFirst<UIDialogueWindown>());
        Assert.False(manager.DownParent!.IsActive);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    [Fact]
    public void A_chosen_ship_and_her_target_lie_under_no_panel()
    {
        var fight = StageFight.Enter(game, new LocalFight(10104) { Left = () => { } }, 1);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        var ship = fight.DataSources.GetShips(false)[0];
        var foe = fight.DataSources.GetShips(true).MinBy(each => each.GetDistance(ship))!;
        World.Current.FindFirst<ShipSelectManager>()!.SelectSingleShip(ship);
        ship.SelectControl!.SetAttackTarget(foe);
        // Counts the seconds in which both ships were checked, so that the test can't pass merely
        // because they never came near each other.
        var together = 0;
        for (var seconds = 0; seconds < 60 && !ship.IsSink && !foe.IsSink; seconds++)
        {
            game.Run(1);
            // Either ship may have sunk during the second just played, and a sunken ship need not
            // be in view.
            if (ship.IsSink || foe.IsSink)
                break;
            // The view comes from the enemy at first.
            if (fight.Context.currentTime < 5000)
                continue;
            AssertSeen(ship);
            // From further away, the picture shows only the way to her.
            if (ship.GetDistance(foe) > 1200)
                continue;
            AssertSeen(foe);
            together++;
        }
        Assert.True(together > 3, $"{together} s, {ship.GetDistance(foe)} away");
        FightRoad.LeadHome();
        game.Enter("MainScene");

        void AssertSeen(ShipBase shown)
        {
            // The ship must be within the picture's width and the first 88 % of its height, up to
            // 633.6 of 720 for instance, and a pointer there must hit no part of the interface.
            var at = Camera.Main!.WorldToScreen(shown.Position);
            var screen = game.World.Drawing.ScreenSize;
            Assert.InRange(at.X, 0, screen.X);
            Assert.InRange(at.Y, 0, screen.Y * 0.88f);
            Assert.Null(game.World.Pointers.Hit(new(at.X, at.Y)));
        }
    }

    [Fact]
    public void A_defeat_says_what_it_came_from()
    {
        var local = new LocalFight(10103) { Left = () => { } };
        StageFight.Enter(game, local, 1);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        game.Run(1);
        var manager = World.Current.FindFirst<FightReplayManager>()!;

        // The fight goes on behind the question whether to give up.
        manager.OnExitFight();
        var time = manager.GetFightTime();
        game.Run(2.1);
        // The time counts down. After 2.1 s it must be at least 2 lower, so 170 becomes 168 or
        // less; a fight stopped by the question would stay at 170.
        Assert.InRange(manager.GetFightTime(), 0, time - 2);

        // The back key takes it away, and doesn't put another one over it.
        new UIShowQuiteGameMessage().SetAndroidPopAction(UIManager.Instance);
        game.Run(0.1);
        Assert.Null(World.Current.FindFirst<UIMessageBoxWindow>());

        // Once the fight is over there is nothing to ask.
        manager.OnExitFight();
        // The question is open again when the defeat arrives, so it has to vanish by itself before
        // the result is shown.
        manager.FightFinish(JsonData.Parse("""{"result":{"winner_cid":2}}"""));
        game.Run(4);
        Assert.Null(World.Current.FindFirst<UIMessageBoxWindow>());
        Assert.Equal(
            Localization.Instance.GetString(Language.LOST_CONVOY),
            World.Current.FindFirst<UICompleteWindow>()!.Reason!.Text
        );
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    [Fact]
    public void The_back_key_closes_the_large_map()
    {
        StageFight.Enter(game, new LocalFight(10104) { Left = () => { } }, 1);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        var map = World.Current.FindFirst<MiniMapManager>()!;
        // The button can be clicked only once the small map is on show, with all that it lies in.
        game.Core.StepUntil(() => map.MiniMapObj!.IsActiveInTree);
        game.Click(map.MiniMapBtn);
        Assert.True(map.WorldMapObj!.IsActive);
        var asked = new UIShowQuiteGameMessage();
        // The same object is asked twice: the first call uses up the key for closing the map, and
        // only the second may open the message box.
        asked.SetAndroidPopAction(UIManager.Instance);
        Assert.False(map.WorldMapObj.IsActive);
        Assert.True(map.MiniMapObj!.IsActive);
        Assert.Null(World.Current.FindFirst<UIMessageBoxWindow>());

        // With nothing left to close it asks.
        asked.SetAndroidPopAction(UIManager.Instance);
        Assert.NotNull(World.Current.FindFirst<UIMessageBoxWindow>());
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    /// <summary>He skips the words about a place before the view has left for it.</summary>
    [Fact]
    public void Who_skips_a_talk_at_once_still_sees_his_fleet()
    {
        var local = new LocalFight(10103) { Left = () => { } };
        var fight = StageFight.Enter(game, local, 1);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        for (var frame = 0; frame < 500 && fight.Context.currentTime < 1000; frame++)
            game.Core.Step(0.02);
        var manager = World.Current.FindFirst<FightReplayManager>()!;
        manager.ShowEventDialogue(
            101032,
            FightMap.Instance.GetCellByPosition(new(500, 0, 9000)),
            1
        );
        // Only 0.4 s, so that the talk is skipped before the view has gone to the distant cell.
        game.Run(0.4);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        // Gives a journey of the view time to end, so that the check sees where it comes to rest.
        game.Run(5);
        var seen = Camera.Main!.WorldToScreen(fight.DataSources.GetShips(false)[0].Position);
        Assert.InRange(seen.X, 0, Camera.Main.TargetSize.X);
        Assert.InRange(seen.Y, 0, Camera.Main.TargetSize.Y);
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    /// <summary>A new player's fleet with a second cruiser, which his first victories pay for.</summary>
    private static List<JsonData> Grown(FightShips ships) => Fleet(ships, 3011);

    /// <summary>A new player's fleet and more ships, given by their types.</summary>
    private static List<JsonData> Fleet(FightShips ships, params int[] more)
    {
        var fleet = LocalFight.NewFleet(ships);
        foreach (var id in more)
        {
            var type = ConfigManager.GetInstance().Ship().GetItem(id)!;
            var added = ships.Make(type.Id, FightOutfit.OfType(type))!;
            // Set before the ship is added: in a fleet of two the next ship takes place 3, the one
            // after it 4.
            added["position"] = fleet.Count + 1;
            fleet.Add(added);
        }
        return fleet;
    }
}
