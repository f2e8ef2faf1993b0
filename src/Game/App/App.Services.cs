using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Game.Sdk;

namespace Saltmere.Game;

/// <summary>The maker's services that the rest of the game reaches through the application.</summary>
public sealed partial class App
{
    /// <summary>Shows a web page in the game, and nothing but web pages.</summary>
    /// <param name="destroy">Whether the page outlives the scene.</param>
    public void OpenBrowser(string url, bool destroy)
    {
        if (!WebAddress.CanBeOpened(url))
            DebugHelp.LogError("OpenBrowser: {0} is no web address", url);
        else if (destroy)
            UIWebViewManager.Instance.OpenDontDestroyUrl(url);
        else
            UIWebViewManager.Instance.OpenUrl(url);
    }
}
