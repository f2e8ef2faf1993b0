using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>A frame without a window: 10,000 objects, of which 2,000 step and 500 move.</summary>
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private readonly ManualTime time = new();
    private World world = null!;

    [GlobalSetup]
    public void Build()
    {
        world = new World(time);
        for (var group = 0; group < 100; group++)
        {
            var parent = new SceneObject("group");
            for (var i = 0; i < 99; i++)
            {
                var made = new SceneObject("object", parent);
                if (i < 5)
                    made.Add<Mover>();
                else if (i < 20)
                    made.Add<Counter>();
            }
        }
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public void Frame()
    {
        time.Seconds += 1 / 60d;
        world.Step();
        world.EndFrame();
    }

    public sealed class Counter : Component
    {
        private int count;

        protected override void OnFrame() => count++;
    }

    public sealed class Mover : Component
    {
        protected override void OnFrame() => Object.LocalPosition += Vector3.UnitX * 0.01f;
    }
}
