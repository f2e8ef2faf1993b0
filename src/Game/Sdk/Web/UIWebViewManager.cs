using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Opens web pages in the game.</summary>
public sealed class UIWebViewManager
{
    private const string Window = "UIWebViewWindow";

    /// <summary>Above the rest of the UI.</summary>
    private const int SortingOrder = 31;

    public static readonly UIWebViewManager Instance = new();

    public void OpenUrl(string url)
    {
        DebugHelp.LogApp("UIWebViewManager openurl: {0}", Secrets.MaskAddress(url));
        UIManager
            .Instance.ShowWindow(AssetFamilyName.UIWEBVIEW, Window)
            ?.Get<UIWebViewWindow>()
            ?.OpenUrl(url);
    }

    /// <summary>The page stays while scenes change, above everything.</summary>
    public void OpenDontDestroyUrl(string url)
    {
        if (
            PermanentUIManager.Instance.PushWindow(AssetFamilyName.UIWEBVIEW, Window)
            is not UIWebViewWindow window
        )
            return;
        window.OpenUrl(url);
        window.SetIsPermanentUI(true);
        var canvas = window.Object.GetOrAdd<Canvas>();
        canvas.SortingOrder = SortingOrder;
    }
}
