using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Data;
using Saltmere.Core.Files;

namespace Saltmere.ContentBuilder.Releases;

/// <summary>Puts the data files into one pack as well, with a list by which a game takes over what is newer.</summary>
public sealed class PackStep : IStep
{
    private const string Pack = ReleaseListStep.Shipped + "gamedata_pak/gamedata_encrypt.pak";

    public IEnumerable<Job> Plan(Build build)
    {
        var files = build
            .Records.Planned.Where(output =>
                output.StartsWith(DataFileStep.Folder, StringComparison.Ordinal)
            )
            .Select(output => Path.Combine(build.Output, output))
            .Order(StringComparer.Ordinal)
            .ToList();
        var made = new Lazy<(byte[] Pack, byte[] Version)>(() => Make(build, files));
        yield return new Job(Pack, files, making => making.Write(made.Value.Pack));
        yield return new Job(
            Pack + "_version.txt",
            files,
            making => making.Write(made.Value.Version)
        );
    }

    private static (byte[] Pack, byte[] Version) Make(Build build, List<string> files)
    {
        var work = Directory.CreateTempSubdirectory("Pack").FullName;
        try
        {
            var shipped = Path.Combine(build.Output, ReleaseListStep.Shipped);
            foreach (var file in files)
            {
                var copy = Path.Combine(work, "files", Path.GetRelativePath(shipped, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            var folder = Path.Combine(work, "files");
            Md5Util.ExportMD5(folder, (_, _) => { });
            var pack = Path.Combine(work, "pack");
            new DataFilePack { bDebugDataFileDetailCreatePack = false }.DoPackCreate(folder, pack);
            return (File.ReadAllBytes(pack), File.ReadAllBytes(pack + "_version.txt"));
        }
        finally
        {
            Directory.Delete(work, true);
        }
    }
}
