/*
 * Opens a bundle with its dependencies as a routine and counts each one in m_sceneAssetRefMgr,
 * which the cache's parts share. LoadAssetBundleAsync builds the name and hands over to
 * LoadDependenciesAsync, which opens and counts one bundle after another; BundleOpenings merges
 * requests for the same file. The other half keeps sprites by atlas and fonts by bundle, and marks
 * their bundles as not to be unloaded. The main manifest has to be there before a load, or the
 * load ends with an error in the log.
 */
using System.Collections;
using System.Diagnostics;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Opens and counts over several frames, and keeps the fonts and sprites that were taken.</summary>
public sealed partial class SceneAssetCache
{
    /// <summary>
    /// Shared by the routines of this cache, so two that need the same bundle wait for one opening.
    /// </summary>
    private readonly BundleOpenings opening = new();

    public IEnumerator LoadAssetBundleAsync(
        string assetBundleName,
        string? scenceName,
        string? subTypeName
    )
    {
        // "ui" with the subtype "main" becomes "ui/main". The joined name is used from here on,
        // for the manifest as well as for the counts.
        if (subTypeName != null)
            assetBundleName = $"{assetBundleName}/{subTypeName}";
        if (IsOff)
            yield break;
        var begin = Stopwatch.GetTimestamp();
        if (IsTraced)
            DebugHelp.LogApp(
                "[SceneAssetCache] ---------------------  1  LoadAssetBundleAsync begine assetBundleName:{0} ",
                assetBundleName
            );
        yield return LoadDependenciesAsync(assetBundleName);
        if (IsTraced)
            DebugHelp.LogApp(
                "[SceneAssetCache] --------------------  2  LoadAssetBundleAsync end assetBundleName:{0} CostTime:{1}",
                assetBundleName,
                Stopwatch.GetElapsedTime(begin).TotalSeconds
            );
    }

    public bool AddAtlasAssetbundleName(string AssetbundleName, Sprite? targetSprite)
    {
        // Null isn't stored, and the bundle isn't marked either.
        if (targetSprite == null)
        {
            DebugHelp.LogError(
                "[SceneAssetCache] AddAtlasAssetbundleName Null Sprite:{0}",
                AssetbundleName
            );
            return false;
        }
        if (!all_Sprite_List.TryGetValue(AssetbundleName, out var sprites))
            all_Sprite_List[AssetbundleName] = sprites = [];
        // Keyed by the sprite's own name in lower case, which is why lookups must pass lower case:
        // "Icon_A" is found as "icon_a". Add throws if the atlas already holds that name.
        sprites.Add(targetSprite.Name.ToLowerInvariant(), targetSprite);
        // The kept sprite comes from this bundle, so the bundle must not be unloaded under it.
        m_sceneAssetRefMgr.SetAssetBundleNameCanNotUnload(AssetbundleName);
        return true;
    }

    /// <param name="assetName">In lower case.</param>
    public Sprite? GetAtlasAssetBundleList(string? AssetbundleName, string? assetName)
    {
        if (AssetbundleName == null || assetName == null)
        {
            DebugHelp.LogError(
                "[SceneAssetCache] Sprite AssetName Is Nil. AssetbundleName:{0}___AssetName:{1}",
                AssetbundleName,
                assetName
            );
            return null;
        }
        // A sprite that was never added is an ordinary miss and isn't logged; one that was added
        // but has since been unloaded is logged below. Both give null.
        if (
            !all_Sprite_List.TryGetValue(AssetbundleName, out var sprites)
            || !sprites.TryGetValue(assetName, out var sprite)
        )
            return null;
        if (sprite is { IsUnloaded: false })
            return sprite;
        DebugHelp.LogError(
            "[SceneAssetCache] GetAtlasAssetBundleList error.Atlas is Error Cantain Null Sprite:{0} {1}",
            AssetbundleName,
            assetName
        );
        return null;
    }

    /// <summary>
    /// Counts atlases, not sprites: three sprites kept from one atlas give 1.
    /// </summary>
    public int GetAtlasSpriteCount() => all_Sprite_List.Count;

    /// <summary>Keeps the first font of a bundle, and the bundle open.</summary>
    public void AddFontAssetBundleList(string AssetbundleName, Font font)
    {
        // TryAdd leaves an existing entry as it is, so a later font for the same bundle is
        // ignored.
        all_Font_List.TryAdd(AssetbundleName, font);
        m_sceneAssetRefMgr.SetAssetBundleNameCanNotUnload(AssetbundleName);
    }

    public Font? GetFontAssetBundleList(string AssetbundleName) =>
        all_Font_List.GetValueOrDefault(AssetbundleName);

    private IEnumerator LoadDependenciesAsync(string assetBundleName)
    {
        if (m_MainManifest == null)
        {
            DebugHelp.LogError(
                "[SceneAssetCache] AssetCache.LoadDependenciesAsync() - m_MainManifest is null"
            );
            yield break;
        }
        var dependencies = m_MainManifest.Dependencies(assetBundleName);
        TraceLoading(
            "[SceneAssetCache] LoadDependenciesAsync1 s_iBundleLoadingCount:{0} dependencies.Length:{1} assetBundleName:{2}.",
            dependencies.Length,
            assetBundleName
        );
        // Asked once, for the requested bundle, and passed on for its dependencies too, so the
        // whole group is counted in the same way.
        var bSteady = m_sceneAssetRefMgr.IsSceneAssetBundleName(assetBundleName);
        // The requested bundle comes last, after what it needs. With the dependencies a and b, a
        // load of c opens and counts a, b and then c.
        foreach (var name in dependencies.Append(assetBundleName))
        {
            yield return LoadAssetBundleInternalAsync(name);
            // Counted also when the bundle was already open and the step above ended at once, so
            // each load adds a reference of its own.
            m_sceneAssetRefMgr.AddAnAssetBundleRef(name, bSteady);
        }
        TraceLoading(
            "[SceneAssetCache] LoadDependenciesAsync3 s_iBundleLoadingCount:{0} dependencies.Length:{1} assetBundleName:{2} ",
            dependencies.Length,
            assetBundleName
        );
    }

    private IEnumerator LoadAssetBundleInternalAsync(string name)
    {
        if (m_sceneAssetRefMgr.IsAssetBundleLoaded(name))
            yield break;
        // The opened bundle is handed to one waiting routine only, and that one stores it for the
        // others.
        yield return opening.Open(
            name,
            bundle => m_sceneAssetRefMgr.SetAnAssetBundle(name, bundle)
        );
        // Asks the manager instead of relying on the callback, since another routine may have
        // received the bundle. Only a bundle that nobody stored is reported.
        if (!m_sceneAssetRefMgr.IsAssetBundleLoaded(name))
            DebugHelp.LogError(
                "[SceneAssetCache] LoadAssetBundleInternalAsync() -6 there is no assetbundle named {0}",
                name
            );
    }

    private void TraceLoading(string text, int dependencies, string name)
    {
        // The first placeholder in the texts gets the manager's number of bundles, so callers pass
        // just the other two values.
        if (IsTraced)
            DebugHelp.LogApp(text, m_sceneAssetRefMgr.GetAssetBundleNum(), dependencies, name);
    }
}
