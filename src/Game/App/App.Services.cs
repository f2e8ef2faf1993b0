using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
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
            DebugHelp.LogError("OpenBrowser: {0} is no web address", Secrets.MaskAddress(url));
        else if (destroy)
            UIWebViewManager.Instance.OpenDontDestroyUrl(url);
        else
            UIWebViewManager.Instance.OpenUrl(url);
    }

    /// <summary>Sends the log the way that the settings choose.</summary>
    /// <param name="tag">Who asks; nobody reads it.</param>
    public void UploadLog(string tag, bool bShowTipOnComplete)
    {
        var uploads = UploadHelper.Instance;
        switch (ProfileSettingEx.Instance.iUploadLogTo)
        {
            case enumUploadLogTo.UPLOAD_LOG_TO_ORBEK_STORAGE:
                uploads.UploadClientLogToOrbekStorage(bShowTipOnComplete);
                break;
            case enumUploadLogTo.UPLOAD_LOG_TO_ORBEK_STORAGE_SPLIT:
                uploads.UploadClientLogToOrbekStorageSplit(bShowTipOnComplete);
                break;
            case enumUploadLogTo.UPLOAD_LOG_TO_FTP_ASYNC:
                uploads.UploadFileGZAsync(bShowTipOnComplete);
                break;
            case enumUploadLogTo.UPLOAD_LOG_TO_HTTP_ASYNC:
                uploads.UploadFileHttp(bShowTipOnComplete);
                break;
            default:
                uploads.UploadClientLog(false, bShowTipOnComplete);
                break;
        }
    }
}
