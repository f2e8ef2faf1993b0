using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>
/// Extra settings of the core library. The first log line needs them, long before their file is there, so they keep
/// their defaults unless a script registers them for the next reload.
/// </summary>
public sealed class GameSettingEx : SettingObject<GameSettingEx>
{
    public int RPC_WAIT_RESPONSE_TIMEOUT_SECONDS = 60;
    public int PING_INTERVAL_SECONDS = 10;
    public bool bEnableDebugDumpJO;
    public bool bExitGameOnDownloadFinish;
    public bool bDebugLoadCSV;
    public bool bTraceLuaDoFile;
    public bool bDontShowLogInEditor;
    public bool bTraceXProtoLoad;

    /// <summary>Seconds.</summary>
    public int DUMP_PROCESS_INFO_INTERVAL = 120;

    /// <summary>Seconds; 0 or less turns the dump off.</summary>
    public int DUMP_PERF_GUARD_INTERVAL = 300;

    public bool bTraceReadFileBytes;
    public bool bTraceReadFileBytesDetail;
    public bool bBundleLoadFromMemoryForNoAndroid;
    public bool bAndroidReadBytesWithHelper;

    protected override ProfileIni GetProfile() => GameSettingExMgr.Instance.GetGameSettingIniEx();

    protected override void OnRead()
    {
        DebugHelp.LogApp("GameSettingEx()");
        DebugHelp.LogApp(
            "RPC_WAIT_RESPONSE_TIMEOUT_SECONDS:{0}.",
            RPC_WAIT_RESPONSE_TIMEOUT_SECONDS
        );
        DebugHelp.LogDebug(
            "bBundleLoadFromMemoryForNoAndroid:{0}",
            bBundleLoadFromMemoryForNoAndroid
        );
        DebugHelp.LogDebug("bAndroidReadBytesWithHelper:{0}", bAndroidReadBytesWithHelper);
    }
}
