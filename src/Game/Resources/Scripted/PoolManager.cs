/*
 * Keeps one SceneObjectPool for each name and passes requests on to it. OnCreated has to run
 * first, since new pools are given the container made there; logging out destroys them all.
 */
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>The scripts' object pools by name.</summary>
[NoHotFix]
public sealed class PoolManager : BaseManager
{
    private readonly Dictionary<string, SceneObjectPool> go_pool_dic = [];
    private SceneObject poolContainer = null!;

    /// <summary>Begins a pool with the object that its copies are made from; a name in use fails.</summary>
    public void CreatSceneobjectPool(string poolName, SceneObject? go)
    {
        // Null makes no pool, so IsPoolExist stays false for that name.
        if (go != null)
            go_pool_dic.Add(poolName, new SceneObjectPool(poolName, poolContainer, go));
    }

    /// <summary>
    /// An unknown name throws here, as in returning and removing, so callers ask IsPoolExist first.
    /// </summary>
    public SceneObject GetSceneobjectFromPool(string poolName) =>
        go_pool_dic[poolName].GetSceneobjectFromPool();

    public void ReturnSceneobjectToPool(string poolName, SceneObject go) =>
        go_pool_dic[poolName].ReturnSceneobjectToPool(go);

    public bool IsPoolExist(string poolName) => go_pool_dic.ContainsKey(poolName);

    public void RemovePool(string poolName)
    {
        var pool = go_pool_dic[poolName];
        // Taken out before it is destroyed, so IsPoolExist already says no while its objects go.
        go_pool_dic.Remove(poolName);
        pool.Destroy();
    }

    public void RemoveAllPool()
    {
        foreach (var pool in go_pool_dic.Values)
            pool.Destroy();
        go_pool_dic.Clear();
    }

    public override void OnLogOut() => RemoveAllPool();

    protected override void OnCreated() => poolContainer = new SceneObject("poolContainer", Object);
}
