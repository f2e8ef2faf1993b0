using System.Collections;
using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Remembers which bundles each scene loaded, keeps those of the active one, and releases those of scenes left.</summary>
[KeptAtLogout]
public sealed class SceneBundleListManager : Singleton<SceneBundleListManager>
{
    private const string HomeScene = "scene_main";

    private readonly Dictionary<
        string,
        Dictionary<string, LoadedAssetBundle?>
    > s_ScenceCurrentBundleList = [];
    private bool sceneChange;

    private SceneBundleListManager() { }

    private static string ActiveScene => World.Current.Scenes.Active.Name;

    /// <summary>Files a bundle under a scene, or under the active one when none is named.</summary>
    public void AddScenceBundleName(
        string? ScenceName,
        string BundleName,
        LoadedAssetBundle? loadedAssetBundle
    )
    {
        var scene = (ScenceName ?? ActiveScene).ToLowerInvariant();
        if (!s_ScenceCurrentBundleList.TryGetValue(scene, out var bundles))
            s_ScenceCurrentBundleList[scene] = bundles = [];
        bundles[BundleName] = loadedAssetBundle;
    }

    /// <summary>Whether the active scene loaded the bundle and it is still open.</summary>
    public bool isContainSceneBund(string bundlename) =>
        s_ScenceCurrentBundleList.TryGetValue(ActiveScene.ToLowerInvariant(), out var bundles)
        && bundles.GetValueOrDefault(bundlename) is { assetBundle.IsOpen: true };

    public void SceneChangeEnable(string strSceneBundleName, string strSceneName)
    {
        sceneChange = true;
        AssetCache.Instance.BeginChangeScene(strSceneBundleName, strSceneName);
    }

    /// <summary>After a scene change, releases the bundles of all scenes but the given one, a frame later.</summary>
    public void UnloadCurrentScenceBundleList(string ScenceName)
    {
        if (!sceneChange)
            return;
        sceneChange = false;
        foreach (var scene in s_ScenceCurrentBundleList.Keys.ToArray())
        {
            if (scene == ScenceName || IsNoUnloadScene(ScenceName))
                continue;
            foreach (var (name, bundle) in s_ScenceCurrentBundleList[scene])
                Start(Release(name, bundle));
            s_ScenceCurrentBundleList.Remove(scene);
        }
    }

    public bool IsNoUnloadScene(string ScenceName) => false;

    /// <summary>Begins to open the home port's bundles while the login screen is up; answers their names.</summary>
    public HashSet<string> LoadUILoginBundles()
    {
        HashSet<string> names = [HomeScene, "atlas/uicommon"];
        LoadBundle(names, HomeScene);
        return names;
    }

    public void LoadBundle(HashSet<string> LoadBundleList, string idSceneName)
    {
        foreach (var name in LoadBundleList)
            Start(AssetCache.Instance.LoadAssetBundleAsync(name, idSceneName, null));
    }

    private static IEnumerator Release(string name, LoadedAssetBundle? bundle)
    {
        yield return null;
        AssetLoader.Instance.UnloadAssetBundle(name, bundle);
    }

    private static void Start(IEnumerator steps) =>
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(steps);
}
