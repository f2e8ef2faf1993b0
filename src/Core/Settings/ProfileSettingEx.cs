using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>Settings that come with the resources: limits of fight effects, log uploads, the requests after login.</summary>
public sealed class ProfileSettingEx : SettingObject<ProfileSettingEx>
{
    /// <summary>1008 KiB, what a part of an upload takes for each megabyte of the setting.</summary>
    private const int BytesPerPart = 1_032_192;

    public string notice_url = "";
    public string uploadLogHttpAsyncURL = "";

    /// <summary>0 FTP, 1 storage service, 2 FTP in the background, 3 the HTTP address above, 4 storage service in parts.</summary>
    public int iUploadLogTo;

    /// <summary>Read in megabytes, held in bytes.</summary>
    public int perLogFileSizeMaxMB = 1;

    public bool bHotLuaErrorThrowException;

    [Key("limitShipBeAttackFXNumber")]
    public int iLimitShipBeAttackFXNumber;

    public int iLimitOwnerShipTeamFireArtilleryCtrl;
    public int iLimitEnemyShipTeamFireArtilleryCtrl;
    public int iLimitEnemyShipTeamTorpedaoCtrl;
    public int iLimitOwnerShipTeamTorpedaoCtrl;
    public bool bOnceSendAllRequest;
    public int iLimitSendRequestNumber;

    [Key("limitmainTime")]
    public int releaseGuideLimitMianceTime;

    [Key("limitfightTime")]
    public int releaseGuideLimitFightScenTime;

    [Key("EnableFightFxLimit")]
    public bool bEnableFightFxLimit;

    public bool bLoadConfigBinary;
    public bool bEnableBlackBGForLoadinMovie;
    public bool bLoginDataProfile;
    public bool bDebugPool;

    [Key("FINGER_INTERVAL_LIMIT")]
    public float flimitFingerInterval;

    public string json_file_preload_list = "";

    public bool GetEnableFightLimit() => bEnableFightFxLimit;

    public void SetEnableFightLimit(bool bEnable) => bEnableFightFxLimit = bEnable;

    protected override ProfileIni GetProfile() => GameSettingExMgr.Instance.GetGameSettingIniEx();

    protected override void OnRead()
    {
        perLogFileSizeMaxMB *= BytesPerPart;
        DebugHelp.LogApp("bDebugPool:{0}.", bDebugPool);
        DebugHelp.LogApp("bLoadConfigBinary:{0}.", bLoadConfigBinary);
        DebugHelp.LogApp("bOnceSendAllRequest:{0}.", bOnceSendAllRequest);
        DebugHelp.LogApp("uploadLogHttpAsyncURL:{0}.", uploadLogHttpAsyncURL);
        DebugHelp.LogApp("iUploadLogTo:{0}.", iUploadLogTo);
        DebugHelp.LogApp("bHotLuaErrorThrowException:{0}.", bHotLuaErrorThrowException);
        DebugHelp.LogApp("iEnableFightFxLimit:{0}", bEnableFightFxLimit);
        DebugHelp.LogApp("iLimitSendRequestNumber:{0}", iLimitSendRequestNumber);
    }
}
