using System.Collections;
using System.Text.Json;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>Five ways for the log. Each sends a copy, never the file that is being written.</summary>
public sealed partial class UploadHelper
{
    private FileSplitAndCombin? fileSplitAndCombin;
    private string strFileLogToOrbekStorageSplitName = "";

    private static HeroInfo Hero => GameClient.Instance.heroInfo;

    private static string Account => GameClient.Instance.login_account;

    /// <param name="bUploadLogRaw">Has no effect: the log is always packed.</param>
    public void UploadClientLog(bool bUploadLogRaw, bool bShowTipOnComplete)
    {
        DebugHelp.LogApp("UploadClientLog bUploadLogRaw:{0}.", bUploadLogRaw);
        UploadClientLogGZ(bShowTipOnComplete);
    }

    public void UploadClientLogGZ(bool bShowTipOnComplete)
    {
        if (CopyLog(FullName) is { } copy)
            UploadFileGZ(GetUploadClientLogSubFolder(), copy, bShowTipOnComplete);
    }

    public void UploadFileGZAsync(bool bShowTipOnComplete)
    {
        var subFolder = GetUploadClientLogSubFolder();
        CopyLogThen(
            FullName,
            copy => new OrbekWaitForThreadedTask(() =>
                UploadFileGZ(subFolder, copy, bShowTipOnComplete)
            )
        );
    }

    public void UploadFileHttp(bool bShowTipOnComplete) =>
        CopyLogThen(FullName, copy => UploadFileHttpAsync(copy, bShowTipOnComplete));

    public void UploadFileHttpAsync(string file, bool bShowTipOnComplete) =>
        App.Instance!.AppStartRoutine(PostLog(file, bShowTipOnComplete));

    public void UploadClientLogToOrbekStorage(bool bShowTipOnComplete)
    {
        DebugHelp.LogApp("UploadClientLogToOrbekStorage.");
        CopyLogThen(
            $"{Hero.role_orbek_id}_{Account}",
            copy => UploadFileToOrbekStorage(copy, bShowTipOnComplete)
        );
    }

    public void UploadFileToOrbekStorage(string file, bool bShowTipOnComplete)
    {
        DebugHelp.LogApp("UploadFileToOrbekStorage :{0}.", file);
        OrbekStorageService
            .shareInstance()
            .UploadFile(
                OrbekStorageTime.None,
                file,
                (isDone, reply) =>
                {
                    DebugHelp.LogApp(" successed:{0}", isDone);
                    if (reply != null)
                        DebugHelp.LogApp(" errcode:{0}", reply.errcode);
                    if (reply?.data != null)
                        DebugHelp.LogApp(" data:{0}", reply.data);
                    DebugHelp.LogApp("UploadFile result filePath:{0}", file);
                    if (!isDone || reply is not { errcode: 0 })
                        DebugHelp.LogApp(
                            "UploadFileToOrbekStorage failed. errmsg:{0} .",
                            reply?.errmsg
                        );
                    else if (bShowTipOnComplete)
                        OnUploadLogOK(file);
                },
                null,
                true
            );
    }

    public void UploadClientLogToOrbekStorageSplit(bool bShowTipOnComplete)
    {
        DebugHelp.LogApp("UploadClientLogToOrbekStorageSplit.");
        CopyLogThen(
            $"{Hero.role_orbek_id}_{Account}_{GetTimeStampString()}",
            copy =>
            {
                strFileLogToOrbekStorageSplitName = copy;
                UploadFileToOrbekStorageSplit(copy, bShowTipOnComplete);
            }
        );
    }

    /// <summary>Sends a file in parts, and their list last. The player hears of the last part, whatever the caller asks.</summary>
    public void UploadFileToOrbekStorageSplit(string file, bool bShowTipOnComplete) =>
        App.Instance!.AppStartRoutine(SendParts(file));

    /// <summary>Joins the parts of the last split upload again, to check them.</summary>
    public void ClientLogToOrbekStorageCombinFile()
    {
        DebugHelp.LogApp("ClientLogToOrbekStorageCombinFile.");
        fileSplitAndCombin?.CombinFile(strFileLogToOrbekStorageSplitName + ".gz");
    }

    private static string FullName =>
        $"{Utils.getNowDTLong()}_{(Hero.role_orbek_id != 0 ? Hero.role_orbek_id : Account)}_{Engine.Device.UniqueId}";

    /// <summary>Copies beside the main thread: the game would stand still for as long as a full log takes.</summary>
    private static void CopyLogThen(string name, Action<string> send)
    {
        App.Instance!.AppStartRoutine(Steps());

        IEnumerator Steps()
        {
            string? copy = null;
            yield return new OrbekWaitForThreadedTask(() => copy = CopyLog(name));
            if (copy != null)
                send(copy);
        }
    }

