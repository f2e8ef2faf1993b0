using System.Collections;
using System.Diagnostics;
using System.Text;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Files;

/// <summary>Whole-file reads and writes, folders on demand, and copies from the stream assets and the server.</summary>
public static class FileUtilEx
{
    public delegate void CB_CopyFileFromStreamAsset(string src, string dest, bool success);

    private const int BlockingSeconds = 600;

    /// <summary>Makes every missing level of a folder, or of the folder that a file is to lie in.</summary>
    public static bool MakeSureFileFolderExistes(string file, bool bFileIsFolder = false)
    {
        if (file is "." or "./")
            return true;
        var path = CUtil.StandardlizePath(file);
        var folder = bFileIsFolder ? path : path[..(path.LastIndexOf('/') + 1)];
        try
        {
            if (folder != "")
                Directory.CreateDirectory(folder);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogError("No folder {0}: {1}", folder, failure.Message);
        }
        return Directory.Exists(path);
    }

    /// <summary>Writes a whole file; until that is done, an earlier one stays as it was.</summary>
    public static void Write(string path, byte[] data) =>
        Replace(path, written => File.WriteAllBytes(written, data));

    /// <summary>Copies a whole file; until that is done, an earlier copy stays as it was.</summary>
    public static void Copy(string from, string to) =>
        Replace(to, written => File.Copy(from, written, true));

    public static void WriteAllText(string path, string contents) =>
        Write(path, Encoding.UTF8.GetBytes(contents));

    public static string ReadAllText(string filePath) => File.ReadAllText(filePath);

    /// <summary>Empty when there is no such file, and for one that can't be read, as a bad disk or another user leaves it.</summary>
    public static string ReadIfThere(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"No file read: {Log.Describe(failure)}");
            return "";
        }
    }

    public static byte[] ReadAllBytes(string filePath) => File.ReadAllBytes(filePath);

    /// <summary>Fetches one address into one file and holds the caller until that is done.</summary>
    public static bool DownloadFileEx(string url, string targetPath, bool bSkipIfTargetExist)
    {
        if (bSkipIfTargetExist && File.Exists(targetPath))
            return true;
        using var transfer = WebTransfer.GetHeld(FreshAddress.Of(url));
        if (!transfer.WaitUntilDone(TimeSpan.FromSeconds(BlockingSeconds)))
        {
            DebugHelp.LogError("download file timeout.url:{0}", url);
            return false;
        }
        if (transfer.Error != "")
        {
            DebugHelp.LogError("[DownloadResFile FAIL]:{0} error:{1}", url, transfer.Error);
            return false;
        }
        return Store(targetPath, transfer.Bytes);
    }

    public static bool DownloadFile(string srcPath, string? destPath, bool bSkipIfTargetExist) =>
        DownloadFileEx(
            CUtil.StandardlizePath($"{GameClientBase.Instance.GetResDownloadAddress()}/{srcPath}"),
            CachedFile(destPath ?? srcPath),
            bSkipIfTargetExist
        );

    /// <summary>Fetches one address over several frames; what came of it shows in the target file.</summary>
    public static void DownloadFileAsync(
        string url,
        string local_file,
        Action<string, long, long>? actProgress,
        float iSecondsTimeout
    ) =>
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(
                DownloadFileAsync_Internal(url, local_file, actProgress, iSecondsTimeout)
            );

    /// <summary>Copies one file out of the stream assets; an earlier copy stays until the new one is whole.</summary>
    public static bool CopyFileFromStreamAsset(
        string src_raw,
        string dest_raw,
        CB_CopyFileFromStreamAsset? cb = null
    )
    {
        var src = CUtil.StandardlizePath(src_raw);
        var dest = CUtil.StandardlizePath(dest_raw);
        MakeSureFileFolderExistes(dest);
        if (GameSettingAssetProfile.Instance.bDebugLoadAssetOneByOne)
            DebugHelp.LogDebug(
                "***bDebugLoadAssetOneByOne CopyFileFromStreamAsset src:{0} dest:{1} ",
                src,
                dest
            );
        return QUILLON_MACRO.isAndroidAndNotEditor()
            ? CopyFromPackage(src, dest)
            : CopyFromFolder(src, dest, cb);
    }

    private static void Replace(string path, Action<string> write)
    {
        var written = path + ".new";
        try
        {
            write(written);
            Disk.Replace(written, path);
        }
        catch (IOException)
        {
            // A full disk needs the room.
            File.Delete(written);
            throw;
        }
    }

    private static bool CopyFromPackage(string src, string dest)
    {
        var begin = Stopwatch.GetTimestamp();
        using var transfer = WebTransfer.Get(src);
        transfer.WaitUntilDone(Timeout.InfiniteTimeSpan);
        if (transfer.Error != "")
        {
            DebugHelp.LogError(
                "CopyFileFromStreamAsset failed.src:{0},error:{1}",
                src,
                transfer.Error
            );
            return false;
        }
        if (!Store(dest, transfer.Bytes))
            return false;
        var milliseconds = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (milliseconds > 10)
            DebugHelp.LogApp("diff>10ms:{0} path:{1}", milliseconds, src);
        return true;
    }

    private static bool CopyFromFolder(string src, string dest, CB_CopyFileFromStreamAsset? cb)
    {
        if (!File.Exists(src))
        {
            cb?.Invoke(src, dest, false);
            DebugHelp.LogError("CopyFileFromStreamAsset failed11.file not exist src:{0}", src);
            return false;
        }
        try
        {
            Copy(src, dest);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "CopyFileFromStreamAsset failed22.file not exist src:{0} dest:{1}",
                src,
                dest
            );
            cb?.Invoke(src, dest, false);
            return false;
        }
        cb?.Invoke(src, dest, true);
        return true;
    }

    private static IEnumerator DownloadFileAsync_Internal(
        string url,
        string local_file,
        Action<string, long, long>? actProgress,
        float iSecondsTimeout
    )
    {
        var target = CachedFile(local_file);
        CUtil.DeleteFile(target);
        var begin = Stopwatch.GetTimestamp();
        using var transfer = WebTransfer.Get(FreshAddress.Of(url));
        while (!transfer.IsDone)
        {
            if (Stopwatch.GetElapsedTime(begin).TotalSeconds > iSecondsTimeout)
            {
                DebugHelp.LogError("DownloadFileX  timeout.url:{0}", url);
                yield break;
            }
            actProgress?.Invoke(local_file, transfer.Received, transfer.Received);
            yield return null;
        }
        if (transfer.Error != "")
            DebugHelp.LogError("[DownloadFileX FAIL]:{0} error:{1}", url, transfer.Error);
        else
            Store(target, transfer.Bytes);
    }

    /// <summary>Notes what the game can go on without, as on a full disk; a failure is logged and answers false.</summary>
    public static bool StoreText(string path, string text) =>
        Store(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes a received file with its folders; a failure is logged and answers false.</summary>
    public static bool Store(string path, byte[] data)
    {
        try
        {
            MakeSureFileFolderExistes(path);
            Write(path, data);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogException(failure, "No file written:{0}", path);
            return false;
        }
    }

    private static string CachedFile(string name) =>
        CUtil.StandardlizePath(
            Path.Combine(GameClientBase.Instance.GetFolderCachedResource(), name)
        );
}
