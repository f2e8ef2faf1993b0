using System.Collections;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>
/// Proves a login at the maker's service to the game's account server, which names the game server and gives the key
/// for it. Keys travel through TLS only, or within this machine.
/// </summary>
public sealed class OrbekIDVerification
{
    /// <summary>The account server's word for a login that has run out.</summary>
    public const int SessionExpired = 910;

    private const int NoCode = -1;

    public static readonly OrbekIDVerification Instance = new();

    /// <summary>Hears on the main thread whether it went well, with what came and the server's error code, -1 without one.</summary>
    public delegate void OnVerified(bool isVerified, VerificationSuccefulData data, int errorCode);

    /// <summary>Holds the caller until the answer is there; see <see cref="VerificationInBackground"/>.</summary>
    public static bool Verification(
        string url,
        ref VerificationSuccefulData data,
        string accessKey,
        string gameId,
        string orbekId,
        out int errorCode
    ) => Ask(url, Prepare(url, accessKey, gameId, orbekId), ref data, out errorCode);

    /// <summary>The same while the game goes on; the answer comes once.</summary>
    public static void VerificationInBackground(
        string url,
        string accessKey,
        string gameId,
        string orbekId,
        OnVerified finished
    )
    {
        var world = World.Current;
        var request = Prepare(url, accessKey, gameId, orbekId);
        Desktop.Background.Run(() =>
        {
            var data = new VerificationSuccefulData();
            var errorCode = NoCode;
            var isVerified = false;
            try
            {
                isVerified = Ask(url, request, ref data, out errorCode);
            }
            finally
            {
                world.Post(() => finished(isVerified, data, errorCode));
            }
        });
    }

    /// <summary>The form for scripts: the number that the callback gets is always -1.</summary>
    public static bool VerificationEx(
        string url,
        string accessKey,
        string gameId,
        string orbekId,
        Action<VerificationSuccefulData, int, bool> actOnFinished
    )
    {
        OrbekCore.Instance.AppStartRoutineEx(
            "VerificationEx",
            Co_VerificationEx(url, accessKey, gameId, orbekId, actOnFinished)
        );
        return true;
    }

    public static IEnumerator Co_VerificationEx(
        string url,
        string accessKey,
        string gameId,
        string orbekId,
        Action<VerificationSuccefulData, int, bool> actOnFinished
    )
    {
        DebugHelp.LogApp("VerificationEx 1 orbek_id:{0}.", orbekId);
        var request = Prepare(url, accessKey, gameId, orbekId);
        if (MaySend(url))
            CUtil.HttpsRequestByJsonAsync(
                url,
                request,
                (reply, isOk) => HandleVerifcationResult(reply, isOk, actOnFinished)
            );
        else if (IsWeb(url))
            HandleVerifcationResult(null, false, actOnFinished);
        yield return null;
    }

    public static void HandleVerifcationResult(
        JsonData? reply,
        bool bOK,
        Action<VerificationSuccefulData, int, bool> actOnFinished
    )
    {
        DebugHelp.LogApp("VerificationEx 2.");
        if (!bOK)
        {
            DebugHelp.LogError("VerificationEx HandleVerifcationResult 1.failed.");
            actOnFinished(new VerificationSuccefulData(), NoCode, false);
            return;
        }
        if (CodeOf(reply) is { } code and not 0)
        {
            DebugHelp.LogError(
                "VerificationEx HandleVerifcationResult 2.failed.errorcode:{0}.",
                code
            );
            actOnFinished(new VerificationSuccefulData(), NoCode, false);
            return;
        }
        var verified = JsonUtil.GetJsonObject(reply, "data");
        DebugHelp.WriteLogLoginStep(
            "VerificationEx [verification Successful Data]:{0}",
            Secrets.Mask(verified)
        );
        DebugHelp.LogApp("VerificationEx HandleVerifcationResult 3.bDataOK:{0}.", verified != null);
        actOnFinished(Read(verified), NoCode, verified != null);
    }

    public static bool MyRemoteCertificateValidationCallback(
        object sender,
        X509Certificate? certificate,
        X509Chain? chain,
        SslPolicyErrors sslPolicyErrors
    ) => sslPolicyErrors == SslPolicyErrors.None;

    private static bool Ask(
        string url,
        JsonData request,
        ref VerificationSuccefulData data,
        out int errorCode
    )
    {
        errorCode = NoCode;
        if (!MaySend(url) || CUtil.HttpsRequestByJson(url, request) is not { } reply)
            return false;
        var code = CodeOf(reply);
        errorCode = code ?? NoCode;
        if (code is not (null or 0))
        {
            DebugHelp.LogError("[Server Verification Fail ] errorcode:{0}", errorCode);
            return false;
        }
        var verified = JsonUtil.GetJsonObject(reply, "data");
        data = Read(verified);
        DebugHelp.WriteLogLoginStep("[verification Succeful Data]:{0}", Secrets.Mask(verified));
        return verified != null;
    }

    private static JsonData Prepare(string url, string accessKey, string gameId, string orbekId)
    {
        var clientType = DebugFlag.Instance.client_version_type;
        var request = new JsonData
        {
            ["access_token"] = accessKey,
            ["game_id"] = gameId,
            ["orbekid"] = orbekId,
            ["client_version_type"] = clientType,
            ["device_id"] = Engine.Device.UniqueId,
        };
        DebugHelp.LogApp(
            "verification game_id:{0} orbekid:{1} client_version_type:{2}",
            gameId,
            orbekId,
            clientType
        );
        DebugHelp.WriteLogLoginStep("[Server verification IP]: account_server_sdk:{0}", url);
        if (QUILLON_MACRO.isEditor())
            DebugHelp.LogDebug("VerificationData:{0}.", Secrets.Mask(request));
        return request;
    }

    private static bool IsWeb(string url) =>
        url.StartsWith("https://", StringComparison.Ordinal)
        || url.StartsWith("http://", StringComparison.Ordinal);

    private static bool MaySend(string url)
    {
        if (!IsWeb(url))
            return false;
        if (LocalServers.IsPrivate(url))
            return true;
        DebugHelp.LogError("No access key goes to {0}: it lacks TLS", url);
        return false;
    }

    /// <summary>Null when the reply says nothing of errors.</summary>
    private static int? CodeOf(JsonData? reply) =>
        JsonUtil.GetJsonObject(reply, "error") is { } error
            ? JsonUtil.GetInt32(error, "code", 0)
            : null;

    private static VerificationSuccefulData Read(JsonData? data) =>
        new()
        {
            gameserver_name = JsonUtil.GetString(data, "gameserver_name", ""),
            gameserver_ip = JsonUtil.GetString(data, "gameserver_ip", ""),
            gameserver_port = JsonUtil.GetInt32(data, "gameserver_port", 0),
            aid = JsonUtil.GetInt32(data, "aid", 0),
            pid = JsonUtil.GetInt32(data, "pid", 0),
            signed_key = JsonUtil.GetString(data, "signed_key", ""),
            orbek_id = JsonUtil.GetString(data, "orbek_id", ""),
            gameserver_idx = JsonUtil.GetInt64(data, "server_idx", 0),
        };
}
