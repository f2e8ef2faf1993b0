using System.Collections;
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Sdk;

/// <summary>Sends the log and the records of fights to the maker's servers, and fetches records.</summary>
public sealed partial class UploadHelper
{
    private const float DownloadLimit = 600;

    private string? m_strBattleRecordLocalFolder;

    private UploadHelper() { }

    public static UploadHelper Instance { get; } = new();

    /// <summary>Where files that are kept for three days can be fetched.</summary>
    public static string url_prefix_orbek_storage =>
        SdkSetting.Address(SdkSetting.Instance.storage_host, "storage/data_3days/");

    public string GetBattleRecordLocalFolder()
    {
        if (m_strBattleRecordLocalFolder == null)
        {
            m_strBattleRecordLocalFolder = CoreIO.GetFolderGameTemp() + "/battle_record";
            DebugHelp.LogApp("BattleRecordLocalFolder :{0} .", m_strBattleRecordLocalFolder);
        }
        Directory.CreateDirectory(m_strBattleRecordLocalFolder);
        return m_strBattleRecordLocalFolder;
    }

    /// <summary>A record's file; an id that isn't a plain name leads nowhere else.</summary>
    public string GetBattleRecordFileLocal(string record) =>
        $"{GetBattleRecordLocalFolder()}/{Path.GetFileName(record)}";

    public string GetUploadBattleRecordSubFolder() =>
        GameClientConfig.Instance.upload_battle_record_subfolder;

    public string GetUploadClientLogSubFolder() =>
        GameClientConfig.Instance.upload_client_log_subfolder;

    public static string GetTimeStampString() =>
        DateTime.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);

    public void UploadBattleRecord(string record, FtpUpload.OnFtpUpload_Complete? complete) =>
        App.Instance!.AppStartRoutine(
            Once(() =>
                UploadFile(
                    GetBattleRecordFileLocal(record),
                    false,
                    GetUploadBattleRecordSubFolder(),
                    complete,
                    false
                )
            )
        );

    public void DownloadBattleRecord(string record, FtpDownload.OnFtpDownload_Complete? complete)
    {
        var remote = $"{GetUploadBattleRecordSubFolder()}/{record}.zip";
        var local = GetBattleRecordFileLocal(record);
        App.Instance!.AppStartRoutine(
            Once(() =>
            {
                DebugHelp.LogApp(
                    "DownloadBattleRecord strFileRemote:{0} strFileLocal:{1}.",
                    remote,
                    local
                );
                File.Delete(local);
                new FtpDownload().DownloadFile(remote, local, complete);
            })
        );
    }

    /// <summary>Fetches a record that the storage service keeps; one that is here already is asked of nobody.</summary>
    public void DownloadBattleRecordEx(
        string record,
        string url,
        OnDownloadFileByWWW_Complete? complete
    )
    {
        var local = GetBattleRecordFileLocal(record);
        var address = url_prefix_orbek_storage + url;
        if (File.Exists(local))
            complete?.Invoke(address, local, true);
        else
            CUtil.DownloadFileByWWW(
                address,
                local + ".gz",
                OnDownloadFileByWWW_Complete,
                complete,
                DownloadLimit
            );
    }

    /// <summary>Packs any file and sends it by FTP. The completion hears how the transfer ended.</summary>
    public void UploadFile(
        string file,
        bool bConvertPathNameAll,
        string subFolder,
        FtpUpload.OnFtpUpload_Complete? complete,
        bool bShowTipOnComplete
    )
    {
        if (!File.Exists(file))
        {
            DebugHelp.LogError("UploadFile file not exist:{0}", file);
            return;
        }
        UploadFileGZ(subFolder, file, bShowTipOnComplete, complete);
        DebugHelp.LogApp("UploadFile :{0} .", file);
    }

    public void UploadFileGZ(
        string subFolder,
        string file,
        bool bShowTipOnComplete,
        FtpUpload.OnFtpUpload_Complete? complete = null
    )
    {
        var packed = file + ".gz";
        var isUnderWay =
            DataZip.ZipFile(file, packed)
            && new FtpUpload().UploadFile(
                subFolder,
                packed,
                false,
                true,
                (_, isSent) => End(isSent)
            );
        if (!isUnderWay)
            End(false);

        void End(bool isSent)
        {
            complete?.Invoke(file, isSent);
            if (isSent && bShowTipOnComplete)
                OnUploadLogOK(file);
        }
    }

    /// <summary>Any thread may call it.</summary>
    public void OnUploadLogOK(string file) =>
        OrbekCore.Instance.GetAppInstance().ShowAppMsg("upload finished:{0}.", file);

    private static void OnDownloadFileByWWW_Complete(string url, string file, bool isDone)
    {
        DebugHelp.LogApp(
            "OnDownloadFileByWWW_Complete url:{0} strLocalFile:{1} bSuccess:{2}",
            url,
            file,
            isDone
        );
        if (isDone)
            File.WriteAllBytes(file[..^".gz".Length], DataZip.Unzip(File.ReadAllBytes(file)));
    }

    private static IEnumerator Once(Action step)
    {
        step();
        yield return null;
    }
}
