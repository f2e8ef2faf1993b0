using Saltmere.Core.Files;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Which build runs, and with which parameters.</summary>
public static partial class CUtil
{
    public static string GetCommandLine() => Environment.CommandLine;

    /// <summary>The value of a parameter written as /tag:[value]; empty when there is none.</summary>
    public static string GetCmdLineParam(string tag) => GetCmdLineParam(GetCommandLine(), tag);

    internal static string GetCmdLineParam(string line, string tag)
    {
        var marker = $"/{tag}:[";
        var begin = line.IndexOf(marker, StringComparison.Ordinal);
        if (begin < 0)
            return "";
        begin += marker.Length;
        var end = line.IndexOf(']', begin);
        return end < 0 ? "" : line[begin..end];
    }

    /// <summary>The read-only folder of what is packed with the program.</summary>
    public static string GetStreamingAssetsPath() => Device.StreamingPath;

    /// <summary>A revision text of the build: a built-in one as it is, one of the data files on one line.</summary>
    public static string GetSvnVersion(string fileName, bool bFromResources)
    {
        if (bFromResources)
            return LoadResourceFileNotEmpty(fileName) ?? "<NULL>";
        return CoreIO.encrypdata_readTextFileAll("data_other/versions/" + fileName) switch
        {
            null => "<NULL2>",
            "" => "<NULL3>",
            var text => text.Replace('\n', ' ')
                .Replace("Updating '.':", "")
                .Replace("At revision ", "svn: ")
                .Replace('.', ','),
        };
    }
}
