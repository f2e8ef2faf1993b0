using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Logs in with the account that belongs to this device.</summary>
public sealed class OrbekGuestLoginScene(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    private const string Prefix =
        "com.orbek.sdk.accountmanagementguideline.loginscene.OrbekGuestLoginScene$";

    public void checkCandidate(CheckListener.Listener? listener) =>
        Java.Call("checkCandidate", new OrbekGuestLoginCheckingListener(listener));

    public void login(OrbekLoginListener.Listener? listener) =>
        Java.Call("login", new OrbekGuestLoginListener(listener));

    public void createAndLogin(OrbekLoginListener.Listener? listener) =>
        Java.Call("createAndLogin", new OrbekGuestCreateAndLoginListener(listener));

    public sealed class OrbekGuestLoginCheckingListener(CheckListener.Listener? callback)
        : CheckListener(Prefix + nameof(OrbekGuestLoginCheckingListener), callback);

    public sealed class OrbekGuestLoginListener(OrbekLoginListener.Listener? callback)
        : SessionListener(Prefix + nameof(OrbekGuestLoginListener), callback);

    public sealed class OrbekGuestCreateAndLoginListener(OrbekLoginListener.Listener? callback)
        : SessionListener(Prefix + nameof(OrbekGuestCreateAndLoginListener), callback);
}
