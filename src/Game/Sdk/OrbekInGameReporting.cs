/*
 * Posts complaints and star ratings to the report host as signed forms. The instance methods start
 * a routine on this component; the two static routines only gather the fields of their kind and
 * leave the rest to Report. Report adds the game, the account and the time, signs the whole, sends
 * it, waits, and gives the parsed answer to the callback. Null texts become empty before that,
 * because UrlEncode takes no null.
 */
using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>Sends the maker what players complain about, and how they rate the game.</summary>
public sealed class OrbekInGameReporting : Component
{
    /// <summary>
    /// successed is true exactly when retData isn't null: the transfer worked and the answer could
    /// be read. It doesn't say that the service took the report; for that the listener must look at
    /// the error's code.
    /// </summary>
    public delegate void RequestCallback(bool successed, WebRequestReturn? retData);

    /// <summary>
    /// The type_id that goes out when the caller names none.
    /// </summary>
    private const string Usual = "1";

    private static OrbekInGameReporting? _instance;

    public static OrbekInGameReporting shareInstance() =>
        OrbekSDK.FindPart(ref _instance, nameof(OrbekInGameReporting));

    public void ReportComplain(
        string? target_orbekid,
        string? target_nickname,
        string? content,
        RequestCallback? callback
    ) => ReportComplain(target_orbekid, target_nickname, content, Usual, callback);

    public void ReportComplain(
        string? target_orbekid,
        string? target_nickname,
        string? content,
        string? type_id,
        RequestCallback? callback
    ) =>
        StartRoutine(
            ReportComplainRoutine(target_orbekid, target_nickname, content, type_id, callback)
        );

    public void ReportScore(string? content, int star, RequestCallback? callback) =>
        ReportScore(content, star, Usual, callback);

    public void ReportScore(
        string? content,
        int star,
        string? type_id,
        RequestCallback? callback
    ) => StartRoutine(ReportScoreRoutine(content, star, type_id, callback));

    /// <summary>Names the reporter by his character's id, and the other player by his name.</summary>
    public static IEnumerator ReportComplainRoutine(
        string? target_orbekid,
        string? target_nickname,
        string? content,
        string? type_id,
        RequestCallback? callback
    ) =>
        Report(
            "complain/do",
            "[ReportComplainRoutine] ",
            new()
            {
                ["nickname"] = Text(OrbekSDK.shareInstance().getCharID()),
                [nameof(target_orbekid)] = target_orbekid ?? "",
                [nameof(target_nickname)] = target_nickname ?? "",
                [nameof(type_id)] = type_id ?? "",
                [nameof(content)] = content ?? "",
            },
            callback
        );

    /// <summary>
    /// The star count goes out as given, without a check of its range.
    /// </summary>
    public static IEnumerator ReportScoreRoutine(
        string? content,
        int star,
        string? type_id,
        RequestCallback? callback
    ) =>
        Report(
            "score/do",
            "",
            new()
            {
                [nameof(star)] = Text(star),
                [nameof(type_id)] = type_id ?? "",
                [nameof(content)] = content ?? "",
            },
            callback
        );

    /// <summary>Lower-case hexadecimal digits; null of null.</summary>
    public static string? GetMd5Hash(string? text) =>
        text == null ? null : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Keeps letters, digits and "-._~" only.</summary>
    public static string UrlEncode(string text) => Uri.EscapeDataString(text);

    /// <summary>Whether an address needs another form of it.</summary>
    public static bool IsReverseChar(char letter) =>
        !char.IsAsciiLetterOrDigit(letter) && letter is not ('-' or '.' or '_' or '~');

    /// <summary>
    /// Always two digits, in upper case: 10 gives "0A". GetMd5Hash writes lower case and doesn't
    /// use this.
    /// </summary>
    public static string ByteToHex(byte value) =>
        value.ToString("X2", CultureInfo.InvariantCulture);

    internal static string Address(string page) =>
        SdkSetting.Address(SdkSetting.Instance.report_host, page);

    /// <summary>
    /// The invariant culture keeps the player's regional settings out of numbers that are signed
    /// and sent.
    /// </summary>
    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// As an iterator this does nothing until its first step, so the account and the time are those
    /// of the moment when the routine starts running, not of the call that made it.
    /// </summary>
    private static IEnumerator Report(
        string page,
        string tag,
        SortedDictionary<string, string> given,
        RequestCallback? callback
    )
    {
        // Counted in UTC, so the device's time zone has no part in it; the fraction is rounded
        // below, 10.6 seconds giving 11.
        var seconds = (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        // The signature depends on the order of the fields, and ordinal comparison makes that
        // order the same under every culture. The fields set here replace any of the same name in
        // the given ones.
        var form = new SortedDictionary<string, string>(given, StringComparer.Ordinal)
        {
            ["game_id"] = OrbekSDK.shareInstance().getGameId(),
            // Who has logged in without the kit has no session.
            ["orbekid"] = OrbekSession.currentSession.isNull()
                ? Text(GameClient.Instance.heroInfo.role_orbek_id)
                : OrbekSession.currentSession.getOrbekId(),
            ["timestamp"] = Text((long)Math.Round(seconds)),
        };
        // Joins the fields in key order with encoded values. A score of 5 with the text "a b"
        // begins "content=a%20b&game_id=" and, after the account, goes on with "star=5", the
        // timestamp and "type_id=1".
        var signed = string.Join('&', form.Select(pair => $"{pair.Key}={UrlEncode(pair.Value)}"));
        // Added only after the text was joined, so the signature doesn't cover itself. The form
        // carries the plain values, while the signature was made over the encoded ones.
        form["sign"] = GetMd5Hash(signed)!;
        DebugHelp.LogApp("{0}param: {1}", tag, signed);
        DebugHelp.LogApp("{0}sign: {1}", tag, form["sign"]);
        // Disposed when the routine ends, so error and text have to be read before that.
        using var sending = WebTransfer.Post(Address(page), form);
        yield return sending;
        if (sending.Error != "")
        {
            DebugHelp.LogError("{0}Send Error: {1}", tag, sending.Error);
            // A failed transfer still reaches the listener, with false and no data.
            callback?.Invoke(false, null);
            yield break;
        }
        var retData = Read(sending.Text);
        // An unreadable answer comes as false with null, just like a failed transfer; the log
        // alone tells them apart.
        callback?.Invoke(retData != null, retData);
        DebugHelp.LogApp("{0}Received: {1}", tag, sending.Text);
    }

    /// <summary>Null for what is no answer of the service.</summary>
    private static WebRequestReturn? Read(string text)
    {
        // Only malformed JSON is turned into null; any other exception leaves the routine, and the
        // callback is then not called.
        try
        {
            return SdkJson.Read<WebRequestReturn>(text);
        }
        catch (JsonException failure)
        {
            DebugHelp.LogException(failure, "the report service's answer");
            return null;
        }
    }

    /// <summary>
    /// Filled by SdkJson from the answer; either field stays null when the answer doesn't set it.
    /// </summary>
    public sealed class WebRequestReturn
    {
        public List<object?>? data;
        public Error? error;
    }

    public sealed class Error
    {
        /// <summary>0 when the report was taken.</summary>
        public int code;
        public string? message;
    }
}
