using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Keeps scene objects for reuse by a key; one that is switched off is free.</summary>
public sealed class PoolManage : Singleton<PoolManage>
{
    private static readonly Dictionary<string, List<SceneObject>> CacheManage = [];

    private PoolManage() { }

    /// <summary>A free object of the pool, switched on, or a new copy of the template.</summary>
    public SceneObject AddTransformToPool(string key, SceneObject template)
    {
        if (IsUseAbleSceneObject(key) is { } free)
        {
            free.SetActive(true);
            return free;
        }
        var copy = template.Clone();
        AddTransform(key, copy);
        return copy;
    }

    public SceneObject? IsUseAbleSceneObject(string key)
    {
        if (!CacheManage.TryGetValue(key, out var pool))
            return null;
        pool.RemoveAll(static held => held.IsGone());
        return pool.Find(static held => !held.IsActive);
    }

    public void AddTransform(string key, SceneObject added)
    {
        if (!CacheManage.TryGetValue(key, out var pool))
            CacheManage[key] = pool = [];
        pool.Add(added);
    }

    /// <summary>Hands an object back.</summary>
    public void ResetPool(string key, SceneObject? returned)
    {
        if (returned.IsGone())
            return;
        if (!CacheManage.ContainsKey(key))
            AddTransform(key, returned);
        returned.SetParent(null);
        returned.SetActive(false);
    }
}
