using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Plays campaign fights in their scene, without a window or a server.</summary>
public sealed class CampaignFightTests : IDisposable
{
    private const int SecondsAtMost = 600;
    private const int FramesAtMost = 100_000;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public CampaignFightTests(ITestOutputHelper output)
    {
        this.output = output;
        ConstLoader.ConstInit();
        ConfigManagerBase.Instance.LoadAllConfigJson();
    }

    public void Dispose()
    {
        FightRoad.Judge = null;
        Clock.Scale = 1;
        game.Dispose();
    }

    /// <summary>
    /// For balancing: `dotnet test tests/Game.Tests --filter First_island --logger "console;verbosity=detailed"`
    /// prints who wins each stage, when, and with what losses.
    /// </summary>
    [Fact]
    public void First_island_can_be_won()
    {
        int[] stages = [10101, 10102, 10103, 10104, 10105, 10106];
        var won = new HashSet<int>();
        foreach (var stage in stages)
            for (var scene = 1; scene <= 4; scene++)
            {
                var watch = Stopwatch.StartNew();
                var fight = Play(stage, scene, () => 0.3, stage < 10104 ? null : Grown);
                output.WriteLine(
                    $"{stage}: {(fight.HasWon ? "won" : "lost")} after {fight.Seconds:F0} s, "
                        + $"{fight.Sunk.Count(sunk => !sunk.IsEnemy)} own and {fight.Sunk.Count(sunk => sunk.IsEnemy)} enemy ships "
                        + $"sunk; played {fight.Seconds / watch.Elapsed.TotalSeconds:F0} times as fast"
                );
                if (fight.HasWon)
                    won.Add(stage);
            }
        Assert.Equal(stages, won.Order());
    }

    [Fact]
    public void Ships_that_flee_can_be_headed_off()
    {
        var fights = Enumerable
            .Range(1, 3)
            .Select(scene =>
                Play(10205, scene, () => 0.3, ships => Fleet(ships, 3011, 4011, 3011), HeadOff)
            );
        Assert.Contains(fights, fight => fight.HasWon);

        static void HeadOff(Fight fight)
        {
            var first = fight.DataSources.GetShips(true).MinBy(ship => ship.Position.Z);
            if (first == null || fight.Context.currentFrame % 100 != 50)
                return;
            foreach (var ship in fight.DataSources.GetShips(false))
                ship.SelectControl?.SetAttackTarget(first);
        }
    }

    [Fact]
    public void Frame_rate_speed_and_pauses_change_nothing()
    {
        var usual = Play(CampaignFight.Prologue, 5, () => 0.033).Sunk;
        Assert.NotEmpty(usual);
        Assert.Equal(usual, Play(CampaignFight.Prologue, 5, () => 0.007).Sunk);
        Assert.Equal(usual, Play(CampaignFight.Prologue, 5, () => 0.3).Sunk);
        var frame = 0;
        var hurried = Play(
            CampaignFight.Prologue,
            5,
            () =>
            {
                var manager = World.Current.FindFirst<FightReplayManager>()!;
                if (++frame == 20)
                    manager.OnAccelerate();
                if (frame % 50 == 0)
                    manager.StopFight();
                if (frame % 50 == 10)
                    manager.ContinueFight();
                return 0.05;
            }
        );
        Assert.Equal(usual, hurried.Sunk);
        Assert.NotEqual(usual, Play(CampaignFight.Prologue, 6, () => 0.033).Sunk);
    }

    [Fact]
    public void Missions_count_the_ships_that_join_for_them()
    {
        var local = new LocalFight(10106) { Left = () => { } };
        var fight = Enter(local, 1);
        for (
            var frame = 0;
            frame < 1000 && !fight.DataSources.GetShips(true).Exists(IsLate);
            frame++
        )
        {
            foreach (var ship in fight.DataSources.GetShips(true))
                ship.ShipData.Hp = 0;
            if (frame % 50 == 0 && fight.IsPaused)
                World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
            game.Core.Step(0.033);
        }
        var foes = fight.DataSources.GetShips(true);
        Assert.Contains(foes, IsLate);
        var missions = World
            .Current.FindAll<FightConditionItem>(inactive: true)
            .Select(item => item.TextDecp!.Text);
        Assert.Contains(missions, text => text.EndsWith($" 0/{foes.Count}"));
        FightRoad.LeadHome();
        game.Enter("MainScene");

        static bool IsLate(ShipBase ship) => ship.CarbonStage == 2;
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
            added["position"] = fleet.Count + 1;
            fleet.Add(added);
        }
        return fleet;
    }

    /// <summary>Loads the fight until its first words are said.</summary>
    private Fight Enter(LocalFight local, int sceneId)
    {
        local.Enter(sceneId);
        // Its files come from other threads.
        var watch = Stopwatch.StartNew();
        while (World.Current.FindFirst<UIDialogueWindown>() == null)
        {
            Assert.True(watch.Elapsed.TotalSeconds < 60, "the fight doesn't begin");
            game.Core.Step();
            Thread.Sleep(1);
        }
        return Fight.Current!;
    }

    private Outcome Play(
        int stage,
        int sceneId,
        Func<double> nextFrame,
        Func<FightShips, List<JsonData>>? fleet = null,
        Action<Fight>? command = null
    )
    {
        var left = false;
        var local = new LocalFight(stage, fleet) { Left = () => left = true };
        var fight = Enter(local, sceneId);
        var outcome = new Outcome();
        var ships = new List<(int Uid, bool IsEnemy)>();
        var isOver = false;
        fight.Stepped.Add(context =>
        {
            if (isOver)
                return;
            command?.Invoke(fight);
            // What still happens until the fight stands still depends on frames.
            isOver = local.HasWon != null;
            foreach (var isEnemy in new[] { false, true })
            foreach (
                var id in fight
                    .DataSources.GetSinkShips(isEnemy)
                    .Skip(ships.Count(ship => ship.IsEnemy == isEnemy))
                    .ToArray()
            )
            {
                ships.Add((id, isEnemy));
                outcome.Sunk.Add((context.currentFrame, id, isEnemy));
            }
        });
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        for (
            var frames = 0;
            local.HasWon == null && fight.Context.currentTime < SecondsAtMost * 1000;
            frames++
        )
        {
            Assert.True(frames < FramesAtMost, $"stage {stage} stands still");
            // Later stages may begin with a talk, too.
            if (fight.IsPaused && frames % 50 == 49)
                World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
            game.Core.Step(nextFrame());
        }
        outcome.Seconds = fight.Context.currentTime / 1000f;
        outcome.HasWon = local.HasWon == true;
        FightRoad.LeadHome();
        Assert.True(left);
        game.Enter("MainScene");
        return outcome;
    }

    private sealed class Outcome
    {
        public List<(int Step, int Ship, bool IsEnemy)> Sunk { get; } = [];

        public float Seconds { get; set; }

        public bool HasWon { get; set; }
    }
}
