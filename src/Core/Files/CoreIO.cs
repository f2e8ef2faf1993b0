using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>
/// Reads everything that ships with the game or is downloaded for it, from wherever its newest copy lies:
/// the local folder, the data pack, the stream assets or the download server.
/// </summary>
public static partial class CoreIO
{
    private const string Data = "gamedata_encrypt/";
    private const string DataNoPack = "gamedata_encrypt_no_pak/";

    /// <summary>The process-wide data pack; empty unless the stream assets' pack is served from memory.</summary>
    public static DataFilePack dataPak { get; } = new();

    public static string ApplicationDataPath { get; } = Device.DataPath;

    public static string encryptdata_dir => "gamedata_encrypt";

    public static string encryptdata_nopak_dir => "gamedata_encrypt_nopak";

    public static string stream_asset_dir => CUtil.GetStreamingAssetsPath();

    /// <summary>Whether the stream assets count as packed in the application, to be read by request only.</summary>
    internal static bool IsAndroidReading =>
        ProfileSettingCore.bSimulateAndroid || QUILLON_MACRO.isAndroidAndNotEditor();

    private static string LocalFolder => GameClientBase.Instance.GetFolderCachedResource();

    public static void OnAwake() => DebugHelp.LogApp("streamingAssetsPath={0}.", stream_asset_dir);

    public static void PrepareAppInit() { }

    public static string GetFolderGameTemp() => GameClientBase.Instance.GetFolderGameTemp();

    /// <summary>The bytes of a resolved path, or null when they can't be read.</summary>
    public static byte[]? readFileBytes(string path, RES_LOC rc) =>
        rc switch
        {
            RES_LOC.RC_DATA_FILE_PACK => GetFileBytesInPak(path),
            RES_LOC.RC_STREAM_ASSETS when IsAndroidReading => ReadByRequest(path, true),
            _ => ReadFromDisk(path),
        };

    /// <summary>The bytes of a stream-assets path, without keeping a local copy.</summary>
    public static byte[]? readStreamAssetFile(string path) =>
        IsAndroidReading
            ? ReadByRequest(path, false)
            : ReadFromDisk(Path.Combine(stream_asset_dir, path));

    /// <summary>A file below "data/", where the bundles lie.</summary>
    public static byte[]? data_readFileAll(string path)
    {
        var real = AssetProfile.Instance.getFileRealPath("data/" + path, out var rc);
        if (rc == RES_LOC.RC_NONE)
        {
            DebugHelp.LogWarning("failed  data_readFileAll.file not found.path:{0}.", path);
            return null;
        }
        var bytes = readFileBytes(real, rc);
        if (bytes == null)
            DebugHelp.LogError("failed  data_readFileAll LuaScript .path:{0}.", path);
        return bytes;
    }

    /// <summary>The text of a file in the local folder, empty when there is none.</summary>
    public static string readCachedFileText(string file) =>
        FileUtilEx.ReadIfThere($"{LocalFolder}/{file}");

    public static byte[]? GetFileBytesInPak(string strPathShort) =>
        dataPak.GetFileBytes(strPathShort);

    public static MD5FileInfo? GetFileInPak(string strPathShort) =>
        dataPak.GetFileMD5Info(strPathShort);

    /// <summary>The local path of a file that is named by its short path or already by its local one.</summary>
    public static string GetFileLocal(string path, out string strPathShort)
    {
        var folder = LocalFolder;
        strPathShort =
            path.Length > folder.Length && path.StartsWith(folder, StringComparison.Ordinal)
                ? path[(folder.Length + 1)..]
                : path;
        return $"{folder}/{strPathShort}";
    }

    public static string GetMD5(string path) => AssetProfile.Instance.getFile_Real(path)?.MD5 ?? "";

    public static string encrypdata_getFileRealPath(string path, out RES_LOC rc) =>
        AssetProfile.Instance.getFileRealPath(Data + path, out rc);

    public static string encrypdata_nopak_getFileRealPath(string path, out RES_LOC rc) =>
        AssetProfile.Instance.getFileRealPath(
            (DataFilePackMgr.ENABLE_DATA_OTHER_NO_PACK ? DataNoPack : Data) + path,
            out rc
        );

    public static byte[]? encrypdata_readFileAll(string path) =>
        GameDataEncryptor.readGameDataFile(encrypdata_getFileRealPath(path, out var rc), rc);

    public static byte[]? encrypdata_nopak_readFileAll(string path) =>
        GameDataEncryptor.readGameDataFile(encrypdata_nopak_getFileRealPath(path, out var rc), rc);

    /// <summary>The whole text of a data file without carriage returns, or null when it can't be read.</summary>
    public static string? encrypdata_readTextFileAll(string path) =>
        GameDataEncryptor.readTextFileAll(encrypdata_getFileRealPath(path, out var rc), rc);

    public static string? encrypdata_nopak_readTextFileAll(string path) =>
        GameDataEncryptor.readTextFileAll(encrypdata_nopak_getFileRealPath(path, out var rc), rc);

    /// <summary>The lines of a data file, or null when it can't be read.</summary>
    public static string[]? encrypdata_readTextFile(string path) =>
        encrypdata_readTextFileAll(path)?.Split('\n');

