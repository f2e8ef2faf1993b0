/*
 * Measures a frame of a world with 10,000 objects, either stepping alone or with drawing data for
 * 1,000 meshes. Each benchmark has its own setup, which calls the same builder with another number
 * of visible parts. A manual clock moves a sixtieth of a second per frame, and the builder runs
 * one frame itself so that first-frame work is not measured.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>A frame without a window: 10,000 objects, of which 2,000 step and 500 of those move.</summary>
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private readonly ManualTime time = new();
    private readonly FrameData frame = new();
    private World world = null!;

    /// <summary>Ships of a hundred parts each; a moving part lies anywhere in its ship.</summary>
    [GlobalSetup(Target = nameof(Step))]
    public void Build() => Build(visible: 0);

    [GlobalSetup(Target = nameof(StepAndDraw))]
    public void BuildVisible() => Build(visible: 1000);

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public void Step()
    {
        time.Seconds += 1 / 60d;
        world.Step();
        // Ends the frame even though nothing was drawn, as StepAndDraw does, so that the two
        // differ only in drawing.
        world.EndFrame();
    }

    /// <summary>The same with 1,000 meshes before the camera.</summary>
    [Benchmark]
    public void StepAndDraw()
    {
        time.Seconds += 1 / 60d;
        world.Step();
        world.Drawing.Draw(frame);
        world.EndFrame();
    }

    private void Build(int visible)
    {
        world = new World(time);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Object.Position = new Vector3(0, 0, -500);
        camera.Far = 5000;
        var material = new Material("Paint", "lit");
        for (var ship = 0; ship < 100; ship++)
        {
            var root = new SceneObject("Ship")
            {
                Position = new Vector3(ship % 10 * 20 - 100, ship / 10 * 20 - 100, 0),
            };
            // With its root each ship has 100 objects. Parts 1 to 5 move and 6 to 20 only count,
            // which gives 500 and 1,500 over all ships.
            for (var i = 1; i < 100; i++)
            {
                var part = new SceneObject("Part", root);
                if (i <= 5)
                    part.Add<Moving>();
                else if (i <= 20)
                    part.Add<Counting>();
                // For 1000 visible the limit is 10, met by parts 1 to 9 and by 99, whose remainder
                // is 0: ten per ship, five of them moving. For 0 it is never met.
                if (i % 99 < visible / 100)
                {
                    var renderer = part.Add<MeshRenderer>();
                    renderer.Mesh = Placeholder.Mesh;
                    renderer.SharedMaterials = [material];
                }
            }
        }
        Step();
    }

    private sealed class Counting : Component
    {
        private int count;

        protected override void OnFrame() => count++;
    }

    private sealed class Moving : Component
    {
        /// <summary>
        /// The position follows the clock, so it changes each frame and the part's placement has to
        /// be worked out anew.
        /// </summary>
        protected override void OnFrame() =>
            Object.LocalPosition = new Vector3(MathF.Sin((float)Clock.Now), 0, 0);
    }
}
