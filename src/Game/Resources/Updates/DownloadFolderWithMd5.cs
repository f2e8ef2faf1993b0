/*
 * Brings a local folder up to the server's state: StartDownloadFolderWithMd5 compares version
 * files, then lists, and a coroutine fetches the changed files one after another. The server's
 * version and list are stored under names of their own, and the local version file is written only
 * in End, once everything has come. A marker per tag is set to underway before the list is fetched
 * and to finished at a good end, so the next start can tell that a run broke off. Failures go to
 * OnDownloadFail; OnAllDownloadFinished follows only a good end.
 */
using System.Collections;
using System.Diagnostics;
using System.Text;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Game.Resources;

/// <summary>Keeps a local folder in step with one on the download server; only changed files are fetched.</summary>
public sealed class DownloadFolderWithMd5
{
    public const string TAG_VALUE_DOWNLOAD_FINISHED = "download_finished";

    /// <summary>
    /// Any marker value other than the finished one counts as broken off; this one mainly shows up
    /// when reading the marker file.
    /// </summary>
    private const string Underway = "downloading...";
    private const string Version = "md5_version.txt";
    private const string List = "md5.txt";
    private const string ServerVersion = "md5_version_http.txt";
    private const string ServerList = "md5_http.txt";

    private DownloadFolderWithMd5() { }

    public static DownloadFolderWithMd5 Instance { get; } = new();

    /// <summary>Told about a folder download on the main thread.</summary>
    public interface DOWNLOAD_CALLBACK
    {
        bool OnDownloadFail(string file);

        bool OnDownloadStart(string file);

        bool OnDownloadOK(string file);

        bool onDownloadProgress(string file, long bytesDownload, long bytesTotal);

        bool OnAllDownloadFinished();
    }

    /// <summary>Compares the versions at once and fetches what changed over the next frames.</summary>
    /// <param name="tag">Names the kind of download, in whose marker file it shows whether one broke off.</param>
    /// <param name="bFolderMirror">Drops from the local list what the server no longer lists.</param>
    public void StartDownloadFolderWithMd5(
        string tag,
        string remote_folder_url,
        string local_folder_full,
        DOWNLOAD_CALLBACK? cb,
        bool bFolderMirror,
        float iSecondsTimeoutOneFile
    )
    {
        DebugHelp.LogApp(
            "StartDownloadFolderWithMd5 bFolderMirror:{0} local_folder_full:{1} remote_folder_url:{2}",
            bFolderMirror,
            local_folder_full,
            remote_folder_url
        );
        string In(string name) => $"{local_folder_full}/{name}";
        // A missing marker, as on a first run, counts as broken off too. Only the version and the
        // lists are deleted, so that they can't vouch for a half-done folder; the downloaded files
        // stay.
        if (CUtil.get_finished_tag(tag, local_folder_full) != TAG_VALUE_DOWNLOAD_FINISHED)
        {
            DebugHelp.LogApp("last_download_finished not finished.");
            foreach (var name in new[] { Version, List, ServerList })
                CUtil.DeleteFile(In(name));
        }
        if (!Fetch(Version, ServerVersion))
            return;
        // Equal versions spare the list and all files, but still go through End, so the callback
        // hears of the end.
        if (FileUtilEx.ReadIfThere(In(Version)) == FileUtilEx.ReadAllText(In(ServerVersion)))
        {
            DebugHelp.LogApp("md5_version is the same to remote.should not download more.");
            End(true);
            return;
        }
        // From here on, each early return on a failure leaves this marker behind, and the next
        // start drops the local version and list.
        CUtil.set_finished_tag(tag, local_folder_full, Underway);
        if (!Fetch(List, ServerList))
            return;
        // A server may answer with some other text, such as an error page. If that were read as a
        // list without entries, nothing would seem changed and End would store the new version
        // with no file fetched.
        if (!AssetProfile.IsWholeList(In(ServerList)))
        {
            DebugHelp.LogError("What the server has for {0} is no list", List);
            cb?.OnDownloadFail(In(ServerList));
            return;
        }
        var local = AssetProfile.LoadMD5ListFromFile(In(List), MD5FileInfo.RES_LOC.RC_LOCAL);
        var server = AssetProfile.LoadMD5ListFromFile(In(ServerList), MD5FileInfo.RES_LOC.RC_HTTP);
        var changed = DiffMD5List(local, server);
        // The version differs but no file does: End stores the new version, so that the next start
        // stops at the version check.
        if (changed.Count == 0)
        {
            End(true);
            return;
        }
        // With a and b in the local list and b and c in the server's, a is dropped. Only the entry
        // goes, the file stays on disk. The names are copied to an array first because the loop
        // removes from the dictionary they come from.
        if (bFolderMirror)
        {
            foreach (var name in local.Keys.Except(server.Keys).ToArray())
                local.Remove(name);
            SaveMD5List(local, In(List));
        }
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(
                DownloadFilesAsync_Internal(
                    remote_folder_url,
                    local_folder_full,
                    local,
                    changed,
                    cb,
                    iSecondsTimeoutOneFile,
                    End
                )
            );

        // Logs and reports a failure itself, so callers only have to return. The doubled braces
        // leave a {0} in the text for LogError to fill with the folder's address.
        bool Fetch(string name, string target)
        {
            if (FileUtilEx.DownloadFileEx($"{remote_folder_url}/{name}", In(target), false))
                return true;
            DebugHelp.LogError($"faild to download {name}.  url={{0}}", remote_folder_url);
            cb?.OnDownloadFail(In(target));
            return false;
        }

        // Stores the version before the marker is set to finished. If storing fails, the run
        // counts as failed: the marker isn't set and the callback hears OnDownloadFail instead of
        // the end.
        void End(bool isGood)
        {
            if (
                isGood && !FileUtilEx.Store(In(Version), FileUtilEx.ReadAllBytes(In(ServerVersion)))
            )
            {
                isGood = false;
                cb?.OnDownloadFail(In(Version));
            }
            OnAllDownloadFinish(tag, local_folder_full, isGood);
            if (isGood)
                cb?.OnAllDownloadFinished();
        }
    }

