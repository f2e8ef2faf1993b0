using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>
/// Knows which resource files the client has and which the stream assets and the download server offer.
/// The local list changes only while it is locked, and a file is fetched while its entry is.
/// </summary>
public sealed partial class AssetProfile
{
    private static AssetProfile? s_AssetProfile;

    private readonly FetchPause pause = new();

    internal AssetProfile() { }

    public static AssetProfile Instance
    {
        get => s_AssetProfile ??= new AssetProfile();
        internal set => s_AssetProfile = value;
    }

    public Dictionary<string, MD5FileInfo> md5_from_stream_asset { get; private set; } = [];

    public Dictionary<string, MD5FileInfo> md5_from_http { get; private set; } = [];

    public Dictionary<string, MD5FileInfo> md5_from_local { get; private set; } = [];

    private static string LocalFolder => GameClientBase.Instance.GetFolderCachedResource();

    /// <summary>The build-output folder of the platform.</summary>
    public static string GetResOutputFolder() =>
        QUILLON_MACRO.isAndroid() ? "Android"
        : QUILLON_MACRO.isIos() ? "iOS"
        : "StandaloneWindows64";

    public static void MD5FileInfoUpdate(
        ref MD5FileInfo? fiCurrent,
        ref RES_LOC rc,
        MD5FileInfo? fiNew,
        RES_LOC rcNew
    )
    {
        if (fiNew == null || fiCurrent != null && !fiCurrent.ShouldUpdate(fiNew))
            return;
        fiCurrent = fiNew;
        rc = rcNew;
    }

    /// <summary>
    /// The newest copy of a file, or null when no list has it. A copy that only the download server has is
    /// fetched here; when that fails, the best copy at hand serves.
    /// </summary>
    public MD5FileInfo? getFile_Real(string path)
    {
        var key = path.ToLowerInvariant();
        MD5FileInfo? local;
        lock (md5_from_local)
            local = md5_from_local.GetValueOrDefault(key);
        var pack = CoreIO.GetFileInPak(key);
        var found = local == null || pack != null && !pack.ShouldUpdate(local) ? pack : local;
        found = Newer(found, md5_from_stream_asset.GetValueOrDefault(key));
        var chosen = Newer(found, md5_from_http.GetValueOrDefault(key));
        if (chosen == null)
        {
            DebugHelp.LogApp(
                "[Error] getFileRealPath failed.{0}  not found in local and sa. ",
                path
            );
            return null;
        }
        if (chosen.res_loc != RES_LOC.RC_HTTP)
            return chosen;
        lock (chosen)
        {
            // Another thread may have fetched it meanwhile.
            if (chosen.res_loc != RES_LOC.RC_HTTP)
                return chosen;
            if (pause.Holds(key))
                return found;
            var begin = Stopwatch.GetTimestamp();
            if (CoreIO.DownloadResFile(key, key, false, chosen.Size, chosen.MD5))
            {
                ForceAddMD5Local(key, chosen, "getFile_Real", true);
                return chosen;
            }
            pause.Begin(key, Stopwatch.GetElapsedTime(begin));
        }
        DebugHelp.LogApp(
            "[Error] getFile_Real DownloadResFile failed.{0}  not found in local and sa. ",
            path
        );
        return found;
    }

    /// <summary>The path to read and where it lies; a file that no list names is looked for in the local folder.</summary>
    public string getFileRealPath(string path, out RES_LOC rc)
    {
        rc = RES_LOC.RC_NONE;
        if (QUILLON_MACRO.isEditor())
        {
            rc = RES_LOC.RC_LOCAL;
            if (path.StartsWith("./ ", StringComparison.Ordinal))
                return path;
            if (!DebugFlag.Instance.isReleaseVersion())
                return "./" + path;
        }
        if (getFile_Real(path) is not { } found)
        {
            rc = RES_LOC.RC_LOCAL;
            var isPlaced = path.StartsWith("./", StringComparison.Ordinal) || path.StartsWith('/');
            var real = isPlaced ? path : $"{LocalFolder}/{path}";
            if (File.Exists(real))
                DebugHelp.LogApp("[ERROR] file found local .but no in sa!!!!");
            return real;
        }
        rc = found.res_loc;
        switch (rc)
        {
            case RES_LOC.RC_LOCAL:
            case RES_LOC.RC_HTTP:
                return $"{LocalFolder}/{found.Name}";
            case RES_LOC.RC_STREAM_ASSETS:
                if (!CopyToLocal(found))
                    return $"{CoreIO.stream_asset_dir}/{found.Name}";
                rc = RES_LOC.RC_LOCAL;
                return $"{LocalFolder}/{found.Name}";
            case RES_LOC.RC_DATA_FILE_PACK:
                return found.Name;
            default:
                DebugHelp.LogError("invalid loc:{0}", rc);
                return path;
        }
    }

    /// <summary>Copies a shipped file once, however many threads ask for it; false when it is to be read where it lies.</summary>
    private bool CopyToLocal(MD5FileInfo shipped)
    {
        if (!ProfileSettingCore.ENABLE_COPY_FROM_SA_TO_LOCAL || !CoreIO.IsAndroidReading)
            return false;
        lock (shipped)
        {
            if (shipped.res_loc == RES_LOC.RC_LOCAL)
                return true;
            if (!CoreIO.CopyFileFromStreamAssetToPersist(shipped.Name))
                return false;
            ForceAddMD5Local(shipped.Name, shipped, "getFileRealPath", true);
            return true;
        }
    }

    /// <summary>The download server went silent: for a while, look-ups make do with what is here.</summary>
    public void SpareServer() => pause.BeginForAll();

    private static MD5FileInfo? Newer(MD5FileInfo? current, MD5FileInfo? other) =>
        current == null || other != null && current.ShouldUpdate(other) ? other : current;
}
