/*
 * Measures loading a window's bundle with its dependencies, making an instance and letting go of
 * both. Setup writes real bundle files into a temporary folder, points the global device paths
 * there and starts the asset services on them. The class is its own template source, so the window
 * comes from markup made here. Cleanup puts the global state back and deletes the folder.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Benchmarks;

/// <summary>What it costs to open a window: its bundle, three that it needs, and an instance of 200 elements.</summary>
public class BundleBenchmarks : ITemplateSource
{
    private const int Elements = 200;

    private readonly string folder = Directory.CreateTempSubdirectory("Bundles").FullName;
    /// <summary>
    /// Read when the object is made, before Start overwrites the global paths.
    /// </summary>
    private readonly (string, string) formerPaths = (Device.StreamingPath, Device.PersistentPath);

    [GlobalSetup]
    public void Start()
    {
        Device.StreamingPath = Path.Combine(folder, "streaming");
        Device.PersistentPath = Path.Combine(folder, "data");
        QUILLON_MACRO.QUILLON_ANDROID = true;
        string[] needed = ["atlas/a", "atlas/b", "sea"];
        foreach (var name in needed)
        {
            var writer = new BundleWriter(name);
            // One page has 512 * 512 * 4 = 1,048,576 bytes, so the three needed bundles hold about
            // 3 MB of pixels.
            writer.Add(new Texture("page", 512, 512, new byte[512 * 512 * 4]));
            Save(name, writer);
        }
        var window = new BundleWriter("window");
        var root = new TemplateReader(this).Read("window")!;
        window.Add(typeof(Template), "window", data => TemplateFormat.Write(data, root));
        Save("window", window);
        var manifest = new BundleWriter("data");
        // This entry is what ties the window to its three bundles; they are named nowhere else.
        manifest.Add(
            new BundleManifest("AssetBundleManifest", [KeyValuePair.Create("window", needed)])
        );
        Save("data", manifest);
        // The checksums come after the last Save, so that they cover all five files, and before
        // the profile and the cache start.
        Md5Util.ExportMD5(Device.StreamingPath, (_, _) => { });
        AssetProfile.Instance.InitAssetProfile();
        AssetCache.Instance.Initialize();
        // One unmeasured round keeps first-time costs out of the results.
        OpenWindow();
    }

    [GlobalCleanup]
    public void End()
    {
        AssetCache.Destroy();
        AssetProfile.Instance = new AssetProfile();
        GameClientBase.Instance = null!;
        QUILLON_MACRO.QUILLON_ANDROID = false;
        (Device.StreamingPath, Device.PersistentPath) = formerPaths;
        Directory.Delete(folder, true);
    }

    [Benchmark]
    public void OpenWindow()
    {
        var cache = AssetCache.Instance;
        cache.LoadAssetBundle("window", "another scene");
        cache.GetAssetBundle("window")!.Load<Template>("window")!.Create().DestroyNow();
        // Without unloading and scanning, the next call would find the bundle still in the cache
        // and measure no loading.
        cache.UnloadAssetBundle("window");
        cache.AutoScanningNoRefrenceBundle();
    }

    public (string Text, string File)? FindTemplate(string name) =>
        (
            $"<canvas name='Window'>{string.Concat(Enumerable.Repeat("<image size='20,20' />", Elements))}</canvas>",
            name
        );

    public IReadOnlyDictionary<string, string>? FindStyle(string name) => null;

    public Asset? FindAsset(Type kind, string path) => null;

    public string FindText(string idName) => idName;

    private static void Save(string name, BundleWriter writer)
    {
        var path = Path.Combine(Device.StreamingPath, "data", name);
        // Names such as "atlas/a" contain a folder, which must exist before the file is written.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, writer.ToBytes());
    }
}
