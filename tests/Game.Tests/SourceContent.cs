/*
 * Gives tests the content folder of the repository through a FolderSource, with this class
 * answering for texts and pictures without an engine build.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Tests;

/// <summary>The repository's content as it is written; pictures are blank, but asking for one that isn't there fails.</summary>
public sealed class SourceContent : ITemplateSource
{
    public static string Folder { get; } = FindFolder();

    public static FolderSource Make() => new(Folder, new SourceContent());

    public (string Text, string File)? FindTemplate(string name) => null;

    public IReadOnlyDictionary<string, string>? FindStyle(string name) => null;

    public string FindText(string idName) => idName;

    /// <summary>
    /// A sprite needs its .svg under icons, or the answer is null; so is it for other kinds of
    /// asset.
    /// </summary>
    public Asset? FindAsset(Type kind, string path) =>
        kind == typeof(Sprite) && File.Exists(Path.Combine(Folder, "icons", path + ".svg"))
            ? new Sprite(path, Texture.White, 0, 0, 32, 32)
            : null;

    /// <summary>
    /// Climbs from the test binaries to the folder that holds Saltmere.slnx. At the root of the
    /// disk it gives up and throws.
    /// </summary>
    private static string FindFolder()
    {
        var at = new DirectoryInfo(AppContext.BaseDirectory);
        while (at != null && !File.Exists(Path.Combine(at.FullName, "Saltmere.slnx")))
            at = at.Parent;
        return Path.Combine(
            at?.FullName ?? throw new DirectoryNotFoundException("No repository around the tests"),
            "content"
        );
    }
}