    /// <summary>The server's entries that the local list lacks or has older, in the server's order.</summary>
    public static List<MD5FileInfo> DiffMD5List(
        Dictionary<string, MD5FileInfo> md5Old,
        Dictionary<string, MD5FileInfo> md5New
    ) =>
        [
            .. md5New.Values.Where(entry =>
                !md5Old.TryGetValue(entry.Name, out var old) || old.ShouldUpdate(entry)
            ),
        ];

    /// <summary>
    /// Writes one line for each entry in UTF-8, replacing the whole list; an empty dictionary gives
    /// an empty text.
    /// </summary>
    public static void SaveMD5List(Dictionary<string, MD5FileInfo> md_list, string file_path) =>
        FileUtilEx.Store(
            file_path,
            Encoding.UTF8.GetBytes(
                string.Concat(md_list.Values.Select(entry => entry.FormatString() + "\n"))
            )
        );

    private static void OnAllDownloadFinish(string tag, string local_folder_full, bool bOK)
    {
        DebugHelp.LogApp("OnAllDownloadFinish:{0}.", bOK);
        if (bOK)
            CUtil.set_finished_tag(tag, local_folder_full, TAG_VALUE_DOWNLOAD_FINISHED);
    }

    /// <summary>
    /// Fetches one file at a time and gives up the frame while it waits. The first failure ends the
    /// loop; the files that came before it are still in the list that is saved.
    /// </summary>
    private static IEnumerator DownloadFilesAsync_Internal(
        string url,
        string folder,
        Dictionary<string, MD5FileInfo> local,
        List<MD5FileInfo> changed,
        DOWNLOAD_CALLBACK? cb,
        float limit,
        Action<bool> end
    )
    {
        var bContinue = true;
        var bFailed = false;
        foreach (var entry in changed)
        {
            var address = $"{url}/{entry.Name}";
            DebugHelp.LogApp("downloading:{0}", address);
            cb?.OnDownloadStart(entry.Name);
            // The name comes from the server's list and may lead out of the folder; Place then
            // gives null, which counts as a failed download.
            if (SafePath.Place(folder, entry.Name) is { } path)
            {
                // Disposed at the end of this block, also after a timeout, so no transfer is left
                // open when the next one starts.
                using var transfer = new FileTransfer(
                    address,
                    path,
                    isGood: file => IsListed(file, entry)
                );
                var begin = Stopwatch.GetTimestamp();
                while (!transfer.IsDone)
                {
                    // Measures the time since this file's transfer began, so a slow file is broken
                    // off at the limit even while bytes still arrive.
                    if (Stopwatch.GetElapsedTime(begin).TotalSeconds > limit)
                    {
                        DebugHelp.LogError("DownloadFileX  timeout.url:{0}", address);
                        break;
                    }
                    cb?.onDownloadProgress(entry.Name, transfer.Received, entry.Size);
                    yield return null;
                }
                bFailed = !transfer.IsGood;
            }
            else
                bFailed = true;
            DebugHelp.LogApp("download:{0} bFailed:{1}.", entry.Name, bFailed);
            if (bFailed)
            {
                bContinue = cb?.OnDownloadFail(entry.Name) ?? true;
                break;
            }
            // Entered only after the file has passed its check, so the saved list never names a
            // new version of a file that failed.
            local[entry.Name] = entry;
            cb?.OnDownloadOK(entry.Name);
            yield return null;
        }
        var bSuccess = bContinue && !bFailed;
        // The list must be on disk before the end stores the version and the finished marker,
        // which make later starts rely on it.
        SaveMD5List(local, $"{folder}/{List}");
        end(bSuccess);
        DebugHelp.LogApp(
            "download finished bSuccess：{0} bFailed:{1} bContinue:{2}",
            bSuccess,
            bFailed,
            bContinue
        );
        yield return null;
    }

    /// <summary>
    /// Fits alone decides; the length is read only to choose the message. With 500 bytes listed, a
    /// file of 480 logs the wrong size, and one of 500 that doesn't fit logs the general text.
    /// </summary>
    private static bool IsListed(string file, MD5FileInfo entry)
    {
        if (entry.Fits(file))
            return true;
        var length = new FileInfo(file).Length;
        if (length != entry.Size)
            DebugHelp.LogError(
                "file size incorrect:{0}!={1} path={2}.",
                entry.Size,
                length,
                entry.Name
            );
        else
            DebugHelp.LogError("A file isn't as the server's list has it:{0}", entry.Name);
        return false;
    }
}
