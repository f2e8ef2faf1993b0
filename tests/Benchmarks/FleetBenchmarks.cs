/*
 * Measures what a player with many ships waits for: opening three windows, refitting a gun with
 * 1200 in the bag, and taking effects from a pool. Build prepares a world, the ships and a warm
 * pool for all of them; the gun benchmark has a setup of its own that calls Build first. Windows
 * are opened inside the measured call and closed between iterations, outside the measured time.
 */
using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

/// <summary>A player with 120 ships, of which nine stand in his fleet.</summary>
[MemoryDiagnoser]
public class FleetBenchmarks
{
    private readonly SceneObject[] effects = new SceneObject[1000];

    private World world = null!;
    private EffectPool pool = null!;

    [GlobalSetup]
    public void Build()
    {
        var folder = Directory.CreateTempSubdirectory("fleet").FullName;
        (Device.PersistentPath, Device.CachePath) = (folder, folder);
        world = new World();
        GalleryScene.Open(world, "UIDock");
        for (var i = 0; i < 60; i++)
            world.Step();
        // Closes the window that the gallery opened, so that each benchmark opens its own from the
        // same state.
        UIManager.Instance.PopWindow();
        WindowSamples.GiveShips(count: 120);
        world.Step();
        // Each has a frame of its own when a fleet comes in.
        var slowest = 0d;
        for (var ship = 1; ship <= 9; ship++)
        {
            var begun = Stopwatch.GetTimestamp();
            var model = ShipPlace.LoadShipTransform(ship);
            // The worst model counts, not the average, since one slow load is enough to make a
            // frame late. Destroying the model falls outside the timing.
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
            model!.Destroy();
        }
        Console.WriteLine($"The slowest of nine models took {slowest:0.0} ms");
        pool = new SceneObject("Pool").Add<EffectPool>();
        // The pool gets as many copies as Take asks for, under the name that Take uses.
        pool.AddObject(new SceneObject("Splash"), effects.Length);
        // All of them have had their first frame.
        Take();
        world.Step();
        foreach (var effect in effects)
            pool.Despawn(effect, 0);
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    /// <summary>With the frame in which the window is laid out.</summary>
    [Benchmark]
    public void OpenDockOf120Ships()
    {
        UINewDockWindow.Open();
        world.Step();
    }

    [Benchmark]
    public void OpenPortFor120Ships()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, "UIMilitaryPort");
        world.Step();
    }

    /// <summary>The one in the dock's scene.</summary>
    [Benchmark]
    public void OpenListOf120Ships()
    {
        UIManager.Instance.PushWindow(
            AssetFamilyName.UISHIPDISPOSITION,
            nameof(UIShipDispositionWarehouse)
        );
        world.Step();
    }

    /// <summary>
    /// Each iteration must open exactly one window, or windows would pile up. With an iteration
    /// cleanup BenchmarkDotNet makes one call per iteration by default.
    /// </summary>
    [IterationCleanup(
        Targets = [
            nameof(OpenDockOf120Ships),
            nameof(OpenPortFor120Ships),
            nameof(OpenListOf120Ships),
        ]
    )]
    public void CloseWindow()
    {
        UIManager.Instance.PopWindow();
        world.Step();
    }

    /// <summary>
    /// A setup with a target replaces the general one for that benchmark, so Build has to be called
    /// by hand.
    /// </summary>
    [GlobalSetup(Target = nameof(FitGunOf1200))]
    public void OpenGuns()
    {
        Build();
        var type = ConfigManager.GetInstance().Gun().GetItemByIndex(0)!.Id;
        DataPool.Instance.bagDataMgr.TakeGuns([
            .. Enumerable
                .Range(100_000, 1200)
                .Select(id => new JsonData { ["gun_id"] = id, ["type"] = type }),
        ]);
        UIShipDispositionDetail.Open(1, FittingKind.MainGuns);
        // Lets the window settle, so that the benchmark sees only the refresh. It stays open for
        // all calls.
        for (var i = 0; i < 120; i++)
            world.Step();
    }

    /// <summary>What the server sends for it, and the frames in which all of that shows.</summary>
    [Benchmark]
    public void FitGunOf1200()
    {
        // Only the notices are sent; the data stays the same, so each call repeats the same
        // refresh.
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBag);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnShip);
        world.Step();
        world.Step();
    }

    [Benchmark]
    public void TakeAndGiveBack1000Effects()
    {
        Take();
        foreach (var effect in effects)
            pool.Despawn(effect, 0);
    }

    /// <summary>
    /// Keeps what it takes in the array, because the caller must give back exactly these objects
    /// before the next round.
    /// </summary>
    private void Take()
    {
        for (var i = 0; i < effects.Length; i++)
            effects[i] = pool.GetTransform("Splash")!;
    }
}
