/*
 * Loads scene objects without blocking on their bundles: a routine run by the application waits
 * for the bundle, then makes the instance in one synchronous step and passes it to the caller's
 * callback. The two public load methods differ in how the instance is looked up and in how they
 * treat a missing callback. Both hand over through Give, which decides whether the instance
 * survives.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Opens bundles over several frames and hands the finished instance to a callback.</summary>
public sealed partial class AssetLoader
{
    /// <summary>
    /// The cache joins the two names, so family "ui" with sub-type "panel" opens the bundle
    /// "ui/panel"; a null sub-type leaves the family as the whole name.
    /// </summary>
    public IEnumerator LoadAssetBundleAsync(string family, string? subTypeName) =>
        AssetCache.Instance.LoadAssetBundleAsync(family, null, subTypeName);

    public IEnumerator LoadAssetBundleAsync(string AssetbundleName) =>
        LoadAssetBundleAsync(AssetbundleName, null);

    /// <summary>Without an instance nobody is called. A callback that fails destroys the instance.</summary>
    public void LoadSceneObjectAsync(
        string assetFamilyName,
        string resName,
        Action<SceneObject>? callback,
        Action<SceneObject, object?>? callback2 = null,
        object? obj = null
    ) =>
        Start(
            LoadSceneObjectAsyncInternal(
                assetFamilyName,
                resName.ToLowerInvariant(),
                callback,
                callback2,
                obj
            )
        );

    public void LoadSceneObjectAsyncByName(
        string assetFamilyName,
        string resName,
        Action<SceneObject>? callback
    ) =>
        Start(
            LoadSceneObjectAsyncInternalByName(
                assetFamilyName,
                resName.ToLowerInvariant(),
                callback
            )
        );

    /// <summary>
    /// The application owns the routine. Yielding the returned value makes one routine wait for
    /// another to end.
    /// </summary>
    private static Routine Start(IEnumerator steps) =>
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(steps);

    private IEnumerator LoadSceneObjectAsyncInternal(
        string family,
        string name,
        Action<SceneObject>? callback,
        Action<SceneObject, object?>? callback2,
        object? obj
    )
    {
        yield return Start(LoadAssetBundleAsync(family, name));
        if (GameClientConfig.Instance.bTraceLoadAssetBundle)
            DebugHelp.LogDebug(
                "--------------------  4   LoadAssetBundleAsync BeginLoadSceneObject assetBundleName:{0}",
                name
            );
        // Waiting for the bundle yields no result, so a failed opening can only show here, as a
        // null instance.
        if (LoadSceneObject(family, name) is not { } made)
            yield break;
        var label = $"{family}/{name}";
        // A missing first callback counts as success, so callback2 still gets its turn. After a
        // failed one the instance is already destroyed and must not reach callback2.
        var isTaken =
            callback == null
            || Give(
                made,
                () => callback(made),
                "LoadSceneObjectAsyncInternal callback Error assetBundleName:{0}",
                label
            );
        if (isTaken && callback2 != null)
            Give(
                made,
                () => callback2(made, obj),
                "LoadSceneObjectAsyncInternal  callback2 Error assetBundleName:{0}",
                label
            );
    }

    private IEnumerator LoadSceneObjectAsyncInternalByName(
        string family,
        string name,
        Action<SceneObject>? callback
    )
    {
        yield return Start(LoadAssetBundleAsync(family, name));
        if (GameClientConfig.Instance.bTraceLoadAssetBundle)
            DebugHelp.LogDebug(
                "--------------------  4   LoadSceneObjectAsyncInternalByName BeginLoadSceneObject assetBundleName:{0}",
                name
            );
        // A null callback throws inside Give, which destroys the instance and logs the error. In
        // LoadSceneObjectAsyncInternal a null callback leaves the instance alive instead.
        if (LoadSceneObjectByName(family, name) is { } made)
            Give(
                made,
                () => (callback ?? throw new ArgumentNullException(nameof(callback)))(made),
                "Current CallBack Error "
            );
    }

    /// <summary>
    /// Keeps an exception of the callback from ending the routine that called it, and returns false
    /// so that the caller knows the instance is gone.
    /// </summary>
    private static bool Give(
        SceneObject made,
        Action callback,
        string errorText,
        params object?[] arguments
    )
    {
        try
        {
            callback();
            return true;
        }
        catch (Exception failure)
        {
            made.DestroyNow();
            DebugHelp.LogException(failure, errorText, arguments);
            return false;
        }
    }
}
