/*
 * Mirrors the installation as symbolic links in a temporary folder, leaves out one of them and
 * points the global Device.StreamingPath at the mirror until Dispose puts the old path back.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Road;

/// <summary>Has the game run from a copy of its installation that lacks a file.</summary>
public sealed class MissingFile : IDisposable
{
    private readonly TempFolder folder = new();
    /// <summary>
    /// Taken by the initialiser, before the constructor redirects the path; BringBack and Dispose
    /// both need the old value.
    /// </summary>
    private readonly string whole = Device.StreamingPath;
    private readonly string name;

    /// <param name="name">Such as "data/scene_main".</param>
    public MissingFile(string name)
    {
        this.name = name;
        foreach (var file in Directory.EnumerateFiles(whole, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder.Path, Path.GetRelativePath(whole, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Links spare copying the contents, while directories are made for real.
            File.CreateSymbolicLink(copy, file);
        }
        // Removes only the link, so the installation itself keeps its file.
        File.Delete(Path.Combine(folder.Path, name));
        Device.StreamingPath = folder.Path;
    }

    /// <summary>
    /// Links the file in again at the same relative name. A second call would fail, since the link
    /// then exists.
    /// </summary>
    public void BringBack() =>
        File.CreateSymbolicLink(Path.Combine(folder.Path, name), Path.Combine(whole, name));

    public void Dispose()
    {
        // The path is restored first, so that it does not point at a deleted folder.
        Device.StreamingPath = whole;
        folder.Dispose();
    }
}
