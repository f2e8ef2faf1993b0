/*
 * Measures pushing and popping a window in a world whose clock stands still until Step moves it by
 * a sixtieth of a second, steps the world, draws and ends the frame. Start loads the login scene,
 * the constants and the tables, and opens the window once, so that PushAndPop meets a window that
 * has been open before. PushAndPopCold does the same work after CloseBundle has emptied the asset
 * cache and closed the bundles of the window's family.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Benchmarks;

/// <summary>
/// Opening and closing a window, with the frame in which it is laid out and goes: one of 200 elements, and the home
/// port's shop and stations.
/// </summary>
[MemoryDiagnoser]
public class WindowBenchmarks
{
    private readonly ManualTime time = new();
    private readonly FrameData frame = new();
    private World world = null!;

    [Params("uigallery/UILarge", "uishop/UICreateBuilding", "uifort/UIFort", "uiairport/UIAirport")]
    public string Window { get; set; } = "";

    /// <summary>
    /// The part before the slash: "uishop/UICreateBuilding" gives "uishop", with which CloseBundle
    /// also finds the bundles to close.
    /// </summary>
    private string Family => Window[..Window.IndexOf('/')];

    private string Name => Window[(Window.IndexOf('/') + 1)..];

    [GlobalSetup]
    public void Start()
    {
        // A new empty folder serves for both paths, so nothing that an earlier run stored there is
        // found.
        var folder = Directory.CreateTempSubdirectory("windows").FullName;
        (Device.PersistentPath, Device.CachePath) = (folder, folder);
        world = new World(time);
        world.Scenes.Register(
            "LoginScene",
            () =>
            {
                new SceneObject("Canvas").Add<Canvas>();
                new SceneObject("App").Add<App>().StartsGame = false;
            }
        );
        world.Scenes.Load("LoginScene");
        Step();
        ConstLoader.ConstInit();
        ConfigManagerBase.Instance.LoadAllConfigJson();
        var elements = UIManager.Instance.PushWindow(Family, Name)!;
        Console.WriteLine($"{elements.GetAllInChildren<Rect>(inactive: true).Count} elements");
        UIManager.Instance.PopWindow();
        Step();
    }

    [Benchmark]
    public void PushAndPop()
    {
        UIManager.Instance.PushWindow(Family, Name);
        Step();
        UIManager.Instance.PopWindow();
        Step();
    }

    /// <summary>The window's bundle is closed; the atlases of all windows stay open, as in the game.</summary>
    [IterationSetup(Target = nameof(PushAndPopCold))]
    public void CloseBundle()
    {
        AssetCache.Destroy();
        AssetCache.Instance.Initialize();
        // Walks a copy, as closing a bundle may change the list of open ones.
        foreach (var bundle in Bundle.AllOpen.ToArray())
            if (bundle.Name.StartsWith(Family, StringComparison.Ordinal))
                bundle.Close(true);
    }

    /// <summary>
    /// With an iteration setup BenchmarkDotNet by default calls the method once per iteration, so a
    /// measured call finds the bundles closed.
    /// </summary>
    [Benchmark]
    public void PushAndPopCold() => PushAndPop();

    private void Step()
    {
        time.Seconds += 1 / 60d;
        world.Step();
        world.Drawing.Draw(frame);
        world.EndFrame();
    }
}
