/*
 * Keeps a record of counts for each scene, next to a table of the open bundles and a table of the
 * scenes that counted each bundle. SetNowScene picks the record that AddAnAssetBundleRef raises.
 * Counts go down one at a time through UnloadNormalAssetBundle or for a whole scene through
 * UnloadSceneAssetBundleWithSceneRefItem, and both end in RealDeleteBundleByName once no count
 * that matters is left. Bundles arrive already open through SetAnAssetBundle, and from then on
 * this class closes them.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>The open bundles of the scene cache, which scenes count each of them, and when one may close.</summary>
public sealed class SceneAssetRefMgr
{
    /// <summary>
    /// Takes the counts that are made before SetNowScene has named a scene.
    /// </summary>
    private const string strDefaultSceneName = "SceneAssetDefaultScene";
    /// <summary>
    /// Used in two ways: a scene must have been entered longer ago than this to be released by
    /// time, and one entered more recently still has its counts respected when another scene is
    /// released.
    /// </summary>
    private const float fAssetBundleGCIntervalSeconds = 10;

    /// <summary>
    /// The counts are summed over these lists, and a list is dropped when its bundle closes.
    /// </summary>
    private readonly Dictionary<string, List<SceneAssetRefItem>> mapBundleNameConnectScene = [];
    private readonly Dictionary<string, SceneAssetRefItem> mapSceneNameAssetRefItem = [];
    private readonly Dictionary<string, Bundle> mapAssetBundleNameBundle = [];
    private readonly HashSet<string> setAssetBundleNameCanNotUnload = [];
    private string strNowSceneBundelName = "";
    private SceneAssetRefItem? nowSceneAssetRefItem;

    /// <summary>Counts go to this scene from now on; nothing is closed yet.</summary>
    public void SetNowScene(string strSceneBundleName, string strSceneName)
    {
        if (string.IsNullOrEmpty(strSceneBundleName))
        {
            DebugHelp.LogError("[SceneAssetRefMgr] empty scene bundle name, no kidding!!");
            return;
        }
        strNowSceneBundelName = strSceneBundleName;
        // A scene entered before gets its old record back, with the counts that were not released
        // meanwhile.
        nowSceneAssetRefItem = FetchRecord(strSceneBundleName);
        nowSceneAssetRefItem.SetSceneName(strSceneName);
        nowSceneAssetRefItem.UpdateChangeInSceneTime((float)Clock.Real);
    }

    /// <summary>
    /// Also true for scenes that were left or released, because records are never removed.
    /// </summary>
    public bool IsSceneAssetBundleName(string name) => mapSceneNameAssetRefItem.ContainsKey(name);

    public SceneAssetRefItem? GetSceneAssetRefItemBySceneBundleName(string name)
    {
        if (string.IsNullOrEmpty(name))
            DebugHelp.LogError("[SceneAssetRefMgr] empty scene bundle name, no kidding!!");
        else if (mapSceneNameAssetRefItem.TryGetValue(name, out var record))
            return record;
        else
            DebugHelp.LogError(
                "[SceneAssetRefMgr] error scene bundle name, no kidding [{0}]",
                name
            );
        return null;
    }

    public Bundle? FetchBundleByName(string name) =>
        mapAssetBundleNameBundle.GetValueOrDefault(name);

    public bool IsAssetBundleLoaded(string name) => mapAssetBundleNameBundle.ContainsKey(name);

    public int GetAssetBundleNum() => mapAssetBundleNameBundle.Count;

    public void SetAssetBundleNameCanNotUnload(string name) =>
        setAssetBundleNameCanNotUnload.Add(name);

    /// <summary>
    /// For a name that is already open the newcomer is closed and the first bundle stays, so the
    /// existing counts still refer to the open one.
    /// </summary>
    public void SetAnAssetBundle(string name, Bundle? bundle)
    {
        if (string.IsNullOrEmpty(name) || bundle == null)
            DebugHelp.LogError("[SceneAssetRefMgr] SetAnAssetBundle param error");
        else if (!mapAssetBundleNameBundle.TryAdd(name, bundle))
        {
            DebugHelp.LogError("[SceneAssetRefMgr] AssetBundle already be loaded [{0}]", name);
            bundle.Close(true);
        }
    }

    public void AddAnAssetBundleRef(string name, bool bSteady)
    {
        if (!mapBundleNameConnectScene.TryGetValue(name, out var scenes))
            mapBundleNameConnectScene[name] = scenes = [];
        var now = GetNowSceneAssetRefItem();
        // Two loads in one scene make a count of 2 but a single list entry; a second entry would
        // double that count in the sums.
        if (!scenes.Contains(now))
            scenes.Add(now);
        now.AddAnAssetBundleRef(name, bSteady);
    }

    /// <summary>Releases one count of a bundle; the name of a scene's own bundle releases all that the scene counts.</summary>
    public void SubAnAssetBundleRef(string name)
    {
        // With false, the counts of all scenes are respected whatever their age, but steady marks
        // are not, so even the current scene's own bundle can close.
        if (mapSceneNameAssetRefItem.TryGetValue(name, out var scene))
            UnloadSceneAssetBundleWithSceneRefItem(scene, false);
        else
            UnloadNormalAssetBundle(name);
    }

    /// <summary>Releases the scene that was entered longest ago, unless that is recent; one a call.</summary>
    public void UnloadOneSceneNouseBundle()
    {
        // Age runs from entering, not from leaving. With the current scene entered at 50 and
        // others at 5 and 30, a call at 61 finds ages of 56 and 31 and takes the first; the next
        // call takes the other. A default scene that was never entered through SetNowScene has an
        // age far below zero and isn't picked.
        var oldest = mapSceneNameAssetRefItem
            .Values.Where(scene => scene != GetNowSceneAssetRefItem() && !scene.IsBeUnloaded())
            .Where(scene => Age(scene) > fAssetBundleGCIntervalSeconds)
            .MinBy(scene => scene.GetChangeInSceneTime());
        if (oldest == null)
            return;
        UnloadSceneAssetBundleWithSceneRefItem(oldest, true);
        // Without this mark the same oldest scene would be picked on each call and the others
        // would not get their turn. SetNowScene clears it.
        oldest.SetBeUnLoaded(true);
    }

    private SceneAssetRefItem GetNowSceneAssetRefItem()
    {
        if (strNowSceneBundelName == "")
            strNowSceneBundelName = strDefaultSceneName;
        return nowSceneAssetRefItem ??= FetchRecord(strNowSceneBundelName);
    }

    private static float Age(SceneAssetRefItem scene) =>
        (float)Clock.Real - scene.GetChangeInSceneTime();

    private SceneAssetRefItem FetchRecord(string name)
    {
        if (mapSceneNameAssetRefItem.TryGetValue(name, out var record))
            return record;
        mapSceneNameAssetRefItem[name] = record = new SceneAssetRefItem();
        record.SetAssetBundleName(name);
        return record;
    }

    /// <summary>
    /// Checked before a count is touched, so a protected bundle keeps its counts as well as staying
    /// open.
    /// </summary>
    private bool IsProtected(string name) =>
        name.Contains("shader") || setAssetBundleNameCanNotUnload.Contains(name);

    private void UnloadSceneAssetBundleWithSceneRefItem(
        SceneAssetRefItem scene,
        bool bOnlyCheckActiveScene
    )
    {
        // ClearRefCount changes the number in place and removes no entry, so the dictionary can be
        // walked meanwhile.
        foreach (var (name, info) in scene.GetAllAssetBundleNameInfo())
        {
            if (IsProtected(name))
                continue;
            scene.ClearRefCount(name, info);
            if (!mapBundleNameConnectScene.TryGetValue(name, out var scenes))
                continue;
            // This scene's count is already zero here, so the sum shows what the others still
            // hold. If it had 3 and the current scene has 1, the sum is 1 and the bundle stays.
            if (scenes.Sum(other => CountIn(other, name, bOnlyCheckActiveScene)) < 1)
                RealDeleteBundleByName(name);
        }
        LogNowSceneAssetRefInfo();
    }

    /// <summary>
    /// In a timed release the current scene's steady bundles weigh at least 1, a scene entered
    /// under ten seconds ago weighs its plain count, and an older one weighs 0 even with counts
    /// left.
    /// </summary>
    private int CountIn(SceneAssetRefItem scene, string name, bool bOnlyCheckActiveScene)
    {
        if (!bOnlyCheckActiveScene)
            return scene.GetAnAssetBundleRef(name, false);
        if (scene == GetNowSceneAssetRefItem())
            return scene.GetAnAssetBundleRef(name, true);
        return Age(scene) is > 0 and < fAssetBundleGCIntervalSeconds
            ? scene.GetAnAssetBundleRef(name, false)
            : 0;
    }

    private void UnloadNormalAssetBundle(string name)
    {
        if (IsProtected(name) || !mapBundleNameConnectScene.TryGetValue(name, out var scenes))
            return;
        // Scenes other than the current one pay first. Others 2: one is given back and the bundle
        // stays. Others 1, own 1: the other's count goes and the own one keeps it open. Others 0,
        // own 1: the own count drops to 0 and the bundle closes.
        var others = scenes.Where(scene => scene != GetNowSceneAssetRefItem()).ToArray();
        var held = others.Sum(scene => scene.GetAnAssetBundleRef(name, false));
        if (held >= 1)
            others[0].SubAnAssetBundleRef(name, false);
        if (held >= 2)
            return;
        var own = GetNowSceneAssetRefItem().GetAnAssetBundleRef(name, true);
        // A steady bundle reports at least 1 and refuses to give its count back, so it stays open
        // here.
        if (held < 1 && own >= 1 && GetNowSceneAssetRefItem().SubAnAssetBundleRef(name, true))
            own--;
        if (own < 1)
            RealDeleteBundleByName(name);
    }

    private void RealDeleteBundleByName(string name)
    {
        // A bundle that is not open ends here, so none is closed twice.
        if (!mapAssetBundleNameBundle.Remove(name, out var bundle))
            return;
        bundle.Close(true);
        mapBundleNameConnectScene.Remove(name);
        if (DebugFlagEx.Instance.bTraceLoadAssetBundle)
            DebugHelp.LogApp("[SceneAssetCache] dump res info delete res:{0}.", name);
    }

    private void LogNowSceneAssetRefInfo()
    {
        if (!DebugFlagEx.Instance.bTraceLoadAssetBundle)
            return;
        DebugHelp.LogApp(
            "[SceneAssetCache] dump res info begin total:{0}.",
            mapAssetBundleNameBundle.Count
        );
        foreach (var (name, scene) in mapSceneNameAssetRefItem)
            DebugHelp.LogApp(
                "[SceneAssetCache] dump res info scene:{0} use {1} res ref",
                name,
                scene.CountRefAssetNum()
            );
        DebugHelp.LogApp(
            "[SceneAssetCache] dump res info end in {0} scene.",
            mapSceneNameAssetRefItem.Count
        );
    }
}
