using Saltmere.Core.Json;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Looks accounts up, enters them and binds credentials. It holds its caller, so only worker threads use it.</summary>
internal static class AccountClient
{
    private static readonly Lock turn = new();

    /// <summary>Shows the service who is logged in.</summary>
    public static JsonData Proof() =>
        new() { ["access_key"] = KitSession.CurrentSession?.Accesskey ?? "" };

    /// <summary>The credential of a device's own account.</summary>
    public static JsonData Guest(string device)
    {
        var own = DeviceAccount.Open();
        // The device's id lies in a file that may be lost.
        if (own.Guest == "")
            own.Guest = device;
        return new JsonData
        {
            ["type"] = ThirdAccountPlatformType.GUEST,
            ["key"] = own.Guest,
            ["secret"] = own.Secret,
        };
    }

    public static (SdkError Error, bool HasBound, string OrbekId) Check(JsonData credential)
    {
        var (error, data) = SdkClient.Ask("account/check", credential);
        return (
            error,
            JsonUtil.GetBool(data, "has_bound", false),
            JsonUtil.GetString(data, "orbek_id", "")
        );
    }

    /// <summary>Makes the login the present one when it goes well.</summary>
    public static (SdkError Error, KitSession? Session) LogIn(JsonData credential, bool mayCreate)
    {
        lock (turn)
        {
            credential["create"] = mayCreate;
            var (error, data) = SdkClient.Ask("account/login", credential);
            if (!error.None)
                return (error, null);
            var session = KitSession.Read(data);
            KitSession.CurrentSession = session;
            BrowserSignIn.GiveUp();
            KitAccounts.SharedInstance().Keep(data);
            DeviceAccount.Open().LastLogin =
                session.LoginType == OrbekLoginType.GUEST ? "" : session.Accesskey;
            return (error, session);
        }
    }

    public static (SdkError Error, string OrbekId) Bind(JsonData credential)
    {
        credential["access_key"] = KitSession.CurrentSession?.Accesskey ?? "";
        var (error, data) = SdkClient.Ask("account/bind", credential);
        return (error, JsonUtil.GetString(data, "orbek_id", ""));
    }
}
