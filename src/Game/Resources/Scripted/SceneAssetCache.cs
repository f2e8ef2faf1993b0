/*
 * Opens bundles by name and books each load on the current scene; the bookkeeping itself sits in
 * the SceneAssetRefMgr it owns. Initialize has to read the manifest first, since LoadDependencies
 * opens nothing without it. A scene change then goes through BeginChangeScene, after which loads
 * count for the new scene and ProcessLoop starts to release old ones. While
 * bLoadABFromAssetDatabase is set, Initialize reads no manifest, and LoadAssetBundle and
 * UnloadAssetBundle do nothing.
 */
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>A bundle cache of the scripts that counts by scene, so that scenes left behind can be released whole.</summary>
[KeptAtLogout]
public sealed partial class SceneAssetCache : Singleton<SceneAssetCache>
{
    /// <summary>What its lines in the log begin with.</summary>
    private const string Name = "[SceneAssetCache] ";

    private const string Transition = "transition";
    private const float fAssetBundleGCIntervalSeconds = 10;

    private readonly SceneAssetRefMgr m_sceneAssetRefMgr = new();
    private readonly HashSet<string> m_PersisterBundleList = [];
    private readonly Dictionary<string, Font> all_Font_List = [];
    private readonly Dictionary<string, Dictionary<string, Sprite?>> all_Sprite_List = [];
    private BundleManifest? m_MainManifest;
    /// <summary>
    /// Compared with the time given to ProcessLoop; float.MaxValue keeps the timed release off
    /// until the first BeginChangeScene.
    /// </summary>
    private float m_fNextAssetBundleGC = float.MaxValue;

    private SceneAssetCache() { }

    private static bool IsOff => GameSettingAssetProfile.Instance.bLoadABFromAssetDatabase;

    private static bool IsTraced => DebugFlagEx.Instance.bTraceLoadAssetBundle;

    public SceneAssetRefMgr GetSceneAssetRefMgr() => m_sceneAssetRefMgr;

    public void Initialize()
    {
        DebugHelp.LogApp("[SceneAssetCache] Initialize begin bTraceLoadAssetBundle:{0}.", IsTraced);
        // The null check keeps a second call from reading the manifest again, yet lets it retry
        // when the first read gave nothing.
        if (!IsOff && m_MainManifest == null)
        {
            m_MainManifest = AssetCache.ReadManifest();
            if (m_MainManifest == null)
                DebugHelp.LogError("[SceneAssetCache] 当前加载mainfest是空的");
            // Needs the manifest read just above, as the names to protect come from its dependency
            // list.
            SetIgnoreAssetBundleAndDependce(Transition);
            DebugHelp.LogApp("[SceneAssetCache] Initialize 2.");
        }
        DebugHelp.LogApp("[SceneAssetCache] Initialize end.");
    }

    /// <summary>Every ten seconds after a scene change, releases one scene that was left long ago.</summary>
    public void ProcessLoop(float tNow)
    {
        if (tNow <= m_fNextAssetBundleGC)
            return;
        // Counted from this call and not from the time that was due, so a late call causes no
        // burst. With a scene change at 100, calls up to 110 do nothing, one at 112 releases a
        // scene, and the next release comes after 122.
        m_fNextAssetBundleGC = tNow + fAssetBundleGCIntervalSeconds;
        m_sceneAssetRefMgr.UnloadOneSceneNouseBundle();
    }

    /// <summary>Makes a scene current, before its bundle is loaded.</summary>
    public void BeginChangeScene(string strSceneBundleName, string strSceneName)
    {
        m_sceneAssetRefMgr.SetNowScene(strSceneBundleName, strSceneName);
        // Uses Clock.Real, so the tNow of ProcessLoop has to come from the same clock. A further
        // scene change pushes the release back to ten seconds after itself.
        m_fNextAssetBundleGC = (float)Clock.Real + fAssetBundleGCIntervalSeconds;
    }

    /// <summary>Loads a scene whose bundle is open here.</summary>
    public void LoadScene(string assetBundleName, string sceneName, bool isAdditive) =>
        AssetCache.LoadScene(Name, GetLoadedAssetBundle(assetBundleName), sceneName, isAdditive);

    public Bundle? GetLoadedAssetBundle(string assetBundleName) =>
        m_sceneAssetRefMgr.FetchBundleByName(assetBundleName);

