using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

/// <summary>A player with 1,200 arms, as many as there is ever room for.</summary>
[MemoryDiagnoser]
public class StoreBenchmarks
{
    private World world = null!;

    [GlobalSetup]
    public void Build()
    {
        var folder = Directory.CreateTempSubdirectory("store").FullName;
        (Device.PersistentPath, Device.CachePath) = (folder, folder);
        world = new World();
        GalleryScene.Open(world, "UIWarehouse");
        Run(60);
        WindowSamples.GiveStock(1200);
        Run(10);
        // A push comes in over several frames, of which the slowest counts.
        var slowest = Enumerable.Range(0, 60).Select(TakePush).Skip(20).Order().ToArray();
        Console.WriteLine(
            $"The slowest frame of a push took {slowest[20]:0.0} ms, of 40 pushes {slowest[^1]:0.0} ms"
        );
        UIManager.Instance.PopWindow();
        world.Step();
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    /// <summary>With the frame in which the window is laid out.</summary>
    [Benchmark]
    public void OpenWarehouse()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UIWarehouse");
        world.Step();
    }

    /// <summary>For a gun that is there.</summary>
    [Benchmark]
    public void OpenImproving()
    {
        UIAllModifyWindow.Open(BagType.Type.Gun, 1000 + 5 * 100);
        world.Step();
    }

    [IterationCleanup]
    public void CloseWindow()
    {
        UIManager.Instance.PopWindow();
        world.Step();
    }

    /// <summary>A gun is sold; answers the milliseconds of the slowest frame.</summary>
    private double TakePush(int gun)
    {
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["gun_list"] = JsonData.NewArray(
                    new JsonData { ["gun_id"] = 1000 + 5 * gun, ["del"] = true }
                ),
            }
        );
        return Enumerable
            .Range(0, 6)
            .Max(_ =>
            {
                var begun = Stopwatch.GetTimestamp();
                world.Step();
                return Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
            });
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            world.Step();
    }
}