    public static string[]? encrypdata_nopak_readTextFile(string path) =>
        encrypdata_nopak_readTextFileAll(path)?.Split('\n');

    public static string? encrypdata_readTextFileAll_NotEncrypt(string path) =>
        GameDataEncryptor.ToText(readFileBytes(encrypdata_getFileRealPath(path, out var rc), rc));

    public static string[]? encrypdata_readTextFile_NotEncrypt(string path) =>
        encrypdata_readTextFileAll_NotEncrypt(path)?.Split('\n');

    /// <summary>The setting lines of a data file: no comments, no blanks around them, none empty.</summary>
    public static List<string>? encrypdata_readIniFile(string path)
    {
        if (encrypdata_readTextFile(path) is not { } lines)
            return null;
        return
        [
            .. lines
                .Where(line =>
                    !line.StartsWith("//", StringComparison.Ordinal) && !line.StartsWith('#')
                )
                .Select(line => line.Split(';', 2)[0].Trim())
                .Where(line => line != ""),
        ];
    }

    /// <summary>Adds the paths of all data files below a folder, sorted, each at most once.</summary>
    public static void getGameDataFilesInDir(string dir, ref List<string> files)
    {
        var below = $"{Data}{dir}/";
        var found = (encrypdata_readTextFile_NotEncrypt("gamedata_file_list.txt") ?? [])
            .Where(line => line.StartsWith(below, StringComparison.Ordinal))
            .Select(line => CUtil.StandardlizePath(line)[Data.Length..])
            .Order(StringComparer.Ordinal);
        foreach (var path in found)
            if (!files.Contains(path))
                files.Add(path);
    }

    public static bool CopyFileFromStreamAssetToPersist(
        string fileName,
        string? fileNameNew = null,
        bool bSkipIfTargetExist = false
    )
    {
        if (!ProfileSettingCore.ENABLE_COPY_FROM_SA_TO_LOCAL)
        {
            DebugHelp.LogError(
                "never HandleInstallVersionOverwrite , if ENABLE_COPY_FROM_SA_TO_LOCAL is false."
            );
            return false;
        }
        var target = Path.Combine(LocalFolder, fileNameNew ?? fileName);
        if (bSkipIfTargetExist && File.Exists(target))
            return true;
        return FileUtilEx.CopyFileFromStreamAsset(Path.Combine(stream_asset_dir, fileName), target);
    }

    private static byte[]? ReadFromDisk(string path)
    {
        if (GameSettingEx.Instance.bTraceReadFileBytes)
            DebugHelp.LogDebug("readFile  path:{0} bUseWWW:{1}", path, false);
        if (!File.Exists(path))
        {
            DebugHelp.LogWarning("failed to readFileBytes.file not found.path:{0}.", path);
            return null;
        }
        try
        {
            var bytes = FileUtilEx.ReadAllBytes(path);
            if (GameSettingEx.Instance.bTraceReadFileBytesDetail)
                DebugHelp.LogDebug("readFileBytes2 path:{0}", path);
            return bytes;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogError("failed to  readFileBytes .path:{0} ", path);
            return null;
        }
    }

    private static byte[]? ReadByRequest(string path, bool keepsCopy)
    {
        if (GameSettingEx.Instance.bTraceReadFileBytes)
            DebugHelp.LogDebug("readFile  path:{0} bUseWWW:{1}", path, true);
        var address = RequestAddress(path);
        if (GameSettingEx.Instance.bTraceReadFileBytesDetail)
            DebugHelp.LogApp("readFileBytes from sa.path_real:{0}", address);
        try
        {
            var begin = System.Diagnostics.Stopwatch.GetTimestamp();
            using var transfer = WebTransfer.Get(address);
            transfer.WaitUntilDone(Timeout.InfiniteTimeSpan);
            if (transfer.Error != "")
            {
                DebugHelp.LogError(
                    "readFileBytes www failed.src:{0},error:{1}",
                    address,
                    transfer.Error
                );
                return null;
            }
            var bytes = transfer.Bytes;
            DebugHelp.LogApp("msg :{0} bytes:{1} path:{2}", "", bytes.Length, address);
            var milliseconds = System.Diagnostics.Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
            if (milliseconds > 10)
                DebugHelp.LogApp("read1 diff>10ms:{0} path:{1}.", milliseconds, address);
            if (keepsCopy && ProfileSettingCore.ENABLE_COPY_FROM_SA_TO_LOCAL)
                FileUtilEx.Store(LocalCopy(path), bytes);
            return bytes;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "readFileBytes www exception encounterd.src:{0},error:{1}",
                address,
                failure.Message
            );
            return null;
        }
    }

    private static string LocalCopy(string path) =>
        path.StartsWith(stream_asset_dir, StringComparison.Ordinal)
            ? $"{LocalFolder}/{path[(stream_asset_dir.Length + 1)..]}"
            : path;

    private static string RequestAddress(string path)
    {
        if (ProfileSettingCore.bSimulateAndroid)
            return path.StartsWith("./", StringComparison.Ordinal)
                ? $"file://{ApplicationDataPath}/../{path[2..]}"
                : $"file://{Path.Combine(stream_asset_dir, path)}";
        return path.StartsWith(stream_asset_dir, StringComparison.Ordinal)
            ? path
            : Path.Combine(stream_asset_dir, path);
    }
}
