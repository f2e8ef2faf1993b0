using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

public sealed class GunneryTests : RangeTests
{
    [Fact]
    public void Salvos_keep_their_rhythm()
    {
        var (ship, gun) = Gunboat(json =>
        {
            json["shooting_number"] = 3;
            json["gap"] = 2;
        });
        Hulk(ShipType.BattleShip, true, new Vector3(900, 0, 0));
        var shots = new List<int>();
        var seen = new HashSet<CommandBase>();
        while (Range.Context.currentTime < 3000)
        {
            Range.Fight.Step();
            foreach (var shell in ship.ShipTeam.ShellCommand.CommandList)
                if (seen.Add(shell))
                    shots.Add(Range.Context.currentTime - gun.LastAttackTime);
        }
        Assert.Equal([60, 120, 180, 60, 120, 180], shots);
    }

    /// <summary>Her hull is thin, and a shell covers 40 units in a step: it must look at all of its way.</summary>
    [Fact]
    public void Every_shell_aimed_at_a_destroyer_meets_her()
    {
        var foe = Hulk(ShipType.Chaser, true, Vector3.Zero);
        var data = new ArtilleryData
        {
            Atk = 1,
            Hits = 1e9f,
            CriticalStrike = 1_000_000,
        };
        data.Speed = 1300;
        var launcher = Hulk(ShipType.Chaser, false, new Vector3(0, 0, -5000));
        for (var distance = 400; distance < 1800; distance += 23)
        {
            var before = foe.ShipData.Hp;
            launcher.ShipTeam.AddShellCommand(
                new Missile(
                    launcher,
                    new(distance, 0, 3),
                    default,
                    true,
                    data,
                    Range.Context,
                    0,
                    -1
                )
            );
            Range.Play(3);
            Assert.True(foe.ShipData.Hp == before - 1, $"from {distance}");
        }
    }

    [Fact]
    public void A_gun_can_be_told_to_fire_in_the_first_seconds()
    {
        var (_, gun) = Gunboat(json => json["gap"] = 60);
        Hulk(ShipType.BattleShip, true, new Vector3(900, 0, 0));
        Range.Play(2);
        var first = gun.LastAttackTime;
        gun.AttackImmediately(Range.Context);
        Range.Play(1);
        Assert.InRange(gun.LastAttackTime, first + 1, 3000);
    }

    [Fact]
    public void Damage_to_the_radar_takes_range_only_while_it_lasts()
    {
        var data = new ArtilleryData();
        data.Init(JsonData.Parse("""{"range":1000,"power":101}"""), 0, 0, 0, 0);
        data.SetAttackRangeDamage(-30, 2);
        Assert.Equal(700, data.AttackRange);
        data.AddBuffData(JsonData.Parse("""{"range":100,"power":10}"""));
        data.AddRadarData(100);
        data.SetAttackRangeDamage(0, 0);
        Assert.Equal(1200, data.AttackRange);
        Assert.Equal(112, data.Atk);
    }

    [Theory]
    [InlineData(4, new[] { 15f, 5, -5, -15 })]
    [InlineData(1, new[] { 0f })]
    public void A_fan_spreads_evenly_around_the_target(int count, float[] expected)
    {
        var headings = Enumerable
            .Range(0, count)
            .Select(i => TorpedoSpread.Fan(default, Vector3.UnitZ * 900, new(0, 0, 950), i, count))
            .Select(run => Course.Heading(run.Aim - run.Start));
        Assert.Equal(expected, headings.Select(angle => MathF.Round(angle, 2)));
    }

    [Fact]
    public void A_row_lies_side_by_side()
    {
        var places = Enumerable
            .Range(0, 5)
            .Select(i => TorpedoSpread.Row(default, Vector3.UnitZ * 900, i))
            .Select(run => (-run.Start.X, -run.Aim.X));
        Assert.Equal([(0, 0), (-25, -25), (25, 25), (-50, -50), (50, 50)], places);
    }

    [Fact]
    public void Guns_leave_a_wreck_at_once()
    {
        var (_, gun) = Gunboat();
        var near = Hulk(ShipType.Chaser, true, new Vector3(600, 0, 0));
        var far = Hulk(ShipType.BattleShip, true, new Vector3(900, 0, 0));
        Range.Play(0.1f);
        Assert.Same(near, gun.AttackTransform);
        near.ShipData.Hp = 0;
        Range.Play(0.1f);
        Assert.Same(far, gun.AttackTransform);
    }

    /// <summary>Two fleets fight: without a window, and before eyes that see 20 or 144 pictures a second.</summary>
    [Fact]
    public void A_fight_is_the_same_whoever_watches()
    {
        var expected = Play(null);
        Assert.Contains(expected, line => line.EndsWith(" 0"));
        Assert.Equal(expected, Play(20));
        Assert.Equal(expected, Play(144));
        Assert.NotEqual(expected, Play(null, seed: 8));
    }

    private List<string> Play(int? rate, int seed = 7)
    {
        const int seconds = 90;
        Restart(seed, watched: rate != null);
        var ships = new List<ShipBase>();
        for (var i = 0; i < 8; i++)
            ships.Add(
                Range.Add(
                    FightRange.Type(i / 2 + 1, 6),
                    i % 2 == 1,
                    new Vector3(i % 2 * 1300, 0, i * 180),
                    0
                )
            );
        var hits = new List<string>();
        var left = ships.Select(ship => ship.ShipData.Hp).ToArray();
        Range.Fight.Stepped.Add(context =>
        {
            for (var i = 0; i < left.Length; i++)
                if (left[i] != ships[i].ShipData.Hp)
                    hits.Add($"{context.currentFrame}: {i} {left[i] = ships[i].ShipData.Hp}");
        });
        if (rate == null)
            Range.Play(seconds);
        else
        {
            var steps = new SceneObject("Steps").Add<Steps>();
            steps.Fight = Range.Fight;
            while (Range.Context.currentFrame < seconds * 50)
                Game.Core.Step(1.0 / rate.Value);
            steps.Object.DestroyNow();
            hits.RemoveAll(hit => int.Parse(hit.Split(':')[0]) > seconds * 50);
        }
        return hits;
    }

    private sealed class Steps : Component
    {
        public Fight? Fight { get; set; }

        protected override void OnPhysicsStep() => Fight!.Step();
    }
}
