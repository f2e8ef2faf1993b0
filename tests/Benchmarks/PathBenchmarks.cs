/*
 * Measures path finding on a grid with nine round obstacles, and one avoidance step for 18 agents.
 * Build makes the world, grid and agents once, and the benchmarks use them again on each call.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

/// <summary>Ways over a fight's whole sea, and a step of all its ships.</summary>
[MemoryDiagnoser]
public class PathBenchmarks
{
    private readonly ManualTime time = new();
    private World world = null!;
    private readonly SceneObject[] ships = new SceneObject[18];
    private PathGrid grid = null!;

    [GlobalSetup]
    public void Build()
    {
        world = new World(time);
        grid = new PathGrid(350, 350, 45);
        // Three by three circles of radius 1200, with centres at x 3000, 7000, 11000 and z 3500,
        // 7500, 11500. The goal (3500, 4900) lies about 1487 from the first centre, so just
        // outside it.
        for (var i = 0; i < 9; i++)
            grid.SetOpen(new Vector3(3000 + i % 3 * 4000, 0, 3500 + i / 3 * 4000), 1200, false);
        for (var i = 0; i < ships.Length; i++)
        {
            ships[i] = new SceneObject("ship");
            var agent = ships[i].Add<AvoidanceAgent>();
            (agent.Radius, agent.TimeHorizon, agent.NeighbourDistance) = (125, 600, 1000);
            agent.Move(new Vector3(i % 2 == 0 ? 100 : -100, 0, 10));
        }
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public void AcrossTheSeaAroundIslands() => Find(new Vector3(15500, 0, 15500));

    [Benchmark]
    public void ToAnIslandsFarSide() => Find(new Vector3(3500, 0, 4900));

    [Benchmark]
    public void StepOf18Ships()
    {
        // Positions are set again on each call, so that every step starts from the same crowd.
        for (var i = 0; i < ships.Length; i++)
            ships[i].Position = new Vector3(i * 400, 0, i % 3 * 500);
        Avoidance.Step(0.02f);
    }

    private void Find(Vector3 goal)
    {
        grid.Find(new Vector3(100, 0, 100), goal);
        time.Seconds += 0.02;
        world.Step();
    }
}
