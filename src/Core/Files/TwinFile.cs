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

    /// <summary>It was damaged or gone, and nothing of it is lost.</summary>
    Mended,

    /// <summary>It can't be read, but an earlier state can.</summary>
    Returned,

    /// <summary>Neither it nor its copy can be read.</summary>
    Lost,
}

/// <summary>When a file was saved.</summary>
/// <param name="Time">By the writer's clock, which may have been set back since; 0 for never.</param>
/// <param name="Number">Grows with each save; 0 where nobody counts.</param>
public readonly record struct SaveMark(long Time, long Number = 0)
{
    public bool IsAfter(SaveMark other) => (Number, Time).CompareTo((other.Number, other.Time)) > 0;
}

/// <summary>
/// A JSON object whose loss would cost the player something. A copy lies beside it, and both end with a sum over what
/// stands before, so that one damaged file costs nothing. To change one by hand, take out its last member, "saved".
/// </summary>
public static class TwinFile
{
    private const string Seal = "saved";
    private const string CopyEnding = ".copy";

    /// <summary>The sum with its quotes, and what closes the file.</summary>
    private const int SumLength = 12;

    /// <summary>Bytes in which both copies agree again behind a difference.</summary>
    private const int Agreement = 4;

    /// <summary>Each doubles the ways to put two damaged copies together.</summary>
    private const int MostDifferences = 10;

    /// <summary>Tests live through months in which no power fails, and save at each step.</summary>
    internal static bool WaitsForDisk { get; set; } = true;

    /// <summary>Whether there is one, or at least its copy.</summary>
    public static bool Exists(string path) => File.Exists(path) || File.Exists(path + CopyEnding);

    /// <summary>Returns when all of it is on the disk; until then the old file stays.</summary>
    /// <param name="mark">Comes back with it, see <see cref="Read"/>.</param>
    /// <param name="mode">Who may use the files, where the system asks.</param>
    public static void Write(
        string path,
        JsonData content,
        SaveMark mark = default,
        UnixFileMode? mode = null
    ) => Draft(path, content, mark, mode).Use();

