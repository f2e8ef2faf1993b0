using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Util;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Asks the maker's service. It holds its caller, so only worker threads use it.</summary>
internal static class SdkClient
{
    /// <summary>What the service calls a login that has run out.</summary>
    private const string Expired = "910";

    /// <summary>Runs when the service no longer knows the login that a request was made with.</summary>
    public static event Action? SessionExpired;

    public static (SdkError Error, JsonData Data) Ask(string page, JsonData request)
    {
        var address = $"{SdkSetting.Instance.sdk_service}/{page}";
        if (!LocalServers.IsPrivate(address))
        {
            DebugHelp.LogError("Nothing is asked of {0}: it lacks TLS", address);
            return (SdkError.Unreachable, new JsonData());
        }
        if (CUtil.HttpsRequestByJson(address, request) is not { } reply)
            return (SdkError.Unreachable, new JsonData());
        var fault = reply["error"];
        var code = JsonUtil.GetInt32(fault, "code", 0);
        var data = reply["data"] ?? new JsonData();
        if (code == 0)
            return (SdkError.Success, data);
        var error = new SdkError($"{code}", JsonUtil.GetString(fault, "message", ""));
        // Whoever logs in hears it as the answer.
        if (error.Code == Expired && page != "account/login")
            SessionExpired?.Invoke();
        return (error, data);
    }
}
