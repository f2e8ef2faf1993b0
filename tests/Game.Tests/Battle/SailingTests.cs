using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Watches whole fleets sail, without a window.</summary>
public sealed class SailingTests : IDisposable
{
    private const float MapSize = 160 * 45;
    private const int StepsAMinute = 60 * 50;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public SailingTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Fleets_meet_without_touching_each_other_or_the_land()
    {
        var watch = new Watch();
        for (var sea = 0; sea < 16; sea++)
        {
            var battle = Prepare(sea);
            var ships = AllShips(battle);
            watch.Begin(ships);
            for (var step = 0; step < 3 * StepsAMinute; step++)
            {
                battle.Fight.Step();
                watch.Note(ships);
            }
            output.WriteLine($"sea {sea}: {watch.Describe()}");
            Clear(battle);
        }
        output.WriteLine(watch.Describe());
        Assert.Equal(0, watch.Touches);
        Assert.Equal(0, watch.Aground);
        Assert.True(watch.TurnsAMinute < 300, $"ships turn {watch.TurnsAMinute:F0}° a minute");
    }

    /// <summary>Nobody has fired yet, so all of them keep to the pace of their fleet.</summary>
    [Fact]
    public void Turbines_of_all_ships_bring_their_fleet_to_the_enemy_sooner()
    {
        Assert.InRange(Sail([50144], [50144]), Sail([], []) + 100, float.PositiveInfinity);
        Assert.Equal(Sail([], []), Sail([50144], []), 30f);

        float Sail(params int[][] turbines)
        {
            var battle = new FleetFight(1);
            battle.CutSea();
            var left = new Queue<int[]>(turbines);
            battle.Outfit = _ => new FightOutfit
            {
                Equipment = left.TryDequeue(out var own) ? own : [],
            };
            var (south, north) = (new Vector3(3600, 0, 500), new Vector3(3600, 0, 6500));
            battle.AddFleet(false, south, north, 3011, 3011);
            battle.AddFleet(true, north, south, 2011);
            var ship = battle.Fight.DataSources.GetShips(false)[0];
            var start = ship.Position;
            for (var step = 0; step < StepsAMinute / 3; step++)
                battle.Fight.Step();
            var way = Vector3.Distance(start, ship.Position);
            Clear(battle);
            return way;
        }
    }

    [Theory]
    [InlineData(9, 4011)]
    [InlineData(9, 2011)]
    [InlineData(15, 4011, 4011, 3011, 3011, 2011, 2011, 4011, 3011, 4011)]
    public void Ships_come_about_when_their_goal_lies_behind_them(int most, params int[] kinds)
    {
        var battle = new FleetFight(1);
        battle.CutSea();
        var (south, north) = (new Vector3(3600, 0, 2500), new Vector3(3600, 0, 6900));
        battle.AddFleet(false, south, north, kinds);
        battle.AddFleet(true, north, south, 4011);
        for (var step = 0; step < StepsAMinute / 5; step++)
            battle.Fight.Step();
        var late = battle.Fight.DataSources.GetShips(false).ToList();
        foreach (var ship in late)
            ship.SelectControl!.SetMoveObject(south with { Z = 500 });
        var steps = 0;
        for (; late.Count > 0 && steps < StepsAMinute; steps++)
        {
            battle.Fight.Step();
            late.RemoveAll(ship => ship.SceneObject!.Forward.Z < -0.8f);
        }
        Clear(battle);
        Assert.InRange(steps / 50f, 2, most);
    }

    private static FleetFight Prepare(int sea)
    {
        var random = new Random(sea);
        var battle = new FleetFight(sea + 1);
        if (sea % 2 == 1)
            battle.Outfit = _ => new FightOutfit();
        for (var island = 0; island < 3 + sea % 4; island++)
            battle.AddIsland(
                random.Next(3),
                new Vector3(900 + random.Next(5400), 0, 2400 + random.Next(2400)),
                random.Next(4) * 90
            );
        battle.CutSea();
        int[] kinds = [4011, 4041, 3011, 3051, 2011, 2051, 1011, 4011, 3011];
        random.Shuffle(kinds);
        var (south, north) = (
            new Vector3(2000 + random.Next(3200), 0, 1100),
            new Vector3(2000 + random.Next(3200), 0, 6100)
        );
        battle.AddFleet(false, south, north, kinds);
        random.Shuffle(kinds);
        battle.AddFleet(true, north, south, kinds);
        return battle;
    }

    private static List<ShipBase> AllShips(FleetFight battle) =>
        [.. battle.Fight.DataSources.GetShips(false), .. battle.Fight.DataSources.GetShips(true)];

    private void Clear(FleetFight battle)
    {
        battle.Fight.End();
        foreach (var root in game.World.Scenes.Active.Roots.ToList())
            if (root.Name.Contains("ShipTeam") || root.GetInChildren<Coast>() != null)
                root.DestroyNow();
        game.Core.Step();
    }

    /// <summary>Counts what no ship should do.</summary>
    private sealed class Watch
    {
        private readonly Dictionary<ShipBase, float> yaws = [];
        private double turned;
        private long steps;

        public int Touches { get; private set; }

        public int Aground { get; private set; }

        public float Nearest { get; private set; } = float.PositiveInfinity;

        public double TurnsAMinute => turned / Math.Max(1, steps) * StepsAMinute;

        public void Begin(List<ShipBase> ships)
        {
            yaws.Clear();
            foreach (var ship in ships)
                yaws[ship] = Yaw(ship);
        }

        public void Note(List<ShipBase> ships)
        {
            // Wrecks give way to nobody.
            ships.RemoveAll(ship => ship.IsSink);
            foreach (var ship in ships)
            {
                var yaw = Yaw(ship);
                turned += Math.Abs(Math.IEEERemainder(yaw - yaws[ship], 360));
                yaws[ship] = yaw;
                steps++;
                var place = ship.Position;
                if (
                    place.X is < 0 or > MapSize
                    || place.Z is < 0 or > MapSize
                    || Coast.IsLand(place)
                )
                    Aground++;
            }
            for (var i = 0; i < ships.Count; i++)
            for (var j = i + 1; j < ships.Count; j++)
                if (Vector3.Distance(ships[i].Position, ships[j].Position) < 300)
                {
                    var gap = Gap(ships[i], ships[j]);
                    Nearest = Math.Min(Nearest, gap);
                    if (gap <= 0)
                        Touches++;
                }
        }

        public string Describe() =>
            $"{Touches} touches, {Aground} aground, nearest {Nearest:F0}, {TurnsAMinute:F0}° a minute";

        private static float Yaw(ShipBase ship)
        {
            var bow = ship.SceneObject!.Forward;
            return MathF.Atan2(bow.X, bow.Z) * 180 / MathF.PI;
        }

        /// <summary>World units between two hulls, each a line with half a beam around it.</summary>
        private static float Gap(ShipBase a, ShipBase b)
        {
            var nearest = float.PositiveInfinity;
            for (var i = -4; i <= 4; i++)
            for (var j = -4; j <= 4; j++)
            {
                var from = a.Position + a.SceneObject!.Forward * (a.EffectRadius * i / 4);
                var to = b.Position + b.SceneObject!.Forward * (b.EffectRadius * j / 4);
                nearest = Math.Min(nearest, Vector3.Distance(from, to));
            }
            return nearest - (a.EffectX + b.EffectX);
        }
    }
}
