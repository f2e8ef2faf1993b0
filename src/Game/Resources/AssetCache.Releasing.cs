using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Gives references back and closes, every ten seconds, the bundles that nobody holds.</summary>
public sealed partial class AssetCache
{
    private const float ASSET_BUNDLE_GC_INTERVAL_SECONDS = 10;

    private float m_fNextAssetBundleGC;

    /// <summary>Whether closing a bundle also destroys what was loaded from it.</summary>
    public bool UNLOAD_ASSET_WITH_BUNDLE { get; set; } = true;

    public void InitPersisterBundleList() =>
        m_PersisterBundleList.UnionWith([
            "scene_main",
            "zh-cn",
            "config",
            "fonts/arena-condensed-bold",
            "fonts/fzzhengheis-db-gb",
            "fonts/microsoft-yahei",
            "transition",
            "texture/waternormals",
            "uicommon",
            "texture/vosk_anjiao_01",
            "texture/data_3_2327-1",
            "texture/09",
            "texture/vosk_haishuitt_01",
            "texture/vosk_haishuitt_03",
            "texture/vosk_haishuitt_04",
            "texture/fxnoise_003",
            "texture/haishuifaxian2",
            "scene_fight",
            "texture/vosk_haisuitt_01",
            "texture/vosk_haisuitt_02",
            "texture/vosk_haisuitt_03",
            "texture/vosk_haisuitt_04",
            "mat/m_vosk_islandsea_01",
            "mat/m_water_simplefleet",
            "texture/diffuse_004",
            "texture/fxwater_001",
            "texture/fxwater_002",
            "texture/fxwater_011",
            "texture/fxwater_012",
            "texture/fxwater_018",
            "texture/wavenormal2",
            "rendering/fightocean",
            "texture/ds360_3dworld_05_bg",
            "atlas/uicommon",
            "atlas/chartroom",
            "atlas/uicommontypeframtwo",
            "atlas/uicommontypeframthree",
            "atlas/uicommontypeframfour",
        ]);

    /// <summary>Takes the names that stay open from a setting file instead.</summary>
    public void InitPersisterBundleListEx()
    {
        var list = new ProfileIni();
        list.LoadProfileIniFromEncryptedFile("setting/PersisterBundleList.ini");
        m_PersisterBundleList.Clear();
        m_PersisterBundleList.UnionWith(list.GetGameSettingDict().Values);
    }

    public void AddTemporaryPersisterObject(string ObjectBundleName) =>
        m_TemporaryPersister.Add(ObjectBundleName);

    /// <summary>Lets a bundle go that was to stay open for a while, and releases it once.</summary>
    public void RemoveTemporaryPersisterObject(string ObjectBundleName)
    {
        if (m_TemporaryPersister.Remove(ObjectBundleName))
            UnloadAssetBundleInternal(ObjectBundleName);
    }

    /// <summary>Gives one reference back; nothing is closed before the next scan.</summary>
    public void UnloadAssetBundle(
        string assetBundleName,
        LoadedAssetBundle? loadedAssetBundle = null
    )
    {
        if (!IsOff)
            UnloadAssetBundleInternal(assetBundleName);
    }

    public void UnloadAssetBundleInternal(string assetBundleName)
    {
        if (
            assetBundleName.Contains("shader")
            || m_PersisterBundleList.Contains(assetBundleName)
            || m_TemporaryPersister.Contains(assetBundleName)
            || !m_AssetBundles.TryGetValue(assetBundleName, out var loaded)
            || SceneBundleListManager.Instance.isContainSceneBund(assetBundleName)
        )
            return;
        if (loaded.referenceCount > 0)
            loaded.referenceCount--;
        UnloadDependencies(assetBundleName);
    }

    /// <summary>Releases the dependencies that the first load recorded, once for all loads since.</summary>
    public void UnloadDependencies(string assetBundleName)
    {
        if (!m_Dependencies.Remove(assetBundleName, out var dependencies))
            return;
        foreach (var dependency in dependencies)
            UnloadAssetBundleInternal(dependency);
    }

    /// <summary>Runs the scan when it is due; the time is the real one since the start.</summary>
    public void ProcessLoop(float tNow)
    {
        // The bundle of a scene on its way may be open already, and held by nobody yet.
        if (tNow <= m_fNextAssetBundleGC || SceneManagerEx.Instance.IsLoading)
            return;
        m_fNextAssetBundleGC = tNow + ASSET_BUNDLE_GC_INTERVAL_SECONDS;
        const string Tag = "guardAutoScanningNoRefrenceBundle";
        var guard = PerfGuard.Instance.GuardBegin(Tag);
        AutoScanningNoRefrenceBundle();
        PerfGuard.Instance.GuardEnd(guard, PerfGuard.GUARD_TIME_DEFAULT, Tag);
    }

    public void AutoScanningNoRefrenceBundle()
    {
        SceneBundleListManager.Instance.UnloadCurrentScenceBundleList(
            World.Current.Scenes.Active.Name.ToLowerInvariant()
        );
        var active = World.Current.Scenes.Active.Name;
        // A scene that replaced itself gave its references back, and needs the bundles still.
        var needed = m_AssetBundles
            .Where(open => open.Value.assetBundle.Has(active, typeof(SceneTemplate)))
            .SelectMany(open => (m_MainManifest?.Dependencies(open.Key) ?? []).Append(open.Key))
            .ToHashSet();
        foreach (var (name, loaded) in m_AssetBundles)
        {
            if (loaded.referenceCount != 0 || needed.Contains(name))
                continue;
            if (IsTraced)
                DebugHelp.LogApp("[---------NoRefrenceBundle remove dummy：{0}]", name);
            if (!loaded.assetBundle.IsOpen)
            {
                DebugHelp.LogError("bundle.assetBundle == null key={0}", name);
                continue;
            }
            loaded.assetBundle.Close(UNLOAD_ASSET_WITH_BUNDLE);
            m_AssetBundles.Remove(name);
            all_Sprite_List.Remove(name);
        }
    }

    public void ClearAllAssetBundleList() { }

    /// <summary>Lets go of everything that nothing uses any more.</summary>
    public static void GarbageCollect()
    {
        const string Tag = "guard_GarbageCollect";
        var guard = PerfGuard.Instance.GuardBegin(Tag);
        Bundle.ForgetUnused();
        // On a thread of its own: scenes ask for it as they come in.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        PerfGuard.Instance.GuardEnd(guard, 0.2f, Tag);
    }
}
