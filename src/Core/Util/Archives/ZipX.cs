using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Util;

/// <summary>Packs files and folders into a zip archive at once, and unpacks archives a file a frame.</summary>
public sealed class ZipX
{
    private ZipX() { }

    public static ZipX Instance { get; } = new();

    public bool Zip(
        IEnumerable<string>? pFileOrDirArray,
        string strZipFilePath,
        string? strPassword = null,
        ZipCallback? pCB = null,
        int iZipLevel = 6
    )
    {
        var isWhole =
            pFileOrDirArray != null
            && !string.IsNullOrEmpty(strZipFilePath)
            && new ZipPacker(
                entry => pCB?.OnPreZip(entry.Name) != false,
                entry => pCB?.OnPostZip(entry.Name)
            ).Pack(strZipFilePath, pFileOrDirArray, strPassword, iZipLevel);
        pCB?.OnZipFinished(isWhole);
        return isWhole;
    }

    /// <summary>Packs what lies in a folder, without the folder itself.</summary>
    public bool ZipFileInDir(
        string strFolder,
        string strZipFilePath,
        string? strPassword = null,
        ZipCallback? pCB = null,
        int iZipLevel = 6
    ) =>
        Zip(Directory.GetFileSystemEntries(strFolder), strZipFilePath, strPassword, pCB, iZipLevel);

    /// <summary>Starts unpacking one archive; its first file is written before this returns.</summary>
    public bool Unzip(
        string strZipFilePath,
        string strOutPath,
        string? strPassword = null,
        IUnzipCallback? pCB = null
    )
    {
        DebugHelp.LogApp("unzip src:{0} outputFooder:{1}", strZipFilePath, strOutPath);
        if (string.IsNullOrEmpty(strZipFilePath) || string.IsNullOrEmpty(strOutPath))
        {
            pCB?.OnUnzipFinished(false);
            return false;
        }
        var archive = File.OpenRead(strZipFilePath);
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(Unpack(archive, strOutPath, strPassword, pCB));
        return true;
    }

    /// <summary>Unpacks archives one after the other into one folder; they have no password.</summary>
    public bool UnzipFiles(
        IReadOnlyList<string> src_files,
        string strOutputFolder,
        string? strPassword,
        IUnzipMultiCallback? pCB
    )
    {
        if (src_files.Count > 0)
            return new UnzipCallbackMuti(src_files, strOutputFolder, pCB).Start();
        pCB?.OnUnzipFinishedAll();
        return true;
    }

    private static IEnumerator Unpack(
        FileStream archive,
        string folder,
        string? password,
        IUnzipCallback? callback
    )
    {
        bool isWhole;
        using (archive)
        using (var unpacking = new Unpacking(archive, folder, password, callback))
        {
            while (unpacking.Next())
                yield return null;
            isWhole = unpacking.IsWhole;
        }
        callback?.OnUnzipFinished(isWhole);
        yield return null;
    }
}
