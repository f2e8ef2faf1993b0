using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;

namespace Saltmere.Core.Settings;

/// <summary>How the client logs in and where it uploads to.</summary>
public sealed class GameClientConfig : SettingObject<GameClientConfig>
{
    public bool bTraceBundleLoadUnload;
    public bool bTraceLoadAssetBundle;
    public string upload_battle_record_subfolder = "";
    public string upload_client_log_subfolder = "";
    public string account_server_orbekid = "";
    public string notice_url = "";
    public bool bEnableLoginNoSDK = QUILLON_MACRO.isEditor();

    /// <summary>Chooses the way of logging in; the game connection ends, and the next login takes the new one.</summary>
    public static void EnableLoginNoSDK(bool bEnable)
    {
        DebugHelp.LogApp("bEnableLoginNoSDK:{0}", bEnable);
        Instance.SetEnableLoginNoSDK(bEnable);
        GameClient.Instance.session?.Link?.Close();
    }

    /// <summary>Whether players log in without the account kit; only phones have a choice.</summary>
    public bool IsEnableLoginNoSDK() => !QUILLON_MACRO.isMobile() || bEnableLoginNoSDK;

    public void SetEnableLoginNoSDK(bool bEnable)
    {
        DebugHelp.LogApp("SetEnableLoginNoSDK bEnable:{0}.", bEnable);
        bEnableLoginNoSDK = bEnable;
    }

    protected override void OnRead()
    {
        if (QUILLON_MACRO.isEditor())
            DebugHelp.LogApp("QUILLON_EDITOR bEnableLoginNoSDK:{0}.", bEnableLoginNoSDK);
    }
}

/// <summary>Whether scripts that mend the game are loaded.</summary>
public sealed class GameClientConfigEx : SettingObject<GameClientConfigEx>
{
    [Key("LowQualityFps")]
    public int iLowQualityFps = 20;

    public bool ENABLE_HOTLUA;

    protected override ProfileIni GetProfile() => GameSettingExMgr.Instance.GetGameSettingIniEx();
}
