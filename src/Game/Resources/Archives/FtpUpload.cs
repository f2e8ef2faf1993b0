using FluentFTP;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Resources;

/// <summary>Sends one file to the FTP server, gzipped on the way unless it is to go as it is.</summary>
public sealed class FtpUpload
{
    public delegate void OnFtpUpload_Complete(string strLocalFile, bool bSuccess);

    /// <summary>False when the transfer couldn't start; then nothing more is reported.</summary>
    /// <param name="bConvertPathNameAll">Names the remote file after the whole local path.</param>
    public bool UploadFile(
        string strTargetSubFolder,
        string strFilePath,
        bool bConvertPathNameAll,
        bool bRaw,
        OnFtpUpload_Complete? pfnComplete
    )
    {
        if (!File.Exists(strFilePath))
        {
            DebugHelp.LogError("failed to upload file:{0}", strFilePath);
            return false;
        }
        try
        {
            var account = FtpAccount.Load();
            var isZipped = !bRaw && Zip(strFilePath);
            var sent = isZipped ? strFilePath + ".gz" : strFilePath;
            var name = bConvertPathNameAll
                ? sent.Replace('/', '_').Replace(':', '_').Replace('.', '_')
                : Path.GetFileName(sent);
            var strURL = account.Host + strTargetSubFolder + name;
            DebugHelp.LogApp("UploadFile:{0} strURL:{1} zip ret:{2}", sent, strURL, isZipped);
            var transfer = new FtpTransfer("Uploading Progreess:{0} ");
            transfer.Start(
                new Uri(strURL),
                account,
                (client, path) =>
                    client.UploadFile(sent, path, FtpRemoteExists.Overwrite, progress: transfer),
                failure =>
                {
                    if (failure != null)
                        DebugHelp.LogError(
                            "upload error:{0}.error:{1}.",
                            strFilePath,
                            failure.Message
                        );
                    else
                        DebugHelp.LogApp("upload finished:{0}.", strFilePath);
                    pfnComplete?.Invoke(strFilePath, failure == null);
                }
            );
            return true;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "upload file:{0}", strFilePath);
            return false;
        }
    }

    private static bool Zip(string file)
    {
        try
        {
            return DataZip.ZipFile(file, file + ".gz");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogError(" failed zip file:{0} ret:{1}", file, false);
            return false;
        }
    }
}
