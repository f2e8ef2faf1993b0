using System.Collections;
using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>Single resource files from the download server into the local folder.</summary>
public static partial class CoreIO
{
    private static readonly TimeSpan DownloadLimit = TimeSpan.FromSeconds(600);

    /// <summary>Told the short path when a download's request goes out.</summary>
    public static Action<string>? cb_DownloadFile_Begin { get; set; }

    /// <summary>Told the short path and whether the transfer was good; not told after a time-out.</summary>
    public static Action<string, bool>? cb_DownloadFile_End { get; set; }

    /// <summary>Fetches one file and holds the caller; false leaves an earlier copy as it was.</summary>
    /// <param name="destPath">Where it goes below the local folder; as the source when absent.</param>
    /// <param name="fileSize">The size that it must have, unless below 1.</param>
    /// <param name="md5_string">The digest that it must have, in either letter case, unless absent.</param>
    /// <param name="url_base">Another base than the resource download address.</param>
    /// <param name="limit">How long it may hold the caller in all.</param>
    public static bool DownloadResFile(
        string srcPath,
        string? destPath = null,
        bool bSkipIfTargetExist = false,
        long fileSize = 0,
        string? md5_string = null,
        string? url_base = null,
        TimeSpan? limit = null
    )
    {
        if (SafePath.Place(LocalFolder, destPath ?? srcPath) is not { } target)
            return Refuse(destPath ?? srcPath);
        if (bSkipIfTargetExist && File.Exists(target))
            return true;
        TraceDownload(srcPath);
        var url = CUtil.StandardlizePath($"{Base(url_base)}/{srcPath}");
        DebugHelp.LogDebug("[DownloadResFile]:{0} url:{1}", srcPath, url);
        cb_DownloadFile_Begin?.Invoke(srcPath);

        var begin = Stopwatch.GetTimestamp();
        using var transfer = WebTransfer.GetHeld(FreshAddress.Of(url));
        if (!transfer.WaitUntilDone(limit ?? DownloadLimit))
        {
            DebugHelp.LogError("download file timeout.url:{0}", url);
            return false;
        }
        var milliseconds = (long)Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (milliseconds > 100)
            DebugHelp.LogDebug(
                "[DownloadResFile 2] timeUsed:{0}MS  len:{1} url:{2}. ",
                milliseconds,
                transfer.Received,
                url
            );
        cb_DownloadFile_End?.Invoke(srcPath, transfer.Error == "");
        if (transfer.Error != "")
        {
            DebugHelp.LogError("[DownloadResFile FAIL 1 ]:{0} error:{1}", url, transfer.Error);
            return false;
        }
        return IsExpected(srcPath, transfer.Bytes, fileSize, md5_string)
            && FileUtilEx.Store(target, transfer.Bytes);
    }

    /// <summary>The same over several frames; the end is reported with the source path and the result.</summary>
    public static bool DownloadResFileAsync(
        string srcPath,
        string? destPath,
        bool bSkipIfTargetExist,
        long fileSize,
        string? md5_string,
        Action<string, bool> actOnFinish,
        string? ulr_base = null
    )
    {
        OrbekCore.Instance.AppStartRoutineEx(
            "DownloadResFileAsync:" + srcPath,
            Co_DownloadResFileAsync(
                srcPath,
                destPath,
                bSkipIfTargetExist,
                fileSize,
                md5_string,
                actOnFinish,
                ulr_base
            )
        );
        return true;
    }

    private static IEnumerator Co_DownloadResFileAsync(
        string srcPath,
        string? destPath,
        bool bSkipIfTargetExist,
        long fileSize,
        string? md5_string,
        Action<string, bool> actOnFinish,
        string? ulr_base
    )
    {
        var target = SafePath.Place(LocalFolder, destPath ?? srcPath);
        var url = $"{Base(ulr_base)}/{srcPath}";
        DebugHelp.LogDebug(
            "Co_DownloadResFileAsync1 srcPath:{0} targetPath:{1} url_full:{2} ulr_base:{3}.",
            srcPath,
            target,
            url,
            ulr_base ?? " null ulr_base"
        );
        DebugHelp.LogDebug(
            "Co_DownloadResFileAsync2 srcPath:{0} targetPath:{1} url_full:{2}.",
            srcPath,
            target,
            url
        );
        bool isGood;
        if (target == null)
            isGood = Refuse(destPath ?? srcPath);
        else if (bSkipIfTargetExist && File.Exists(target))
            isGood = true;
        else
        {
            // An earlier copy stays until the new one is complete.
            TraceDownload(srcPath);
            DebugHelp.LogDebug("[DownloadResFile]:{0} url_real:{1}", srcPath, url);
            cb_DownloadFile_Begin?.Invoke(srcPath);
            var begin = Stopwatch.GetTimestamp();
            using var transfer = WebTransfer.Get(FreshAddress.Of(url));
            while (!transfer.IsDone && Stopwatch.GetElapsedTime(begin) <= DownloadLimit)
                yield return null;
            isGood =
                Finish(transfer, Stopwatch.GetElapsedTime(begin))
                && IsExpected(srcPath, transfer.Bytes, fileSize, md5_string)
                && FileUtilEx.Store(target, transfer.Bytes);
        }
        actOnFinish(srcPath, isGood);
        yield return null;

        bool Finish(WebTransfer transfer, TimeSpan used)
        {
            var isDone = transfer.IsDone;
            if (!isDone)
                DebugHelp.LogError("download file timeout.url_real:{0}", url);
            if (used.TotalMilliseconds > 100)
                DebugHelp.LogDebug(
                    "[DownloadResFile 1] timeUsed:{0}MS  len:{1} url_real:{2}. ",
                    (long)used.TotalMilliseconds,
                    transfer.Received,
                    url
                );
            if (!isDone)
                return false;
            cb_DownloadFile_End?.Invoke(srcPath, transfer.Error == "");
            if (transfer.Error != "")
                DebugHelp.LogError("[DownloadResFile FAIL 2]:{0} error:{1}", url, transfer.Error);
            return transfer.Error == "";
        }
    }

    private static string Base(string? given) =>
        given ?? GameClientBase.Instance.GetResDownloadAddress();

    private static bool Refuse(string path)
    {
        DebugHelp.LogError("A file may not leave the local folder:{0}", path);
        return false;
    }

    private static void TraceDownload(string srcPath)
    {
        if (GameSettingAssetProfile.Instance.bDebugLoadAssetOneByOne)
            DebugHelp.LogDebug("***bDebugLoadAssetOneByOne Download src:{0} ", srcPath);
    }

    private static bool IsExpected(string srcPath, byte[] bytes, long fileSize, string? digest)
    {
        if (fileSize >= 1 && fileSize != bytes.Length)
        {
            DebugHelp.LogError(
                "DownloadResFile failed.fileSize:{0}!= bytes.Length:{1} srcPath:{2}",
                fileSize,
                bytes.Length,
                srcPath
            );
            return false;
        }
        if (digest == null)
            return true;
        var real = Md5Util.GetByteFileMd5(bytes);
        if (real == digest.ToLowerInvariant())
            return true;
        DebugHelp.LogError(
            "DownloadResFile failed.md5_real:{0}!= md5_string:{1} srcPath:{2}",
            real,
            digest,
            srcPath
        );
        return false;
    }
}
