using Saltmere.ContentBuilder.Building;
using Saltmere.Core.Files;

namespace Saltmere.ContentBuilder.Data;

/// <summary>
/// Enciphers the data files: settings, texts, scripts and message schemas as they lie below "data", and the tables.
/// </summary>
public sealed class DataFileStep : IStep
{
    public const string Folder = "streaming/gamedata_encrypt/";
    public const string Source = "data";

    public IEnumerable<Job> Plan(Build build)
    {
        var key = ResourceStep.ReadDataKey(build);
        var plain = Path.Combine(build.Output, TableStep.Plain, "data_other");
        IEnumerable<string> made = Directory.Exists(plain)
            ? Directory.EnumerateFiles(plain, "*", SearchOption.AllDirectories)
            : [];
        return build
            .Files(Source)
            .Select(file => (file, Path.Combine(build.Source, Source)))
            .Concat(made.Select(file => (file, Path.Combine(build.Output, TableStep.Plain))))
            .Select(each => Encipher(each.file, each.Item2, key));
    }

    /// <summary>The name by which the game asks for a file below a folder.</summary>
    public static string NameOf(string file, string folder) =>
        Path.GetRelativePath(folder, file).Replace('\\', '/').ToLowerInvariant();

    private static Job Encipher(string file, string folder, string key) =>
        new(
            Folder + NameOf(file, folder),
            [file],
            making => making.Write(new GameDataEncryptor(key).Encrypt(File.ReadAllBytes(file)))
        )
        {
            Key = key,
        };
}
