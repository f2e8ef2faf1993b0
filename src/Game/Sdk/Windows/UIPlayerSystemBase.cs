/*
 * Gives the account windows their shared flow: drawing the profile, switching accounts and
 * reporting results. OnStarted subscribes to the refresh event and draws what is already known; a
 * later event reloads the user first and then draws again through the subclass's Show. Switch
 * installs Ask as the account question, starts the login and ends in OnLoginFinished, which either
 * enters the account or shows an error. OnBindFinished does the same for bindings and raises the
 * refresh event on success.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>Base of the windows in which the player manages his accounts.</summary>
public abstract class UIPlayerSystemBase : Component
{
    /// <summary>
    /// LoginCancelled and BindCancelled are compared with the exception's own code, Blocked with
    /// the code of its underlying exception.
    /// </summary>
    private const string LoginCancelled = "111303";
    private const string Blocked = "911";
    private const string BindCancelled = "111405";

    public Label? Text_LoginTypeValue;
    public Label? Text_OrbekID;

    private static Localization Texts => Localization.Instance;

    /// <summary>Has all open account windows show what is bound now.</summary>
    public virtual void UpdateAccount() =>
        EventEmitter.Instance.Emit(UIEventType.ACCOUNTE_INFO_REFRESH, null);

    /// <summary>
    /// Reached by name through the event, so the signature has to fit the emitter. The load ends in
    /// a callback, by which time the window may be leaving; then, or when the load failed, the old
    /// display is left alone.
    /// </summary>
    public void RefreshAccounteInfo(object? data) =>
        OrbekAccountManagementGuideline
            .shareInstance()
            .loadUser(
                (exception, _) =>
                {
                    if (exception.isNone() && !this.IsLeaving())
                        Refresh();
                }
            );

    /// <summary>Names the way in which the player has logged in.</summary>
    public void SetLoginTypeInfo(OrbekUserProfile userProfile)
    {
        // A login type without a case here, such as GAMECENTER, gives null and leaves the label
        // empty.
        int? kind = userProfile.getLoginTypeEnum() switch
        {
            OrbekLoginType.GUEST => Language.EQUIP_ACCOUNTER,
            OrbekLoginType.GOOGLE_PLAY => Language.GOOGLE_ACCOUNTER,
            OrbekLoginType.FACEBOOK => Language.BYFACEBOOK_LOGIN,
            OrbekLoginType.ORBEK_PASSPORT => Language.ORBEKPASSPORT,
            _ => null,
        };
        Text_LoginTypeValue!.Text = kind is { } id ? Texts.GetString(id) : "";
    }

    /// <summary>Enters this device's own account.</summary>
    public void onDevice() => Switch(OrbekLogin.shareInstance().GuestLogin);

    public static void OnLoginFinished(OrbekException? exception, OrbekSession? session)
    {
        // Takes the question off however the login ended, since Ask, which also removes it, may
        // not have been called.
        OrbekLogin.shareInstance().setCheckStateBox(null);
        DebugHelp.LogApp(session == null ? "session==null" : session.getOrbekId());
        if (exception == null)
            return;
        // Order matters: success needs a session as well, then come the cases with a message of
        // their own, and TellFailure takes the rest with the bare code.
        if (exception.isNone() && session != null)
            Enter(session.getOrbekId(), session.getLoginType());
        else if (exception.getCode() == LoginCancelled)
            UIMessageUtil.ShowError(Texts.GetString(Language.DUP_CANCELOGIN_DES));
        else if (Underlying(exception) == Blocked)
            UIMessageUtil.ShowError(Texts.GetString(Language.ACCOUNTER_BLOCKED));
        else
            TellFailure(exception);
    }

    public void OnBindFinished(OrbekException? exception, string? orbekid)
    {
        DebugHelp.LogApp("OnBindFinished:{0}", orbekid);
        if (exception == null)
            return;
        if (exception.isNone())
        {
            Tell(Texts.GetString(Language.BIND_ACCOUNTER_SUCCEFUL_DES));
            // Raises the event rather than redrawing this window alone, so other subscribed
            // account windows reload too.
            UpdateAccount();
        }
        else if (!string.IsNullOrEmpty(orbekid) || IsTaken(exception))
            Tell(Texts.GetStringFormat(Language.ACCOUNTERBINDFAILED, orbekid ?? "").Trim());
        else if (exception.getCode() == BindCancelled)
            UIMessageUtil.ShowError(Texts.GetString(Language.DUP_CANCELOGIN_DES));
        else
            TellFailure(exception);
    }

    /// <summary>Shows the account as the service told it last.</summary>
    protected abstract void Show(OrbekUserProfile user);

    protected override void OnStarted()
    {
        EventEmitter.Instance.AddEventListener(
            UIEventType.ACCOUNTE_INFO_REFRESH,
            this,
            nameof(RefreshAccounteInfo)
        );
        Refresh();
    }

    /// <summary>Goes over to another account, once the player knows to which.</summary>
    protected static void Switch(Action<OrbekLoginListener.Listener> way)
    {
        // Must come before the login starts, or the service would have no question to put when it
        // finds the account.
        OrbekLogin.shareInstance().setCheckStateBox(Ask);
        way(OnLoginFinished);
    }

    private static void Ask(
        string orbekid,
        bool accountState,
        OrbekLoginType loginType,
        OrbekLogin.CheckStateReturn callback
    )
    {
        OrbekLogin.shareInstance().setCheckStateBox(null);
        // Before a new account is made the player is asked anyway.
        if (!accountState || orbekid == GlobalVars.Instance.GetOrbekID())
            callback(true);
        else
            UIMessageUtil.ShowMsgBox(
                Texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
                Texts.GetStringFormat(Language.NEWACCOUNTERLOGIN, orbekid),
                () => callback(true)
            );
    }

    /// <summary>The login has changed already, so the port must follow.</summary>
    private static void Enter(string orbekid, OrbekLoginType loginType)
    {
        if (ProfileSetting.Instance.bEnableOrbekPush)
            OrbekPushNotification.shareInstance().initialize();
        var present = GlobalVars.Instance;
        // Both id and login type must match to count as a repeat. The same id reached through
        // another login type still logs the game out.
        if (orbekid == present.GetOrbekID() && (int)loginType == present.GetLoginType())
            UITipUtil.ShowEx(Language.REPEAT_ACCOUNT_TIPS);
        else
            LoginGame.Instance.LogoutGame(true);
    }

    /// <summary>Whether the credential belongs to an account that isn't named.</summary>
    private static bool IsTaken(OrbekException exception) =>
        exception.getCode() is "111409" or "111404" && Underlying(exception) is "12205" or "12204";

    private static string Underlying(OrbekException exception)
    {
        // No cause becomes an empty string, so callers can compare codes without a null check.
        var cause = exception.getUnderlyingException();
        return cause.isNull() ? "" : cause.getCode();
    }

    private static void TellFailure(OrbekException exception)
    {
        if (Underlying(exception) is not "" and var underlying)
            DebugHelp.LogApp("[ERROR] Current Back Bind ERRORCode:{0}", underlying);
        UIMessageUtil.ShowError(
            Texts.GetStringFormat(Language.LOGIN_ERROR_DES, $"{exception.getCode()}")
        );
    }

    private static void Tell(string text) =>
        UIMessageUtil.ShowSingleButtonBox(Texts.GetString(Language.STORE_BUFF_CHECK_TITLE), text);

    private void Refresh()
    {
        var user = OrbekAccountManagementGuideline.shareInstance().getUserProfile();
        // Shows "0" without a profile and stops there, so Show never gets a missing user and the
        // rows keep their state.
        Text_OrbekID!.Text = user.isNull() ? "0" : user.getOrbekID();
        if (user.isNull())
        {
            DebugHelp.LogApp("userProfile Is Null userProfile");
            return;
        }
        SetLoginTypeInfo(user);
        Show(user);
    }
}
