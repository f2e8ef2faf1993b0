using System.Collections;
using System.Diagnostics;
using System.Text;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>The files of a pack into a folder, once a version, or into the local folder by the pack's own list.</summary>
public sealed partial class DataFilePack
{
    private static string LocalFolder => GameClientBase.Instance.GetFolderCachedResource();

    /// <summary>Unpacks on a worker thread and reports the end on the main thread.</summary>
    public void Unpack(
        string pakFilePath,
        string strTargetFolder,
        bool bReadFromStreamAsset,
        bool bReadFromCacheResource,
        Action<string, string, bool>? actOnFinished
    )
    {
        byte[]? bytesSA = null,
            versionSA = null;
        if (bReadFromStreamAsset)
        {
            versionSA = CoreIO.readStreamAssetFile(pakFilePath + "_version.txt");
            bytesSA = CoreIO.readStreamAssetFile(pakFilePath);
        }
        var ok = false;
        Threading.RunAsync(
            _ =>
                ok = DoUnpack(
                    pakFilePath,
                    strTargetFolder,
                    bReadFromStreamAsset,
                    bReadFromCacheResource,
                    bytesSA,
                    versionSA
                ),
            null,
            _ => actOnFinished?.Invoke(pakFilePath, strTargetFolder, ok),
            null
        );
    }

    public bool DoUnpack(
        string pakFilePathRaw,
        string strFolderTarget,
        bool bReadFromStreamAsset,
        bool bReadFromCacheResource,
        byte[]? bytesSA = null,
        byte[]? versionSA = null
    )
    {
        var isGiven = !bReadFromStreamAsset && !bReadFromCacheResource;
        var localTSFile = isGiven
            ? $"{pakFilePathRaw}_version_local.txt"
            : $"{strFolderTarget}/{pakFilePathRaw}_version_local.txt";
        var pack =
            bReadFromCacheResource && !bReadFromStreamAsset
                ? $"{LocalFolder}/{pakFilePathRaw}"
                : pakFilePathRaw;
        var version = bReadFromStreamAsset ? versionSA : ReadIfThere(pack + "_version.txt");
        if (version == null)
        {
            DebugHelp.LogDebugWithDT("verion file not found:{0}.", pack);
            return false;
        }
        var pakTimeStamp = Encoding.UTF8.GetString(version);
        var localTimeStamp = Encoding.UTF8.GetString(ReadIfThere(localTSFile) ?? []);
        DebugHelp.LogDebugWithDT(
            "Unpack localTSFile:{0} localTimeStamp:{1} pakTimeStamp:{2}.",
            localTSFile,
            localTimeStamp,
            pakTimeStamp
        );
        if (pakTimeStamp == localTimeStamp)
            return true;

        var begin = Stopwatch.GetTimestamp();
        DebugHelp.LogDebugWithDT("Unpack begin.dataFile:{0}.", pack);
        if (!DoPackLoad(pack, bReadFromStreamAsset, bytesSA) || !WriteAll(strFolderTarget))
        {
            DebugHelp.LogError("failed unpack dataFile:{0}, folder:{1}", pack, strFolderTarget);
            return false;
        }
        DebugHelp.LogDebug(
            "Unpack end.dataFile:{0},timeSeconds:{1} count:{2}.",
            pack,
            Stopwatch.GetElapsedTime(begin).TotalSeconds,
            m_dictName2Bytes.Count
        );
        return FileUtilEx.Store(localTSFile, version);
    }

    /// <summary>Merges a loaded pack into the local folder, about 50 files a frame.</summary>
    public void MergeFileToLocal(Action<string, bool>? actOnFinish)
    {
        if (m_pakFilePath != null)
            OrbekCore
                .Instance.GetAppInstance()
                .AppStartRoutine(Co_MergeFileToLocal(m_pakFilePath, actOnFinish));
    }

    /// <summary>Writes the files of a loaded pack; false when one couldn't be written.</summary>
    public bool WriteAll(string folder)
    {
        foreach (var (name, bytes) in m_dictName2Bytes)
        {
            if (SafePath.Place(folder, name) is not { } path)
            {
                DebugHelp.LogError("A file may not leave its folder:{0}", name);
                continue;
            }
            if (bDebugDataFileDetailUnPack)
                DebugHelp.LogDebug("Unpack path:{0}.", path);
            if (!FileUtilEx.Store(path, bytes))
                return false;
        }
        return true;
    }

    private IEnumerator Co_MergeFileToLocal(string pack, Action<string, bool>? actOnFinish)
    {
        DebugHelp.LogApp(
            "MergeFileToLocal begin:{0} count:{1}.",
            pack,
            md5_from_data_file_patch.Count
        );
        var profile = AssetProfile.Instance;
        var count = 0;
        var isWhole = true;
        foreach (var (name, entry) in md5_from_data_file_patch)
        {
            if (profile.HasCurrent(name, entry))
                continue;
            if (GetFileBytes(name) is not { } bytes)
            {
                DebugHelp.LogApp("get bytes error:{0}.", name);
                continue;
            }
            DebugHelp.LogDebug("merge file to local:{0}.", name);
            if (++count % 50 == 0)
                yield return null;
            if (!entry.Fits(bytes))
            {
                DebugHelp.LogError("A file isn't as the pack's list has it:{0}", name);
                isWhole = false;
            }
            else if (SafePath.Place(LocalFolder, name) is not { } target)
                DebugHelp.LogError("A file may not leave the local folder:{0}", name);
            else if (FileUtilEx.Store(target, bytes))
                profile.ForceAddMD5Local(name, entry, "MergeFileToLocal", false);
            else
                isWhole = false;
        }
        profile.FlushSaveMD5Local();
        DebugHelp.LogApp("MergeFileToLocal end:{0} merge cnt:{1}.", pack, count);
        actOnFinish?.Invoke(pack, isWhole);
        yield return null;
    }

    private static byte[]? ReadIfThere(string path) =>
        File.Exists(path) ? FileUtilEx.ReadAllBytes(path) : null;
}
