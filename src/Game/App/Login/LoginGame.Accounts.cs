using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>Other ways to log in, and binding the account to the platform's game centre.</summary>
public sealed partial class LoginGame
{
    public void SwitchToOrbekPassport() =>
        OrbekLogin.shareInstance().SwitchToOrbekPassport(OnLoginFinished);

    public void SwitchToGooglePlay() =>
        OrbekLogin.shareInstance().SwitchToGooglePlay(OnLoginFinished);

    public void SwitchToGameCenter() =>
        OrbekLogin.shareInstance().SwitchToGameCenter(OnLoginFinished);

    public void SwitchToFacebook() => OrbekLogin.shareInstance().SwitchToFacebook(OnLoginFinished);

    public void SwitchToGuest() => OrbekLogin.shareInstance().GuestLogin(OnLoginFinished);

    public void SDKAdEventNotice(string eventName)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_SDKAdEventNotice);
        OrbekAdvertisementSDK.shareInstance().OnFaceBookEventNotice(eventName);
    }

    /// <summary>Logs in through the game centre, and binds the account to it first if need be.</summary>
    public void AutoBindIOS()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_AutoBindIOS);
        loadUser(
            new OrbekException(),
            OrbekAccountManagementGuideline.shareInstance().getUserProfile()
        );
    }

    public void loadUser(OrbekException exception, OrbekUserProfile userProfile)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_loadUser);
        if (!exception.isNone())
            return;
        var binding = userProfile.getBindingProfile(OrbekSDKConstant.OrbekLoginType.GAMECENTER);
        var isGuest = userProfile
            .getLoginType()
            .Equals(
                OrbekSDKConstant.ThirdAccountPlatformType.GUEST,
                StringComparison.OrdinalIgnoreCase
            );
        if (binding?.isHasBound() == true && !isGuest)
            OrbekLogin.shareInstance().SwitchToGameCenter(OnGameCenterLoginFinished);
        else
            OrbekLogin.shareInstance().BindToGameCenter(OnBindFinished);
    }

    public void OnBindFinished(OrbekException? exception, string? orbekid)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnBindFinished);
        if (exception == null)
            return;
        if (exception.isNone())
        {
            OrbekLogin.shareInstance().SwitchToGameCenter(OnGameCenterLoginFinished);
            EventEmitter.Instance.Emit(UIEventType.ORBEKSDK_BIND_SUCCED, null);
            return;
        }
        // With an id, another account has the credential; whoever asked deals with that.
        if (string.IsNullOrEmpty(orbekid))
            UIMessageUtil.ShowError(
                exception.getCode() == "111405"
                    ? Text(Language.DUP_CANCELOGIN_DES)
                    : Text(Language.LOGIN_ERROR_DES) + exception.getCode()
            );
        EventEmitter.Instance.Emit(UIEventType.ORBEKSDK_BIND_FAIL, null);
    }

    public void OnGameCenterLoginFinished(OrbekException? exception, OrbekSession? session)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnGameCenterLoginFinished);
        if (exception == null)
            return;
        if (!exception.isNone())
        {
            UIMessageUtil.ShowError(Describe(exception));
            return;
        }
        Client.EnableAutoReconnect(false, "gameLogin");
        if (ProfileSetting.Instance.bEnableOrbekPush)
            OrbekPushNotification.shareInstance().initialize();
    }
}
