using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>
/// The one way into an account: by itself, as a guest, or with a credential; and the one to bind credentials. Every
/// operation returns at once and tells the outcome on the main thread.
/// </summary>
public sealed partial class OrbekLogin : OrbekObject
{
    /// <summary>Asks the game whether to go on with an account that was found, or that would be made.</summary>
    public delegate void CheckStateBox(
        string orbekid,
        bool accountState,
        OrbekLoginType loginType,
        CheckStateReturn callback
    );

    public delegate void CheckStateReturn(bool bSure);

    public delegate void ChangeAccountListener();

    private static readonly JavaClass mOrbekLoginClass = new("com.orbek.sdk.account.OrbekLogin");
    private static OrbekLogin? _instance;
    private static ChangeAccountListener? changeAccountListener;

    private CheckStateBox? mCheckStateBox;

    private OrbekLogin()
        : base(mOrbekLoginClass.CallStatic<JavaObject>("sharedInstance")) { }

    public static OrbekLogin shareInstance() => _instance ??= new OrbekLogin();

    public static void SetChangeAccountListener(ChangeAccountListener? listener) =>
        changeAccountListener = listener;

    public static void noticyAccountChange() => changeAccountListener?.Invoke();

    /// <summary>The callback hears each time when the login has run out.</summary>
    public void setLoginDelegate(OrbekLoginDelegate.Listener? callback)
    {
        Java.Call("setLoginDelegate", new OrbekLoginDelegate(callback));
        OrbekAccountManagementGuideline
            .shareInstance()
            .setAccountManagementGuidelineDelegate(session => callback?.Invoke(session));
    }

    /// <summary>Logs in with the account of last time, or else as this device's guest.</summary>
    public void start(OrbekLoginListener.Listener? callback)
    {
        DebugHelp.LogApp("OrbekLogin start");
        Java.Call("start", new OrbekLoginListener(callback));
    }

    public void AutoLogin(OrbekLoginListener.Listener? listener) => start(listener);

    /// <summary>Has the game asked before each switch of accounts; null ends that.</summary>
    public void setCheckStateBox(CheckStateBox? checkStateBox) => mCheckStateBox = checkStateBox;

    public void BindByThirdAccount(
        OrbekLoginType loginType,
        string token,
        OrbekLoginListener.Listener2? listener
    ) =>
        BindScene()
            .getThirdPartyAccountBindingScene()
            .bind(Profile(loginType, token, false), listener);

    public void BindToGameCenter(OrbekLoginListener.Listener2? listener) =>
        BindScene()
            .getGameCenterBindingScene()
            .bind((exception, orbekid) => listener?.Invoke(exception, orbekid));

    public void BindToOrbekPassport(OrbekLoginListener.Listener2? listener) =>
        BindScene().getOrbekPassportBindingScene().bind(listener);

    private static OrbekAccountLoginScene LoginScene() =>
        OrbekAccountManagementGuideline.shareInstance().getAccountLoginScene();

    private static OrbekAccountBindScene BindScene() =>
        OrbekAccountManagementGuideline.shareInstance().getAccountBindScene();

    private static OrbekThirdPartyAuthorizationProfile Profile(
        OrbekLoginType loginType,
        string token,
        bool isSwitch
    )
    {
        var profile = new OrbekThirdPartyAuthorizationProfile();
        var platform = loginType switch
        {
            OrbekLoginType.FACEBOOK => ThirdAccountPlatformType.FACEBOOK,
            OrbekLoginType.GOOGLE_PLAY => ThirdAccountPlatformType.GOOGLE_PLAY,
            _ => null,
        };
        if (platform != null)
        {
            if (isSwitch)
                DebugHelp.LogApp("SwitchByThirdAccount {0}", loginType);
            profile.setPlatform(platform);
        }
        profile.setToken(token);
        return profile;
    }
}
