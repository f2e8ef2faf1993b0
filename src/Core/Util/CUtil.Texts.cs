using System.Globalization;
using System.Net;
using System.Reflection;
using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>The small helpers that many rooms share; each file of it has its own subject.</summary>
public static partial class CUtil
{
    /// <summary>The text that is packed with the program under a name, or null with an error when there is none.</summary>
    public static string? LoadResourceFileNotEmpty(string file)
    {
        var text = Resources.LoadText(file);
        if (text == null)
            Log.Error($"LoadResourceFile failed. file not found:{file}. ");
        else if (text == "")
            Log.Error($"LoadResourceFile failed. empty file:{file}.utf8 wanted! ");
        return text == "" ? null : text;
    }

    public static void WriteTxtFile(string path, string con, bool bAppend)
    {
        using var writer = new StreamWriter(path, bAppend);
        writer.Write(con);
    }

    public static void set_finished_tag(string tag, string local_folder_full, string val) =>
        WriteTxtFile(FinishedFile(tag, local_folder_full), val, false);

    public static string get_finished_tag(string tag, string local_folder_full) =>
        FileUtilEx.ReadIfThere(FinishedFile(tag, local_folder_full));

    public static string StandardlizePath(string path) => path.Replace('\\', '/');

    /// <summary>A path below the application data as one relative to the project.</summary>
    public static string CombineQuillonPath(string filePath) =>
        "Assets" + filePath[CoreIO.ApplicationDataPath.Length..];

    /// <summary>The local date and time as version files and list lines hold them.</summary>
    public static string GetDTText() =>
        DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    public static string GetDTString() => $"[{GetDTText()}] ";

    public static string GetDTStringPostfix() => $" [{GetDTText()}]";

    /// <summary>From the first to the second, in milliseconds.</summary>
    public static double GetTimeDiff(DateTime d1, DateTime d2) => (d2 - d1).TotalMilliseconds;

    public static bool isprint(byte by) => by is >= 32 and <= 126;

    public static HashSet<string> StrList2HashSet(IEnumerable<string> list, int trimLen) =>
        [.. list.Select(text => text[trimLen..])];

    public static void HashSet2List(HashSet<string> set, ref List<string> list) =>
        list.AddRange(set);

    /// <summary>Logs bytes in lines of 16, in hexadecimal and as characters.</summary>
    public static void dumpHex(byte[] bytes, int len, string pszTag)
    {
        var text = new StringBuilder($"dumpHex begin,len={len},tag={pszTag}");
        for (var line = 0; line * 16 < len; line++)
        {
            var part = bytes.AsSpan(line * 16, Math.Min(16, len - line * 16));
            var hex = new StringBuilder();
            var characters = new StringBuilder();
            foreach (var value in part)
            {
                hex.Append(CultureInfo.InvariantCulture, $" {value:X2}");
                characters.Append(' ').Append(isprint(value) ? (char)value : '.');
            }
            text.Append($"\n dumpHex[{line}] {hex},szLine2:{characters} ");
        }
        DebugHelp.LogApp(
            " {0} \n ------------------------------dumpHex ----<<<<<<end",
            text.ToString()
        );
    }

    public static IPAddress[]? GetIpAddressList()
    {
        var host = Dns.GetHostName();
        try
        {
            return Dns.GetHostEntry(host).AddressList;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "GetHostEntry exception.host:{0}.", host);
            return null;
        }
    }

    /// <summary>Copies what both objects hold publicly under the same name and type; answers how much that was.</summary>
    public static int Copy(
        object? destination,
        object? source,
        Type? type = null,
        ICollection<string>? excludeName = null
    )
    {
        if (destination == null || source == null)
            return 0;
        type ??= source.GetType();
        var target = destination.GetType();
        var copied = 0;
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (
                excludeName?.Contains(field.Name) != true
                && target.GetField(field.Name) is { } same
                && same.FieldType == field.FieldType
            )
                Try(() => same.SetValue(destination, field.GetValue(source)));
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
            if (
                excludeName?.Contains(property.Name) != true
                && property.CanRead
                && property.GetIndexParameters().Length == 0
                && target.GetProperty(property.Name) is { CanWrite: true } same
                && same.PropertyType == property.PropertyType
            )
                Try(() => same.SetValue(destination, property.GetValue(source)));
        return copied;

        void Try(Action copy)
        {
            try
            {
                copy();
                copied++;
            }
            catch (Exception failure)
                when (failure
                        is TargetInvocationException
                            or FieldAccessException
                            or ArgumentException
                )
            {
                DebugHelp.LogDebug("One member isn't copied:{0}", failure.Message);
            }
        }
    }

    private static string FinishedFile(string tag, string folder) => $"{folder}/{tag}_finished.txt";
}
