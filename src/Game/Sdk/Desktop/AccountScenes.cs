using Saltmere.Core.Json;
using Saltmere.Game.Sdk.Java;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Enters an account with a credential and tells the listener.</summary>
internal abstract class LoginScene
{
    protected static void Check(Func<JsonData> credential, JavaProxy listener) =>
        Background.Run(() =>
        {
            var (error, hasBound, orbekId) = AccountClient.Check(credential());
            listener.Invoke("onComplete", error, hasBound, orbekId);
        });

    protected static void Enter(Func<JsonData> credential, bool mayCreate, JavaProxy listener) =>
        Background.LogIn(
            listener,
            "onComplete",
            () => AccountClient.LogIn(credential(), mayCreate)
        );
}

/// <summary>This device's own account.</summary>
internal sealed class GuestScene : LoginScene
{
    private readonly string device = Engine.Device.UniqueId;

    public void CheckCandidate(JavaProxy listener) =>
        Check(() => AccountClient.Guest(device), listener);

    public void Login(JavaProxy listener) =>
        Enter(() => AccountClient.Guest(device), false, listener);

    public void CreateAndLogin(JavaProxy listener) =>
        Enter(() => AccountClient.Guest(device), true, listener);
}

/// <summary>A credential of another service.</summary>
internal sealed class OutsideCredential
{
    public string? Platform { get; set; }

    public string? Token { get; set; }
}

/// <summary>The account service here knows no other services, so their credentials lead nowhere.</summary>
internal sealed class OutsideScene
{
    public void CheckCandidate(OutsideCredential credential, JavaProxy listener) =>
        Background.Run(() => listener.Invoke("onComplete", SdkError.Unavailable, false, ""));

    public void Login(OutsideCredential credential, JavaProxy listener) =>
        Background.Run(() => listener.Invoke("onComplete", SdkError.Unavailable, null));

    public void CreateAndLogin(OutsideCredential credential, JavaProxy listener) =>
        Login(credential, listener);

    public void Bind(OutsideCredential credential, JavaProxy listener) =>
        Background.Run(() => listener.Invoke("onComplete", SdkError.Unavailable, ""));
}

internal enum PassportBehavior
{
    OrbekPassportLoginBehaviorBrowser,
}

/// <summary>The maker's own account: the player signs in on a page of the service, in the browser.</summary>
internal sealed class PassportScene
{
    /// <summary>A sign-in that the player gave up or let run out; binding has a code of its own for it.</summary>
    private const string Cancelled = "111303",
        BindCancelled = "111405";

    public object? SetBehavior(PassportBehavior behavior) => this;

    public void CheckCandidate(PlayerActivity activity, JavaProxy listener) =>
        Background.Run(() =>
        {
            if (BrowserSignIn.Run() is not { } signedIn)
                return;
            var (error, ticket) = signedIn;
            if (!error.None)
            {
                listener.Invoke("onComplete", error, null);
                return;
            }
            (error, var hasBound, var orbekId) = AccountClient.Check(Credential(ticket));
            var found = new SignedIn(hasBound, orbekId, new PassportLogin(ticket));
            listener.Invoke("onComplete", error, error.None ? found : null);
        });

    public void Bind(PlayerActivity activity, JavaProxy listener) =>
        Background.Run(() =>
        {
            if (BrowserSignIn.Run() is not { } signedIn)
                return;
            var (error, ticket) = signedIn;
            var orbekId = "";
            if (error.None)
                (error, orbekId) = AccountClient.Bind(Credential(ticket));
            if (error.Code == Cancelled)
                error = error with { Code = BindCancelled };
            listener.Invoke("onComplete", error, orbekId);
        });

    private static JsonData Credential(string ticket) =>
        new() { ["type"] = ThirdAccountPlatformType.ORBEKACCOUNT, ["ticket"] = ticket };

    /// <summary>Goes on from a finished sign-in.</summary>
    internal sealed class PassportLogin(string ticket) : LoginScene
    {
        public void Login(JavaProxy listener) => Enter(() => Credential(ticket), false, listener);

        public void CreateAndLogin(JavaProxy listener) =>
            Enter(() => Credential(ticket), true, listener);
    }

    internal sealed record SignedIn(bool HasBound, string OrbekId, PassportLogin Context);
}
