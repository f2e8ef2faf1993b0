using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Tables;

namespace Saltmere.ContentBuilder.Data;

/// <summary>Turns the tables into plain data files, which <see cref="DataFileStep"/> enciphers.</summary>
public sealed class TableStep : IStep
{
    /// <summary>Holds plain data files that are made and not written by people; it isn't shipped.</summary>
    public const string Plain = "plain/";

    /// <summary>Stands for all tables: it is written anew whenever they are.</summary>
    public const string Output = Plain + "tables.txt";

    private const string Folder = "tables";

    public IEnumerable<Job> Plan(Build build)
    {
        var tables = build.Files(Folder);
        if (tables.Count == 0)
            yield break;
        yield return new Job(
            Output,
            tables,
            making =>
            {
                TableBuilder.Build(
                    Path.Combine(build.Source, Folder),
                    Path.Combine(build.Output, Plain, "data_other"),
                    making.Complain,
                    making.Asks.Add
                );
                making.Write([]);
            }
        );
    }
}
