/*
 * Keeps a record of loaded files in memory and appends it to a text file, line by line. The first
 * use of Instance creates the object and runs OnAppInit, which picks the path and deletes the log
 * of the run before. OnFileLoading then does the work, and the two getters read the totals that it
 * keeps.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>Lists each file that was loaded, once, with the bytes loaded so far; switched on by a setting.</summary>
public sealed class AssetFileLoadingLog
{
    private static AssetFileLoadingLog? instance;

    private readonly HashSet<string> m_setFileLoaded = [];
    private string m_strFileLoadingLog = "";
    private long m_lTotalSize;

    private AssetFileLoadingLog() { }

    public static AssetFileLoadingLog Instance
    {
        get
        {
            if (instance == null)
            {
                // Set before OnAppInit runs, so that code which asks for Instance during it gets
                // this object and doesn't start a second one.
                instance = new AssetFileLoadingLog();
                instance.OnAppInit();
            }
            return instance;
        }
    }

    public void OnAppInit()
    {
        m_lTotalSize = 0;
        if (!GameSettingAssetProfile.Instance.bAssetFileLoadingLog)
            return;
        var folder = QUILLON_MACRO.isWin() ? "." : CoreIO.GetFolderGameTemp();
        m_strFileLoadingLog = folder + "/AssetFileLoadingLog.txt";
        CUtil.DeleteFile(m_strFileLoadingLog);
    }

    public void OnFileLoading(string path, bool bSuccess, string strResLocal)
    {
        if (
            !GameSettingAssetProfile.Instance.bAssetFileLoadingLog || m_setFileLoaded.Contains(path)
        )
            return;
        // Taken before the path is added: the first file, of 300 bytes, is "count:0" in the debug
        // log but "1=path,300" in the text file.
        var count = m_setFileLoaded.Count;
        if (bSuccess)
        {
            var file = new FileInfo(strResLocal);
            var length = file.Exists ? file.Length : 0;
            m_lTotalSize += length;
            DebugHelp.LogDebug(
                "count:{0} path:{1} TotalSize:{2} len:{3}",
                count,
                path,
                m_lTotalSize,
                length
            );
        }
        else
            DebugHelp.LogError("failed to  load file path:{0}={1}", count, path);
        // Failed files are entered too, so a second failure of the same path isn't reported again;
        // their line shows the total unchanged.
        m_setFileLoaded.Add(path);
        CUtil.WriteTxtFile(
            m_strFileLoadingLog,
            $"\n{m_setFileLoaded.Count}={path},{m_lTotalSize}",
            true
        );
    }

    public long GetFileLoadedTotalSize() => m_lTotalSize;

    public int GetFileLoadedCount() => m_setFileLoaded.Count;
}
