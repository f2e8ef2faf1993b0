using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>
/// The open bundles of the compiled game. A load opens a bundle after those that it depends on and counts one
/// reference on each; a scan every ten seconds closes what nobody holds.
/// </summary>
[KeptAtLogout]
public sealed partial class AssetCache : Singleton<AssetCache>
{
    private readonly Dictionary<string, LoadedAssetBundle> m_AssetBundles = [];
    private readonly Dictionary<string, string[]> m_Dependencies = [];
    private readonly HashSet<string> m_PersisterBundleList = [];
    private readonly HashSet<string> m_TemporaryPersister = [];
    private BundleManifest? m_MainManifest;

    private AssetCache() { }

    private static bool IsOff => GameSettingAssetProfile.Instance.bLoadABFromAssetDatabase;

    private static bool IsTraced => DebugFlagEx.Instance.bTraceLoadAssetBundle;

    /// <summary>Reads the manifest, without which no bundle opens, and the names that stay open for good.</summary>
    public void Initialize()
    {
        DebugHelp.LogApp("AssetCache Initialize begin bTraceLoadAssetBundle:{0}.", IsTraced);
        if (!IsOff && m_MainManifest == null)
        {
            ContentFolder.Shipped = new ContentFolder(
                ContentFolder.Shipped.Path,
                AssetBundleProxy.LoadFromFile
            );
            m_MainManifest = ReadManifest();
            if (m_MainManifest == null)
                DebugHelp.LogError("当前加载mainfest是空的");
            DebugHelp.LogDebug("AssetCache Initialize 2.");
            InitPersisterBundleList();
            DebugHelp.LogDebug("AssetCache Initialize 3.");
        }
        DebugHelp.LogApp("AssetCache Initialize end.");
    }

    /// <summary>Takes the manifest of an update; without a readable one the earlier stays.</summary>
    public void RenewManifest() => m_MainManifest = ReadManifest() ?? m_MainManifest;

    /// <summary>Whether the content has a bundle of this name.</summary>
    public bool HasBundle(string name) => m_MainManifest?.Names.Contains(name) == true;

    /// <summary>Opens a bundle with its dependencies, one reference on each, and files it under a scene.</summary>
    public void LoadAssetBundle(string assetBundleName, string? SceneName)
    {
        if (IsOff)
            return;
        LoadDependencies(assetBundleName);
        var loaded = LoadAssetBundleInternal(assetBundleName);
        SceneBundleListManager.Instance.AddScenceBundleName(SceneName, assetBundleName, loaded);
    }

    public void LoadDependencies(string assetBundleName)
    {
        if (m_MainManifest == null)
        {
            DebugHelp.LogError(
                "AssetCache.LoadDependencies() - m_MainManifest is null assetBundleName="
                    + assetBundleName
            );
            return;
        }
        var dependencies = m_MainManifest.Dependencies(assetBundleName);
        if (dependencies.Length == 0)
            return;
        m_Dependencies.TryAdd(assetBundleName, dependencies);
        foreach (var dependency in dependencies)
            if (LoadAssetBundleInternal(dependency) == null)
                DebugHelp.LogError(
                    "[Current LoadassetBundleName Depencies is Error assetBundleName dependencies:{0}]",
                    dependency
                );
    }

    /// <summary>Counts a reference on an open bundle, or opens it.</summary>
    public LoadedAssetBundle? LoadAssetBundleInternal(string assetBundleName)
    {
        if (m_MainManifest == null)
        {
            DebugHelp.LogError("AssetCache.LoadAssetBundleInternal() - m_MainManifest is null");
            return null;
        }
        if (m_AssetBundles.TryGetValue(assetBundleName, out var loaded))
        {
            loaded.referenceCount++;
            return loaded;
        }
        var path = "data/" + assetBundleName;
        if (IsTraced)
            DebugHelp.LogApp("LoadAssetBundleInternal :{0}", path);
        if (AssetBundleProxy.LoadFromFile(assetBundleName) is { } bundle)
            return m_AssetBundles[assetBundleName] = new LoadedAssetBundle(bundle);
        DebugHelp.LogError(
            "AssetCache.LoadAssetBundleInternal() - failed. {0} Path:{1}",
            assetBundleName,
            path
        );
        return null;
    }