    /// <summary>Opens and counts the bundle, and takes the asset of a name and type out of it.</summary>
    public Asset? LoadAsset(string assetBundleName, string assetName, Type type) =>
        AssetCache.LoadAsset(
            Name,
            assetBundleName,
            assetName,
            type,
            () =>
            {
                // LoadAssetBundle returns nothing, so the bundle is fetched by name afterwards,
                // which gives null if it failed to open. Each run of this step adds one more count
                // to the bundle and to its dependencies.
                LoadAssetBundle(assetBundleName);
                return GetLoadedAssetBundle(assetBundleName);
            }
        );

    public void LoadAssetBundle(string assetBundleName, string? SceneName = null)
    {
        if (!IsOff)
            LoadDependencies(assetBundleName);
    }

    /// <summary>Opens the dependencies and then the bundle itself, and counts each that is open.</summary>
    public void LoadDependencies(string assetBundleName)
    {
        if (m_MainManifest == null)
        {
            DebugHelp.LogError(
                "[SceneAssetCache] AssetCache.LoadDependencies() - m_MainManifest is null assetBundleName="
                    + assetBundleName
            );
            return;
        }
        // Becomes true once BeginChangeScene has recorded the name as a scene, which is why that
        // must run before the scene's bundle is loaded. The steady mark then goes to the
        // dependencies as well.
        var bSteady = m_sceneAssetRefMgr.IsSceneAssetBundleName(assetBundleName);
        // A bundle that fails to open is logged and gets no count, and the loop goes on with the
        // rest. A bundle with two dependencies raises three counts, even if all three were open
        // before.
        foreach (var name in m_MainManifest.Dependencies(assetBundleName).Append(assetBundleName))
            if (LoadAssetBundleInternal(name) != null)
                m_sceneAssetRefMgr.AddAnAssetBundleRef(name, bSteady);
            else
                DebugHelp.LogError(
                    "[SceneAssetCache] Current LoadassetBundleName Depencies is Error assetBundleName dependencies:{0}",
                    name
                );
    }

    public void UnloadAssetBundle(
        string assetBundleName,
        LoadedAssetBundle? loadedAssetBundle = null
    )
    {
        // Gives back one count of this bundle and leaves those of its dependencies, unless the
        // name is that of a scene, whose whole set is then released.
        if (
            !IsOff
            && !assetBundleName.Contains("shader")
            && !m_PersisterBundleList.Contains(assetBundleName)
        )
            m_sceneAssetRefMgr.SubAnAssetBundleRef(assetBundleName);
    }

    public static void GarbageCollect() => AssetCache.GarbageCollect();

    public void ClearAllAssetBundleList() { }

    public void AddSyncLoadingList(string assetBundleName) { }

    public void RemoveSyncLoadingList(string assetBundleName) { }

    public IReadOnlyList<Asset>? LoadAssetWithSubAssets(
        string assetBundleName,
        string assetName,
        Type type
    ) => null;

    private Bundle? LoadAssetBundleInternal(string name)
    {
        // An open bundle is reused, so its file isn't opened again however many scenes count it.
        // Counting is left to the caller.
        if (GetLoadedAssetBundle(name) is { } open)
            return open;
        if (IsTraced)
            DebugHelp.LogApp("[SceneAssetCache] LoadAssetBundleInternal :{0}", name);
        var bundle = AssetBundleProxy.LoadFromFile(name);
        if (bundle == null)
            DebugHelp.LogError(
                "[SceneAssetCache] AssetCache.LoadAssetBundleInternal() - failed. {0}",
                name
            );
        else
            m_sceneAssetRefMgr.SetAnAssetBundle(name, bundle);
        return bundle;
    }

    /// <summary>Keeps a bundle and what it depends on from closing; one that depends on nothing isn't kept.</summary>
    private void SetIgnoreAssetBundleAndDependce(string name)
    {
        // A missing manifest gives an empty list and ends like a bundle without dependencies:
        // nothing is protected.
        var dependencies = m_MainManifest?.Dependencies(name) ?? [];
        if (dependencies.Length == 0)
            return;
        foreach (var kept in dependencies.Append(name))
            m_sceneAssetRefMgr.SetAssetBundleNameCanNotUnload(kept);
    }
}
