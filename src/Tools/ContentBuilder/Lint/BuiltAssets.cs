using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Lint;

/// <summary>The names of all assets in the built bundles; each bundle is looked at when it is first asked for.</summary>
public sealed class BuiltAssets(IReadOnlyDictionary<string, string> files)
{
    private readonly Dictionary<string, HashSet<string>> known = [];

    public bool Has(string bundle, string name, string kind)
    {
        if (!known.TryGetValue(bundle, out var names))
            known[bundle] = names = files.TryGetValue(bundle, out var file) ? Read(file) : [];
        return names.Contains($"{kind} {name}");
    }

    private static HashSet<string> Read(string file) =>
        new BundleData(File.ReadAllBytes(file))
            .Entries.Select(entry => $"{entry.Kind} {entry.Name}")
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
}
