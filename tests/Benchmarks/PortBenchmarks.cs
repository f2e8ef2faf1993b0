/*
 * Opens the gallery's port scene and measures three questions about it: whether the layout is
 * valid, where a building can go, and which roads join a set of doors. Build prepares the port,
 * one gold mine, the land cells and the doors, which the benchmarks then share.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Island;

/// <summary>What a finger that carries a building asks for, in the largest port.</summary>
public class PortBenchmarks
{
    private const int IslandSide = 22;

    private World world = null!;
    private BuildLoader port = null!;
    private BuildObject mine = null!;
    private int[] land = null!;
    private List<HashSet<int>> doors = null!;

    [GlobalSetup]
    public void Build()
    {
        world = new World();
        GalleryScene.Open(world, "port");
        // The port is looked up only after these 30 steps, which give the scene time to set itself
        // up.
        for (var i = 0; i < 30; i++)
            world.Step();
        port = world.FindFirst<BuildLoader>()!;
        mine = port.GetBuildByType(BUILD_TYPE.GOLD_MINE)[^1];
        land = [.. IslandLayout.Of(1001)!.Buildings];
        // Twenty sets of one cell each, from indexes 3, 7 and so on to 79, so the layout needs at
        // least 80 building cells.
        doors = [.. Enumerable.Range(0, 20).Select(i => new HashSet<int> { land[i * 4 + 3] })];
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public bool LayoutCheck() =>
        BuildCheck.Instance.Check(port.GetBuildList(), port.GetIslandList());

    [Benchmark]
    public void AutomaticPlacement() =>
        BuildCheck.Instance.SetBuildObjectInValidCell(
            port.GetBuildList(),
            port.GetIslandList(),
            mine
        );

    [Benchmark]
    public int RoadsBetween20Doors() =>
        IslandPath.GetAllPath(IslandSide, land, [], doors, out _)!.Count;
}
