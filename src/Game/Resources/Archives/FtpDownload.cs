/*
 * Downloads a gzipped file beside its target and unpacks it there. DownloadFile starts an
 * FtpTransfer and returns at once; when the transfer ends, Finish unpacks the content and the
 * caller's delegate hears the outcome. Because the transfer posts its end to the main thread, both
 * the unpacking and the delegate run there.
 */
using FluentFTP;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Resources;

/// <summary>Fetches one gzipped file from the FTP server and unpacks it.</summary>
public sealed class FtpDownload
{
    public delegate void OnFtpDownload_Complete(
        string strRemoteFile,
        string strLocalFile,
        bool bSuccess
    );

    /// <summary>False when the transfer couldn't start; then nothing more is reported.</summary>
    /// <param name="bUnZipWanted">Has no effect: the content is always unpacked.</param>
    public bool DownloadFile(
        string strRemoteFile,
        string strLocalFile,
        OnFtpDownload_Complete? onFtpDownload_Complete,
        bool bUnZipWanted = true
    )
    {
        DebugHelp.LogApp("Downloading file:{0}->{1} ", strRemoteFile, strLocalFile);
        try
        {
            // Loaded anew for each download, so a change in the account's settings counts from the
            // next one on.
            var account = FtpAccount.Load();
            // The packed file gets a name of its own, because unpacking reads it while writing the
            // target. It stays on disk until the next download of the same target overwrites it.
            var fetched = strLocalFile + ".zip";
            FileUtilEx.MakeSureFileFolderExistes(fetched);
            var transfer = new FtpTransfer("Downloading Progreess:{0} ");
            // A refused login or a broken connection arrives in the end callback, not in the catch
            // below, which sees only what fails before the work is under way, such as an address
            // that isn't a whole one.
            transfer.Start(
                new Uri(account.Host + strRemoteFile),
                account,
                (client, path) =>
                    client.DownloadFile(
                        fetched,
                        path,
                        FtpLocalExists.Overwrite,
                        progress: transfer
                    ),
                failure =>
                {
                    DebugHelp.LogApp("File Download complete:{0}.", strLocalFile);
                    var isGood = Finish(strLocalFile, fetched, failure);
                    onFtpDownload_Complete?.Invoke(strRemoteFile, strLocalFile, isGood);
                }
            );
            // Says only that the transfer has started; success is known when the delegate is
            // called.
            return true;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "download file:{0}", strRemoteFile);
            return false;
        }
    }

    /// <summary>
    /// Success needs both a transfer without failure and content that unpacks; a damaged archive is
    /// logged and reported as false.
    /// </summary>
    private static bool Finish(string file, string fetched, Exception? failure)
    {
        if (failure != null)
        {
            DebugHelp.LogError("download error path:{0}.error:{1}.", file, failure.Message);
            return false;
        }
        OrbekCore.Instance.GetAppInstance().ShowAppMsg("Download finished:{0}.", file);
        try
        {
            DataZip.UnzipFile(fetched, file);
            DebugHelp.LogApp("OnFileDownloadCompleted success.strLocalFile:{0} ", file);
            return true;
        }
        catch (Exception damage) when (damage is IOException or InvalidDataException)
        {
            DebugHelp.LogError(
                "OnFileDownloadCompleted failed to unzip.strLocalFile:{0} ret:{1}",
                file,
                false
            );
            return false;
        }
    }
}
