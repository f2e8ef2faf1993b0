using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Loads over several frames. A bundle that is being opened is waited for, never opened twice.</summary>
public sealed partial class AssetCache
{
    private readonly BundleOpenings opening = new();

    /// <summary>Opens a bundle with its dependencies; an open one gets no further reference.</summary>
    public IEnumerator LoadAssetBundleAsync(
        string assetBundleName,
        string? scenceName,
        string? subTypeName
    )
    {
        if (subTypeName != null)
            assetBundleName = $"{assetBundleName}/{subTypeName}";
        if (IsOff)
            yield break;
        yield return LoadDependenciesAsync(assetBundleName);
        yield return LoadAssetBundleInternalAsync(assetBundleName);
    }

    public IEnumerator LoadDependenciesAsync(string assetBundleName)
    {
        if (m_MainManifest == null)
        {
            DebugHelp.LogError("AssetCache.LoadDependenciesAsync() - m_MainManifest is null");
            yield break;
        }
        var dependencies = m_MainManifest.Dependencies(assetBundleName);
        if (IsTraced)
            DebugHelp.LogDebug(
                " LoadDependenciesAsync1 s_iBundleLoadingCount:{0} dependencies.Length:{1} assetBundleName:{2}.",
                opening.Count,
                dependencies.Length,
                assetBundleName
            );
        if (dependencies.Length == 0)
            yield break;
        m_Dependencies.TryAdd(assetBundleName, dependencies);
        foreach (var dependency in dependencies)
            yield return LoadAssetBundleInternalAsync(dependency);
        if (IsTraced)
            DebugHelp.LogDebug(
                " LoadDependenciesAsync2 s_iBundleLoadingCount:{0} dependencies.Length:{1} assetBundleName:{2} ",
                opening.Count,
                dependencies.Length,
                assetBundleName
            );
    }

    public IEnumerator LoadAssetBundleInternalAsync(string assetBundleName)
    {
        if (m_MainManifest == null)
        {
            DebugHelp.LogError(
                "AssetCache.LoadAssetBundleInternalAsync() - m_MainManifest is null"
            );
            yield break;
        }
        if (m_AssetBundles.ContainsKey(assetBundleName))
        {
            yield return null;
            yield break;
        }
        yield return opening.Open(assetBundleName, bundle => Enter(assetBundleName, bundle));
        if (!m_AssetBundles.ContainsKey(assetBundleName))
            DebugHelp.LogError(
                "AssetCache.LoadAssetBundleInternalAsync() -6 there is no assetbundle named {0}",
                assetBundleName
            );
    }

    /// <summary>Does nothing: the cache itself knows what is being opened.</summary>
    public void AddSyncLoadingList(string assetBundleName) { }

    /// <summary>Does nothing: the cache itself knows what is being opened.</summary>
    public void RemoveSyncLoadingList(string assetBundleName) { }

    private void Enter(string name, Bundle bundle)
    {
        // A load that didn't wait may have opened the bundle meanwhile.
        if (!m_AssetBundles.TryAdd(name, new LoadedAssetBundle(bundle)))
            bundle.Close(true);
    }
}
