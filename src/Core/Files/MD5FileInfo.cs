using System.Globalization;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>One file of an MD5 list: its short path, digest, size and time, and where the copy lies.</summary>
public sealed class MD5FileInfo
{
    /// <summary>Where a copy of a file can be read from.</summary>
    public enum RES_LOC
    {
        RC_NONE = 0,
        RC_LOCAL = 1,
        RC_STREAM_ASSETS = 2,
        RC_HTTP = 3,
        RC_DATA_FILE_PACK = 4,
    }

    public MD5FileInfo() { }

    public MD5FileInfo(string name, string md5, long size, long lastWriteTime)
    {
        Name = name;
        MD5 = md5;
        Size = size;
        LastWriteTime = lastWriteTime;
    }

    public string srcName { get; set; } = "";

    public string Name { get; set; } = "";

    public string MD5 { get; set; } = "";

    public long Size { get; set; }

    /// <summary>As <see cref="BaseUtil.DataTimeToLong"/> packs it; larger means later, 0 means unknown.</summary>
    public long LastWriteTime { get; set; }

    public RES_LOC res_loc { get; set; }

    public long GetLastWriteTime => LastWriteTime;

    /// <summary>Whether the other copy is different and newer.</summary>
    public bool ShouldUpdate(MD5FileInfo fi2) =>
        MD5 != fi2.MD5 && LastWriteTime < fi2.LastWriteTime;

    /// <summary>Whether a file on disk is the one described; digests compare in either letter case.</summary>
    public bool Fits(string file) =>
        File.Exists(file)
        && new FileInfo(file).Length == Size
        && Md5Util.GetFileMd5(file).Equals(MD5, StringComparison.OrdinalIgnoreCase);

    public bool Fits(byte[] content) =>
        content.Length == Size
        && MD5Util.GetBytesMD5(content).Equals(MD5, StringComparison.OrdinalIgnoreCase);

    public string FormatString() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{Name}|{MD5}|{Size}|{LastWriteTime}|{srcName}|{CUtil.GetDTString()}"
        );

    /// <summary>Fills the entry from a list line; false leaves it as it was.</summary>
    public bool PareFromString(string line)
    {
        var fields = line.Split('|');
        if (
            fields.Length < 4
            || !TryParse(fields[2], out var size)
            // A power cut may leave zeros in a list, and no file is called so.
            || fields[0].Any(char.IsControl)
        )
            return false;
        Name = fields[0];
        MD5 = fields[1];
        Size = size;
        LastWriteTime = TryParse(fields[3], out var time) ? time : 0;
        srcName = fields.Length > 4 ? fields[4] : "";
        return true;
    }

    public void MD5FileInfoCopy(MD5FileInfo fi)
    {
        Name = fi.Name;
        MD5 = fi.MD5;
        Size = fi.Size;
        LastWriteTime = fi.LastWriteTime;
    }

    private static bool TryParse(string text, out long number) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
