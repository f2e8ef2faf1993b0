/*
 * Makes scene objects from bundles and ties each one's life to a reference on its bundle.
 * LoadSceneobject takes from a pool if there is one, or else loads the template through
 * LoadBundle, creates an instance and marks it with ResReff; LoadUI builds on that and prepares
 * the result as a panel. DestroySceneobject is the way back, into the pool or to destruction,
 * where ResReff gives the reference back. LoadScene goes its own way and opens its bundle without
 * the counts.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>Instances, panels and scenes for the scripts.</summary>
public sealed partial class ResManager
{
    private static PoolManager? Pools => AppFacade.instance?.GetPoolManager();

    /// <summary>Hands out an instance of the bundle's template, which holds a reference until it is destroyed.</summary>
    public void LoadSceneobject(string bundleName, Action<SceneObject> callback)
    {
        DebugHelp.LogDebug("LoadSceneobject bundleName:{0}.", bundleName);
        if (Pools?.IsPoolExist(bundleName) == true)
        {
            // With a pool the callback runs before this method returns; otherwise it may run
            // frames later. Callers have to cope with both.
            callback(Pools.GetSceneobjectFromPool(bundleName));
            return;
        }
        StartRoutine(
            LoadBundle(
                bundleName,
                assets =>
                {
                    // The template has to be the bundle's first asset. If the list is empty or the
                    // cast fails, BundleRef.InvokeCallBack catches and logs the exception.
                    var made = ((Template)assets[0]).Create();
                    made.SetActive(true);
                    // Pairs with the reference that LoadBundle counted because needRef is true:
                    // destroying the instance gives back that one.
                    made.Add<ResReff>().SetBundleName(bundleName);
                    callback(made);
                },
                true,
                false
            )
        );
    }

    /// <summary>Hands out a panel that fills the canvas, with the table of its named parts.</summary>
    public void LoadUI(string bundleName, Action<SceneObject, LuaTable?, Group> callback)
    {
        DebugHelp.LogDebug("LoadUI bundleName:{0}.", bundleName);
        LoadSceneobject(
            bundleName,
            panel =>
            {
                // The panel may already have these components, from its template or from earlier
                // use in a pool, so they are added only when missing.
                var collector =
                    panel.Get<UIComponentCollector>() ?? panel.Add<UIComponentCollector>();
                collector.Collect();
                var group = panel.Get<Group>() ?? panel.Add<Group>();
                group.Alpha = 1;
                group.IsInteractable = true;
                group.BlocksTouches = true;
                panel.SetParent(AppFacade.instance!.canvas, false);
                panel.Rect?.Fill();
                panel.LocalScale = Vector3.One;
                panel.LocalRotation = Quaternion.Identity;
                callback(panel, collector.uitable, group);
            }
        );
    }

    public SceneObject CopySceneobject(SceneObject source)
    {
        // The clone's ResReff takes over the bundle name and will give back a reference of its
        // own, so one more is counted first: two objects, two references.
        if (source.Get<ResReff>() is { } held)
            AddReff(held.bundleName, 0);
        return source.Clone();
    }

    /// <summary>Puts an object back into its pool, or destroys it, which gives its reference back.</summary>
    public void DestroySceneobject(SceneObject go)
    {
        // A pooled object keeps its ResReff, and with it the reference, so its bundle stays
        // counted while the object waits for reuse.
        if (go.Get<ResReff>() is { } held && Pools?.IsPoolExist(held.bundleName) == true)
            Pools.ReturnSceneobjectToPool(held.bundleName, go);
        else
            go.DestroyNow();
    }

    public void CreatSceneobjectPool(string bundleName)
    {
        // Without a pool manager the comparison is null, not false, and nothing happens. The
        // loaded instance itself becomes the object that the pool copies.
        if (Pools?.IsPoolExist(bundleName) == false)
            LoadSceneobject(bundleName, go => Pools.CreatSceneobjectPool(bundleName, go));
    }

    public void RemoveSceneobjectPool(string bundleName)
    {
        if (Pools?.IsPoolExist(bundleName) == true)
            Pools.RemovePool(bundleName);
    }

    /// <summary>Loads the scene of a bundle; neither is counted.</summary>
    public void LoadScene(string bundleName, Action<float> progress, Action? end)
    {
        Trace("LoadScene bundleName:{0}.", bundleName);
        StartRoutine(LoadSceneAsyn(bundleName, progress, end));
    }

    private static IEnumerator LoadSceneAsyn(
        string bundleName,
        Action<float> sceneProgressAction,
        Action? endAction
    )
    {
        Trace("LoadSceneAsyn bundleName:{0}.", bundleName);
        var request = AssetBundleProxy.LoadFromFileAsync(bundleName);
        if (request != null)
            yield return request;
        if (request?.Bundle is not { } bundle)
        {
            DebugHelp.LogError("No scene bundle could be opened:{0}", bundleName);
            yield break;
        }
        // The scene's name is what follows the first underscore: "scene_harbour" loads "harbour".
        // Without one, IndexOf gives -1 and the whole name is used.
        var load = World.Current.Scenes.LoadLater(bundleName[(bundleName.IndexOf('_') + 1)..]);
        load.MayActivate = false;
        // Waits up to 0.9, not 1, while activation is held back, so the progress callback sees
        // only values below 0.9.
        while (load.Progress < 0.9f && !load.IsDone)
        {
            sceneProgressAction(load.Progress);
            yield return null;
        }
        // Runs while the new scene is still held back, so the caller can finish its work before
        // the scene may activate.
        endAction?.Invoke();
        load.MayActivate = true;
        yield return load;
        // Closed only once the load has ended, because the scene comes out of this bundle.
        bundle.Close(false);
    }
}
