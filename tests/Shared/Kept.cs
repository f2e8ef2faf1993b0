using System.Reflection;

namespace Saltmere.Tests;

/// <summary>
/// Holds what a test sees against what it saw before, which lies as text in a folder "Kept" beside the tests. Whoever means a
/// change has it written anew with KEEP=1, and reads in the difference what players will meet.
/// </summary>
internal static class Kept
{
    /// <summary>Beyond so many lines nobody reads on.</summary>
    private const int MostTold = 30;

    private static readonly string Folder = FindFolder();

    /// <summary>Who tries another day, place or luck sees other things.</summary>
    private static readonly bool IsElsewhere =
        Environment.GetEnvironmentVariable("NOW") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("DICE") is { Length: > 0 }
        || TimeZoneInfo.Local.Id != "Asia/Tokyo";

    private static bool IsWriting => Environment.GetEnvironmentVariable("KEEP") == "1";

    /// <param name="name">Of the file, such as "Windows/uishop".</param>
    public static void Compare(string name, IEnumerable<string> seen)
    {
        if (IsElsewhere)
            return;
        var file = Path.Combine(Folder, name + ".txt");
        var now = seen.SelectMany(line => line.Split('\n')).ToArray();
        var before = File.Exists(file) ? File.ReadAllLines(file) : [];
        if (now.SequenceEqual(before))
            return;
        if (IsWriting)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, string.Join('\n', now) + "\n");
            return;
        }
        var changes = Differ(before, now).ToList();
        Assert.Fail(
            $"{name} isn't as it was. If that is meant, run this test with KEEP=1.\n"
                + string.Join('\n', changes.Take(MostTold))
                + (changes.Count > MostTold ? $"\n… {changes.Count - MostTold} more" : "")
        );
    }

    /// <summary>The lines that went, with a minus, and those that came, with a plus.</summary>
    internal static IEnumerable<string> Differ(string[] before, string[] now)
    {
        // The longest common lines from each pair of places to the end.
        var common = new int[before.Length + 1, now.Length + 1];
        for (var i = before.Length - 1; i >= 0; i--)
        for (var j = now.Length - 1; j >= 0; j--)
            common[i, j] =
                before[i] == now[j]
                    ? common[i + 1, j + 1] + 1
                    : Math.Max(common[i + 1, j], common[i, j + 1]);
        for (int i = 0, j = 0; i < before.Length || j < now.Length; )
            if (i < before.Length && j < now.Length && before[i] == now[j])
                (i, j) = (i + 1, j + 1);
            else if (j == now.Length || i < before.Length && common[i + 1, j] >= common[i, j + 1])
                yield return $"- {before[i++]}";
            else
                yield return $"+ {now[j++]}";
    }

    private static string FindFolder()
    {
        var at = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(at, "Saltmere.slnx")))
            at = Path.GetDirectoryName(at) ?? throw new InvalidOperationException("No sources");
        var project = Assembly.GetExecutingAssembly().GetName().Name!["Saltmere.".Length..];
        return Path.Combine(at, "tests", project, "Kept");
    }
}
