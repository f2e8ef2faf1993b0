/*
 * Copies resource files into the local folder and enters them in the local list.
 * MergeFolderWithMD5 reads a folder's list at once and then runs a routine that asks HasCurrent
 * about each entry and lets TakeOver check and copy what is newer. UnpackFromSA compares two
 * version texts and, when they differ, loads the pack and merges its files. Its ways through
 * EndUnpack set the done flag and call back. The in-memory list md5_from_local is shared with the
 * rest of the class and is read and changed here under its own lock.
 */
using System.Collections;
using System.Text;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>Takes whole folders and the stream assets' data pack over into the local folder.</summary>
public sealed partial class AssetProfile
{
    private const string AssetsPack = "gamedata_pak/gamedata_encrypt.pak";

    private bool m_unpackSADone;

    /// <summary>Told whether files were unpacked, when the data-pack step ends.</summary>
    public Action<bool>? CB_OnUnpackSADone { get; set; }

    public bool IsUnpackSADone() => m_unpackSADone;

    /// <summary>Merges a folder that holds an "md5.txt" into the local folder, a file a frame.</summary>
    public void MergeFolderWithMD5(
        string strFolder,
        Action<int, int, string>? mergeProgress,
        Action mergeFinish
    )
    {
        var list = LoadMD5ListFromFile(strFolder + "/md5.txt", RES_LOC.RC_LOCAL);
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(
                MergeFolderWithMD5_internal(strFolder, list, mergeProgress, mergeFinish)
            );
    }

    /// <summary>Deals with the stream assets' data pack; the flag is true when nothing had to be unpacked.</summary>
    public void UnpackFromSA(Action<string, bool> actOnFinished)
    {
        if (ProfileSettingCore.bEnableUnpackInMemory)
        {
            // The pack is loaded into the shared dataPak and its files aren't merged into the
            // local folder; the caller's callback goes straight to PackLoad.
            CoreIO.dataPak.PackLoad(AssetsPack, true, actOnFinished);
            return;
        }
        // The && binds first: unpacking is off when its setting is off, or when the editor runs
        // anything but a release version.
        var isOff =
            !ProfileSettingCore.bEnableUnpackFromSA
            || QUILLON_MACRO.isEditor() && !DebugFlag.Instance.isReleaseVersion();
        if (isOff)
        {
            DebugHelp.WriteLogLoginStep("UnpackFromSA neglect.");
            EndUnpack("", false, actOnFinished);
            return;
        }
        DebugHelp.LogApp("UnpackFromSA.");
        var versionBytes = CoreIO.readStreamAssetFile(AssetsPack + "_version.txt") ?? [];
        DebugHelp.LogApp("version_pak_sa len:{0}", versionBytes.Length);
        var version_pak_sa = Encoding.UTF8.GetString(versionBytes);
        var version_local = CoreIO.readCachedFileText(AssetsPack + "_version.txt");
        DebugHelp.LogApp("version_pak_sa:{0} version_local:{1}.", version_pak_sa, version_local);
        // The local version text is written only after a merge that succeeded, so equal texts mean
        // that this pack has been taken over already.
        if (version_pak_sa == version_local)
        {
            DebugHelp.WriteLogLoginStep("unpackSADone 1.");
            EndUnpack(AssetsPack, false, actOnFinished);
            return;
        }
        var pack = new DataFilePack();
        pack.PackLoad(
            AssetsPack,
            true,
            (pak, bOk) =>
            {
                DebugHelp.LogApp("PackLoad pak:{0} bOk:{1}.", pak, bOk);
                pack.MergeFileToLocal(
                    (_, isMerged) =>
                    {
                        // After a failed load or merge the old version text stays, so the next
                        // start finds a difference and tries again.
                        if (bOk && isMerged)
                            FileUtilEx.Store(
                                InLocal(AssetsPack + "_version.txt"),
                                Encoding.UTF8.GetBytes(version_pak_sa)
                            );
                        DebugHelp.WriteLogLoginStep("unpackSADone 2.");
                        EndUnpack(AssetsPack, true, actOnFinished);
                    }
                );
            }
        );
    }

    private void EndUnpack(string pak, bool isUnpacked, Action<string, bool> actOnFinished)
    {
        // Set before the callbacks, so that one which asks IsUnpackSADone gets true.
        m_unpackSADone = true;
        // The two callbacks get opposite flags: after an unpacking actOnFinished is told false and
        // CB_OnUnpackSADone true.
        actOnFinished(pak, !isUnpacked);
        CB_OnUnpackSADone?.Invoke(isUnpacked);
    }

    private IEnumerator MergeFolderWithMD5_internal(
        string strFolder,
        Dictionary<string, MD5FileInfo> list,
        Action<int, int, string>? mergeProgress,
        Action mergeFinish
    )
    {
        DebugHelp.LogApp("MergeFolderWithMD5_internal begin.strFolder:{0} .", strFolder);
        var count = 0;
        foreach (var (name, entry) in list)
        {
            // The list files themselves are skipped before they are counted. Of 10 entries that
            // include both, the last progress is therefore 8 of 10; mergeFinish marks the end.
            if (name is "md5.txt" or "md5_version.txt")
                continue;
            count++;
            if (HasCurrent(name, entry))
            {
                DebugHelp.LogApp("MergeFolderWithMD5 neglect md5 same file.{0}.", name);
                mergeProgress?.Invoke(count, list.Count, name);
                // Goes on without a yield, so a run of files that are already current passes
                // within one frame.
                continue;
            }
            if (TakeOver(strFolder, name, entry))
                DebugHelp.LogApp("MergeFolderWithMD5_internal append md5.file:{0}.", name);
            mergeProgress?.Invoke(count, list.Count, name);
            yield return null;
        }
        // TakeOver only buffers its list lines, and this writes them in one go. If the program
        // ends earlier, the copied files are missing from the list on disk and are merged again.
        FlushSaveMD5Local();
        DebugHelp.LogApp("MergeFolderWithMD5_internal end.strSrcFolder:{0} .", strFolder);
        mergeFinish();
        yield return null;
    }

    /// <summary>Whether the local list holds a file and the offered copy isn't newer.</summary>
    public bool HasCurrent(string name, MD5FileInfo offered)
    {
        // The same lock as in ForceAddMD5Local, which may change the dictionary meanwhile.
        lock (md5_from_local)
            return md5_from_local.TryGetValue(name, out var local) && !local.ShouldUpdate(offered);
    }

    /// <summary>
    /// Copies one file and tells whether it did. A bad path, a file that doesn't match its entry,
    /// or a failed read or write is logged and gives false, so the merge goes on with the next
    /// file.
    /// </summary>
    private bool TakeOver(string folder, string name, MD5FileInfo entry)
    {
        var source = SafePath.Place(folder, name);
        var target = SafePath.Place(LocalFolder, name);
        if (source == null || target == null)
        {
            DebugHelp.LogError("A file may not leave the local folder:{0}", name);
            return false;
        }
        try
        {
            // Checked before the target is touched, so a damaged source doesn't overwrite a good
            // local copy.
            if (!entry.Fits(source))
            {
                DebugHelp.LogError("A file to merge is not as listed:{0}", name);
                return false;
            }
            FileUtilEx.MakeSureFileFolderExistes(target);
            FileUtilEx.Copy(source, target);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogException(failure, "No file merged:{0}", name);
            return false;
        }
        // Entered only after the copy, so a failed one isn't recorded as current.
        ForceAddMD5Local(name, entry, "MergeFolderWithMD5", false);
        return true;
    }
}
