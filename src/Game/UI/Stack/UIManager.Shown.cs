/*
 * Keeps the windows that stand beside the stack in a dictionary by lower-case asset name.
 * ShowWindow loads, parents and enters a window before it stores it; HideWindow takes it out again
 * and ends it. Helpers shared with the stack, WindowOf and Enter, set the windows up.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>The windows beside the stack: nothing hides them, and each exists once.</summary>
public sealed partial class UIManager
{
    /// <summary>
    /// The family isn't part of the key, so asking for the same asset name from another family
    /// gives the window that is already there.
    /// </summary>
    private readonly Dictionary<string, SceneObject> m_WindowDic = [];

    /// <summary>Shows a window beside the stack; one that is shown already stays as it is.</summary>
    /// <param name="bDontDestroy">Whether it outlives the scene.</param>
    public SceneObject? ShowWindow(
        string assetFamily,
        string assetName,
        string? familyName = null,
        bool bDontDestroy = false
    )
    {
        var name = assetName.ToLowerInvariant();
        if (m_WindowDic.TryGetValue(name, out var shown))
            return shown;
        if (AssetLoader.Instance.LoadSceneObject(assetFamily, name) is not { } made)
            return null;
        // A lasting window hangs on the app's object instead of the scene's canvas.
        if (bDontDestroy)
        {
            made.SetParent(App.Instance?.Object, keepWorld: false);
            made.KeepAcrossScenes();
        }
        var window = WindowOf(made, assetFamily, name, familyName);
        if (!bDontDestroy)
            made.SetParent(m_Canvas?.Object, keepWorld: false);
        UIShowChangeEvent?.Invoke(name);
        Enter(window, assetFamily, name, familyName);
        // Stored only after OnEnter has returned, so until then CheckWindowDic answers false for
        // it.
        return m_WindowDic[name] = made;
    }

    public SceneObject? ShowWindowDontDestroy(
        string assetFamily,
        string assetName,
        string? familyName = null
    ) => ShowWindow(assetFamily, assetName, familyName, true);

    /// <param name="name">In lower case.</param>
    public void HideWindow(string name)
    {
        // The entry goes first, so a second HideWindow from within OnExit finds nothing and
        // returns.
        if (!m_WindowDic.Remove(name, out var shown) || shown.IsGone())
            return;
        try
        {
            shown.Get<UIWindow>()?.OnExit();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "UIManager HideWindow ");
        }
        // Reached also when OnExit threw, so a failing window still leaves the screen.
        if (!shown.IsDestroyed)
            shown.DestroyNow();
    }

    /// <summary>
    /// Compares the name as given, so it has to be in lower case.
    /// </summary>
    public bool CheckWindowDic(string name) => m_WindowDic.ContainsKey(name);
}
