/*
 * Registers the commands that move fight records up and down: the two battlerecord ones run their
 * transfer inside WithFtp, the two orbekstorage ones outside it. Register_AllCustomGMCmd calls the
 * registration after ClientGMCmdHdlrMgr.Connect. Each handler logs its arguments first, and a
 * storage upload reports its result through a callback that logs it.
 */
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands that send and fetch the records of fights.</summary>
public static partial class Custom_GMCmd
{
    private static void RegisterRecordCommands()
    {
        // The handlers capture this instance, so they keep using the one that was there at
        // registration.
        var uploads = UploadHelper.Instance;
        // Add compares the count before it runs the handler: without an argument a box says
        // "error: param list<1" and arguments[0] isn't read.
        Add(
            "battlerecord_upload",
            1,
            arguments =>
            {
                DebugHelp.LogApp("processGMCmd_battlerecord_upload p1:{0} ", arguments[0]);
                WithFtp(() => uploads.UploadBattleRecord(arguments[0], null));
            }
        );
        Add(
            "battlerecord_download",
            1,
            arguments =>
            {
                DebugHelp.LogApp("battlerecord_download p1:{0} ", arguments[0]);
                WithFtp(() => uploads.DownloadBattleRecord(arguments[0], null));
            }
        );
        Add("orbekstorage_uploadpemlirax", 1, arguments => TryStorage(arguments[0]));
        Add(
            "orbekstorage_download",
            2,
            arguments =>
            {
                DebugHelp.LogApp(
                    "processGMCmd_orbekstorage_download p1:{0} p2:{1} ",
                    arguments[0],
                    arguments[1]
                );
                uploads.DownloadBattleRecordEx(arguments[0], arguments[1], null);
            }
        );
    }

    private static void TryStorage(string argument)
    {
        // The file sent has a fixed name in the local record folder; the argument goes to the log.
        var file = UploadHelper.Instance.GetBattleRecordLocalFolder() + "/battlerecord_111.txt";
        DebugHelp.LogApp("processGMCmd_orbekstorage_upload p1:{0} url:{1}", argument, file);
        OrbekStorageService
            .shareInstance()
            .UploadFile(
                OrbekStorageTime.Three,
                file,
                (isDone, reply) =>
                    DebugHelp.LogApp(
                        "RequestCallback_orbekstorage_upload successed:{0} errcode:{1} errmsg:{2} data:{3}",
                        isDone,
                        reply?.errcode,
                        reply?.errmsg,
                        reply?.data
                    )
            );
    }
}
