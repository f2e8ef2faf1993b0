using System.Collections.Concurrent;
using System.Reflection;

namespace Saltmere.ContentBuilder.Building;

/// <summary>Turns the content folder into what the game reads. What hasn't changed since the last time stays.</summary>
public sealed class Build
{
    private readonly ConcurrentQueue<Complaint> complaints = new();

    public Build(string source, string output)
    {
        Source = Path.GetFullPath(source);
        Output = Path.GetFullPath(output);
        Directory.CreateDirectory(Output);
        Records = new Records(
            Path.Combine(Output, "build.records"),
            typeof(Build).Assembly.GetCustomAttribute<AssemblyMetadataAttribute>()!.Value!
        );
    }

    /// <summary>The folder with the texts.</summary>
    public string Source { get; }

    public string Output { get; }

    public Records Records { get; }

    /// <summary>How many files were made this time.</summary>
    public int Made { get; private set; }

    /// <summary>Each once, in the order of their places.</summary>
    public IReadOnlyList<Complaint> Complaints =>
        [
            .. complaints
                .OrderBy(complaint => complaint.Where, StringComparer.Ordinal)
                .ThenBy(complaint => complaint.IsMisfit)
                .DistinctBy(complaint => (complaint.Where, complaint.Text)),
        ];

    public void Run(IEnumerable<IStep> steps)
    {
        Records.Load();
        foreach (var step in steps)
        {
            var due = step.Plan(this)
                .Where(job => !Records.IsFresh(job, Path.Combine(Output, job.Output)))
                .ToList();
            Parallel.ForEach(due, Make);
            Made += due.Count;
        }
        foreach (var stale in Records.TakeStale())
            Delete(Path.Combine(Output, stale));
        Records.Save();
    }

    /// <summary>All files below a folder of the content with one of these endings, in fixed order.</summary>
    public IReadOnlyList<string> Files(string folder, params ReadOnlySpan<string> endings)
    {
        var path = Path.Combine(Source, folder);
        if (!Directory.Exists(path))
            return [];
        var found = new List<string>();
        foreach (var file in Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories))
            if (endings.Length == 0 || endings.Contains(Path.GetExtension(file)))
                found.Add(file);
        found.Sort(StringComparer.Ordinal);
        return found;
    }

    /// <summary>Clears a folder of the output of everything that this build doesn't make.</summary>
    public void DeleteUnplanned(string folder)
    {
        var wanted = Records
            .Planned.Select(output => Path.GetFullPath(Path.Combine(Output, output)))
            .ToHashSet();
        foreach (
            var file in Directory.EnumerateFiles(
                Path.Combine(Output, folder),
                "*",
                SearchOption.AllDirectories
            )
        )
            if (!wanted.Contains(file))
                File.Delete(file);
    }

    /// <summary>A file's name for complaints.</summary>
    public string Relative(string file) => Path.GetRelativePath(Source, file);

    private void Delete(string file)
    {
        if (!File.Exists(file))
            return;
        File.Delete(file);
        for (
            var folder = Path.GetDirectoryName(file)!;
            folder.Length > Output.Length && !Directory.EnumerateFileSystemEntries(folder).Any();
            folder = Path.GetDirectoryName(folder)!
        )
            Directory.Delete(folder);
    }

    private void Make(Job job)
    {
        var making = new Making(this, job);
        making.Run();
        Records.Note(job, making);
        foreach (var complaint in making.Complaints)
            complaints.Enqueue(complaint);
    }
}
