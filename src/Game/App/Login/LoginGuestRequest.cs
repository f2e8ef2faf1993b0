using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>
/// Has the account server verify a login without the maker's kit. What begins with ":" names an account, with "/" a
/// player, and all else is a guest's name. Without a server that knows accounts and players by their numbers, so are
/// these.
/// </summary>
public sealed class LoginGuestRequest(Component behaviour, string guest)
{
    public const string NoReply = "ResPonseJoData==null";
    public const string NoSuccess = "!bOK";

    public LoginGuestRequest(Component behaviour)
        : this(behaviour, GameClient.Instance.heroInfo.signed_key) { }

    private static string AccountServerOfIds => GameClientConfig.Instance.account_server_orbekid;

    private static bool KnowsIds => AccountServerOfIds != "";

    /// <summary>Where it is sent, as JSON or as a form.</summary>
    public string FindServer(bool isJson) =>
        KnowsIds && (isJson ? guest is [':', ..] || guest.Contains('/') : guest.Contains(':'))
            ? AccountServerOfIds
            : GameClient.Instance.account_server_url ?? "";

    /// <summary>One of the two runs on the main thread: the first with the reply's data, the second with the reason.</summary>
    public void LoginHttps(Action<JsonData> onLogin, Action<string> onLoginError)
    {
        var url = FindServer(true);
        DebugHelp.LogApp(
            "LoginHttps:{0} client_version_type:{1}",
            url,
            DebugFlag.Instance.client_version_type
        );
        var body = Describe();
        body["client_version_type"] = DebugFlag.Instance.client_version_type;
        body["device_id"] = Device.UniqueId;
        DebugHelp.LogApp("HttpsRequestByJsonAsync begin.");
        CUtil.HttpsRequestByJsonAsync(
            url,
            body,
            (reply, bOK) =>
            {
                DebugHelp.LogApp("HttpsRequestByJsonAsync end bOK:{0}.", bOK);
                if (Judge(reply, bOK, out var reason) is { } data)
                    onLogin(data);
                else
                    onLoginError(reason);
            }
        );
    }

    /// <summary>The same by a form; the routine runs on the component given.</summary>
    public void LoginHttp(WWWConnection.Callback onLogin, WWWConnection.Callback onLoginError)
    {
        var url = FindServer(false);
        DebugHelp.LogApp(
            "LoginHttp:{0} client_version_type:{1}",
            url,
            DebugFlag.Instance.client_version_type
        );
        var form = new Dictionary<string, string>
        {
            ["client_version_type"] = DebugFlag.Instance.client_version_type ?? "",
            ["device_id"] = Device.UniqueId,
        };
        if (KnowsIds && guest.Contains(':'))
            form["orbekid"] = guest[(guest.IndexOf(':') + 1)..];
        else
        {
            DebugHelp.LogApp("Login account_server_url={0}", url);
            form["guest"] = guest;
        }
        var connection = new WWWConnection(url, form);
        connection.ConnectionEvent += onLogin;
        connection.ConnectionEventTimeout += onLoginError;
        behaviour.StartRoutine(connection.Get());
    }

    private static JsonData? Judge(JsonData? reply, bool bOK, out string reason)
    {
        reason = "";
        if (reply == null)
            reason = NoReply;
        else if (!bOK)
            reason = NoSuccess;
        if (reason != "")
        {
            DebugHelp.LogError("[Server Verification Fail ] {0}.", reason);
            return null;
        }
        var error = JsonUtil.GetJsonObject(reply, "error");
        var code = JsonUtil.GetInt32(error, "code", 0);
        var data = JsonUtil.GetJsonObject(reply, "data");
        if (code == 0 && data != null)
            return data;
        DebugHelp.LogError("[Server Verification Fail ] code:{0}.", code);
        reason = JsonUtil.GetString(error, "message", "")!;
        return null;
    }

    private JsonData Describe() =>
        guest switch
        {
            [':', .. var id] when KnowsIds => new JsonData
            {
                ["orbekid"] = int.TryParse(id, CultureInfo.InvariantCulture, out var number)
                    ? number
                    : 0,
            },
            ['/', .. var player] when KnowsIds => new JsonData { ["player_id"] = player },
            _ => new JsonData { ["guest"] = guest },
        };
}
