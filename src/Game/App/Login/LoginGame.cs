using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Game.Net;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>
/// The account's side of the login: starts the maker's kit, lets it log the account in, proves that to the account
/// server and keeps the result until the login window takes it. Lives through all scenes.
/// </summary>
public sealed partial class LoginGame : SingletonMono<LoginGame>
{
    private OrbekServerConfig? orbekserver_config;
    private string? clientVersion;

    /// <summary>A verified account waits for the login window.</summary>
    private bool sdkInitSucceful;
    private VerificationSuccefulData verificationSuccefulData;

    /// <summary>Counts the logins; an answer about an earlier one is dropped.</summary>
    private int logins;

    private static GameClient Client => GameClient.Instance;

    public bool IsDontDestroy() => true;

    public string GetClientVersion()
    {
        if (clientVersion != null)
            return clientVersion;
        clientVersion = Localization.Instance.GetStringFormat(
            Language.VERSION,
            CoreIO.encrypdata_readTextFileAll("data_other/versions/client_version.txt")
        );
        DebugHelp.LogApp("clientVersion:{0}.", clientVersion);
        return clientVersion;
    }

    /// <summary>Starts the maker's kit, unless the settings do without it.</summary>
    public void InitOrbekSDK()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_InitOrbekSDK);
        var isDirect = GameClientConfig.Instance.IsEnableLoginNoSDK();
        DebugHelp.WriteLogLoginStep("InitOrbekSDK IsEnableLoginNoSDK:{0}.", isDirect);
        if (isDirect)
            return;
        OrbekSDK.shareInstance().loadParamFromConfig();
        OrbekAdvertisementSDK
            .shareInstance()
            .initialized(() => OrbekSDK.shareInstance().initialize(OnOrbekSDKInit));
    }

    /// <summary>The kit is ready; also where each later login begins.</summary>
    public void OnOrbekSDKInit()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnOrbekSDKInit);
        OrbekLogin.shareInstance().setLoginDelegate(onSessionExpired);
        OrbekSDK.shareInstance().loadAppConfig("server_config", OnAppConfigLoadFinished);
    }

    public void OnAppConfigLoadFinished(OrbekException exception, OrbekAppConfig? appConfig)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnAppConfigLoadFinished);
        if (appConfig?.isNull() == false)
            orbekserver_config = appConfig.getServerConfig();
        else
        {
            DebugHelp.LogError("OnAppConfigLoadFinished load default :{0}. ", exception);
            orbekserver_config = DefaultAppConfigManager.Instance.GetOrbekAppConfigDefault();
        }
        OrbekSDK.shareInstance().RunInMainThread(AutoLogin);
    }

    /// <summary>Gives a verified account to whoever waits for it, once.</summary>
    public void AutoLogin(Action<VerificationSuccefulData>? callback)
    {
        if (callback == null || !sdkInitSucceful)
            return;
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_AutoLogin);
        sdkInitSucceful = false;
        callback(verificationSuccefulData);
    }

    /// <summary>The kit's login or a change of the account has ended.</summary>
    public void OnLoginFinished(OrbekException? exception, OrbekSession? session)
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnLoginFinished);
        var isGiven = session?.isNull() == false;
        if (isGiven && !OrbekAccountManagementGuideline.shareInstance().getUserProfile().isNull())
            NoteLoginType(session!);
        if (exception == null || (exception.isNone() && !isGiven))
        {
            DebugHelp.LogError("================== OnLoginFinished exception .");
            Fail(Text(Language.LOGIN_ERROR_DES));
        }
        else if (!exception.isNone())
            Fail(Describe(exception));
        else
            Verify(session!);
    }

    private static string Text(int id) => Localization.Instance.GetString(id);

    private static string Describe(OrbekException exception) =>
        exception.getCode() == "111303" ? Text(Language.DUP_CANCELOGIN_DES)
        : exception.getUnderlyingException() is var cause
        && !cause.isNull()
        && cause.getCode() == "911"
            ? Text(Language.ACCOUNTER_BLOCKED)
        : Text(Language.LOGIN_ERROR_DES) + exception.getCode();

    private static void NoteLoginType(OrbekSession session)
    {
        var type = session.getLoginType();
        GlobalVars.Instance.SetLoginType((int)type);
        GlobalVars.Instance.SetLastLoginType();
        if (type == OrbekSDKConstant.OrbekLoginType.GUEST)
            GlobalVars.Instance.SetCurrentEquipOrbekID(session.getOrbekId());
    }

    private static string ChooseAccountServer()
    {
        var review = ReviewPackageManager.Instance;
        var settings = ProfileSetting.Instance;
        return settings.bAlwaysUseAccountServerInCSV ? settings.account_server_sdk
            : review.IsReview() ? review.GetReviewServer()
            : review.IsConfigurationLoginServer() ? review.GetLoginServer()
            : settings.account_server_sdk;
    }

    private void AutoLogin()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_AutoLogin_begin);
        App.Instance!.NetworkCheck(() => OrbekLogin.shareInstance().AutoLogin(OnLoginFinished));
    }

    private void Verify(OrbekSession session)
    {
        Client.EnableAutoReconnect(false, "login finished");
        Client.account_server_url = ChooseAccountServer();
        var login = ++logins;
        var gameId = OrbekSDK.shareInstance().getGameId();
        var orbekId = session.getOrbekId();
        OrbekIDVerification.VerificationInBackground(
            Client.account_server_url,
            session.getAccesskey(),
            gameId,
            orbekId,
            (isVerified, data, errorCode) =>
            {
                if (login != logins)
                    DebugHelp.LogApp("An answer about an earlier login is dropped");
                else if (isVerified)
                    OnVerified(data, gameId, orbekId);
                else
                    OnRefused(orbekId, errorCode);
            }
        );
    }

    private void OnVerified(VerificationSuccefulData data, string gameId, string orbekId)
    {
        verificationSuccefulData = data;
        if (long.TryParse(orbekId, out var id))
            Client.heroInfo.role_orbek_id = id;
        sdkInitSucceful = true;
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_SDKInitSuccess);
        OrbekAdvertisementSDK.shareInstance().OnFetchOrbekID(orbekId);
        AgreementController.Instance.QueryOrbekAssiginedAgreement();
        GlobalVars.Instance.SetAccountOrbekInfo(gameId, orbekId);
        EventEmitter.Instance.Emit(UIEventType.ORBEKSDK_LOGIN_SUCCED_FINISH, null);
    }

    private void OnRefused(string orbekId, int errorCode)
    {
        DebugHelp.LogError(
            "LoggedInWithSessionSendOrbekID [Server Verification Fail  ] orbek_id:{0} errorcode:{1}",
            orbekId,
            errorCode
        );
        if (errorCode == OrbekIDVerification.SessionExpired)
            OnExpired();
        else
            Fail(
                Localization.Instance.GetStringFormat(
                    Language.LOGIN_FAILED,
                    errorCode < 0 ? Text(Language.NETWORK_DISCONNECTED) : $"{errorCode}"
                )
            );
    }

    /// <summary>Tells why there is no login; where one is needed, the next try follows.</summary>
    private void Fail(string reason)
    {
        DebugHelp.LogError(reason);
        UIMessageUtil.ShowSingleButtonBox(
            Text(Language.WND_TITLE_ERROR),
            reason,
            _ =>
            {
                // After an expiry the player is choosing how to log in.
                if (IsAtLogin && !sessionExpires)
                    AutoLogin();
            }
        );
        EventEmitter.Instance.Emit(UIEventType.ORBEKSDK_LOGIN_FAIL_FINISH, null);
    }
}
