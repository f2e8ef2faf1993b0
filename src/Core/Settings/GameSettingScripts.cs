using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>The pace of the resource check.</summary>
public sealed class GameSettingUpdate : SettingObject<GameSettingUpdate>
{
    /// <summary>Files looked at between two reports of progress.</summary>
    public int UPDATE_COUNT_PER_PROGRESS = 5;

    public bool bDebugLogLoadBundle;

    protected override void OnRead() => DebugHelp.LogApp("GameSettingUpdate()");
}

/// <summary>Script messages and the FTP place for uploads.</summary>
public sealed class GameSetting_Logic : SettingObject<GameSetting_Logic>
{
    public bool bDebugLogAddOpcode;

    [Key("FTPHost")]
    public string strFTPHost = "";

    [Key("FTPUserName")]
    public string strFTPUserName = "";

    /// <summary>Off for servers that know no encryption.</summary>
    [Key("FTPUseTls")]
    public bool bFTPUseTls = true;

    /// <summary>Never logged.</summary>
    [Key("FTPPassword")]
    public string strFTPPassword = "";

    protected override void OnRead()
    {
        DebugHelp.LogApp("GameSetting_Logic()");
        DebugHelp.LogDebug("GameSetting_Logic strFTPHost:{0}", strFTPHost);
    }
}

public sealed class AppConfig : SettingObject<AppConfig>
{
    public bool bEnableShowFPS = true;
}

public sealed class DebugFlagEx : SettingObject<DebugFlagEx>
{
    public bool bTraceLoadAssetBundle;
    public bool bDebugLuaCall;
}

/// <summary>Built-in switches that scripts ask for.</summary>
public static class ProfileGameLogic
{
    public static bool bDisableDelayLoadConfig;
    public static int THREAD_COUNT_JSON_LOAD = 4;
    public static bool bLoadJOMultiThread;
    public static bool bHotLuaReadyForLoginStepOne;
    public static bool bHotLuaLoadMultiThread;
    public static bool bLoadLuaScriptOnUpdateFinished;
}
