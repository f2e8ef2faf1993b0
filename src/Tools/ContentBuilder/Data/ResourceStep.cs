using Saltmere.ContentBuilder.Building;
using Saltmere.Core.Files;

namespace Saltmere.ContentBuilder.Data;

/// <summary>Hands out the texts that are built into the program, as they stand.</summary>
public sealed class ResourceStep : IStep
{
    public const string Folder = "resources/";

    /// <summary>The key that the data files are enciphered with; the game finds it in the same text.</summary>
    public static string ReadDataKey(Build build) =>
        File.ReadAllText(Path.Combine(build.Source, Folder, GameDataEncryptor.KeyResource + ".txt"))
            .Trim();

    public IEnumerable<Job> Plan(Build build) =>
        build
            .Files(Folder)
            .Select(file => new Job(
                Folder + Path.GetFileName(file),
                [file],
                making => making.Write(File.ReadAllBytes(file))
            ));
}
