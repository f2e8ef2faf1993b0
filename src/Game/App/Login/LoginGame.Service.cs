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

/// <summary>What the service's settings put before the login: maintenance, updates and a notice.</summary>
public sealed partial class LoginGame
{
    private static bool IgnoresService => ProfileSetting.Instance.bDisableMaintain;

    private static long ServerTime =>
        OrbekSDK.appConfig?.getServerTimestamp() ?? TimeSync.GetClientTimeNowSec();

    /// <summary>The service's settings for this build; the built-in ones until those are loaded.</summary>
    public OrbekServerConfig GetOrbekServerConfig()
    {
        if (IgnoresService)
            DebugHelp.LogApp("GetOrbekServerConfig : {0}.bDisableMaintain.", true);
        if (orbekserver_config == null)
        {
            DebugHelp.LogApp("GetOrbekServerConfig orbekserver_config: {0}", "is null");
            orbekserver_config = DefaultAppConfigManager.Instance.GetOrbekAppConfigDefault();
        }
        return orbekserver_config;
    }

    public bool IsInMaintain()
    {
        var config = GetOrbekServerConfig();
        if (
            IgnoresService
            || config.update?.isMaintain
                is not { startAt: { Length: > 0 } start, endAt: { Length: > 0 } end } maintenance
        )
            return false;
        DebugHelp.LogApp("IsInMaintain now:{0} start:{1} end:{2}", ServerTime, start, end);
        return maintenance.IsInMaintain()
            && IsNowWithin(start, end)
            && !config.IsInWhiteList(GlobalVars.Instance.GetOrbekID());
    }

    public bool IsNeedForceUpdate() => IsOlderThan(GetOrbekServerConfig().loginBox?.forceVersion);

    public bool IsNeedSelectUpdate() => IsOlderThan(GetOrbekServerConfig().loginBox?.version);

    public bool IsShowLoginPop() =>
        GetOrbekServerConfig().loginBox
            is { startTime: { Length: > 0 } start, endTime: { Length: > 0 } end } box
        && !IgnoresService
        && box.IsShowLoginPop()
        && IsNowWithin(start, end);

    /// <summary>Counts the maintenance down, then logs in anew.</summary>
    public void ShowMaintain()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ShowMaintain);
        OpenServiceWindow()
            ?.ShowMaintainTip(
                GetOrbekServerConfig(),
                ServerTime,
                () =>
                {
                    Client.EnableAutoReconnect(false, "maintain");
                    LogoutGame(true);
                }
            );
    }

    public void ShowForceUpdateWindow() =>
        OpenServiceWindow()?.ShowForceUpdateTip(GetOrbekServerConfig(), GoToUpdate);

    /// <param name="loginAction">Goes on without the update.</param>
    public void ShowSelectUpdateTip(Action loginAction) =>
        OpenServiceWindow()?.ShowSelectUpdateTip(GetOrbekServerConfig(), loginAction, GoToUpdate);

    public void ShowLoginNotice()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ShowLoginNotice);
        var window = PermanentUIManager.Instance.PushWindow(
            AssetFamilyName.UIPLAYERSYSTEM,
            "NoticeWindown"
        );
        (window as UINoticeWindown)?.ShowNotice(Text(Language.NOTICE), GetOrbekServerConfig());
    }

    /// <summary>Opens the platform's store.</summary>
    public void GoToUpdate()
    {
        var update = GetOrbekServerConfig().update;
        if (QUILLON_MACRO.QUILLON_IPHONE || QUILLON_MACRO.QUILLON_IOS)
            OpenUrl(update?.appleUrl);
        else if (QUILLON_MACRO.QUILLON_ANDROID)
            OpenUrl(update?.googleUrl);
        else
            DebugHelp.LogApp("[GoToUpdate error!]");
    }

    private static UIMaintainWindown? OpenServiceWindow() =>
        UIManager
            .Instance.ShowWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIMaintainWindown")
            ?.Get<UIMaintainWindown>();

    private static void OpenUrl(string? url)
    {
        DebugHelp.LogApp("open url: {0}", url);
        OrbekSDKUtils.shareInstance().OpenBrowser(url ?? "");
    }

    private static bool IsOlderThan(string? version) =>
        !IgnoresService && VersionCompare.IsNeedUpgrade(CUtil.GetAppVersion(), version);

    private static bool IsNowWithin(string start, string end)
    {
        var now = Timestamp.TimestampToDateTime(ServerTime);
        return ServiceTime.ToUtc(start) <= now && now <= ServiceTime.ToUtc(end);
    }
}
