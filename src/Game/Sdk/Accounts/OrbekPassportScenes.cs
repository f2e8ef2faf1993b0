/*
 * Wraps the Java scenes that log in with, or bind, the maker's own account through the browser. A
 * login takes two steps: checkCandidate runs the sign-in, and its listener keeps the context that
 * comes back in the static mLoginResult; login or createAndLogin then act on that context, not on
 * the scene. Binding takes one step and leaves that context alone. Answers arrive in the
 * onComplete of a proxy whose Java name must match the kit's own, and reach the game's callback
 * through Hand.
 */
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Logs in with the maker's own account; the player signs in through the browser.</summary>
public sealed class OrbekPassportLoginScene(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    private const string Prefix = "com.orbek.sdk.accountmanagementguideline.loginscene.";

    /// <summary>What the last sign-in led to; logging in goes on from there, whichever scene is asked.</summary>
    private static OrbekObject? mLoginResult;

    /// <summary>
    /// Has to come before login and createAndLogin, which work on the context that this check
    /// brings back.
    /// </summary>
    public void checkCandidate(CheckListener.Listener? listener)
    {
        // The behavior is set on the scene before the check starts, since the check is what opens
        // the sign-in.
        UseBrowser(Java);
        Java.Call(
            "checkCandidate",
            QuillonPlayer.currentActivity(),
            new OrbekPassportLoginCheckListener(listener)
        );
    }

    /// <summary>Does nothing before a sign-in.</summary>
    public void login(OrbekLoginListener.Listener? listener) =>
        mLoginResult?.GetObject()?.Call("login", new OrbekPassportLoginListener(listener));

    /// <summary>
    /// Needs the context of a finished check, as login does. Without one the chain of null checks
    /// ends early and the listener hears nothing.
    /// </summary>
    public void createAndLogin(OrbekLoginListener.Listener? listener) =>
        mLoginResult
            ?.GetObject()
            ?.Call("createAndLogin", new OrbekPassportCreateAndLoginListener(listener));

    /// <summary>
    /// The enum constant is looked up by its Java name, so the text must match the kit's spelling.
    /// The binding scene uses this too.
    /// </summary>
    internal static void UseBrowser(JavaObject scene) =>
        scene.Call<JavaObject?>(
            "setBehavior",
            EnumToObject(
                "OrbekPassportLoginBehaviorBrowser",
                "com.orbek.sdk.account.orbekpassport.bean.OrbekPassportLoginBehavior"
            )
        );

    /// <summary>
    /// The dollar sign before the brace is literal and parts the outer from the nested Java class:
    /// the name ends in OrbekPassportLoginScene$OrbekPassportLoginCheckListener. Since nameof
    /// supplies the last part, renaming this class changes the Java name as well.
    /// </summary>
    public sealed class OrbekPassportLoginCheckListener(CheckListener.Listener? m_callback)
        : JavaProxy($"{Prefix}OrbekPassportLoginScene${nameof(OrbekPassportLoginCheckListener)}")
    {
        public void onComplete(JavaObject? exception, JavaObject? result)
        {
            if (m_callback == null)
                return;
            Hand(() =>
            {
                // Stored before the callback runs, so that the listener can call login or
                // createAndLogin straight away.
                if (result != null)
                    mLoginResult = new OrbekObject(result.Call<JavaObject?>("getContext"));
                // Without a result the listener gets false and an empty id, and has to look at the
                // exception for the reason.
                m_callback(
                    new OrbekException(exception),
                    result?.Call<bool>("isHasBound") ?? false,
                    result?.Call<string>("getOrbekId") ?? ""
                );
            });
        }
    }

    /// <summary>
    /// Its Java interface is nested in OrbekPassportLoginContext, not in the scene, because the
    /// context is what runs the login.
    /// </summary>
    public sealed class OrbekPassportLoginListener(OrbekLoginListener.Listener? callback)
        : SessionListener(
            $"{Prefix}OrbekPassportLoginContext${nameof(OrbekPassportLoginListener)}",
            callback
        );

    public sealed class OrbekPassportCreateAndLoginListener(OrbekLoginListener.Listener? callback)
        : SessionListener(
            $"{Prefix}OrbekPassportLoginContext${nameof(OrbekPassportCreateAndLoginListener)}",
            callback
        );
}

/// <summary>Binds the maker's own account.</summary>
public sealed class OrbekPassportBindingScene(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    public void bind(OrbekLoginListener.Listener2? listener)
    {
        DebugHelp.LogApp("[bind] bind OrbekPassportBindingListener ");
        OrbekPassportLoginScene.UseBrowser(Java);
        Java.Call(
            "bind",
            QuillonPlayer.currentActivity(),
            new OrbekPassportBindingListener(listener)
        );
    }

    public sealed class OrbekPassportBindingListener(OrbekLoginListener.Listener2? m_callback)
        : JavaProxy(
            "com.orbek.sdk.accountmanagementguideline.bindscene.OrbekPassportBindingScene$OrbekPassportBindingListener"
        )
    {
        /// <summary>
        /// Takes the id as text and passes it on unchanged, so the listener may get null.
        /// </summary>
        public void onComplete(JavaObject? exception, string? orbekid)
        {
            if (m_callback != null)
                Hand(() => m_callback(new OrbekException(exception), orbekid));
        }

        /// <summary>The kit may name the account by an object, whose text is the id.</summary>
        public void onComplete(JavaObject? exception, JavaObject account)
        {
            if (m_callback == null)
                return;
            var orbekid = "";
            // Reading the text calls into the object and may throw. The failure is logged and the
            // id stays empty, so the listener still hears the outcome.
            try
            {
                orbekid = account.ToString();
            }
            catch (Exception failure)
            {
                DebugHelp.LogError("Error:{0}", failure.Message);
            }
            Hand(() => m_callback(new OrbekException(exception), orbekid));
        }
    }
}
