/*
 * Holds the service's configuration and answers from it whether there is maintenance, an update or
 * a notice, and opens the matching windows. OnAppConfigLoadFinished stores the configuration and
 * then queues AutoLogin; until then GetOrbekServerConfig fills in the default. The Is methods only
 * decide and the Show methods only show, without checking again, so the caller must ask first.
 * Times are compared with the server's clock where it is known.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>What the service sets for all clients: maintenance, updates and the notice before the login.</summary>
public sealed partial class LoginGame
{
    private const string MaintainWindow = "UIMaintainWindown";

    /// <summary>
    /// Null until the first read or the service's answer; the answer replaces a default that was
    /// stored earlier.
    /// </summary>
    private OrbekServerConfig? orbekserver_config;
    private bool hasShowAppConfigServer;

    /// <summary>
    /// One setting switches off maintenance, both update checks and the login notice.
    /// GetOrbekServerConfig only logs it and still returns a configuration.
    /// </summary>
    private static bool IsOff => ProfileSetting.Instance.bDisableMaintain;

    /// <summary>The service's settings; the game's own ones until they are there.</summary>
    public OrbekServerConfig GetOrbekServerConfig()
    {
        if (IsOff)
            DebugHelp.LogApp("GetOrbekServerConfig : {0}.bDisableMaintain.", IsOff);
        if (orbekserver_config == null)
        {
            DebugHelp.LogApp("GetOrbekServerConfig orbekserver_config: {0}", "is null");
            orbekserver_config = LoadDefault();
        }
        return orbekserver_config;
    }

    public void OnAppConfigLoadFinished(OrbekException exception, OrbekAppConfig appConfig)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnAppConfigLoadFinished);
        if (appConfig.isNull())
            DebugHelp.LogError("OnAppConfigLoadFinished load default :{0}. ", exception);
        // If the service's part is null, it is stored as null, and the next GetOrbekServerConfig
        // loads the default.
        orbekserver_config = appConfig.isNull() ? LoadDefault() : appConfig.getServerConfig();
        // A service that only switches something leaves the words to the game, which knows the player's language.
        if (orbekserver_config is { messages: null } config)
            config.messages = LoadDefault().messages;
        // Queued after the configuration is stored, so that the login reads the new one.
        OrbekSDK.shareInstance().RunInMainThread(AutoLogin);
    }

    public bool IsInMaintain()
    {
        if (IsOff || GetOrbekServerConfig() is not { update.isMaintain: { } maintenance } config)
            return false;
        // The switch, the time window and the white list must all agree. The list is asked for the
        // current account's id, so the answer can change once an account is set.
        return maintenance.IsInMaintain()
            && IsNowBetween(maintenance.startAt, maintenance.endAt)
            && !config.IsInWhiteList(GlobalVars.Instance.GetOrbekID());
    }

    /// <summary>
    /// Compares with forceVersion, while the optional update compares with version; both can be
    /// true at once, so the order in which a caller asks matters.
    /// </summary>
    public bool IsNeedForceUpdate() => IsOlderThan(GetOrbekServerConfig().loginBox?.forceVersion);

    public bool IsNeedSelectUpdate() => IsOlderThan(GetOrbekServerConfig().loginBox?.version);

    public bool IsShowLoginPop() =>
        !IsOff
        && GetOrbekServerConfig().loginBox is { } box
        && box.IsShowLoginPop()
        && IsNowBetween(box.startTime, box.endTime);

    public void ShowMaintain() =>
        OpenMaintainWindow()
            ?.ShowMaintainTip(GetOrbekServerConfig(), ServerTime(), LogoutAfterMaintenance);

    public void ShowForceUpdateWindow() =>
        OpenMaintainWindow()?.ShowForceUpdateTip(GetOrbekServerConfig(), GoToUpdate);

    /// <summary>
    /// Unlike the forced update, this window also gets loginAction, a way on without updating.
    /// </summary>
    public void ShowSelectUpdateTip(Action loginAction) =>
        OpenMaintainWindow()?.ShowSelectUpdateTip(GetOrbekServerConfig(), loginAction, GoToUpdate);

    public void ShowLoginNotice()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ShowLoginNotice);
        var window = PermanentUIManager.Instance.PushWindow(
            AssetFamilyName.UIPLAYERSYSTEM,
            "NoticeWindown"
        );
        (window as UINoticeWindown)?.ShowNotice(
            Localization.Instance.GetString(Language.NOTICE),
            GetOrbekServerConfig()
        );
    }

    /// <summary>Leads to the store page with the newest version.</summary>
    public void GoToUpdate()
    {
        var update = GetOrbekServerConfig().update;
        // The platform picks the address; on any other one nothing opens and only the log tells.
        if (QUILLON_MACRO.isIos())
            OpenUrl(update?.appleUrl);
        else if (QUILLON_MACRO.isAndroid())
            OpenUrl(update?.googleUrl);
        else
            DebugHelp.LogApp("[GoToUpdate error!]");
    }

    public void SetHasShowAppConfig(bool hasShown) => hasShowAppConfigServer = hasShown;

    public bool GetHasShowAppConfig() => hasShowAppConfigServer;

    private static void OpenUrl(string? url)
    {
        // The log gets the masked address, the browser the full one.
        DebugHelp.LogApp("open url: {0}", Secrets.MaskAddress(url ?? ""));
        OrbekSDKUtils.shareInstance().OpenBrowser(url ?? "");
    }

    /// <summary>
    /// Falls back to the device's clock while there is no app configuration.
    /// </summary>
    private static long ServerTime() =>
        OrbekSDK.appConfig?.getServerTimestamp() ?? TimeSync.GetClientTimeNowSec();

    private static bool IsOlderThan(string? version) =>
        !IsOff && VersionCompare.IsNeedUpgrade(CUtil.GetAppVersion(), version);

    private static UIMaintainWindown? OpenMaintainWindow() =>
        UIManager
            .Instance.ShowWindow(AssetFamilyName.UIPLAYERSYSTEM, MaintainWindow)
            ?.Get<UIMaintainWindown>();

    private static OrbekServerConfig LoadDefault()
    {
        // A default that can't be read gives an empty configuration, so callers needn't handle an
        // exception.
        try
        {
            return DefaultAppConfigManager.Instance.GetOrbekAppConfigDefault();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "GetOrbekAppConfigDefault");
            return new OrbekServerConfig();
        }
    }

    /// <summary>Both ends count; a missing or unreadable time holds for never.</summary>
    private static bool IsNowBetween(string? begin, string? end)
    {
        if (string.IsNullOrEmpty(begin) || string.IsNullOrEmpty(end))
            return false;
        var now = Timestamp.TimestampToDateTime(ServerTime());
        DebugHelp.LogApp("server time:{0} from:{1} to:{2}", now, begin, end);
        try
        {
            // From 10:00 to 12:00, 12:00:00 is still inside and 12:00:01 isn't. Both texts are
            // turned into UTC before they are compared.
            return ServiceTime.ToUtc(begin) <= now && now <= ServiceTime.ToUtc(end);
        }
        catch (FormatException failure)
        {
            DebugHelp.LogException(failure, "the service's times");
            return false;
        }
    }
}
