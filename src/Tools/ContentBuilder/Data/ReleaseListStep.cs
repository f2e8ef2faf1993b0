/*
 * Plans one job that has unplanned files deleted from the shipped folder and then exports the
 * digests of that folder. Its key is made from the path, length and time of each planned output
 * while planning, so the jobs for these must have run before Plan is enumerated.
 */
using System.Globalization;
using Saltmere.ContentBuilder.Building;
using Saltmere.Core.Files;

namespace Saltmere.ContentBuilder.Data;

/// <summary>Last of all: lists every shipped file with its digest, by which the game finds out what is new.</summary>
public sealed class ReleaseListStep : IStep
{
    public const string Shipped = "streaming/";

    private const string List = Shipped + "md5.txt";

    public IEnumerable<Job> Plan(Build build)
    {
        // An output that is missing counts with length 0, since FileInfo.Length would throw for
        // it.
        var state = build
            .Records.Planned.Where(output =>
                output != List && output.StartsWith(Shipped, StringComparison.Ordinal)
            )
            .Order(StringComparer.Ordinal)
            .Select(output => new FileInfo(Path.Combine(build.Output, output)))
            .Select(file =>
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{file.FullName} {(file.Exists ? file.Length : 0)} {file.LastWriteTimeUtc.Ticks}\n"
                )
            );
        yield return new Job(
            List,
            [],
            _ =>
            {
                // Comes before the export, so that leftovers don't get into the list.
                build.DeleteUnplanned(Shipped);
                Md5Util.ExportMD5(Path.Combine(build.Output, Shipped), (_, _) => { });
            }
        )
        {
            Key = string.Concat(state),
        };
    }
}
