using System.Numerics;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>An object to copy, switched off, and the copies that came back.</summary>
[NoHotFix]
public sealed class SceneObjectPool
{
    private readonly List<SceneObject> readyGoList = [];
    private readonly SceneObject container;
    private readonly SceneObject srcGo;

    public SceneObjectPool(string poolName, SceneObject root, SceneObject srcGo)
    {
        this.poolName = poolName;
        this.srcGo = srcGo;
        container = new SceneObject($"pool:{poolName}", root);
        PutAway(srcGo);
    }

    /// <summary>The bundle whose template it copies.</summary>
    public string poolName { get; }

    /// <summary>The object that came back last, or a new copy, which holds a reference of its own.</summary>
    public SceneObject GetSceneobjectFromPool()
    {
        SceneObject go;
        if (readyGoList.Count == 0)
        {
            go = srcGo.Clone();
            AppFacade.instance?.GetResManager()?.AddReff(poolName, 0);
        }
        else
        {
            go = readyGoList[^1];
            readyGoList.RemoveAt(readyGoList.Count - 1);
            go.SetParent(null);
        }
        go.SetActive(true);
        return go;
    }

    /// <summary>Takes an object back; one that is here already, or is gone, is left alone.</summary>
    public void ReturnSceneobjectToPool(SceneObject go)
    {
        if (go.IsGone() || readyGoList.Contains(go))
            return;
        PutAway(go);
        readyGoList.Add(go);
    }

    public void Destroy() => container.DestroyNow();

    private void PutAway(SceneObject go)
    {
        go.SetActive(false);
        go.SetParent(container);
        go.LocalPosition = Vector3.Zero;
    }
}
