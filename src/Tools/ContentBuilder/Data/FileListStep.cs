/*
 * Writes the names of the planned data files, one to a line in ordinal order and without
 * "streaming/" in front. It sees only what is planned when Plan is enumerated, so the steps that
 * add data files must come before it.
 */
using System.Text;
using Saltmere.ContentBuilder.Building;

namespace Saltmere.ContentBuilder.Data;

/// <summary>Lists the data files, so that the game can find those of a folder.</summary>
public sealed class FileListStep : IStep
{
    private const string List = DataFileStep.Folder + "gamedata_file_list.txt";

    public IEnumerable<Job> Plan(Build build)
    {
        var names = build
            .Records.Planned.Where(output =>
                output != List && output.StartsWith(DataFileStep.Folder, StringComparison.Ordinal)
            )
            .Select(output => output["streaming/".Length..] + "\n")
            .Order(StringComparer.Ordinal);
        var text = string.Concat(names);
        yield return new Job(List, [], making => making.Write(Encoding.UTF8.GetBytes(text)))
        {
            // Stands in for inputs: a name that comes or goes changes the text.
            Key = text,
        };
    }
}
