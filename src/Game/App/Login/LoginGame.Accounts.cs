/*
 * Switches the player to another kind of account and ties the current one to Game Center. The
 * Switch methods pass the kit's answer to OnLoginFinished. AutoBindIOS and loadUser both lead to
 * LogInOrBind, which logs in through Game Center or binds to it first; a successful bind then logs
 * in the same way. The kit reports success with an exception object whose isNone() is true, so
 * null and "none" are different answers here.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game;

/// <summary>Other ways to log in, and the account of the other phone platform.</summary>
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

    public void AutoBindIOS()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_AutoBindIOS);
        LogInOrBind(OrbekAccountManagementGuideline.shareInstance().getUserProfile());
    }

    public void loadUser(OrbekException exception, OrbekUserProfile userProfile)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_loadUser);
        // A failed load ends here without a message or a bind.
        if (exception.isNone())
            LogInOrBind(userProfile);
    }

    public void OnBindFinished(OrbekException? exception, string? orbekid)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnBindFinished);
        // Null is no result at all: neither event is raised.
        if (exception == null)
            return;
        if (exception.isNone())
        {
            OrbekLogin.shareInstance().SwitchToGameCenter(OnGameCenterLoginFinished);
            Emit(UIEventType.ORBEKSDK_BIND_SUCCED);
            return;
        }
        // An id names the account that has the credential already; the windows tell that themselves.
        if (string.IsNullOrEmpty(orbekid))
        {
            // This code gets a text of its own; for others the code itself is put into the general
            // error text.
            const string BoundElsewhere = "111405";
            var texts = Localization.Instance;
            UIMessageUtil.ShowError(
                exception.getCode() == BoundElsewhere
                    ? texts.GetString(Language.DUP_CANCELOGIN_DES)
                    : texts.GetStringFormat(Language.LOGIN_ERROR_DES, $"{exception.getCode()}")
            );
        }
        // Raised for each failure, also when an id came and no message was shown here.
        Emit(UIEventType.ORBEKSDK_BIND_FAIL);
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
        // Only a successful login gets this far; push also needs its setting.
        GameClient.Instance.EnableAutoReconnect(false, "gameLogin");
        if (ProfileSetting.Instance.bEnableOrbekPush)
            OrbekPushNotification.shareInstance().initialize();
    }

    private void LogInOrBind(OrbekUserProfile user)
    {
        if (user.isNull())
        {
            DebugHelp.LogError("OrbekAccountManagementGuideline is NIl");
            return;
        }
        // A missing Game Center profile counts as not bound. A guest goes to the bind even if the
        // profile says bound; only a bound account of another type logs in directly.
        var isBound = user.getBindingProfile(OrbekLoginType.GAMECENTER)?.isHasBound() == true;
        if (isBound && user.getLoginType().ToLowerInvariant() != ThirdAccountPlatformType.GUEST)
            OrbekLogin.shareInstance().SwitchToGameCenter(OnGameCenterLoginFinished);
        else
            OrbekLogin.shareInstance().BindToGameCenter(OnBindFinished);
    }
}
