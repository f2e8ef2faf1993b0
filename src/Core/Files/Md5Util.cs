using System.Security.Cryptography;
using System.Text;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.HotFix;

namespace Saltmere.Core.Files;

/// <summary>Digests as the download checks compare them, and the export of a folder's MD5 list.</summary>
public static class Md5Util
{
    public static string GetFileMd5(string file)
    {
        if (!File.Exists(file))
            return "";
        using var stream = File.OpenRead(file);
        return CalculateMd5(MD5.HashData(stream));
    }

    public static string GetByteFileMd5(byte[] data) => CalculateMd5(MD5.HashData(data));

    public static string CalculateMd5(byte[] retVal) => Convert.ToHexStringLower(retVal);

    /// <summary>
    /// Writes "md5.txt" and then "md5_version.txt" for a folder. A file that the folder's earlier list holds
    /// with the same digest keeps its time, and a changed one gets a later time, because clients take a copy
    /// only when it is both different and newer.
    /// </summary>
    public static void ExportMD5(
        string src_path,
        Action<int, int> actProgress,
        string? exclude_dir = null
    )
    {
        DebugHelp.LogDebug("-----ExportMD5 begin.{0} src_path:{1}", CUtil.GetDTString(), src_path);
        var root = Path.GetFullPath(src_path);
        var listFile = Path.Combine(root, "md5.txt");
        var earlier = AssetProfile.LoadMD5ListFromFile(listFile, MD5FileInfo.RES_LOC.RC_NONE);
        var files = Directory.GetFiles(root, "*", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        var excluded = exclude_dir == null ? null : Path.Combine(root, exclude_dir);

        var listed = new OrderedDictionary<string, MD5FileInfo>();
        foreach (var file in files)
        {
            var name = CUtil.StandardlizePath(Path.GetRelativePath(root, file)).ToLowerInvariant();
            var isLeftOut =
                excluded != null && file.StartsWith(excluded, StringComparison.Ordinal)
                || name == "md5.txt"
                || name.EndsWith(".meta", StringComparison.Ordinal)
                || name.EndsWith(".ds_store", StringComparison.Ordinal);
            if (isLeftOut)
                continue;
            listed[name] = Describe(name, file, earlier.GetValueOrDefault(name));
            actProgress(listed.Count, files.Length);
        }

        var lines = new StringBuilder();
        foreach (var entry in listed.Values)
            lines.AppendLine(entry.FormatString());
        FileUtilEx.WriteAllText(listFile, lines.ToString());
        FileUtilEx.WriteAllText(Path.Combine(root, "md5_version.txt"), CUtil.GetDTText());
        DebugHelp.LogDebug("-----ExportMD5 end.dir.FullName:{0}", root);
    }

    private static MD5FileInfo Describe(string name, string file, MD5FileInfo? earlier)
    {
        var info = new FileInfo(file);
        var digest = MD5Util.GetFileMD5(file);
        var time = BaseUtil.DataTimeToLong(info.LastWriteTimeUtc);
        if (earlier != null)
            time =
                earlier.MD5 == digest
                    ? earlier.LastWriteTime
                    : Math.Max(time, earlier.LastWriteTime + 1);
        return new MD5FileInfo(name, digest, info.Length, time);
    }
}

/// <summary>Digests and hexadecimal text as the exported lists and the scripts write them: upper-case.</summary>
[NoHotFix]
public static class MD5Util
{
    public static string GetFileMD5(string file)
    {
        using var stream = File.OpenRead(file);
        return ByteToHexStr(MD5.HashData(stream));
    }

    public static string GetBytesMD5(byte[] data) => ByteToHexStr(MD5.HashData(data));

    public static string ByteToHexStr(byte[]? bytes) =>
        bytes == null ? "" : Convert.ToHexString(bytes);

    public static byte[] HexStrToByte(string hex) =>
        Convert.FromHexString(hex.AsSpan(0, hex.Length / 2 * 2));

    public static string StandardlizePath(string path) => CUtil.StandardlizePath(path);
}
