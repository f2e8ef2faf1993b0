/*
 * Registers the console commands that clear or upload the log and that list, upload or delete
 * files. Commands that need a server pass through With, which runs the transfer only if the
 * setting names one and otherwise shows a box. Walk is the shared way through a folder tree: the
 * file list, the folder upload and the package comparison all use it.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands around the log and the files of the device.</summary>
public static partial class Custom_GMCmd
{
    /// <summary>Sends all files below a folder, for scripts.</summary>
    public static void processGMCmd_uploaddir(string name, string[] arguments) =>
        WithFtp(() => Walk(FixPath(arguments.FirstOrDefault() ?? ""), (_, file) => Upload(file)));

    private static void RegisterLogCommands()
    {
        Add(
            "clearlog",
            () =>
            {
                XLogger.Instance.ClearLog();
                DebugHelp.LogApp("clear log!");
            }
        );
        var uploads = UploadHelper.Instance;
        // The check for a server sits inside the handler, so it is made when the command runs and
        // not when it is registered.
        Add("upload_gz", () => WithFtp(() => uploads.UploadClientLogGZ(true)));
        Add("uploadlogOrbekStorageSplit", () => uploads.UploadClientLogToOrbekStorageSplit(true));
        Add("logOrbekStorageCombinFile", uploads.ClientLogToOrbekStorageCombinFile);
        Add("uploadlogOrbekStorage", () => uploads.UploadClientLogToOrbekStorage(true));
        Add("uploadlogAsync", () => WithFtp(() => uploads.UploadFileGZAsync(true)));
        // This one goes by the address for HTTP uploads, not by the FTP host.
        Add(
            "UploadFileHttp",
            () =>
                With(
                    ProfileSettingEx.Instance.uploadLogHttpAsyncURL,
                    nameof(ProfileSettingEx.uploadLogHttpAsyncURL),
                    () => uploads.UploadFileHttp(true)
                )
        );
    }

    private static void RegisterFileCommands()
    {
        // The handler reads arguments[0] unchecked, so a call without an argument must not get as
        // far as this; the same goes for upload and del_file.
        Add(
            "files",
            1,
            arguments =>
                Walk(FixPath(arguments[0]), (at, file) => DebugHelp.LogApp("{0}={1}", at, file))
        );
        Add("upload", 1, arguments => WithFtp(() => Upload(FixPath(arguments[0]))));
        Add("del_file", 1, arguments => DeleteFile(arguments[0]));
        // Two names for the same report.
        Add("GetFileLoadedCount", TellLoadedFiles);
        Add("loaded", TellLoadedFiles);
    }

    private static void WithFtp(Action transfer) =>
        With(FtpAccount.Load().Host, "FTPHost", transfer);

    /// <summary>The shipped settings name no such servers.</summary>
    private static void With(string server, string setting, Action transfer)
    {
        // An empty name is the sign for no server. The transfer is then skipped, and the box tells
        // which setting to fill in.
        if (server != "")
            transfer();
        else
            UIMessageUtil.ShowSingleButtonBox(
                "info",
                $"This command needs a server, and {setting} names none."
            );
    }

    private static void Upload(string file) =>
        UploadHelper.Instance.UploadFile(file, false, "", null, true);

    /// <summary>Only below the game's own folder: a leading slash doesn't lead out, and neither do two dots or a link.</summary>
    private static void DeleteFile(string path)
    {
        // The path is taken relative to the game's folder: "/a/b.txt" becomes "a/b.txt" in it.
        // Null comes back for a path that leads out, and nothing is deleted then.
        var file = SafePath.Place(
            GameClientBase.Instance.GetFolderResourceBase(),
            path.TrimStart('/')
        );
        if (file == null)
        {
            DebugHelp.LogError("del_file：{0} isn't below the game's folder", path);
            return;
        }
        // File.Delete says nothing about a file that doesn't exist, so the message below means
        // that the file is gone, not that it was there.
        File.Delete(file);
        DebugHelp.LogApp("del_file：{0}", file);
    }

    private static void TellLoadedFiles()
    {
        var log = AssetFileLoadingLog.Instance;
        var text =
            $"FileLoadedCount:{log.GetFileLoadedCount()}  FileLoadedTotalSize:{log.GetFileLoadedTotalSize()}";
        DebugHelp.LogApp(text);
        UIMessageUtil.ShowSingleButtonBox("File loaded", text);
    }

    /// <summary>Visits a folder's files, counted from 0, and then each folder in it likewise.</summary>
    private static void Walk(string folder, Action<int, string> visit)
    {
        // The count starts again in each folder: two files here and one in a subfolder are visited
        // as 0, 1 and 0. A folder that doesn't exist makes GetFiles throw.
        foreach (var (at, file) in Directory.GetFiles(folder).Index())
            visit(at, file);
        foreach (var below in Directory.GetDirectories(folder))
            Walk(below, visit);
    }
}
