/*
 * Prepares the three file lists, of the stream assets, of the server and of the local folder,
 * before resources are read. InitAssetProfile first drops lists of another client version, then
 * refreshes the stream assets' list and checks the local files, then fetches the server's list if
 * the settings ask for it, and loads the local list last. For both foreign lists a "new" version
 * text is compared with the "old" one, which is written only after its list has arrived. An
 * interrupted update is thus repeated at the next start.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>Brings the lists up to date when the program starts.</summary>
public sealed partial class AssetProfile
{
    private const string AssetsList = "md5_from_stream_asset.txt";
    private const string AssetsVersionNew = "md5_version_stream_asset_new.txt";
    private const string AssetsVersionOld = "md5_version_stream_asset_old.txt";
    private const string ServerList = "md5_from_http.txt";
    /// <summary>
    /// A download lands under this name first and takes the place of the real list only once it is
    /// found whole.
    /// </summary>
    private const string ServerListNew = ServerList + ".new";

    /// <summary>The game stands still for it, and can do without.</summary>
    private static readonly TimeSpan ListLimit = TimeSpan.FromSeconds(15);
    private const string ServerVersionNew = "md5_version_from_http_new.txt";
    private const string ServerVersionOld = "md5_version_from_http_old.txt";
    private const string ClientVersion = "client_version_prev.txt";

    /// <summary>
    /// An unset version counts as empty text, so it can be compared and written like any other.
    /// </summary>
    private static string CurrentClientVersion => DebugFlag.Instance.client_version ?? "";

    /// <summary>Runs first of all; nothing may read a resource file before it.</summary>
    public void InitAssetProfile()
    {
        // Must come first: it deletes the old version texts, and without them the next step copies
        // its list anew.
        HandleInstallVersionOverwrite();
        CopyMd5FromSAToLocal();
        var settings = GameSettingAssetProfile.Instance;
        DebugHelp.LogApp(
            "--AssetProfile Start bCopyAllStreamAssetOnStartup:{0} bLoadAssetOneByOne:{1}",
            settings.bCopyAllStreamAssetOnStartup,
            settings.bLoadAssetOneByOne
        );
        DebugHelp.LogApp("bDownloadResource:{0}", settings.bDownloadResource);
        // A failed update returns here, and md5_from_local stays as CopyMd5FromSAToLocal left it.
        // Without the setting nothing is downloaded and md5_from_http isn't touched.
        if (settings.bDownloadMD5OnStartup && !LoadServerList())
            return;

        var strLocalMD5File = InLocal(LocalList);
        DebugHelp.LogDebug("strLocalMD5File:{0}", strLocalMD5File);
        if (!File.Exists(strLocalMD5File))
            FileUtilEx.WriteAllText(strLocalMD5File, "");
        // Loaded here as well because CopyMd5FromSAToLocal can return before it loads the local
        // list, as it does in the editor.
        md5_from_local = LoadMD5ListFromFile(strLocalMD5File, RES_LOC.RC_LOCAL);
        DebugHelp.LogDebug("bLoadAssetOneByOne:{0}", settings.bLoadAssetOneByOne);
        DebugHelp.LogDebug("bLoadAssetOneByOne:{0}", settings.bLoadAssetOneByOne);
    }

    /// <summary>Forgets all lists when another client version last set the folder up.</summary>
    public void HandleInstallVersionOverwrite()
    {
        DebugHelp.LogApp("InitAssetProfile HandleInstallVersionOverwrite");
        var strLocalMD5File = InLocal(LocalList);
        DebugHelp.LogDebug("InitAssetProfile strLocalMD5File:{0}", strLocalMD5File);
        // Without a local list there is nothing to forget. An empty one is made, and the client
        // version is left for CheckLocalList to record.
        if (!File.Exists(strLocalMD5File))
            FileUtilEx.WriteAllText(strLocalMD5File, "");
        else
        {
            var client_version_prev = CoreIO.readCachedFileText(ClientVersion);
            DebugHelp.LogApp(
                "InitAssetProfile 11 client_version_prev:{0} client_version:{1}.",
                client_version_prev,
                CurrentClientVersion
            );
            if (client_version_prev != CurrentClientVersion)
                ForgetLists(client_version_prev);
        }
        DebugHelp.LogApp("InitAssetProfile 13 ");
    }

    /// <summary>
    /// Brings over the stream assets' list when its version changed, then puts the local list in
    /// order and loads it. The early returns leave the lists in memory as they were.
    /// </summary>
    public void CopyMd5FromSAToLocal()
    {
        if (QUILLON_MACRO.isEditor() && !ProfileSettingCore.bSimulateAndroid)
            return;
        DebugHelp.WriteLogLoginStep("CopyMd5FromSAToLocal begin.");
        var version = CoreIO.CopyFileFromStreamAssetToPersist("md5_version.txt", AssetsVersionNew)
            ? CoreIO.readCachedFileText(AssetsVersionNew)
            : "";
        if (version == "")
        {
            DebugHelp.LogError("failed to read md5_version  from stream asset.");
            return;
        }
        // The list's end is checked as well, since a matching version alone doesn't show that the
        // list was written to its last line.
        if (version != CoreIO.readCachedFileText(AssetsVersionOld) || !EndsWell(AssetsList))
        {
            if (!CoreIO.CopyFileFromStreamAssetToPersist("md5.txt", AssetsList))
            {
                DebugHelp.LogError("failed to copy md5.txt from stream asset!maybe not exist?");
                return;
            }
            // Done after the list is copied. If the copy fails, the old version text remains and
            // the next start tries again.
            File.Copy(InLocal(AssetsVersionNew), InLocal(AssetsVersionOld), true);
            DebugHelp.LogApp("md5_from_stream_asset copy success.");
        }
        if (File.Exists(InLocal(AssetsList)))
            md5_from_stream_asset = LoadMD5ListFromFile(
                InLocal(AssetsList),
                RES_LOC.RC_STREAM_ASSETS
            );
        CheckLocalList();
        // Works on the list file and not on the dictionary, so it has to run before the load in
        // the next line.
        ForgetDamagedFiles();
        md5_from_local = LoadMD5ListFromFile(InLocal(LocalList), RES_LOC.RC_LOCAL);
        DebugHelp.WriteLogLoginStep("CopyMd5FromSAToLocal end.");
    }

    /// <summary>Takes the sub-folder out of the server's version text and hands it to the download address.</summary>
    public void OnMD5VersionDownloadFinshed()
    {
        var text = CoreIO.readCachedFileText(ServerVersionNew);
        if (text == "")
        {
            DebugHelp.LogError("OnMD5VersionDownloadFinshed new len<1.");
            return;
        }
        DebugHelp.LogApp("OnMD5VersionDownloadFinshed md5_version_from_http_new：{0}.", text);
        // With a comma the text splits in two: "105,res/a" gives version "105" and sub-folder
        // "res/a". Without one the whole text serves as both, so "105" gives "105" twice.
        var version = text;
        var subFolder = text;
        var comma = text.IndexOf(',');
        if (comma >= 0)
        {
            version = text[..comma];
            subFolder = text[(comma + 1)..];
        }
        else if (text.IndexOf(':') > 0)
            return;
        subFolder = subFolder.Trim();
        DebugHelp.LogApp("OnMD5VersionDownloadFinshed sub_folder：{0}.", subFolder);
        if (subFolder == "")
            return;
        // Cut down to the version alone, because LoadServerList reads this file again and compares
        // it with the old version.
        FileUtilEx.WriteAllText(InLocal(ServerVersionNew), version);
        GameClientBase.Instance.UpdateResDownloadAddress(subFolder);
    }

    /// <summary>False ends the start-up here; the game goes on with the lists that it has.</summary>
    private bool LoadServerList()
    {
        // The version text is asked for at the base address, as it is the one that names the
        // sub-folder.
        var address = GameClientBase.Instance.GetResDownloadAddressBase();
        if (
            !CoreIO.DownloadResFile(
                "md5_version.txt",
                ServerVersionNew,
                url_base: address,
                limit: ListLimit
            )
        )
        {
            DebugHelp.LogError("failed to download md5_version.txt from stream asset!");
            DebugHelp.LogError("md5_version required download success!!!!!!!!!.");
            return false;
        }
        // Has to run before md5.txt is requested, since it may change the download address and the
        // version text compared below.
        OnMD5VersionDownloadFinshed();
        var versionNew = CoreIO.readCachedFileText(ServerVersionNew);
        if (versionNew == "")
        {
            DebugHelp.LogError("failed to read md5_version  from http.");
            return false;
        }
        if (versionNew != CoreIO.readCachedFileText(ServerVersionOld) || !EndsWell(ServerList))
        {
            if (!CoreIO.DownloadResFile("md5.txt", ServerListNew, limit: ListLimit))
            {
                DebugHelp.LogError("failed to download md5.txt from stream asset!maybe not exist?");
                return false;
            }
            // Some servers answer a missing file with a page, so a finished download proves
            // little. A text that isn't a list is deleted, and the previous list stays in use on
            // disk.
            if (!IsWholeList(InLocal(ServerListNew)))
            {
                DebugHelp.LogError("What the server has for md5.txt is no list");
                File.Delete(InLocal(ServerListNew));
                return false;
            }
            Disk.Replace(InLocal(ServerListNew), InLocal(ServerList));
            // Comes after the list has been replaced, so the old version text doesn't get ahead of
            // the list it stands for.
            File.Copy(InLocal(ServerVersionNew), InLocal(ServerVersionOld), true);
            DebugHelp.LogApp("md5_from_http copy success.");
        }
        if (File.Exists(InLocal(ServerList)))
            md5_from_http = LoadMD5ListFromFile(InLocal(ServerList), RES_LOC.RC_HTTP);
        else
            DebugHelp.LogError(
                "failed to load md5_from_http!maybe not exist? strRemoteMD5File:{0}.",
                InLocal(ServerList)
            );
        return true;
    }

    /// <summary>
    /// Deletes the list files and version texts and starts an empty local list. Resource files
    /// aren't deleted here, but without entries they no longer count as current.
    /// </summary>
    private static void ForgetLists(string previous)
    {
        DebugHelp.LogApp(
            "InitAssetProfile  122 clear md5 local client_version_prev {0}=>{1}.",
            previous,
            CurrentClientVersion
        );
        string[] lists =
        [
            ServerList,
            AssetsList,
            LocalList,
            LocalHistory,
            ServerVersionNew,
            ServerVersionOld,
            AssetsVersionNew,
            AssetsVersionOld,
        ];
        foreach (var path in lists.Select(InLocal).Where(File.Exists))
        {
            DebugHelp.LogApp("InitAssetProfile 22 delete:{0}. ", path);
            File.Delete(path);
        }
        FileUtilEx.WriteAllText(InLocal(LocalList), "");
        FileUtilEx.WriteAllText(InLocal(ClientVersion + ".changed.txt"), CUtil.GetDTText());
        FileUtilEx.WriteAllText(InLocal("overwrite_installed.txt"), CurrentClientVersion);
        // Written last: if the steps before it are cut short, the recorded version still differs
        // and a later start forgets the lists again.
        FileUtilEx.WriteAllText(InLocal(ClientVersion), CurrentClientVersion);
    }

    /// <summary>
    /// Sees to it that a local list exists and belongs to the running client version.
    /// </summary>
    private static void CheckLocalList()
    {
        var strLocalMD5File = InLocal(LocalList);
        DebugHelp.LogDebug("strLocalMD5File:{0}", strLocalMD5File);
        if (!File.Exists(strLocalMD5File))
        {
            FileUtilEx.WriteAllText(strLocalMD5File, "");
            return;
        }
        var recorded = CoreIO.readCachedFileText(ClientVersion);
        if (recorded == CurrentClientVersion)
            return;
        // This is the case after a first start, when HandleInstallVersionOverwrite has just made
        // the list and no version is recorded yet.
        if (recorded == "")
            FileUtilEx.WriteAllText(InLocal(ClientVersion), CurrentClientVersion);
        else
        {
            DebugHelp.LogApp(
                "clear md5 local path_client_version {0}=>{1}.",
                recorded,
                CurrentClientVersion
            );
            // Only the list is emptied. The recorded version stays, so the next
            // HandleInstallVersionOverwrite still sees the difference and clears the other lists
            // too.
            FileUtilEx.WriteAllText(strLocalMD5File, "");
        }
    }

    /// <summary>Whether a list file is there to its last line; a power cut can empty or shorten it.</summary>
    private static bool EndsWell(string list) => CoreIO.readCachedFileText(list).EndsWith('\n');

    /// <summary>Takes damaged files off the local list, so that they are copied or loaded anew.</summary>
    private static void ForgetDamagedFiles()
    {
        var list = LoadMD5ListFromFile(InLocal(LocalList), RES_LOC.RC_LOCAL);
        // A tenth of a second for all that there is.
        var whole = list.Values.AsParallel().AsOrdered().Where(IsWhole).ToList();
        // A list whose last line lacks its line break is rewritten even if its files are all
        // whole, because the journal appends to it and the next entry would run into that line.
        if (whole.Count == list.Count && EndsWell(LocalList))
            return;
        foreach (var entry in list.Values.Except(whole))
            DebugHelp.LogWarning("damaged, and taken anew:{0}", entry.Name);
        // Each entry ends with a line break, the last one included, as EndsWell and later
        // appending need it. Entries that came up twice are down to one, as the dictionary kept
        // the later line.
        var lines = whole.Select(entry => entry.FormatString() + Environment.NewLine);
        FileUtilEx.WriteAllText(InLocal(LocalList), string.Concat(lines));

        static bool IsWhole(MD5FileInfo entry)
        {
            try
            {
                return entry.Fits(InLocal(entry.Name));
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A file that can't be read counts as damaged and doesn't stop the start. It is
                // caught here because an exception leaving the parallel query would arrive wrapped
                // in an AggregateException.
                return false;
            }
        }
    }
}
