namespace Saltmere.Engine;

/// <summary>
/// The built content: opens bundles when a path asks for them, and keeps them open. It serves everything that
/// doesn't count its bundles itself.
/// </summary>
/// <param name="open">Opens a bundle by name where that isn't left to the folder.</param>
public sealed class ContentFolder(string folder, Func<string, Bundle?>? open = null)
{
    private static ContentFolder? shipped;

    private readonly Dictionary<string, Bundle?> opened = [];

    /// <summary>The folder that came with the program; a game that fetches newer bundles puts in one that opens those.</summary>
    public static ContentFolder Shipped
    {
        get
        {
            var path = System.IO.Path.Combine(Device.StreamingPath, "data");
            if (shipped == null || shipped.Path != path)
                shipped = new ContentFolder(path);
            return shipped;
        }
        set => shipped = value;
    }

    public string Path => folder;

    /// <summary>All bundles there are, by the manifest.</summary>
    public IReadOnlyList<string> Names =>
        Open("data")?.Load<BundleManifest>("AssetBundleManifest")?.Names ?? [];

    /// <summary>A bundle by name; a missing one is logged once.</summary>
    public Bundle? Open(string name)
    {
        if (opened.TryGetValue(name, out var bundle) && bundle is null or { IsOpen: true })
            return bundle;
        return opened[name] =
            open == null ? Bundle.Open(System.IO.Path.Combine(folder, name)) : open(name);
    }

    /// <summary>Opens everything afresh from now on. What was loaded stays as it is.</summary>
    public void Renew()
    {
        foreach (var bundle in opened.Values)
            bundle?.Close(false);
        opened.Clear();
    }

    /// <summary>An asset by path, such as the template "ships/Essex" or the sprite "uicommon/Close".</summary>
    public T? Load<T>(string path)
        where T : Asset
    {
        var found = FindAsset(typeof(T), path);
        if (found == null)
            Log.Error($"There is no {typeof(T).Name.ToLowerInvariant()} {path}");
        return (T?)found;
    }

    /// <summary>A new instance of a template; a loud box where there is none.</summary>
    public SceneObject Create(string path, SceneObject? parent = null) =>
        Load<Template>(path)?.Create(parent) ?? Placeholder.MakeObject(path, parent);

    /// <summary>The same without a word when there is none.</summary>
    public Asset? FindAsset(Type kind, string path)
    {
        var address = AssetAddress.Of(kind, path);
        return Open(address.Bundle)?.Load(address.Name, kind);
    }
}
