using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Building;

/// <summary>What a job tells the build while it runs.</summary>
public sealed class Making(Build build, Job job)
{
    [ThreadStatic]
    private static Making? current;

    private bool isChecking;

    static Making() => Log.Written += Listen;

    public Build Build => build;

    /// <summary>Inputs that turned up on the way, such as sub-templates.</summary>
    public HashSet<string> FoundInputs { get; } = [];

    /// <summary>The assets that the result needs from bundles.</summary>
    public List<Ask> Asks { get; } = [];

    public List<Complaint> Complaints { get; } = [];

    public void Complain(string where, string text) => Complaints.Add(new Complaint(where, text));

    /// <summary>Runs a check; what the engine logs meanwhile doesn't spoil the result.</summary>
    public void Check(Action check)
    {
        isChecking = true;
        check();
        isChecking = false;
    }

    /// <summary>Reads a file whose change makes the job run again.</summary>
    public string ReadText(string file)
    {
        FoundInputs.Add(file);
        return File.ReadAllText(file);
    }

    public void Write(byte[] bytes)
    {
        var file = Path.Combine(build.Output, job.Output);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // A running game may be reading the old file.
        File.WriteAllBytes(file + ".new", bytes);
        Disk.Replace(file + ".new", file);
    }

    public void Write(BundleWriter bundle) => Write(bundle.ToBytes());

    internal void Run()
    {
        current = this;
        try
        {
            job.Make(this);
        }
        catch (Exception failure)
        {
            Complain(
                job.Inputs.Count > 0 ? build.Relative(job.Inputs[0]) : "",
                $"{job.Output} can't be made: {failure}"
            );
        }
        finally
        {
            current = null;
        }
    }

    /// <summary>What the engine logs while a job runs concerns that job's content.</summary>
    private static void Listen(LogLevel level, string text, string? details)
    {
        if (level != LogLevel.Info && current != null)
            current.Complaints.Add(Complaint.Parse(text) with { IsMisfit = current.isChecking });
    }
}
