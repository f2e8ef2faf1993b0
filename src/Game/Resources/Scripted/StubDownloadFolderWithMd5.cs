/*
 * Creates the target folder, binds the script's table and action to the shared callback, and then
 * starts the folder download without mirroring. The binding has to come first, since the start can
 * report a failure or the end before it returns.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>The scripts' way to a folder of the download server.</summary>
public static class StubDownloadFolderWithMd5
{
    /// <summary>
    /// Half an hour, counted anew for each file and not for the whole folder.
    /// </summary>
    private const float SecondsPerFile = 1800;

    public static void DownloadFolder_WithMd5(
        string tag,
        string url,
        string strDownloadFolder,
        LuaTable? tbl,
        Action? OnDownloadComplete
    )
    {
        DebugHelp.LogApp("DownloadFolderWithMd5");
        FileUtilEx.MakeSureFileFolderExistes(strDownloadFolder + "/");
        DebugHelp.LogApp("DownloadFolderWithMd5 strDownloadFolder:{0}", strDownloadFolder);
        cbDOWNLOAD_CALLBACK.Instance.SetCB(tbl, OnDownloadComplete);
        DownloadFolderWithMd5.Instance.StartDownloadFolderWithMd5(
            tag,
            url,
            strDownloadFolder,
            cbDOWNLOAD_CALLBACK.Instance,
            false,
            SecondsPerFile
        );
    }
}
