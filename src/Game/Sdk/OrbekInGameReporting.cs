using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>Sends the player's rating of the game to the maker.</summary>
public sealed class OrbekInGameReporting : Component
{
    public delegate void RequestCallback(bool isSent, WebRequestReturn? reply);

    private static OrbekInGameReporting? _instance;

    public static OrbekInGameReporting shareInstance() =>
        OrbekSDK.FindPart(ref _instance, nameof(OrbekInGameReporting));

    public void ReportScore(string content, int star, string type_id, RequestCallback? callback) =>
        StartRoutine(Report(content, star, type_id, callback));

    /// <summary>Lower-case hexadecimal digits; null of null.</summary>
    public static string? GetMd5Hash(string? text) =>
        text == null ? null : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Keeps letters, digits and "-._~" only.</summary>
    public static string UrlEncode(string text) => Uri.EscapeDataString(text);

    internal static string Address(string page) =>
        SdkSetting.Address(SdkSetting.Instance.report_host, page);

    private static IEnumerator Report(
        string content,
        int star,
        string type_id,
        RequestCallback? callback
    )
    {
        var seconds = (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        var form = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["game_id"] = OrbekSDK.shareInstance().getGameId(),
            ["orbekid"] = OrbekSession.currentSession.getOrbekId(),
            ["star"] = star.ToString(CultureInfo.InvariantCulture),
            ["timestamp"] = Math.Round(seconds).ToString(CultureInfo.InvariantCulture),
            ["type_id"] = type_id,
            ["content"] = content,
        };
        var signed = string.Join('&', form.Select(pair => $"{pair.Key}={UrlEncode(pair.Value)}"));
        form["sign"] = GetMd5Hash(signed)!;
        DebugHelp.LogApp("param: {0}", signed);
        DebugHelp.LogApp("sign: {0}", form["sign"]);
        using var sending = WebTransfer.Post(Address("score/do"), form);
        yield return sending;
        if (sending.Error != "")
        {
            DebugHelp.LogError("Send Error: {0}", sending.Error);
            callback?.Invoke(false, null);
            yield break;
        }
        WebRequestReturn reply;
        try
        {
            reply = SdkJson.Read<WebRequestReturn>(sending.Text);
        }
        catch (JsonException failure)
        {
            DebugHelp.LogException(failure, "ReportScore");
            yield break;
        }
        callback?.Invoke(true, reply);
        DebugHelp.LogApp("Received: {0}", sending.Text);
    }

    public sealed class WebRequestReturn
    {
        public List<object?>? data;
        public Error? error;
    }

    public sealed class Error
    {
        public int code;
        public string? message;
    }
}
