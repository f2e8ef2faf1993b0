namespace Saltmere.Game.Resources;

/// <summary>What one scene has loaded: a count for each bundle.</summary>
public sealed class SceneAssetRefItem
{
    /// <summary>One bundle's count in a scene; a steady one belongs to the scene's own bundle.</summary>
    public sealed class CResRefInfo
    {
        public int iRefCount { get; set; }

        public bool bSteady { get; set; }
    }

    private readonly Dictionary<string, CResRefInfo> mapAssetBundleNameResRefInfo = [];
    private string strSceneAssetBundleName = "";
    private float fChangeInSceneTime = float.MaxValue;
    private bool bUnloaded;

    public string SceneName { get; private set; } = "";

    public void SetAssetBundleName(string name) => strSceneAssetBundleName = name;

    public string GetAssetBundleName() => strSceneAssetBundleName;

    public void SetSceneName(string name) => SceneName = name;

    public void AddAnAssetBundleRef(string name, bool bSteady)
    {
        if (!mapAssetBundleNameResRefInfo.TryGetValue(name, out var info))
            mapAssetBundleNameResRefInfo[name] = info = new CResRefInfo();
        info.iRefCount++;
        info.bSteady |= bSteady;
    }

    /// <summary>False when there is nothing to give back; a steady count is kept when it is to be heeded.</summary>
    public bool SubAnAssetBundleRef(string name, bool bCheckSteady)
    {
        if (
            !mapAssetBundleNameResRefInfo.TryGetValue(name, out var info)
            || bCheckSteady && info.bSteady
            || info.iRefCount <= 0
        )
            return false;
        info.iRefCount--;
        return true;
    }

    /// <summary>The count; a steady one counts at least 1 when that is to be heeded.</summary>
    public int GetAnAssetBundleRef(string name, bool bCheckSteady)
    {
        if (!mapAssetBundleNameResRefInfo.TryGetValue(name, out var info))
            return 0;
        return bCheckSteady && info.bSteady ? Math.Max(1, info.iRefCount) : info.iRefCount;
    }

    public void ClearRefCount(string name, CResRefInfo info) => info.iRefCount = 0;

    public Dictionary<string, CResRefInfo> GetAllAssetBundleNameInfo() =>
        mapAssetBundleNameResRefInfo;

    public int CountRefAssetNum() =>
        mapAssetBundleNameResRefInfo.Values.Count(info => info.iRefCount > 0);

    /// <summary>Notes when the scene was entered, which makes it count again.</summary>
    public void UpdateChangeInSceneTime(float time)
    {
        fChangeInSceneTime = time;
        bUnloaded = false;
    }

    public float GetChangeInSceneTime() => fChangeInSceneTime;

    public void SetBeUnLoaded(bool bUnloaded) => this.bUnloaded = bUnloaded;

    public bool IsBeUnloaded() => bUnloaded;
}
