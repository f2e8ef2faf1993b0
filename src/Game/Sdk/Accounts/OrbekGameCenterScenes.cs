using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Logs in with an account of the other phone platform. Without its object each operation fails at once.</summary>
public sealed class OrbekGameCenterLoginScene(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    private const string Prefix =
        "com.orbek.sdk.accountmanagementguideline.loginscene.OrbekGameCenterLoginScene$";

    public void checkCandidate(CheckListener.Listener? listener)
    {
        if (mObject == null)
            listener?.Invoke(OrbekException.Unavailable, false, "");
        else
            mObject.Call("checkCandidate", new OrbekGameCenterLoginCheckListener(listener));
    }

    public void login(OrbekLoginListener.Listener? listener)
    {
        if (mObject == null)
            listener?.Invoke(OrbekException.Unavailable, null);
        else
            mObject.Call("login", new OrbekGameCenterLoginListener(listener));
    }

    public void createAndLogin(OrbekLoginListener.Listener? listener)
    {
        if (mObject == null)
            listener?.Invoke(OrbekException.Unavailable, null);
        else
            mObject.Call("createAndLogin", new OrbekGameCenterCreateAndLoginListener(listener));
    }

    public sealed class OrbekGameCenterLoginCheckListener(CheckListener.Listener? callback)
        : CheckListener(Prefix + nameof(OrbekGameCenterLoginCheckListener), callback);

    public sealed class OrbekGameCenterLoginListener(OrbekLoginListener.Listener? callback)
        : DirectListener(Prefix + nameof(OrbekGameCenterLoginListener), callback);

    public sealed class OrbekGameCenterCreateAndLoginListener(OrbekLoginListener.Listener? callback)
        : DirectListener(Prefix + nameof(OrbekGameCenterCreateAndLoginListener), callback);

    /// <summary>Calls the game on the thread of the answer.</summary>
    public abstract class DirectListener(
        string javaInterface,
        OrbekLoginListener.Listener? m_callback
    ) : JavaProxy(javaInterface)
    {
        public void onComplete(JavaObject? exception, JavaObject? session) =>
            m_callback?.Invoke(new OrbekException(exception), new OrbekSession(session));
    }
}

/// <summary>There is nothing to bind to on this platform.</summary>
public sealed class OrbekGameCenterBindingScene(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    public void bind(OrbekGameCenterBindListener.Listener? listener) =>
        listener?.Invoke(OrbekException.Unavailable, "");

    public static class OrbekGameCenterBindListener
    {
        public delegate void Listener(OrbekException? exception, string? orbekid);
    }
}
