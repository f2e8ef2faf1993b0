using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Hears whether a way of logging in has an account already, and which.</summary>
public abstract class CheckListener(string javaInterface, CheckListener.Listener? m_callback)
    : JavaProxy(javaInterface)
{
    public delegate void Listener(OrbekException exception, bool hasBound, string orbekid);

    public void onComplete(JavaObject? exception, bool hasBound, string? orbekid)
    {
        if (m_callback != null)
            Hand(() => m_callback(new OrbekException(exception), hasBound, orbekid ?? ""));
    }
}

/// <summary>Hears how a login ended.</summary>
public abstract class SessionListener(string javaInterface, OrbekLoginListener.Listener? m_callback)
    : JavaProxy(javaInterface)
{
    public void onComplete(JavaObject? exception, JavaObject? session)
    {
        if (m_callback != null)
            Hand(() => m_callback(new OrbekException(exception), new OrbekSession(session)));
    }
}

/// <summary>Hears how the kit's own login ended.</summary>
public sealed class OrbekLoginListener(OrbekLoginListener.Listener? m_callback)
    : JavaProxy("com.orbek.sdk.account.OrbekLoginListener")
{
    /// <summary>How a login ended; both are null when it never reached the account service.</summary>
    public delegate void Listener(OrbekException? exception, OrbekSession? session);

    /// <summary>How a binding ended, with the account that has the credential now.</summary>
    public delegate void Listener2(OrbekException? exception, string? orbekid);

    public void onLoginFinished(JavaObject? exception, JavaObject? session)
    {
        var current = OrbekSession.currentSession;
        DebugHelp.LogApp("onLoginFinished:{0}", current.isNull() ? "none" : current.ToString());
        if (m_callback != null)
            Hand(() => m_callback(new OrbekException(exception), new OrbekSession(session)));
    }
}

/// <summary>Hears that a login has run out, at any time.</summary>
public sealed class OrbekLoginDelegate(OrbekLoginDelegate.Listener? m_callback)
    : JavaProxy("com.orbek.sdk.account.OrbekLoginDelegate")
{
    public delegate void Listener(OrbekSession expiredSession);

    public void onSessionExpired(JavaObject? session)
    {
        if (m_callback != null)
            Hand(() => m_callback(new OrbekSession(session)));
    }
}
