using System.Collections;
using System.Globalization;
using System.Text.Json;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>Takes logs and replays to the maker's storage, for a few days or for good, and fetches replays back.</summary>
public sealed class OrbekStorageService : Component
{
    public delegate void RequestCallback(bool isDone, WebRequestReturn? reply);

    private static OrbekStorageService? _instance;

    private static SdkSetting Settings => SdkSetting.Instance;

    public static OrbekStorageService shareInstance() =>
        OrbekSDK.FindPart(ref _instance, nameof(OrbekStorageService));

    /// <param name="data">The content, if the file needn't be read.</param>
    /// <param name="isCdn">Whether players fetch it, and not only the maker.</param>
    public void UploadFile(
        OrbekStorageTime time,
        string filePath,
        RequestCallback? callback,
        byte[]? data = null,
        bool isCdn = false
    ) => StartRoutine(Upload(time, filePath, callback, data, isCdn));

    /// <summary>The reply's data is the local file; one that is there already is asked of nobody.</summary>
    public void DownloadFile(string url, RequestCallback? callback) =>
        StartRoutine(Download(url, callback));

    public static string? GetMd5Hash(string? text) => OrbekInGameReporting.GetMd5Hash(text);

    /// <summary>Pictures, films and what is packed already go as they are.</summary>
    private static bool IsPackedFirst(OrbekStorageTime time, string extension, bool isCdn) =>
        time != OrbekStorageTime.None
            ? extension != ".gz"
            : extension is not (".gz" or ".bz")
                && !(isCdn && extension is ".png" or ".mp4" or ".jpg");

    private static IEnumerator Upload(
        OrbekStorageTime time,
        string filePath,
        RequestCallback? callback,
        byte[]? data,
        bool isCdn
    )
    {
        var isForGood = time == OrbekStorageTime.None;
        var isPacked = IsPackedFirst(time, Path.GetExtension(filePath), isCdn);
        byte[]? bytes = null;
        yield return new OrbekWaitForThreadedTask(() =>
        {
            data ??= File.ReadAllBytes(filePath);
            bytes = isPacked ? DataZip.Zip(data) : data;
        });
        if (bytes == null)
        {
            callback?.Invoke(false, null);
            yield break;
        }
        var name = Path.GetFileName(filePath) + (isPacked ? ".gz" : "");
        var sign = GetMd5Hash($"{Settings.storage_game_id}{name}{Settings.storage_sign_key}")!;
        var address = SdkSetting.Address(
            Settings.storage_host,
            isForGood ? "protracted/push.php" : "push.php"
        );
        DebugHelp.LogApp("url: {0}", address);
        using var form = new MultipartFormDataContent
        {
            { new StringContent(isForGood && !isCdn ? "2" : "3"), "v" },
            { new StringContent(isForGood ? "" : Text((int)time)), "day" },
            { new StringContent(Text(Settings.storage_game_id)), "g_id" },
            { new ByteArrayContent(bytes), "video", name },
            { new StringContent(sign), "sign" },
        };
        using var sending = WebTransfer.Post(address, form);
        yield return sending;
        if (sending.Error != "")
        {
            DebugHelp.LogError("Send Error: {0}", sending.Error);
            callback?.Invoke(false, null);
            yield break;
        }
        var reply = Read(sending.Text);
        callback?.Invoke(reply != null, reply);
        DebugHelp.LogApp("Received: {0}", sending.Text);
    }

    private static IEnumerator Download(string url, RequestCallback? callback)
    {
        var name = Path.GetFileName(new Uri(url, UriKind.RelativeOrAbsolute).OriginalString);
        var isPacked = Path.GetExtension(name) == ".gz";
        if (isPacked)
            name = Path.GetFileNameWithoutExtension(name);
        var local = UploadHelper.Instance.GetBattleRecordFileLocal(name);
        var reply = new WebRequestReturn { errmsg = "", data = local };
        if (File.Exists(local))
        {
            callback?.Invoke(true, reply);
            yield break;
        }
        using var transfer = WebTransfer.Get(url);
        yield return transfer;
        if (transfer.Error != "")
        {
            DebugHelp.LogError("Send Error: {0}", transfer.Error);
            callback?.Invoke(false, null);
            yield break;
        }
        var isWritten = false;
        yield return new OrbekWaitForThreadedTask(() =>
        {
            var bytes = isPacked ? DataZip.Unzip(transfer.Bytes) : transfer.Bytes;
            File.WriteAllBytes(local, bytes);
            isWritten = true;
        });
        callback?.Invoke(isWritten, isWritten ? reply : null);
    }

    private static WebRequestReturn? Read(string text)
    {
        try
        {
            return SdkJson.Read<WebRequestReturn>(text);
        }
        catch (JsonException failure)
        {
            DebugHelp.LogException(failure, "the storage service's reply");
            return null;
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    public sealed class WebRequestReturn
    {
        /// <summary>0 when the file is stored.</summary>
        public int errcode;
        public string? errmsg;

        /// <summary>Where the file lies now.</summary>
        public string? data;
    }
}
