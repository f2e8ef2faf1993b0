/*
 * Keeps a list of open windows and hangs them on a canvas found by name. PushWindow loads, enters
 * and lists a window and marks its asset bundle as needed; PopWindow undoes this for one window,
 * while PopAllWindow runs the exits and empties the list. The canvas is looked up on first use and
 * again once it is gone.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>A layer of windows that stay while scenes change below them.</summary>
public sealed class PermanentUIManager : SingletonMono<PermanentUIManager>
{
    private readonly List<UIWindow> ListWindow = [];
    private Canvas? PermanentCanvas;

    public bool IsDontDestroy() => true;

    public Canvas? GetCurrentCanvas()
    {
        if (!PermanentCanvas.IsGone())
            return PermanentCanvas;
        PermanentCanvas = World.Current.Find("Canvas_new/CanvasParent")?.Get<Canvas>();
        RefreshScalarMatch();
        DebugHelp.LogApp("PermanentUIManager find Canvas: {0}", PermanentCanvas);
        return PermanentCanvas;
    }

    public void RefreshScalarMatch() =>
        World.Current.Find("Canvas_new")?.Get<Canvas>()?.FitToScreen();

    /// <summary>Opens a window on the layer; null when it can't be loaded.</summary>
    public UIWindow? PushWindow(string assetFamily, string assetName)
    {
        if (AssetLoader.Instance.LoadSceneObject(assetFamily, assetName) is not { } made)
            return null;
        var window = made.GetOrAdd<UIWindow>();
        window.Show();
        window.SetUIWndAsset(assetFamily, assetName, "");
        window.OnEnter();
        made.SetParent(GetCurrentCanvas()?.Object, keepWorld: false);
        ListWindow.Add(window);
        AssetLoader.Instance.SetTemporaryPersisterObject(window.GetBundleName());
        return window;
    }

    /// <summary>Closes the window of a component's object.</summary>
    public void PopWindow(Component comp) => PopWindow(comp.Object.Get<UIWindow>());

    public void PopWindow(UIWindow? window)
    {
        // A window that isn't listed is left alone, so closing one twice does nothing. As it
        // leaves the list before OnExit, that holds for a call from within OnExit too.
        if (window == null || !ListWindow.Remove(window))
            return;
        window.OnExit();
        var bundle = window.GetBundleName();
        // Marks aren't counted per window: of two windows from one bundle, closing the first drops
        // the mark, and the check below sets it again for the second.
        AssetLoader.Instance.RemoveTemporaryPersisterObject(bundle);
        // Another window of the kind still needs it.
        if (ListWindow.Exists(other => other.GetBundleName() == bundle))
            AssetLoader.Instance.SetTemporaryPersisterObject(bundle);
    }

    public void PopAllWindow()
    {
        // An OnExit must not push or pop on this layer here, as a list that changes during foreach
        // makes it throw.
        foreach (var window in ListWindow)
            window.OnExit();
        ListWindow.Clear();
    }
}
