namespace Saltmere.Engine;

/// <summary>All bundles with those that each needs. It stays usable after its own bundle is closed.</summary>
public sealed class BundleManifest : Asset
{
    private readonly Dictionary<string, string[]> direct;
    private readonly Dictionary<string, string[]> full = [];

    /// <summary>Takes what each bundle refers to itself; names that no bundle has stay in the lists.</summary>
    public BundleManifest(string name, IEnumerable<KeyValuePair<string, string[]>> bundles)
    {
        Name = name;
        direct = new Dictionary<string, string[]>(bundles);
        Names = [.. direct.Keys.Order(StringComparer.Ordinal)];
    }

    public IReadOnlyList<string> Names { get; }

    /// <summary>What a bundle refers to itself; nothing for an unknown name.</summary>
    public string[] DirectDependencies(string bundle) =>
        direct.TryGetValue(bundle, out var found) ? [.. found] : [];

    /// <summary>All that a bundle needs, each once, a bundle always behind those that it needs itself.</summary>
    public string[] Dependencies(string bundle)
    {
        if (!full.TryGetValue(bundle, out var found))
        {
            var order = new List<string>();
            Collect(bundle, order, [bundle]);
            full[bundle] = found = [.. order];
        }
        return [.. found];
    }

    private void Collect(string bundle, List<string> order, HashSet<string> met)
    {
        foreach (var next in DirectDependencies(bundle))
            if (met.Add(next))
            {
                Collect(next, order, met);
                order.Add(next);
            }
    }
}
