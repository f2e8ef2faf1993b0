namespace Saltmere.Engine;

/// <summary>
/// Gives the templates and materials of a bundle what they refer to: assets of their own bundle by plain name,
/// those of others by path. Bundles once used stay reachable, also when they are closed in the meantime.
/// </summary>
internal sealed class BundleSource(Bundle own) : ITemplateSource
{
    private readonly Dictionary<string, Bundle> used = [];

    /// <summary>Sub-templates and styles were put in when the bundle was built.</summary>
    public (string Text, string File)? FindTemplate(string name) => null;

    public IReadOnlyDictionary<string, string>? FindStyle(string name) => null;

    public Asset? FindAsset(Type kind, string path)
    {
        if (!path.Contains('/') && own.Load(path, kind) is { } asset)
            return asset;
        var address = AssetAddress.Of(kind, path);
        return address.Bundle == "" ? null : Find(address.Bundle)?.Load(address.Name, kind);
    }

    public string FindText(string idName) => Template.FindText(idName);

    private Bundle? Find(string name)
    {
        if (name == own.Name)
            return own;
        if (used.TryGetValue(name, out var known) && !known.IsEmptied)
            return known;
        var found = Bundle.FindOpen(name) ?? ContentFolder.Shipped.Open(name);
        if (found != null)
            used[name] = found;
        return found;
    }
}
