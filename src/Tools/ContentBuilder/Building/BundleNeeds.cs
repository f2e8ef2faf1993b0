namespace Saltmere.ContentBuilder.Building;

/// <summary>What the content of each bundle asks for, gathered from all jobs that know something of it.</summary>
public static class BundleNeeds
{
    /// <summary>Jobs that look a bundle over are named so, with the bundle's name behind.</summary>
    public const string CheckPrefix = "check ";

    public static SortedDictionary<string, List<Ask>> Find(Build build)
    {
        var needs = new SortedDictionary<string, List<Ask>>(StringComparer.Ordinal);
        foreach (var (job, asks) in build.Records.Asks)
            if (Bundle(job) is { } bundle)
            {
                if (!needs.TryGetValue(bundle, out var all))
                    needs[bundle] = all = [];
                all.AddRange(asks);
            }
        return needs;
    }

    private static string? Bundle(string job) =>
        job.StartsWith(BundleStep.Folder) ? job[BundleStep.Folder.Length..]
        : job.StartsWith(CheckPrefix) ? job[CheckPrefix.Length..]
        : null;
}
