using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Core.Files;

/// <summary>How a <see cref="TwinFile"/> was found.</summary>
public enum TwinState
{
    /// <summary>There was none.</summary>
    Missing,
    Whole,

    /// <summary>It was damaged, and its copy has taken its place.</summary>
    Mended,

    /// <summary>Neither can be read.</summary>
    Lost,
}

/// <summary>
/// A JSON object whose loss would cost the player something. A copy lies beside it, and both end with a sum over what
/// stands before, so that one damaged file costs nothing. To change one by hand, take out its last member, "saved".
/// </summary>
public static class TwinFile
{
    private const string Seal = "saved";

    /// <summary>The sum with its quotes, and what closes the file.</summary>
    private const int SumLength = 12;

    /// <summary>Tests live through months in which no power fails, and save at each step.</summary>
    internal static bool WaitsForDisk { get; set; } = true;

    /// <summary>Returns when all of it is on the disk; until then the old file stays.</summary>
    /// <param name="time">Comes back with it, see <see cref="Read"/>.</param>
    /// <param name="mode">Who may use the files, where the system asks.</param>
    public static void Write(string path, JsonData content, long time, UnixFileMode? mode = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var bytes = Close(content.ToJson(), time);
        Write(path + ".new", bytes, mode, isFlushed: WaitsForDisk);
        Disk.Replace(path + ".new", path);
        // A file's new name reaches the disk with the next flush of the file.
        if (WaitsForDisk)
            using (var named = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite))
                RandomAccess.FlushToDisk(named);
        Copy(path, bytes, mode);
    }

    /// <summary>The content, the time that was saved with it (0 for none), and how the file was found.</summary>
    public static (JsonData Content, long Time, TwinState State) Read(
        string path,
        UnixFileMode? mode = null
    )
    {
        var (own, copy) = (ReadBytes(path), ReadBytes(path + ".copy"));
        if (Open(own) is { IsWhole: true } whole)
        {
            if (copy == null || !own.AsSpan().SequenceEqual(copy))
                Copy(path, own!, mode);
            return (whole.Content, whole.Time, TwinState.Whole);
        }
        if (own == null && copy == null)
            return (new JsonData(), 0, TwinState.Missing);
        if (own != null)
            PutAside(path);
        var (second, first) = (Open(copy), Open(own));
        // With both damaged, what still reads as an object is better than nothing.
        if ((second is { IsWhole: true } ? second : first ?? second) is not { } left)
        {
            File.Delete(path);
            File.Delete(path + ".copy");
            return (new JsonData(), 0, TwinState.Lost);
        }
        Log.Warning($"{path} was damaged; its copy takes its place");
        Write(path, left.Content, left.Time, mode);
        return (left.Content, left.Time, TwinState.Mended);
    }

    /// <summary>Keeps a file that can't be used under a name of its own, as somebody may still read something in it.</summary>
    public static void PutAside(string path)
    {
        var number = 1;
        while (File.Exists($"{path}.damaged{number}"))
            number++;
        Log.Warning($"{path} is damaged; what it held is kept as .damaged{number}");
        File.Copy(path, $"{path}.damaged{number}");
    }

    /// <summary>Deletes it with its copy and all that was put aside or kept under its name. The file itself goes last.</summary>
    public static void Delete(string path)
    {
        foreach (
            var beside in Directory.GetFiles(
                Path.GetDirectoryName(path)!,
                $"{Path.GetFileName(path)}.*"
            )
        )
            File.Delete(beside);
        File.Delete(path);
    }

    private static void Copy(string path, byte[] bytes, UnixFileMode? mode)
    {
        try
        {
            Write(path + ".copy", bytes, mode, isFlushed: false);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} has no copy: {failure.Message}");
        }
    }

    private static void Write(string path, byte[] bytes, UnixFileMode? mode, bool isFlushed)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (mode != null && !OperatingSystem.IsWindows())
            options.UnixCreateMode = mode;
        // One that is there would keep its own mode.
        if (mode != null)
            File.Delete(path);
        using var stream = new FileStream(path, options);
        stream.Write(bytes);
        stream.Flush(isFlushed);
    }

    private static byte[]? ReadBytes(string path) =>
        File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>Adds the last member: the time, and a sum over all that stands before the sum.</summary>
    private static byte[] Close(string json, long time)
    {
        var comma = json.Length > 2 ? "," : "";
        var text = string.Create(
            CultureInfo.InvariantCulture,
            $"{json.AsSpan(0, json.Length - 1)}{comma}\"{Seal}\":[{time},"
        );
        var bytes = Encoding.UTF8.GetBytes(text);
        return [.. bytes, .. Encoding.UTF8.GetBytes($"\"{SumOf(bytes)}\"]}}")];
    }

    /// <summary>Null for what is no JSON object. One without a seal was made by hand, or before there were any.</summary>
    private static Opened? Open(byte[]? bytes)
    {
        if (
            bytes == null
            || !JsonData.TryParse(
                Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'),
                out var content
            )
            || !content.IsObject
        )
            return null;
        // Its name may be damaged too, so it is known by its place and form.
        var (name, seal) = content.Members.LastOrDefault();
        if (seal is not { IsArray: true, Count: 2 } || seal[1]!.ToString().Length != SumLength - 4)
            return new Opened(content, 0, true);
        content.Remove(name);
        var isWhole =
            bytes.Length > SumLength
            && seal[1]!.ToString() == SumOf(bytes.AsSpan(0, bytes.Length - SumLength));
        return new Opened(content, isWhole ? seal[0]!.ToInt64() : 0, isWhole);
    }

    private static string SumOf(ReadOnlySpan<byte> bytes) =>
        Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 4));

    private sealed record Opened(JsonData Content, long Time, bool IsWhole);
}
