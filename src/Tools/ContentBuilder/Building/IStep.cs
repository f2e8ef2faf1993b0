namespace Saltmere.ContentBuilder.Building;

/// <summary>One kind of content: says which files are to be made, and from what.</summary>
public interface IStep
{
    IEnumerable<Job> Plan(Build build);
}

/// <summary>
/// One file to be made. It is made anew when one of its inputs has changed, when inputs come or go, and when the
/// key, which stands for everything else that it follows from, is another one.
/// </summary>
public sealed record Job(string Output, IReadOnlyList<string> Inputs, Action<Making> Make)
{
    public string Key { get; init; } = "";

    /// <summary>False for a job that only looks something over.</summary>
    public bool MakesFile { get; init; } = true;
}
