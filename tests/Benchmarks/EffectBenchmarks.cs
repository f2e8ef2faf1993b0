/*
 * Measures one frame of a crowded fight scene, from moving objects to finished drawing data. Setup
 * fills a world with muzzle effects, shells and numbers that all stay alive, so each measured
 * frame carries the same load. Time comes from a manual clock that only Frame advances, by a
 * sixtieth of a second, which makes the work independent of the machine's speed.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

/// <summary>
/// The most that a fight shows at once: 650 muzzle effects in mid-burst, 600 shells with their trails, and 200
/// numbers that rise and fade. A frame is stepped and turned into drawing data; nothing is drawn.
/// </summary>
[MemoryDiagnoser]
public class EffectBenchmarks
{
    private readonly ManualTime time = new();
    private readonly FrameData frame = new();
    private readonly List<SceneObject> shells = [];
    private readonly List<Label> numbers = [];
    private World world = null!;
    private int steps;

    [GlobalSetup]
    public void Build()
    {
        world = new World(time);
        var camera = new SceneObject("camera") { Position = new Vector3(0, 300, -1500) };
        camera.Add<Camera>().Far = 9000;
        for (var i = 0; i < 650; i++)
            AddMuzzle(Place(i, 650));
        for (var i = 0; i < 600; i++)
        {
            var shell = new SceneObject("shell") { Position = Place(i, 600) };
            // 0.35 seconds are 21 frames; the 20 frames run at the end of setup bring the trails
            // almost to full length.
            shell.Add<Trail>().Seconds = 0.35f;
            shells.Add(shell);
        }
        var canvas = new SceneObject("canvas").Add<Canvas>().Object;
        for (var i = 0; i < 200; i++)
        {
            var number = new SceneObject("number", canvas).Add<Label>();
            number.Text = $"-{i * 37 + 100}";
            // A grid of 20 columns and 10 rows: x runs from -500 to 450, y from -250 to 200.
            number.Object.LocalPosition = new Vector3(i % 20 * 50 - 500, i / 20 * 50 - 250, 0);
            numbers.Add(number);
        }
        for (var i = 0; i < 20; i++)
            Frame();
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public int Frame()
    {
        time.Seconds += 1 / 60d;
        steps++;
        // The direction flips each frame, so things keep moving but are back in place after two
        // frames and never drift out of view.
        var rise = new Vector3(0, steps % 2 == 0 ? 1 : -1, 0);
        foreach (var shell in shells)
            shell.Position += rise * 4;
        foreach (var number in numbers)
            number.Object.LocalPosition += rise;
        world.Step();
        world.Drawing.Draw(frame);
        world.EndFrame();
        return frame.Stream.Count;
    }

    /// <summary>
    /// Spreads things evenly in x and scatters them in z without random numbers, so each run sees
    /// the same scene. Number 3 of 600 lies at x = 9 - 900 = -891, y = 30 and z = 1731 % 1200 - 600
    /// = -69.
    /// </summary>
    private static Vector3 Place(int number, int of) =>
        new(number * 1800f / of - 900, number % 7 * 10, number * 577 % 1200 - 600);

    /// <summary>As much as a heavy gun shows, without an end.</summary>
    private static void AddMuzzle(Vector3 place)
    {
        var muzzle = new SceneObject("muzzle") { Position = place };
        foreach (
            var (shape, count) in new[]
            {
                (EffectShape.Flash, 2),
                (EffectShape.Glow, 1),
                (EffectShape.Puff, 9),
                (EffectShape.Puff, 13),
            }
        )
        {
            // Each muzzle has four systems with 2 + 1 + 9 + 13 = 25 particles, which makes 16,250
            // for all 650. The huge life keeps them from dying while the benchmark runs.
            var system = new SceneObject("part", muzzle).Add<ParticleSystem>();
            (system.Shape, system.Burst, system.Life) = (shape, count, 1e9f);
            (system.Speed, system.Drag) = (new Spread(20, 100), 3);
        }
    }
}
