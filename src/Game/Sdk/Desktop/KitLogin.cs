using Saltmere.Core.Json;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Comes back to the account of last time, or else makes or enters this device's guest.</summary>
internal sealed class KitLogin
{
    private static readonly KitLogin only = new();

    private KitLogin() => SdkClient.SessionExpired += TellExpired;

    public JavaProxy? LoginDelegate { get; set; }

    public static KitLogin SharedInstance() => only;

    public void Start(JavaProxy listener)
    {
        var device = Engine.Device.UniqueId;
        Background.LogIn(listener, "onLoginFinished", () => ComeBack(device));
    }

    /// <summary>A named player whose login has run out isn't led to the guest's port instead.</summary>
    private static (SdkError, KitSession?) ComeBack(string device)
    {
        var own = DeviceAccount.Open();
        if (own.TakeLoss())
            return (SdkError.KeyLost, null);
        return own.LastLogin is { Length: > 0 } last
            ? AccountClient.LogIn(
                new JsonData { ["type"] = "session", ["access_key"] = last },
                false
            )
            : AccountClient.LogIn(AccountClient.Guest(device), true);
    }

    /// <summary>Only one of the two delegates hears it, so that the game asks the player once.</summary>
    private void TellExpired()
    {
        if (KitSession.CurrentSession is not { SessionExpired: false } session)
            return;
        KitSession.InvalidateCurrentSession();
        LoginDelegate?.Invoke("onSessionExpired", session);
    }
}
