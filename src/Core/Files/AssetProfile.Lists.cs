using System.Text;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>List files: loading any, and the journal of the local one.</summary>
public sealed partial class AssetProfile
{
    private const string LocalList = "md5_local.txt";
    private const string LocalHistory = "md5_local.txt_history.txt";

    private static readonly Lock lock_SaveMD5Local = new();

    private readonly StringBuilder sb_txt_md5_local_buf = new();

    /// <summary>The entries of a list file by their short path; none when it doesn't exist.</summary>
    public static Dictionary<string, MD5FileInfo> LoadMD5ListFromFile(
        string file_path_full,
        RES_LOC res_loc
    )
    {
        var list = new Dictionary<string, MD5FileInfo>();
        DebugHelp.LogDebug(" LoadMD5ListFromFile :{0}", file_path_full);
        var lines = FileUtilEx.ReadIfThere(file_path_full).ReplaceLineEndings("\n").Split('\n');
        LoadMD5ListFromFile(ref list, lines, file_path_full, res_loc);
        return list;
    }

    /// <summary>
    /// Whether a list that was fetched is one to its last line. Many hosts answer a missing file with a page that says so.
    /// </summary>
    public static bool IsWholeList(string file) =>
        File.Exists(file)
        && File.ReadAllText(file) is var text
        && text.EndsWith('\n')
        && text.Split('\n')
            .All(line => line.AsSpan().Trim().IsEmpty || new MD5FileInfo().PareFromString(line));

    /// <summary>Adds the entries of list lines; a later line for a name wins, a bad one is reported and left out.</summary>
    public static void LoadMD5ListFromFile(
        ref Dictionary<string, MD5FileInfo> dic,
        IEnumerable<string> lines,
        string file_path_full,
        RES_LOC res_loc
    )
    {
        foreach (var line in lines)
        {
            if (line.AsSpan().Trim().IsEmpty)
                continue;
            var entry = new MD5FileInfo { res_loc = res_loc };
            if (entry.PareFromString(line))
                dic[entry.Name] = entry;
            else
                DebugHelp.DebugAssertNoException(
                    false,
                    "LoadMD5ListFromFile error.file:{0} line:{1} ",
                    file_path_full,
                    line
                );
        }
    }

    /// <summary>Enters a file into the local list; callers with many files save once at the end.</summary>
    public void ForceAddMD5Local(string strPathShort, MD5FileInfo fi, string nm, bool bSaveNow)
    {
        lock (md5_from_local)
        {
            fi.res_loc = RES_LOC.RC_LOCAL;
            md5_from_local[strPathShort] = fi;
            SaveMD5Local(fi, nm, bSaveNow);
        }
    }

    public void SaveMD5Local(MD5FileInfo md5info, string srcName, bool bSaveNow)
    {
        lock (sb_txt_md5_local_buf)
            sb_txt_md5_local_buf.AppendLine(md5info.FormatString());
        if (bSaveNow)
            FlushSaveMD5Local();
    }

    public void FlushSaveMD5Local()
    {
        string lines;
        lock (sb_txt_md5_local_buf)
        {
            lines = sb_txt_md5_local_buf.ToString();
            sb_txt_md5_local_buf.Clear();
        }
        if (lines == "")
            return;
        try
        {
            lock (lock_SaveMD5Local)
            {
                CUtil.WriteTxtFile(InLocal(LocalList), lines, true);
                CUtil.WriteTxtFile(InLocal(LocalHistory), lines, true);
            }
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "failed SaveMD5Local");
        }
    }

    private static string InLocal(string name) => $"{LocalFolder}/{name}";
}
