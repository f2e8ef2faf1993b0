/*
 * Carries a credential of another service, a platform and a token, to the Java scenes that log in
 * with it or bind it. The caller fills a profile first and passes it to each operation, so nothing
 * is kept here between a check and the login that follows. Each operation wraps the game's
 * callback in a new proxy, whose Java name must match the interface that the kit expects.
 */
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>A credential of another service. The token stays out of its text form.</summary>
public sealed class OrbekThirdPartyAuthorizationProfile : OrbekObject
{
    /// <summary>
    /// Makes a new, empty credential on the Java side; setPlatform and setToken have to fill it
    /// before it goes to a scene.
    /// </summary>
    public OrbekThirdPartyAuthorizationProfile()
        : base(
            new JavaClass("com.orbek.sdk.account.bean.OrbekThirdPartyAuthorizationProfile").New()
        ) { }

    /// <summary>
    /// Wraps a credential that Java already holds, and creates nothing.
    /// </summary>
    public OrbekThirdPartyAuthorizationProfile(JavaObject? javaObject)
        : base(javaObject) { }

    /// <param name="platform">One of <see cref="OrbekSDKConstant.ThirdAccountPlatformType"/>.</param>
    public void setPlatform(string platform) => Java.Call("setPlatform", platform);

    public void setToken(string token) => Java.Call("setToken", token);

    public string? getPlatform() => Java.Call<string?>("getPlatform");

    public string? getToken() => Java.Call<string?>("getToken");

    /// <summary>
    /// Puts a fixed text where the token would be, so a profile can be logged. The platform is
    /// asked of Java each time.
    /// </summary>
    public override string ToString() => $"platform:{getPlatform()} token:{Secrets.Hidden}";
}

/// <summary>Logs in with a credential of another service.</summary>
public sealed class OrbekThirdPartyAccountLoginScene(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    /// <summary>
    /// Ends with the dollar sign that Java puts before a nested class, so adding nameof of a
    /// listener gives its full Java name. Renaming a listener class therefore breaks the match.
    /// </summary>
    private const string Prefix =
        "com.orbek.sdk.accountmanagementguideline.loginscene.OrbekThirdPartyAccountLoginScene$";

    /// <summary>
    /// Only asks about the account behind the credential. The answer holds no context, so the same
    /// profile has to be given again to login or createAndLogin.
    /// </summary>
    public void checkCandidate(
        OrbekThirdPartyAuthorizationProfile profile,
        CheckListener.Listener? listener
    ) =>
        Java.Call(
            "checkCandidate",
            profile,
            new OrbekThirdPartyAccountLoginCheckListener(listener)
        );

    public void login(
        OrbekThirdPartyAuthorizationProfile profile,
        OrbekLoginListener.Listener? listener
    ) => Java.Call("login", profile, new OrbekThirdPartyAccountLoginListener(listener));

    /// <summary>
    /// Differs from login in the Java method and in the listener type, as the kit has a separate
    /// interface for each.
    /// </summary>
    public void createAndLogin(
        OrbekThirdPartyAuthorizationProfile profile,
        OrbekLoginListener.Listener? listener
    ) =>
        Java.Call(
            "createAndLogin",
            profile,
            new OrbekThirdPartyAccountCreateAndLoginListener(listener)
        );

    /// <summary>
    /// The shared CheckListener is enough here, because there is no login context to keep from the
    /// result.
    /// </summary>
    public sealed class OrbekThirdPartyAccountLoginCheckListener(CheckListener.Listener? callback)
        : CheckListener(Prefix + nameof(OrbekThirdPartyAccountLoginCheckListener), callback);

    public sealed class OrbekThirdPartyAccountLoginListener(OrbekLoginListener.Listener? callback)
        : SessionListener(Prefix + nameof(OrbekThirdPartyAccountLoginListener), callback);

    public sealed class OrbekThirdPartyAccountCreateAndLoginListener(
        OrbekLoginListener.Listener? callback
    ) : SessionListener(Prefix + nameof(OrbekThirdPartyAccountCreateAndLoginListener), callback);
}

/// <summary>Binds a credential of another service.</summary>
public sealed class OrbekThirdPartyAccountBindingScene(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    public void bind(
        OrbekThirdPartyAuthorizationProfile profile,
        OrbekLoginListener.Listener2? listener
    ) => Java.Call("bind", profile, new OrbekThirdPartyAccountBindListener(listener));

    public sealed class OrbekThirdPartyAccountBindListener(OrbekLoginListener.Listener2? m_callback)
        : JavaProxy(
            "com.orbek.sdk.accountmanagementguideline.bindscene.OrbekThirdPartyAccountBindingScene$OrbekThirdPartyAccountBindListener"
        )
    {
        /// <summary>
        /// The exception is wrapped even when Java sends null, so the listener gets an object to
        /// ask and not a null.
        /// </summary>
        public void onComplete(JavaObject? exception, string? orbekid)
        {
            if (m_callback != null)
                Hand(() => m_callback(new OrbekException(exception), orbekid));
        }

        /// <summary>
        /// Here the account comes as an object and the listener gets an empty id. The text argument
        /// selects the overload above, so this does not call itself.
        /// </summary>
        public void onComplete(JavaObject? exception, JavaObject account) =>
            onComplete(exception, "");
    }
}
