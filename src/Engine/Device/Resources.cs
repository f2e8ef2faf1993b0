namespace Saltmere.Engine;

/// <summary>The texts that are packed with the program, found by name without ending.</summary>
public static class Resources
{
    /// <summary>Looks a text up; the usual one reads the folder <c>resources</c> of the program's content.</summary>
    public static Func<string, string?> FindText { get; set; } = ReadFile;

    /// <summary>The text of a name; null when there is none.</summary>
    public static string? LoadText(string name) => FindText(name);

    private static string? ReadFile(string name)
    {
        var folder = Path.Combine(Device.DataPath, "resources");
        if (!Directory.Exists(folder))
            return null;
        var file = Directory.EnumerateFiles(folder, name + ".*").FirstOrDefault();
        return file == null ? null : File.ReadAllText(file);
    }
}
