using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>What the core library itself is tuned by: logging, packets, the download server.</summary>
public sealed class GameSettingCommon : SettingObject<GameSettingCommon>
{
    public bool bDebugVersion;
    public bool bEnableUpdateOnStart;
    public bool bDebugUpdateDetail;
    public bool bEnableTracePkgContent;
    public bool bEnableTracePkg = true;
    public bool bEnableLogEx = true;
    public bool bEnableDebugHint = true;
    public bool bEnableLogPerfGuard = true;
    public bool bTraceSingleton;
    public bool bTraceRpcCallback;
    public bool bTraceLuaDoFile = true;

    /// <summary>Bytes; a sent body of this size or more is reported.</summary>
    public int MAX_PKG_OCTETS_SIZE_C2S = 0x10000;

    /// <summary>Bytes; a received packet of this size or more is reported.</summary>
    public int MAX_PKG_OCTETS_SIZE_S2C = 0x80000;

    [Key("CheckSocketErrorIntervalSeconds")]
    public int iCheckSocketErrorIntervalSeconds = 5;

    public int CD_BETWEEN_PKGS_MS = 10;
    public int CD_FOR_ONE_PKG_DEFAULT_MS = 10;
    public int GAME_CORE_VERSION_ID = 20190710;
    public LOG_LEVEL LogStackTraceLevel = LOG_LEVEL.LOG_INFO;
    public LOG_LEVEL LogLevel = LOG_LEVEL.LOG_DEBUG;
    public bool bOneLogFileForEachLuanchOnPc;
    public bool bAutoAppendDTForDebugHelpLog = true;
    public string res_download_server_base = "";
    public bool bEnableConsoleWindow;
    public bool bEnableAutoReConnect;

    /// <summary>Whole seconds: anything below 1000 ms is no cool-down, and the login's first messages rely on that.</summary>
    public float fCD_BETWEEN_PKGS => CD_BETWEEN_PKGS_MS / 1000;

    public float fCD_FOR_ONE_PKG_DEFAULT => CD_FOR_ONE_PKG_DEFAULT_MS / 1000;

    protected override void OnRead()
    {
        DebugHelp.LogApp("GameSettingCommon()");
        DebugHelp.LogApp("MAX_LOG_FILE_LENGTH_MB:{0}.", XLogger.MAX_LOG_FILE_LENGTH_MB);
        DebugHelp.LogApp("GameSetting res_download_server_base={0}", res_download_server_base);
        DebugHelp.LogApp("GameSetting bEnableAutoReConnect={0}", bEnableAutoReConnect);
    }
}
