/*
 * Reads the md5.txt of a downloaded folder and gives each archive named there to the unpacker that
 * its ending calls for, below a temporary root that is emptied first. DownloadFolderUnzipEx walks
 * the list and Start picks the way: ZipX for .zip, UnzipPak for .pak, UnpackLzmas for the rest.
 * The script table hears about packs and lzma archives, while a zip reports to a callback made for
 * its folder. A result of true says that at least one archive was started, not that its files are
 * there.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>Unpacks every archive of a downloaded folder, each into a folder of its own.</summary>
public sealed partial class StubDownloadFolderUnzip
{
    private StubDownloadFolderUnzip() { }

    public static StubDownloadFolderUnzip Instance { get; } = new();

    private static string UnzipRoot => GameClientBase.Instance.GetFolderGameTemp() + "/unzip";

    public bool DownloadFolderUnzip(string strDownloadFolder, LuaTable? tbl) =>
        DownloadFolderUnzipEx(strDownloadFolder, tbl, false);

    /// <summary>Starts the archives that the folder's list names; true when there was one.</summary>
    /// <param name="bFixUnzipFolder">Accepted for older scripts; the folders are the same either way.</param>
    public bool DownloadFolderUnzipEx(string strDownloadFolder, LuaTable? tbl, bool bFixUnzipFolder)
    {
        var file_md5 = strDownloadFolder + "/md5.txt";
        if (!File.Exists(file_md5))
        {
            DebugHelp.LogError("file not found.file_md5:{0}", file_md5);
            return false;
        }
        var list = AssetProfile.LoadMD5ListFromFile(file_md5, MD5FileInfo.RES_LOC.RC_LOCAL);
        // Leftovers of an earlier run would mix with the new files; what an earlier call unpacked
        // is gone from here on.
        CUtil.DeleteFolder(UnzipRoot);
        FileUtilEx.MakeSureFileFolderExistes(UnzipRoot, true);
        DebugHelp.LogApp("unzip_folder_root: {0}", UnzipRoot);
        // Count runs Start for every name, where Any would stop at the first archive.
        var started = list.Keys.Count(name => Start(strDownloadFolder, name, tbl));
        if (started > 0)
            return true;
        DebugHelp.LogError("no zip file found!");
        return false;
    }

    /// <summary>Unpacks one data pack and tells the table's "OnUnzipPakFinished" how that went.</summary>
    public void UnzipPak(string pak, string folder, LuaTable? tbl)
    {
        if (tbl?["OnUnzipPakFinished"] is not LuaFunction finished)
        {
            DebugHelp.LogError("OnUnzipPakFinished lua call back not found!");
            return;
        }
        var reader = new DataFilePack();
        // The pack is written out only if it loaded, so the script gets false when either step
        // fails.
        reader.PackLoad(
            pak,
            false,
            (path, isLoaded) => finished.Call(path, isLoaded && reader.WriteAll(folder))
        );
    }

    private bool Start(string downloads, string name, LuaTable? table)
    {
        var kind = Path.GetExtension(name);
        // For "a.lzma.001" GetExtension gives ".001", so the first part of a split archive is
        // known by its whole ending. A later part such as "a.lzma.002" is passed over.
        var isPackage = kind == ".lzma" || name.EndsWith(".lzma.001", StringComparison.Ordinal);
        if (!isPackage && kind is not (".zip" or ".pak"))
            return false;
        DebugHelp.LogApp("unzipping {0}", name);
        var archive = SafePath.Place(downloads, name);
        // "res.zip" and "res.pak" become "res_zip" and "res_pak", so archives that differ only in
        // their ending don't share a folder.
        var folder = SafePath.Place(UnzipRoot, name.Replace('.', '_'));
        if (archive == null || folder == null)
        {
            DebugHelp.LogError("A file may not leave its folder:{0}", name);
            return false;
        }
        FileUtilEx.MakeSureFileFolderExistes(folder);
        if (kind == ".zip")
            return ZipX.Instance.UnzipFiles(
                [archive],
                folder,
                null,
                new UnzipMultiCallback(folder)
            );
        if (kind == ".pak")
        {
            UnzipPak(archive, folder, table);
            return true;
        }
        var unpacker = new UnpackLzmas();
        unpacker.Push(archive, folder);
        UnpackLzmasCB.Instance.SetCB(table);
        return unpacker.StartAsync(UnpackLzmasCB.Instance);
    }
}
