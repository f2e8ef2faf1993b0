using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Game.DevTools;
using Saltmere.Game.Net;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game;

/// <summary>
/// The account's side of the login, through all scenes: starts the maker's kit, logs the account in, proves it to the
/// account server, and keeps the answer until the login window takes it. Each logout begins it anew.
/// </summary>
public sealed partial class LoginGame : SingletonMono<LoginGame>
{
    private string? clientVersion;
    private VerificationSuccefulData verificationSuccefulData;

    /// <summary>A verified account waits for the login window.</summary>
    private bool sdkInitSucceful;

    /// <summary>Tells the answers to the present login from those to one that was given up.</summary>
    private int attempt;

    /// <summary>For scripts: runs once an account is verified.</summary>
    public Action? actionInitSDKFinish { get; set; }

    public bool IsDontDestroy() => true;

    public string GetClientVersion()
    {
        if (clientVersion == null)
        {
            clientVersion = Localization.Instance.GetStringFormat(
                Language.VERSION,
                CoreIO.encrypdata_readTextFileAll("data_other/versions/client_version.txt")?.Trim()
            );
            DebugHelp.LogApp("clientVersion:{0}.", clientVersion);
        }
        return clientVersion;
    }

    /// <summary>Starts the kit, unless players log in without it.</summary>
    public void InitOrbekSDK()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_InitOrbekSDK);
        // The maker's kit knows nothing of guests by name.
        if (PressureTestConfig.Instance.bAutoLogin)
            GameClientConfig.Instance.SetEnableLoginNoSDK(true);
        var isDirect = GameClientConfig.Instance.IsEnableLoginNoSDK();
        DebugHelp.WriteLogLoginStep("InitOrbekSDK IsEnableLoginNoSDK:{0}.", isDirect);
        if (isDirect)
            return;
        var kit = OrbekSDK.shareInstance();
        kit.loadParamFromConfig();
        OrbekAdvertisementSDK.shareInstance().initialized(() => kit.initialize(OnOrbekSDKInit));
    }

    /// <summary>The kit runs: asks for the service's settings, then logs in.</summary>
    public void OnOrbekSDKInit()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnOrbekSDKInit);
        OrbekLogin.shareInstance().setLoginDelegate(onSessionExpired);
        OrbekSDK.shareInstance().loadAppConfig("server_config", OnAppConfigLoadFinished);
    }

    /// <summary>Logs in with the account of last time, as soon as there is a network.</summary>
    public void AutoLogin()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_AutoLogin_begin);
        var own = ++attempt;
        App.Instance!.NetworkCheck(() =>
            OrbekLogin
                .shareInstance()
                .AutoLogin(
                    (exception, session) =>
                    {
                        if (own == attempt)
                            Finish(exception, session, AutoLogin);
                    }
                )
        );
    }

    /// <summary>Hands a verified account to whoever waits for it, once.</summary>
    public void AutoLogin(Action<VerificationSuccefulData>? callback)
    {
        if (callback == null || !sdkInitSucceful)
            return;
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_AutoLogin);
        sdkInitSucceful = false;
        callback(verificationSuccefulData);
    }

    /// <summary>A switch to another account has ended.</summary>
    public void OnLoginFinished(OrbekException? exception, OrbekSession? session) =>
        Finish(exception, session, null);

    public void SDKAdEventNotice(string eventName)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_SDKAdEventNotice);
        OrbekAdvertisementSDK.shareInstance().OnFaceBookEventNotice(eventName);
    }

    /// <summary>For hot-fix scripts to patch.</summary>
    public void ProcessLoop(float tNow) { }

    public void OnPlayerLoginSuccess() { }

    public void ShowMainUI() => ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ShowMainUI);

    /// <param name="again">What the player may try once more after a failure; null leaves things as they were.</param>
    private void Finish(OrbekException? exception, OrbekSession? session, Action? again)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnLoginFinished);
        if (exception?.isOccurred() == true)
        {
            Emit(UIEventType.ORBEKSDK_LOGIN_FAIL_FINISH);
            if (IsExpiry(exception))
                onSessionExpired(session ?? new OrbekSession());
            else
                Tell(Describe(exception), again);
            return;
        }
        if (exception == null || session == null || session.isNull())
        {
            Emit(UIEventType.ORBEKSDK_LOGIN_FAIL_FINISH);
            DebugHelp.LogError("================== OnLoginFinished exception .");
            return;
        }
        NoteLoginType(session);
        GameClient.Instance.EnableAutoReconnect(false, "login finished");
        Verify(session, again);
    }

    private void Verify(OrbekSession session, Action? again)
    {
        var own = ++attempt;
        var orbekid = session.getOrbekId();
        var gameId = OrbekSDK.shareInstance().getGameId();
        var url = GameClient.Instance.account_server_url = ChooseAccountServer();
        OrbekIDVerification.VerificationInBackground(
            url,
            session.getAccesskey(),
            gameId,
            orbekid,
            (isVerified, data, code) =>
            {
                if (own != attempt)
                    return;
                if (isVerified)
                {
                    OnVerified(data, gameId, orbekid);
                    return;
                }
                DebugHelp.LogError(
                    "LoggedInWithSessionSendOrbekID [Server Verification Fail  ] orbek_id:{0} errorcode:{1}",
                    orbekid,
                    code
                );
                if (code == OrbekIDVerification.SessionExpired)
                    onSessionExpired(session);
                else
                    Tell(
                        Localization.Instance.GetStringFormat(Language.LOGIN_ERROR_DES, $"{code}"),
                        again
                    );
            }
        );
    }

    private void OnVerified(VerificationSuccefulData data, string gameId, string orbekid)
    {
        if (long.TryParse(orbekid, CultureInfo.InvariantCulture, out var id))
            GameClient.Instance.heroInfo.role_orbek_id = id;
        verificationSuccefulData = data;
        actionInitSDKFinish?.Invoke();
        sdkInitSucceful = true;
        ForgetExpiry();
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_SDKInitSuccess);
        OrbekAdvertisementSDK.shareInstance().OnFetchOrbekID(orbekid);
        AgreementController.Instance.QueryOrbekAssiginedAgreement();
        GlobalVars.Instance.SetAccountOrbekInfo(gameId, orbekid);
        UIManager.Instance.HideWindow("uisessionexpireswindown");
        Emit(UIEventType.ORBEKSDK_LOGIN_SUCCED_FINISH);
    }

    private static void NoteLoginType(OrbekSession session)
    {
        if (OrbekAccountManagementGuideline.shareInstance().getUserProfile().isNull())
            return;
        GlobalVars.Instance.SetLoginType((int)session.getLoginType());
        GlobalVars.Instance.SetLastLoginType();
        if (session.getLoginType() == OrbekLoginType.GUEST)
            GlobalVars.Instance.SetCurrentEquipOrbekID(session.getOrbekId());
    }

    private static string ChooseAccountServer()
    {
        var settings = ProfileSetting.Instance;
        var chooser = ReviewPackageManager.Instance;
        return settings.bAlwaysUseAccountServerInCSV ? settings.account_server_sdk
            : chooser.IsReview() ? chooser.GetReviewServer()
            : chooser.IsConfigurationLoginServer() ? chooser.GetLoginServer()
            : settings.account_server_sdk;
    }

    /// <summary>Where the player can't do without a login, the only way on is to try again.</summary>
    private static void Tell(string text, Action? again)
    {
        if (again == null)
        {
            UIMessageUtil.ShowError(text);
            return;
        }
        var box = UIMessageUtil.ShowSingleButtonBox(
            Localization.Instance.GetString(Language.WND_TITLE_ERROR),
            text,
            _ => again()
        );
        box?.HideCloseBtn();
        box?.AskAgain = () => Tell(text, again);
    }

    private static void Emit(int eventId) => EventEmitter.Instance.Emit(eventId, null);

    private static bool IsExpiry(OrbekException exception) =>
        exception.getCode() == $"{OrbekIDVerification.SessionExpired}";

    private static string Describe(OrbekException exception)
    {
        const string Cancelled = "111303";
        const string Blocked = "911";
        const string KeyLost = "-4";
        var texts = Localization.Instance;
        if (exception.getCode() == KeyLost)
            return texts.GetString(Language.DEVICE_KEY_LOST);
        if (exception.getCode() == Cancelled)
            return texts.GetString(Language.DUP_CANCELOGIN_DES);
        var cause = exception.getUnderlyingException();
        return !cause.isNull() && cause.getCode() == Blocked
            ? texts.GetString(Language.ACCOUNTER_BLOCKED)
            : texts.GetStringFormat(Language.LOGIN_ERROR_DES, $"{exception.getCode()}");
    }
}
