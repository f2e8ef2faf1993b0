/*
 * Casts a fixed set of 1200 rays at a sea and 18 ship colliders and counts the hits. Rays leaves
 * the scene alone, while the other benchmark moves one ship between casts, so the gap between them
 * shows what a moved collider costs the casts that follow.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

/// <summary>The rays of 600 shells in flight: each looks for a ship and for the sea.</summary>
[MemoryDiagnoser]
public class RayBenchmarks
{
    private readonly Ray[] rays = new Ray[1200];
    private World world = null!;
    private SceneObject first = null!;

    [GlobalSetup]
    public void Build()
    {
        world = new World(new ManualTime());
        new SceneObject("sea").Add<SeaCollider>();
        // Six columns 700 apart and three rows 900 apart, each ship turned 37 degrees further than
        // the last. Even ones are boxes, odd ones spheres.
        for (var i = 0; i < 18; i++)
        {
            var ship = new SceneObject($"ship {i}")
            {
                Position = new Vector3(i % 6 * 700, 0, i / 6 * 900),
                Euler = new Vector3(0, i * 37, 0),
            };
            if (i % 2 == 0)
                ship.Add<BoxCollider>().Size = new Vector3(40, 60, 250);
            else
                ship.Add<SphereCollider>().Radius = 100;
            first ??= ship;
        }
        // The fixed seed gives the same rays in each run, so results can be compared. The
        // direction's -0.2 makes every ray point downwards and keeps Normalize from getting a zero
        // vector.
        var random = new Random(1);
        for (var i = 0; i < rays.Length; i++)
            rays[i] = new Ray(
                new Vector3(
                    random.NextSingle() * 4000,
                    random.NextSingle() * 300,
                    random.NextSingle() * 2000
                ),
                Vector3.Normalize(
                    new Vector3(random.NextSingle() - 0.5f, -0.2f, random.NextSingle() - 0.5f)
                )
            );
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public int Rays()
    {
        var met = 0;
        foreach (var ray in rays)
            if (Physics.Cast(ray, out _))
                met++;
        return met;
    }

    [Benchmark]
    public int RaysWhileAShipMovesEveryTwentieth()
    {
        var met = 0;
        for (var i = 0; i < rays.Length; i++)
        {
            // Happens for rays 0, 20 and so on to 1180: 60 moves, or 0.6 units a call. The shift
            // is not undone between calls.
            if (i % 20 == 0)
                first.Position += Vector3.UnitX * 0.01f;
            if (Physics.Cast(rays[i], out _))
                met++;
        }
        return met;
    }
}
