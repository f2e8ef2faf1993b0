using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Knows the account's profile and hands out the ways of logging in and of binding credentials.</summary>
public sealed class OrbekAccountManagementGuideline : OrbekObject
{
    private const string Class =
        "com.orbek.sdk.accountmanagementguideline.OrbekAccountManagementGuideline";

    private static OrbekAccountManagementGuideline? _instance;

    private OrbekAccountManagerGuidelineCompatProxy? mCompatProxy;

    private OrbekAccountManagementGuideline()
        : base(new JavaClass(Class).CallStatic<JavaObject>("sharedInstance")) { }

    public static OrbekAccountManagementGuideline shareInstance() => _instance ??= new();

    /// <summary>The callback hears when the login has run out.</summary>
    public void setAccountManagementGuidelineDelegate(OrbekLoginDelegate.Listener? callback) =>
        Java.Call(
            "setAccountManagementGuidelineDelegate",
            new OrbekAccountManagementGuidelineDelegate(callback)
        );

    /// <summary>Fetches the account's profile.</summary>
    public void loadUser(OrbekAccountManagementGuidelineListener.Listener? listener)
    {
        setSupportTypes(OrbekSDK.shareInstance().supportTypes);
        Java.Call("loadUser", new OrbekAccountManagementGuidelineListener(listener));
    }

    /// <summary>Answers at once when the profile at hand belongs to the present login; else fetches it.</summary>
    public void loadUserFromServerOrCache(OrbekAccountManagementGuidelineListener.Listener listener)
    {
        var profile = getUserProfile();
        var session = OrbekSession.currentSession;
        if (
            !profile.isNull()
            && !session.isNull()
            && profile.getBindingProfiles().Count > 0
            && profile.getOrbekID() == session.getOrbekId()
            && profile.getLoginTypeEnum() == session.getLoginType()
        )
            listener(new OrbekException(), profile);
        else
            loadUser(listener);
    }

    /// <summary>The profile that was fetched last; it stands for no object before that.</summary>
    public OrbekUserProfile getUserProfile() => new(Java.Call<JavaObject?>("getUserProfile"));

    public OrbekAccountLoginScene getAccountLoginScene() =>
        new(Java.Call<JavaObject?>("getAccountLoginScene", QuillonPlayer.getApplication()));

    public OrbekAccountBindScene getAccountBindScene() =>
        new(Java.Call<JavaObject?>("getAccountBindScene", QuillonPlayer.getApplication()));

    public void setSupportTypes(List<string> types) =>
        (mCompatProxy ?? setCompatProxy(null)).setSupportTypes(types);

    /// <summary>Answers the kit's questions from now on; without one, a new one does.</summary>
    public OrbekAccountManagerGuidelineCompatProxy setCompatProxy(
        OrbekAccountManagerGuidelineCompatProxy? proxy
    )
    {
        mCompatProxy = proxy ?? new OrbekAccountManagerGuidelineCompatProxy();
        Java.Call("setCompatProxy", mCompatProxy);
        return mCompatProxy;
    }

    public OrbekAccountManagerGuidelineCompatProxy? getCompatProxy() => mCompatProxy;

    /// <summary>Tells the kit who is logged in and which ways of logging in the game offers.</summary>
    public sealed class OrbekAccountManagerGuidelineCompatProxy()
        : JavaProxy(
            "com.orbek.sdk.accountmanagementguideline.OrbekAccountManagerGuidelineCompatProxy"
        )
    {
        private static List<string> mSupportLoginTypes = [];

        public void setSupportTypes(List<string> types) => mSupportLoginTypes = types;

        public JavaObject? getOrbekSession() => OrbekSession.currentSession.GetObject();

        public JavaObject? getSupportedLoginTypes() => ListToList(mSupportLoginTypes);
    }

    public sealed class OrbekAccountManagementGuidelineDelegate(
        OrbekLoginDelegate.Listener? m_callback
    )
        : JavaProxy(
            "com.orbek.sdk.accountmanagementguideline.OrbekAccountManagementGuidelineDelegate"
        )
    {
        public void onSessionExpired(JavaObject? session)
        {
            if (m_callback != null)
                Hand(() => m_callback(new OrbekSession(session)));
        }
    }

    public sealed class OrbekAccountManagementGuidelineListener(
        OrbekAccountManagementGuidelineListener.Listener? m_callback
    )
        : JavaProxy(
            "com.orbek.sdk.accountmanagementguideline.OrbekAccountManagementGuideline$OrbekAccountManagementGuidelineListener"
        )
    {
        public delegate void Listener(OrbekException exception, OrbekUserProfile profile);

        public void onComplete(JavaObject? exception, JavaObject? profile)
        {
            if (m_callback != null)
                Hand(() =>
                    m_callback(new OrbekException(exception), new OrbekUserProfile(profile))
                );
        }
    }
}
