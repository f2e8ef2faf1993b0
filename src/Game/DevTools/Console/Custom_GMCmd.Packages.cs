/*
 * Lets a tester run the tail package's steps one at a time: download, unzip, merge, in that order,
 * since they work on folders below the same temporary folder. The comparison command checks the
 * downloaded folder against the published one, and dump_md5 logs the known files by source.
 * Commands that need the package's address go through WithPackage, which only logs a line when
 * there is none.
 */
using System.Security.Cryptography;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools;

/// <summary>Console commands that go through the steps of the tail package by hand, and list what files there are.</summary>
public static partial class Custom_GMCmd
{
    private static string Temp => GameClientBase.Instance.GetFolderGameTemp();

    /// <summary>
    /// Shared by three commands: the download fills it, the unzip reads it and the comparison
    /// checks it.
    /// </summary>
    private static string Downloaded => Temp + "/tail_package";

    /// <summary>Where the practice server offers the package that the game would fetch.</summary>
    private static string Published
    {
        get
        {
            var address = GameClientBase.Instance.GetUpdateTailPackageURL();
            var server = GameSettingCommon.Instance.res_download_server_base;
            // Swaps the server's part of the address for a local folder: an address of the server
            // plus "/a/b" ends in "practice/releases/a/b". This needs the address to begin with
            // that server. The empty address is caught first, as there would be nothing to cut.
            return address == ""
                ? ""
                : $"{Device.PersistentPath}/practice/releases{address[server.Length..]}";
        }
    }

    /// <summary>Names what a folder has, and another one hasn't got likewise.</summary>
    internal static void Compare(string built, string downloaded) =>
        Walk(
            built,
            (_, file) =>
            {
                // Cuts the first folder off the path and keeps the separator, so "/x/a/b" below
                // "/x" becomes "/a/b" below the other folder. Both folders are therefore given
                // without a slash at the end. Files that only the second folder has are not
                // reported.
                var counterpart = downloaded + file[built.Length..];
                if (!AreEqual(file, counterpart))
                    DebugHelp.LogError("Found different files {0}", counterpart);
            }
        );

    private static void RegisterPackageCommands()
    {
        // Published is worked out inside the inner handler, so only once an address is known to
        // exist.
        Add(
            "CompareDownloadFolderAndUpdateFolder",
            () => WithPackage(() => Compare(Published, Downloaded))
        );
        Add(
            "DownloadFolderWithMd5",
            () =>
                WithPackage(() =>
                    StubDownloadFolderWithMd5.DownloadFolder_WithMd5(
                        "tail_package",
                        GameClientBase.Instance.GetUpdateTailPackageURL(),
                        Downloaded,
                        null,
                        null
                    )
                )
        );
        // Needs no address, as it works on what the download left on the device.
        Add(
            "DownloadFolderUnzip",
            () => StubDownloadFolderUnzip.Instance.DownloadFolderUnzip(Downloaded, null)
        );
        Add(
            "DownloadFolderMerge",
            () =>
            {
                DebugHelp.LogApp("processGMCmd_DownloadFolderMerge");
                var device = GameClientBase.Instance.GetTargetDeviceType();
                // The folder has to be the one the unzip step writes for this type of device.
                stubMergeFolderWithMD5.MergeFolderWithMD5($"{Temp}/unzip/{device}_lzma", null);
            }
        );
        Add(
            "dump_md5",
            () =>
            {
                var files = AssetProfile.Instance;
                DumpMd5List("md5 local", files.md5_from_local);
                DumpMd5List("md5 sa", files.md5_from_stream_asset);
                DumpMd5List("md5 http", files.md5_from_http);
            }
        );
    }

    private static void WithPackage(Action act)
    {
        if (GameClientBase.Instance.GetUpdateTailPackageURL() == "")
            DebugHelp.LogApp("This version has no tail package.");
        else
            act();
    }

    /// <summary>
    /// A file missing on either side counts as different. The checks run from left to right, so
    /// Digest doesn't open a missing file, and one and the same path is equal without being read.
    /// </summary>
    private static bool AreEqual(string one, string two) =>
        File.Exists(one) && File.Exists(two) && (one == two || Digest(one) == Digest(two));

    /// <summary>
    /// Reads the file as a stream, so a large package needn't fit in memory; the hash serves only
    /// to compare contents.
    /// </summary>
    private static string Digest(string file)
    {
        using var content = File.OpenRead(file);
        return Convert.ToHexString(SHA1.HashData(content));
    }

    private static void DumpMd5List(string tag, Dictionary<string, MD5FileInfo> list)
    {
        DebugHelp.LogApp("DumpMd5List begin:{0}.", tag);
        foreach (var (name, file) in list)
            DebugHelp.LogApp("{0}={1},{2}", name, file.res_loc, file.FormatString());
        DebugHelp.LogApp("DumpMd5List end:{0}.", tag);
    }
}
