using System.Globalization;
using System.Net;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Storage;

/// <summary>Keeps the logs and replays that the game sends, for as many days as it asks, and gives them back.</summary>
internal sealed class FileStorage(string folder)
{
    private const string Permanent = "permanent";
    private const int WrongFile = 1;
    private const long MostKept = 1L << 30;
    private const int LongestAddress = 300;

    private static readonly string Address = $"http://127.0.0.1:{PracticeServers.WebPort}/storage/";

    /// <summary>What addresses of the service begin with.</summary>
    public static readonly string[] Pages = ["push.php", "protracted", "storage"];

    /// <summary>Whoever looks for old files must not meet one that is just coming in.</summary>
    private readonly Lock turn = new();

    /// <summary>Whether an address leads to a file here, as those that the service gives out.</summary>
    public static bool IsAddress(string text) =>
        text.Length <= LongestAddress
        && text.StartsWith(Address, StringComparison.Ordinal)
        && text[Address.Length..].Split('/') is [not ("" or ".."), not ("" or "..")];

    public void Answer(Exchange context)
    {
        if (context.Method == "POST")
            Take(context);
        else
            Give(context);
    }

    private void Take(Exchange context)
    {
        var form = FormData.Read(context);
        var days = form.Text("day");
        var section =
            int.TryParse(days, NumberStyles.None, CultureInfo.InvariantCulture, out var count)
            && count > 0
                ? $"data_{count}days"
                : Permanent;
        var reply = new JsonData { ["errcode"] = WrongFile, ["errmsg"] = "There is no file" };
        if (
            form.Files.GetValueOrDefault("video") is { Name: { Length: > 0 } name } file
            && SafePath.Place(folder, $"{section}/{Path.GetFileName(name)}") is { } path
        )
        {
            lock (turn)
            {
                DeleteOld();
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                FileUtilEx.Write(path, file.Bytes);
            }
            reply = new JsonData
            {
                ["errcode"] = 0,
                ["errmsg"] = "",
                ["data"] = $"{Address}{section}/{Uri.EscapeDataString(Path.GetFileName(path))}",
            };
        }
        context.WriteJson(reply);
    }

    private void Give(Exchange context)
    {
        var wanted = Uri.UnescapeDataString(context.Address.AbsolutePath)["/".Length..];
        context.WriteFile(
            wanted.StartsWith("storage/", StringComparison.Ordinal)
                ? SafePath.Place(folder, wanted["storage/".Length..])
                : null
        );
    }

    /// <summary>What has lain here as long as it was to, and the oldest when the folder is full.</summary>
    private void DeleteOld()
    {
        if (!Directory.Exists(folder))
            return;
        var size = 0L;
        foreach (
            var file in new DirectoryInfo(folder)
                .GetFiles("*", SearchOption.AllDirectories)
                .OrderByDescending(file => file.LastWriteTimeUtc)
        )
            if ((size += file.Length) > MostKept)
                file.Delete();
        foreach (var section in Directory.GetDirectories(folder, "data_*days"))
        {
            var days = int.Parse(
                Path.GetFileName(section)["data_".Length..^"days".Length],
                CultureInfo.InvariantCulture
            );
            foreach (var file in Directory.GetFiles(section))
                if ((DateTime.UtcNow - File.GetLastWriteTimeUtc(file)).TotalDays > days)
                    File.Delete(file);
        }
    }
}