    /// <summary>Opens the bundle and takes the asset of a name and type out of it; null when it has none.</summary>
    public Asset? LoadAsset(string assetBundleName, string assetName, Type type) =>
        LoadAsset(
            "",
            assetBundleName,
            assetName,
            type,
            () =>
            {
                LoadAssetBundle(assetBundleName, null);
                return GetAssetBundle(assetBundleName);
            }
        );

    /// <summary>Reads an asset with what belongs to it from a bundle that is open already; takes no reference.</summary>
    public IReadOnlyList<Asset>? LoadAssetWithSubAssets(
        string assetBundleName,
        string assetName,
        Type type
    )
    {
        DebugHelp.LogDebug(
            "LoadAssetWithSubAssets assetBundleName:{0}  assetName:{1}",
            assetBundleName,
            assetName
        );
        PerfGuard.Instance.GuardChainAdd(
            "LoadAssetWithSubAssets begin. assetBundleName:{0} assetName:{1}",
            assetBundleName,
            assetName
        );
        IReadOnlyList<Asset>? assets = null;
        if (!IsOff)
        {
            if (GetAssetBundle(assetBundleName) is not { } bundle)
            {
                DebugHelp.LogError(
                    "AssetCache.LoadAssetWithSubAssets4() - there is no assetbundle named [{0}]",
                    assetBundleName
                );
                return null;
            }
            assets = bundle.Has(assetName, type) ? bundle.LoadWithParts(assetName, type) : null;
        }
        if (assets == null)
            DebugHelp.LogError(
                "AssetCache.LoadAssetWithSubAssets5() - there is no asset named [{0}] in [{1}]",
                assetName,
                assetBundleName
            );
        PerfGuard.Instance.GuardChainAdd(
            "LoadAssetWithSubAssets end. assetBundleName:{0} assetName:{1}",
            assetBundleName,
            assetName
        );
        return assets;
    }

    public Bundle? GetAssetBundle(string assetBundleName) =>
        GetLoadedAssetBundle(assetBundleName)?.assetBundle;

    public LoadedAssetBundle? GetLoadedAssetBundle(string assetBundleName) =>
        m_AssetBundles.GetValueOrDefault(assetBundleName);

    /// <summary>Loads a scene whose bundle is open; any other isn't loaded.</summary>
    public void LoadScene(string assetBundleName, string sceneName, bool isAdditive) =>
        LoadScene("", GetAssetBundle(assetBundleName), sceneName, isAdditive);

    public void BeginChangeScene(string strSceneBundleName, string strSceneName) { }

    /// <summary>Takes an asset out of a bundle; what is missing or slow is logged under the cache's name.</summary>
    internal static Asset? LoadAsset(
        string cache,
        string bundleName,
        string assetName,
        Type type,
        Func<Bundle?> open
    )
    {
        var begin = Stopwatch.GetTimestamp();
        var asset = IsOff ? null : open()?.Load(assetName, type);
        if (asset == null)
            DebugHelp.LogError(
                cache + "AssetCache.LoadAsset2() - there is no asset named [{0}] in [{1}]",
                assetName,
                bundleName
            );
        var seconds = Stopwatch.GetElapsedTime(begin).TotalSeconds;
        if (IsTraced && seconds > 0.5)
            DebugHelp.LogDebugHint(
                cache + "LoadAsset end.assetBundleName:{0} assetName:{1} tElapsed:{2}",
                bundleName,
                assetName,
                seconds
            );
        return asset;
    }

    internal static void LoadScene(string cache, Bundle? from, string sceneName, bool isAdditive)
    {
        PerfGuard.Instance.GuardChainAdd(cache + "LoadScene Sync begin. sceneName=" + sceneName);
        if (!IsOff && from != null)
            World.Current.Scenes.Load(sceneName, isAdditive);
        PerfGuard.Instance.GuardChainAdd(cache + "LoadScene Sync end. sceneName=" + sceneName);
    }

    internal static BundleManifest? ReadManifest()
    {
        if (AssetBundleProxy.LoadFromFile("data") is not { } bundle)
            return null;
        var manifest = (BundleManifest?)bundle.Load("AssetBundleManifest", typeof(BundleManifest));
        bundle.Close(false);
        return manifest;
    }
}
