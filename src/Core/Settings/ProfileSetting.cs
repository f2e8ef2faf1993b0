using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>What parts of the game are on in this build, and the addresses that it starts with.</summary>
public sealed class ProfileSetting : SettingObject<ProfileSetting>
{
    /// <summary>Milliseconds that a game data table may take to load.</summary>
    public const int GUARD_TIME_LOAD_CONFIG_MS = 100;

    public const int CLIENT_VERSION_ID = 1000;

    public bool bAlwaysUseAccountServerInCSV;
    public bool bEnableFB;

    [Key("bEnableGuide")]
    public bool bEnableGuideInternal;

    public bool bLoadConfigOneByOne;
    public bool bLoadConfigFromCSV;
    public bool bDisableChorda;
    public string notice_url = "";
    public string star_rating_android_channel = "";
    public bool bDiableShopGift;
    public bool bHideAllUI;
    public bool bHideCGCamera;
    public bool bEnableTraceEventNotify;
    public bool bDisableMaintain;
    public bool bEnableOrbekPush;
    public bool bEnableSaveConfigItemJORaw;
    public bool bEnableTailPackage;
    public string account_server_sdk = "";

    /// <summary>Whether the tutorial runs; a file disable_guide.ini beside the program turns it off.</summary>
    public bool bEnableGuide => IsGuided ?? bEnableGuideInternal;

    /// <summary>What a tool wants of the tutorial, whatever the files say; they are read several times on the way to the port.</summary>
    public static bool? IsGuided { get; set; }

    public void EnableGuide(bool bEnable) => bEnableGuideInternal = bEnable;

    protected override void OnRead()
    {
        DebugHelp.LogApp("bDisableMaintain:{0}.", bDisableMaintain);
        if (File.Exists("./disable_guide.ini"))
        {
            bEnableGuideInternal = false;
            DebugHelp.LogApp("!disable_guide");
        }
        DebugHelp.LogApp("bEnableGuide:{0}.", bEnableGuide);
        DebugHelp.LogApp("bAlwaysUseAccountServerInCSV:{0}.", bAlwaysUseAccountServerInCSV);
        DebugHelp.LogApp("bEnableSaveConfigItemJORaw:{0}.", bEnableSaveConfigItemJORaw);
        DebugHelp.LogApp("bEnableTailPackage:{0}.", bEnableTailPackage);
        DebugHelp.LogApp("account_server_sdk:{0}.", account_server_sdk);
    }
}