    /// <summary>Takes all the room that the new file needs. The old one stays until the draft is used.</summary>
    public static TwinDraft Draft(
        string path,
        JsonData content,
        SaveMark mark,
        UnixFileMode? mode = null
    )
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var draft = new TwinDraft(path, Close(content.ToJson(), mark), mode);
        try
        {
            Write(draft.Written, draft.Bytes, mode, isFlushed: WaitsForDisk);
        }
        catch
        {
            draft.Drop();
            throw;
        }
        return draft;
    }

    /// <summary>When it was saved, without touching it.</summary>
    public static SaveMark MarkOf(string path) =>
        (Open(ReadBytes(path)) ?? Open(ReadBytes(path + CopyEnding)))?.Mark ?? default;

    /// <summary>The content, when it was saved, and how the file was found: only what has its sum counts.</summary>
    public static (JsonData Content, SaveMark Mark, TwinState State) Read(
        string path,
        UnixFileMode? mode = null
    )
    {
        var (own, copy) = (ReadBytes(path), ReadBytes(path + CopyEnding));
        if (own == null && copy == null)
            return (new JsonData(), default, TwinState.Missing);
        if (Open(own) is { } whole)
        {
            if (copy == null || !own.AsSpan().SequenceEqual(copy))
                Copy(path, own!, mode);
            return (whole.Content, whole.Mark, TwinState.Whole);
        }
        var left = Open(copy) ?? Open(Join(own, copy));
        if (own != null)
            File.Move(path, FreePlace(path));
        if (left == null && copy != null)
            File.Move(path + CopyEnding, FreePlace(path));
        if (left == null)
            return (new JsonData(), default, TwinState.Lost);
        Log.Warning($"{path} was damaged; its copy takes its place");
        Restore(path, left.Content, left.Mark, mode);
        return (left.Content, left.Mark, TwinState.Mended);
    }

    /// <summary>Writes what was saved before. Where there is no room for it, the next save brings it.</summary>
    public static void Restore(
        string path,
        JsonData content,
        SaveMark mark,
        UnixFileMode? mode = null
    )
    {
        try
        {
            Write(path, content, mark, mode);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} isn't mended yet: {Log.Describe(failure)}");
        }
    }

    /// <summary>Keeps what a file holds that is about to change, as somebody may still want something of it.</summary>
    public static void PutAside(string path) => File.Copy(path, FreePlace(path));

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

    internal static void Copy(string path, byte[] bytes, UnixFileMode? mode)
    {
        try
        {
            Write(path + CopyEnding, bytes, mode, isFlushed: false);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} has no copy: {Log.Describe(failure)}");
        }
    }

    /// <summary>Where a file is kept that can't be used; somebody may still read something in it.</summary>
    private static string FreePlace(string path)
    {
        var number = 1;
        while (File.Exists($"{path}.damaged{number}"))
            number++;
        Log.Warning($"{path} can't be used; what it held is kept as .damaged{number}");
        return $"{path}.damaged{number}";
    }

    private static void Write(string path, byte[] bytes, UnixFileMode? mode, bool isFlushed) =>
        Disk.WhenFree(() => WriteNow(path, bytes, mode, isFlushed));

    private static void WriteNow(string path, byte[] bytes, UnixFileMode? mode, bool isFlushed)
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

    /// <summary>Null for none. What the disk can't give back any more counts as damaged.</summary>
    private static byte[]? ReadBytes(string path)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (IOException failure) when (Disk.IsBroken(failure))
        {
            Log.Warning($"{path} can't be read: {Log.Describe(failure)}");
            return [];
        }
    }

    /// <summary>Adds the last member: the mark, and a sum over all that stands before the sum.</summary>
    private static byte[] Close(string json, SaveMark mark)
    {
        var comma = json.Length > 2 ? "," : "";
        var text = string.Create(
            CultureInfo.InvariantCulture,
            $"{json.AsSpan(0, json.Length - 1)}{comma}\"{Seal}\":[{mark.Time},{mark.Number},"
        );
        var bytes = Encoding.UTF8.GetBytes(text);
        return [.. bytes, .. Encoding.UTF8.GetBytes($"\"{SumOf(bytes)}\"]}}")];
    }

    /// <summary>
    /// Null for what isn't the JSON object that was saved. One without a seal was made by hand, or before there were any;
    /// older seals have no number.
    /// </summary>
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
        // Its name may be damaged, so it is known by its place and form.
        var (name, seal) = content.Members.LastOrDefault();
        if (
            seal is not { IsArray: true, Count: 2 or 3 }
            || seal[seal.Count - 1]!.ToString().Length != SumLength - 4
        )
            return new Opened(content, default);
        if (!HasSum(bytes))
            return null;
        content.Remove(name);
        return new Opened(
            content,
            new SaveMark(seal[0]!.ToInt64(), seal.Count == 3 ? seal[1]!.ToInt64() : 0)
        );
    }

    /// <summary>
    /// Two copies are seldom damaged at the same place: of all ways to put them together, the one that has its sum is the
    /// file as it was.
    /// </summary>
    private static byte[]? Join(byte[]? own, byte[]? copy)
    {
        if (own == null || copy == null || own.Length != copy.Length)
            return null;
        var differences = FindDifferences(own, copy);
        if (differences.Count > MostDifferences)
            return null;
        for (var way = 1; way < 1 << differences.Count; way++)
        {
            byte[] joined = [.. own];
            for (var i = 0; i < differences.Count; i++)
                if ((way >> i & 1) == 1)
                    copy.AsSpan(differences[i]).CopyTo(joined.AsSpan(differences[i]));
            if (HasSum(joined))
                return joined;
        }
        return null;
    }

    private static List<Range> FindDifferences(byte[] own, byte[] copy)
    {
        var found = new List<Range>();
        for (var at = 0; ; )
        {
            at += own.AsSpan(at).CommonPrefixLength(copy.AsSpan(at));
            if (at == own.Length || found.Count > MostDifferences)
                return found;
            var begin = at;
            for (var same = 0; same < Agreement && at < own.Length; at++)
                same = own[at] == copy[at] ? same + 1 : 0;
            found.Add(begin..at);
        }
    }

    private static bool HasSum(byte[] bytes) =>
        bytes.Length > SumLength
        && bytes
            .AsSpan(bytes.Length - SumLength + 1, SumLength - 4)
            .SequenceEqual(
                Encoding.ASCII.GetBytes(SumOf(bytes.AsSpan(0, bytes.Length - SumLength)))
            );

    private static string SumOf(ReadOnlySpan<byte> bytes) =>
        Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 4));

    private sealed record Opened(JsonData Content, SaveMark Mark);
}

/// <summary>A <see cref="TwinFile"/> that is on the disk beside the old one.</summary>
public sealed class TwinDraft
{
    private readonly string path;
    private readonly UnixFileMode? mode;

    internal TwinDraft(string path, byte[] bytes, UnixFileMode? mode) =>
        (this.path, Bytes, this.mode) = (path, bytes, mode);

    internal string Written => path + ".new";

    internal byte[] Bytes { get; }

    /// <summary>Whether the old one has gone.</summary>
    public bool IsUsed { get; private set; }

    /// <summary>Lets it take the old one's place.</summary>
    public void Use()
    {
        Disk.Replace(Written, path);
        IsUsed = true;
        // A file's new name reaches the disk with the next flush of the file.
        if (TwinFile.WaitsForDisk)
            using (var named = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite))
                RandomAccess.FlushToDisk(named);
        TwinFile.Copy(path, Bytes, mode);
    }

    /// <summary>Gives its room back.</summary>
    public void Drop()
    {
        if (File.Exists(Written))
            File.Delete(Written);
    }
}
