using Saltmere.Core.Files;
using Saltmere.Core.Util;
using SharpCompress.Writers.SevenZip;

namespace Saltmere.ContentBuilder.Releases;

/// <summary>Lays a finished build out for the download server.</summary>
/// <param name="output">The builder's output folder.</param>
/// <param name="server">The folder that the server offers.</param>
public sealed class Release(string output, string server)
{
    /// <summary>The desktop game takes the same files as the phones.</summary>
    private const string Device = "android";

    private readonly string shipped = Path.Combine(output, "streaming");
    private readonly string root = Path.Combine(
        server,
        ReadText(output, "client_version_type"),
        Device
    );

    /// <summary>
    /// Offers the build to the games of its client version. Each release has a folder of its own; the version
    /// file, which names it, changes last.
    /// </summary>
    public void Publish()
    {
        var client = ReadText(output, "client_version");
        var version = File.ReadAllText(Path.Combine(shipped, "md5_version.txt"));
        var folder = "_" + string.Concat(version.Where(char.IsAsciiDigit));
        CUtil.CopyFolder(shipped, Path.Combine(root, client + folder));
        Directory.CreateDirectory(Path.Combine(root, client));
        FileUtilEx.WriteAllText(
            Path.Combine(root, client, "md5_version.txt"),
            $"{version},{folder}"
        );
    }

    /// <summary>Offers some of the shipped files as one package that games fetch later.</summary>
    /// <param name="name">What "data_other/versions/version_tail_package.txt" is to hold.</param>
    /// <param name="paths">How the files' names begin, such as "data/ships/".</param>
    public void PublishTail(string name, IReadOnlyCollection<string> paths)
    {
        var folder = Path.Combine(root, "tail_package", name);
        var files = Path.Combine(folder, "files");
        Directory.CreateDirectory(files);
        foreach (var file in Directory.EnumerateFiles(shipped, "*", SearchOption.AllDirectories))
        {
            var path = Path.GetRelativePath(shipped, file).Replace('\\', '/');
            if (!paths.Any(begin => path.StartsWith(begin, StringComparison.Ordinal)))
                continue;
            var copy = Path.Combine(files, path);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, true);
        }
        Md5Util.ExportMD5(files, (_, _) => { });
        Pack(files, Path.Combine(folder, Device + ".lzma"));
        Directory.Delete(files, true);
        Md5Util.ExportMD5(folder, (_, _) => { });
    }

    private static void Pack(string folder, string archive)
    {
        using var writer = SevenZipWriter.OpenWriter(archive, new SevenZipWriterOptions());
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            using var content = File.OpenRead(file);
            writer.Write(Path.GetRelativePath(folder, file).Replace('\\', '/'), content, null);
        }
    }

    private static string ReadText(string output, string name) =>
        File.ReadAllText(Path.Combine(output, "resources", name + ".txt")).Trim();
}
