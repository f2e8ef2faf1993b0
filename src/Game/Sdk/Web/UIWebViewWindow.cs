using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>A web page over the game. It closes when the player turns to another program.</summary>
public sealed class UIWebViewWindow : UIWindow
{
    private const float ShowingTime = 0.4f;

    public WebView? WebViewControl;
    public Button? BackBtn;

    [Derived]
    public bool IsPermanentUI { get; private set; }

    public void OpenUrl(string url)
    {
        DebugHelp.LogApp("OpenUrl:{0} ", Secrets.MaskAddress(url));
        WebViewControl!.Load(url);
        WebViewControl.Show(false, ShowingTime);
    }

    public void SetIsPermanentUI(bool isPermanent) => IsPermanentUI = isPermanent;

    public void OnClose()
    {
        DebugHelp.LogApp("UIWebViewWindow OnClose");
        RemoveDelegate();
        if (IsPermanentUI)
            PermanentUIManager.Instance.PopWindow(this);
        else
            UIManager.Instance.HideWindow("uiwebviewwindow");
    }

    public void RemoveDelegate()
    {
        if (WebViewControl is not { } view)
            return;
        view.PageFinished = null;
        view.PageFailed = null;
        view.ShouldClose = null;
        view.OrientationChanged = null;
        view.CleanCache();
    }

    public void OnOpenFinish(WebView view, int statusCode, string url) =>
        DebugHelp.LogApp(
            "UIWebViewWindow OnOpenFinish Status:{0}, url:{1}",
            statusCode,
            Secrets.MaskAddress(url)
        );

    public void OnOpenError(WebView view, int errorCode, string errorMessage) =>
        DebugHelp.LogApp(
            "UIWebViewWindow OnOpenError: Status:{0}, url:{1}",
            errorCode,
            errorMessage
        );

    public bool OnCloseWebView(WebView view)
    {
        DebugHelp.LogApp("UIWebViewWindow OnCloseWebView");
        OnClose();
        return true;
    }

    public void OnOrientationChange(WebView view, ScreenOrientation orientation) =>
        DebugHelp.LogApp("UIWebViewWindow OnOrientationChange: orientation:{0}", orientation);

    protected override void OnCreated()
    {
        BackBtn?.Clicked.Add(OnClose);
        if (WebViewControl is { } view)
        {
            view.PageFinished = OnOpenFinish;
            view.PageFailed = OnOpenError;
            view.ShouldClose = OnCloseWebView;
            view.OrientationChanged = OnOrientationChange;
        }
        Object.World.Paused += OnApplicationPause;
    }

    protected override void OnDestroyed()
    {
        Object.World.Paused -= OnApplicationPause;
        base.OnDestroyed();
    }

    private void OnApplicationPause(bool pause)
    {
        DebugHelp.LogApp("UIWebViewWindow OnApplicationPause: {0}", pause);
        if (pause)
            OnClose();
    }
}

/// <summary>The players' forum.</summary>
public sealed class UIForumWindow : ClosableWindow;
