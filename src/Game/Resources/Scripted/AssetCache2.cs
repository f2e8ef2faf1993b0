/*
 * Offers the operations of a bundle cache with empty bodies and keeps no state, so calls may come
 * in any order and change nothing. Lookups answer null, 0 or false, which callers have to read as
 * "not there"; the asynchronous operations end after a single step.
 */
using System.Collections;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>A bundle cache for the scripts to fill in: every operation does nothing until one replaces it.</summary>
public class AssetCache2
{
    public void Initialize() { }

    public void ProcessLoop(float tNow) { }

    public void InitBundleNameNotRelease() { }

    public void LoadScene(string assetBundleName, string sceneName, bool isAdditive) { }

    /// <summary>
    /// Null is the answer for a missing asset, so a caller that tests for it needs no special case
    /// here.
    /// </summary>
    public Asset? LoadAsset(string assetBundleName, string assetName, Type type) => null;

    public IReadOnlyList<Asset>? LoadAssetWithSubAssets(
        string assetBundleName,
        string assetName,
        Type type
    ) => null;

    public void LoadAssetBundle(string assetBundleName, string? SceneName) { }

    public Bundle? LoadAssetBundleInternal(string assetBundleName) => null;

    public Bundle? GetLoadedAssetBundle(string assetBundleName) => null;

    public void LoadDependencies(string assetBundleName) { }

    public void UnloadAssetBundle(string assetBundleName, LoadedAssetBundle? loaded) { }

    public void UnloadAssetBundleInternal(string assetBundleName, LoadedAssetBundle? loaded) { }

    public void UnloadDependencies(string assetBundleName) { }

    public void BeginChangeScene(string strSceneBundleName, string strSceneName) { }

    public void GarbageCollect() { }

    public void ClearAllAssetBundleList() { }

    public void AddSyncLoadingList(string assetBundleName) { }

    public void RemoveSyncLoadingList(string assetBundleName) { }

    public void AddFontAssetBundleList(string Assetbundlename, Font? font) { }

    public Font? GetFontAssetBundleList(string Assetbundlename) => null;

    /// <summary>
    /// False tells the caller that the sprite wasn't kept, which agrees with
    /// GetAtlasAssetBundleList finding none.
    /// </summary>
    public bool AddAtlasAssetbundleName(string AssetbundleName, Sprite? targetSprite) => false;

    public Sprite? GetAtlasAssetBundleList(string AssetbundleName, string assetName) => null;

    public int GetAtlasSpriteCount() => 0;

    public IEnumerator LoadAssetBundleAsync(
        string assetBundleName,
        string? scenceName,
        string? subTypeName
    )
    {
        // An iterator needs at least one yield to compile. This one hands back null once and then
        // ends, so a routine that waits for it goes on after that step.
        yield return null;
    }

    public IEnumerator LoadDependenciesAsync(string assetBundleName)
    {
        yield return null;
    }

    public IEnumerator LoadAssetBundleInternalAsync(string assetBundleName)
    {
        yield return null;
    }
}
