/*
 * Holds two groups of resource switches and counts, each filled when its Instance is first used.
 * The base class reads the public fields by name from the shared settings table and then calls
 * OnRead, which logs values and, for preloading, settles a conflict between two switches. No field
 * here has a first value, so a missing key leaves false or 0.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Settings;

/// <summary>How resources are loaded and brought up to date.</summary>
public sealed class GameSettingAssetProfile : SettingObject<GameSettingAssetProfile>
{
    /// <summary>
    /// The field's name is the key in the table, so renaming a field without a KeyAttribute
    /// silently drops its setting to the default.
    /// </summary>
    public bool bAssetFileLoadingLog;
    public bool bDebugLoadAssetOneByOne;
    public bool bPrepareFiles;
    public bool bLoadAssetOneByOne;
    public bool bDownloadResource;
    public bool bGameDataUseLocalFolder;
    public bool bTraceAssetBundleLoadFile;
    public bool bLoadABFromAssetDatabase;
    public bool bCopyStreamAssetMD5OnStartup;
    public bool bDownloadMD5OnStartup;
    public bool bCopyAllStreamAssetOnStartup;
    public bool bUseFilesStreamAssetDirect;

    protected override void OnRead()
    {
        DebugHelp.LogApp("GameSettingAssetProfile()");
        Log.Info($"bDownloadResource:{bDownloadResource}.");
        Log.Info($"bGameDataUseLocalFolder:{bGameDataUseLocalFolder}.");
        Log.Info($"bLoadABFromAssetDatabase:{bLoadABFromAssetDatabase}.");
        Log.Info($"bUseFilesStreamAssetDirect:{bUseFilesStreamAssetDirect}.");
    }
}

/// <summary>How scripts load resources ahead of their use.</summary>
public sealed class GameSettingAssetPreload : SettingObject<GameSettingAssetPreload>
{
    public int MAX_AUTO_DOWNLOAD_FILE_COUNT_PER_UPDATE;
    public int PRELOAD_COUNT_PER_UPDATE;
    public bool bDebugFindFileLoadingTag;
    public bool bEnableAssetPreload;
    public bool bDebugPreload;

    protected override void OnRead()
    {
        DebugHelp.LogApp("GameSettingAssetPreload()");
        // The tag search wins over preloading: if the table sets both to true, bEnableAssetPreload
        // ends as false. This stands before the log lines so that they show the value in force.
        if (bEnableAssetPreload && bDebugFindFileLoadingTag)
        {
            DebugHelp.LogApp(
                " disable bEnableAssetPreload when bDebugFindFileLoadingTag toggle on."
            );
            bEnableAssetPreload = false;
        }
        DebugHelp.LogApp(
            "MAX_AUTO_DOWNLOAD_FILE_COUNT_PER_UPDATE:{0}.",
            MAX_AUTO_DOWNLOAD_FILE_COUNT_PER_UPDATE
        );
        DebugHelp.LogApp("PRELOAD_COUNT_PER_UPDATE:{0}.", PRELOAD_COUNT_PER_UPDATE);
        DebugHelp.LogApp("bDebugFindFileLoadingTag:{0}.", bDebugFindFileLoadingTag);
        DebugHelp.LogApp("bEnableAssetPreload:{0}.", bEnableAssetPreload);
        DebugHelp.LogApp("bDebugPreload:{0}.", bDebugPreload);
    }
}
