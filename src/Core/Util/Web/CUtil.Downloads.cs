using System.Collections;
using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

public delegate void PFN_OnDownloadAsyncComplete(string url, string local_path, bool bOK);

public delegate void PFN_OnDownloadAsyncProgress(
    string url,
    string local_path,
    long lSizeNow,
    long lSizeTotal
);

public delegate void OnDownloadFileByWWW_Complete(string url, string strLocalFile, bool bSuccess);

/// <summary>Files from a web server, to disk or into memory. A file counts only when all of it arrived.</summary>
public static partial class CUtil
{
    /// <summary>
    /// Streams a file to disk; an earlier one is replaced when the new one is complete. Both callbacks run on
    /// worker threads. False means that it didn't start, which the completion was told.
    /// </summary>
    public static bool DownloadFileAsync(
        string url,
        string local_path,
        PFN_OnDownloadAsyncComplete pfnOnDownloadAsyncComplete,
        PFN_OnDownloadAsyncProgress? pfnOnDownloadAsyncProgress = null
    )
    {
        try
        {
            var transfer = new FileTransfer(
                url,
                local_path,
                (now, total) => pfnOnDownloadAsyncProgress?.Invoke(url, local_path, now, total)
            );
            transfer.End.ContinueWith(
                end => pfnOnDownloadAsyncComplete(url, local_path, end.Result),
                TaskScheduler.Default
            );
            return true;
        }
        catch (UriFormatException failure)
        {
            DebugHelp.LogException(failure, "failed downloading :{0}", local_path);
            pfnOnDownloadAsyncComplete(url, local_path, false);
            return false;
        }
    }

    /// <summary>Fetches a file within a time; both callbacks run on the main thread.</summary>
    public static void DownloadFileByWWW(
        string url,
        string targetPath,
        OnDownloadFileByWWW_Complete cbDownloadFileByWWW_Complete,
        OnDownloadFileByWWW_Complete? cbDownloadFileByWWW_Complete2,
        float iSecondsExpire
    ) =>
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(
                _DownloadFileByWWW(
                    url,
                    targetPath,
                    cbDownloadFileByWWW_Complete + cbDownloadFileByWWW_Complete2,
                    iSecondsExpire
                )
            );

    /// <summary>The text of a small file, or null; holds the caller.</summary>
    public static string? DownloadHttpFileSync(string url, int iTimeoutMS)
    {
        DebugHelp.LogDebug("[DownloadHttpFileSync ] begin url:{0}.", url);
        var begin = Stopwatch.GetTimestamp();
        using var transfer = WebTransfer.GetHeld(FreshAddress.Of(url));
        if (!transfer.WaitUntilDone(TimeSpan.FromMilliseconds(iTimeoutMS)))
        {
            DebugHelp.LogError("DownloadHttpFileSync timeout.url:{0}", url);
            return null;
        }
        if (transfer.Error != "")
        {
            DebugHelp.LogError("DownloadHttpFileSync error:{0}.url:{1}", transfer.Error, url);
            return null;
        }
        var milliseconds = (long)Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (milliseconds > 200)
            DebugHelp.LogDebug(
                "[DownloadHttpFileSync ] timeUsed:{0}MS  len:{1} url:{2}. ",
                milliseconds,
                transfer.Received,
                url
            );
        return transfer.Text;
    }

    public static void DownloadHttpFileASync(
        string url,
        Action<bool, byte[]?> actOnFinished,
        bool bDebug = false
    ) =>
        OrbekCore.Instance.AppStartRoutineEx(
            "DownloadHttpFileASync:" + url,
            _DownloadHttpFileASync(url, actOnFinished, bDebug)
        );

    private static IEnumerator _DownloadFileByWWW(
        string url,
        string targetPath,
        OnDownloadFileByWWW_Complete complete,
        float iSecondsExpire
    )
    {
        var deadline = Clock.Now + iSecondsExpire;
        using var transfer = WebTransfer.Get(FreshAddress.Of(url));
        while (!transfer.IsDone)
        {
            if (Clock.Now > deadline)
            {
                DebugHelp.LogError("_DownloadFileByWWW timeout.url:{0}", url);
                complete(url, targetPath, false);
                yield break;
            }
            yield return null;
        }
        if (transfer.Error != "")
            DebugHelp.LogError("_DownloadFileByWWW error:{0}.url:{1}", transfer.Error, url);
        complete(
            url,
            targetPath,
            transfer.Error == "" && FileUtilEx.Store(targetPath, transfer.Bytes)
        );
    }

    private static IEnumerator _DownloadHttpFileASync(
        string url,
        Action<bool, byte[]?> actOnFinished,
        bool bDebug
    )
    {
        if (bDebug)
            Log.Info($"Download begin url:{url}");
        using var transfer = WebTransfer.Get(FreshAddress.Of(url));
        while (!transfer.IsDone)
        {
            if (bDebug)
                Log.Info($"Downloading url:{url}");
            yield return null;
        }
        if (bDebug)
            Log.Info($"Download end. url:{url}");
        var isGood = transfer.Error == "";
        actOnFinished(isGood, isGood ? transfer.Bytes : null);
    }
}