    /// <summary>Null when the game keeps no log.</summary>
    private static string? CopyLog(string name)
    {
        // The account's name is the player's choice and must not lead to another folder.
        var safe = string.Concat(
            name.Select(c => Path.GetInvalidFileNameChars().Contains(c) ? '_' : c)
        );
        var copy = $"{XLogger.Instance.getLogDir()}Log{safe}.log";
        Guarded.Run(DeleteOldCopies, "Old copies of the log");
        XLogger.Instance.FlushLog();
        if (!File.Exists(XLogger.Instance.GetGameLogFilePath()))
        {
            DebugHelp.LogError("There is no log to upload");
            return null;
        }
        using var source = new FileStream(
            XLogger.Instance.GetGameLogFilePath(),
            FileMode.Open,
            FileAccess.Read,
            // The logger may move its file aside meanwhile.
            FileShare.ReadWrite | FileShare.Delete
        );
        using var target = File.Create(copy);
        source.CopyTo(target);
        return copy;
    }

    /// <summary>A copy can take as much room as the log itself, and nobody needs it once it is sent.</summary>
    private static void DeleteOldCopies()
    {
        var yesterday = DateTime.UtcNow.AddDays(-1);
        foreach (var file in Directory.GetFiles(XLogger.Instance.getLogDir(), "Log*.log*"))
            if (File.GetLastWriteTimeUtc(file) < yesterday)
                File.Delete(file);
    }

    private IEnumerator PostLog(string file, bool bShowTipOnComplete)
    {
        byte[]? packed = null;
        yield return new OrbekWaitForThreadedTask(() =>
            packed = DataZip.Zip(File.ReadAllBytes(file))
        );
        if (packed == null)
            yield break;
        using var form = new MultipartFormDataContent
        {
            { new ByteArrayContent(packed), "video", Path.GetFileName(file) + ".gz" },
        };
        using var sending = WebTransfer.Post(ProfileSettingEx.Instance.uploadLogHttpAsyncURL, form);
        yield return sending;
        if (sending.Error != "")
        {
            DebugHelp.LogError("Send Error: {0}", sending.Error);
            yield break;
        }
        _ = SdkJson.Read<OrbekStorageService.WebRequestReturn>(sending.Text);
        DebugHelp.LogApp("Received: {0}", sending.Text);
        if (bShowTipOnComplete)
            OnUploadLogOK(file);
    }

    private IEnumerator SendParts(string file)
    {
        var partSize = ProfileSettingEx.Instance.perLogFileSizeMaxMB;
        DebugHelp.LogApp("fileName:{0} ", Path.GetFileName(file));
        string[] sent = [];
        yield return new OrbekWaitForThreadedTask(() => sent = Split(file, partSize));
        for (var i = 0; i < sent.Length; i++)
        {
            var isList = i == sent.Length - 1;
            DebugHelp.LogApp("UploadFileToOrbekStorage {0}: {1}", isList ? 2 : 1, sent[i]);
            UploadFileToOrbekStorage(sent[i], i == sent.Length - 2);
        }
    }

    /// <summary>The parts in their order and the list behind them; nothing when the file couldn't be split.</summary>
    private string[] Split(string file, int partSize)
    {
        const string ListSuffix = ".json.gz";
        var packed = file + ".gz";
        DataZip.ZipFile(file, packed);
        fileSplitAndCombin = new FileSplitAndCombin();
        fileSplitAndCombin.SetCfgName(ListSuffix);
        if (!fileSplitAndCombin.SplitFile(packed, partSize, true, false, ".gz"))
        {
            DebugHelp.LogError(
                "[CombinFile] Deserialize package cfg file failed!!! error:[{0}]",
                "no list"
            );
            return [];
        }
        var list = packed + ListSuffix;
        var first = Path.GetFileName(packed) + "_00.gz";
        var entry = JsonSerializer
            .Deserialize<FileSplitAndCombin.CLzmaPackagesCfg>(File.ReadAllText(list))!
            .mapHashPackageInfo.Values.First(each => each.listSubPackName[0].strFileName == first);
        var parts = entry.listSubPackName.ConvertAll(part => part.strFileName);
        for (var i = 0; i < parts.Count; i++)
            DebugHelp.LogApp("item.listSubPackName{0}.strFileName:{1} ", i, parts[i]);
        var folder = Path.GetDirectoryName(file)!;
        return [.. parts.Select(part => Path.Combine(folder, part)), list];
    }
}
