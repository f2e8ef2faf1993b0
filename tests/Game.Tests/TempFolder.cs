/*
 * Gives a test a fresh directory under the system's temporary path, resolves names against it
 * through the indexer that writing, reading and listing share, and deletes it with its content on
 * disposal.
 */
namespace Saltmere.Game.Tests;

/// <summary>A folder of its own for a test, with short ways to write and read in it.</summary>
public sealed class TempFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("Game").FullName;

    /// <summary>
    /// An empty name gives the folder itself, which Files uses by default. A rooted name would
    /// replace the folder, as Path.Combine then drops its first part.
    /// </summary>
    public string this[string name] => System.IO.Path.Combine(Path, name);

    public string Write(string name, string text) =>
        Write(name, System.Text.Encoding.UTF8.GetBytes(text));

    public string Write(string name, byte[] bytes)
    {
        // WriteAllBytes does not create directories, so writing "a/b.txt" must make "a" first.
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(this[name])!);
        File.WriteAllBytes(this[name], bytes);
        return this[name];
    }

    public string Read(string name) => File.ReadAllText(this[name]);

    /// <summary>All files below a folder, sorted.</summary>
    public string[] Files(string folder = "") =>
        Directory.Exists(this[folder])
            ?
            [
                .. Directory
                    .GetFiles(this[folder], "*", SearchOption.AllDirectories)
                    .Select(file => System.IO.Path.GetRelativePath(this[folder], file))
                    .Order(StringComparer.Ordinal),
            ]
            : [];

    public static void CopyAll(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            // Keeps the place below the source: from/a/b.txt becomes to/a/b.txt. Only files are
            // walked, so empty folders are not copied.
            var copy = System.IO.Path.Combine(to, System.IO.Path.GetRelativePath(from, file));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    public void Dispose() => Directory.Delete(Path, true);
}
