/*
 * Builds a small game installation on disk for tests that need real bundles. The Add methods write
 * bundle files at once and note what each one needs; Start then writes those notes as the manifest
 * and starts the game and its cache, so bundles have to be added before it. For templates and
 * scenes the class is also the source that TemplateReader asks for its XML.
 */
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

/// <summary>An installed game whose bundles the test lays out: texts, pictures, templates and scenes.</summary>
public sealed class BundledGame : IDisposable, ITemplateSource
{
    private readonly Dictionary<string, string[]> manifest = [];
    /// <summary>
    /// Carries the XML from AddNodes to FindTemplate, which answers with it whatever name is asked
    /// for.
    /// </summary>
    private string template = "";

    /// <summary>
    /// The caches are shared through static instances, so those of an earlier test are dropped
    /// before the game is set up.
    /// </summary>
    public BundledGame()
    {
        AssetCache.Destroy();
        SceneAssetCache.Destroy();
        SceneBundleListManager.Destroy();
    }

    public Installation Game { get; } = new();

    public AssetCache Cache => AssetCache.Instance;

    /// <summary>Writes the manifest and lets the cache read it.</summary>
    public BundledGame Start()
    {
        var writer = new BundleWriter("data");
        // The manifest lies in a bundle called "data", in the same folder as the others, and must
        // be on disk before the cache initializes.
        writer.Add(new BundleManifest("AssetBundleManifest", manifest));
        Save("data", writer);
        Game.Start();
        Cache.Initialize();
        // Log lines from starting up are dropped, so tests see those of their own actions.
        Game.App.Core.Lines.Clear();
        return this;
    }

    /// <summary>A bundle with a text, named like itself.</summary>
    public BundledGame AddText(string name, params string[] needs) =>
        Add(name, needs, writer => writer.Add(new TextAsset(name, [])));

    public BundledGame AddTemplate(string bundle, string name, string xml, params string[] needs) =>
        Add(bundle, needs, writer => AddNodes(writer, typeof(Template), name, xml));

    public BundledGame AddScene(string bundle, string name, string xml, params string[] needs) =>
        Add(bundle, needs, writer => AddNodes(writer, typeof(SceneTemplate), name, xml));

    /// <summary>An atlas with a sprite of each name.</summary>
    public BundledGame AddAtlas(string bundle, params string[] sprites) =>
        Add(
            bundle,
            [],
            writer =>
            {
                // The sprites share one texture of a single pixel, four bytes, and each covers the
                // whole of it.
                var texture = new Texture("page", 1, 1, new byte[4]);
                foreach (var name in sprites)
                    writer.Add(new Sprite(name, texture, 0, 0, 1, 1));
                writer.Add(texture);
            }
        );

    /// <summary>
    /// Null means that the cache holds no such bundle; 0 means that it is held without references.
    /// </summary>
    public int? Count(string bundle) => Cache.GetLoadedAssetBundle(bundle)?.referenceCount;

    public void Dispose()
    {
        // Bundles still open are closed before the installation goes; the loop runs over a copy,
        // so closing can't disturb it.
        foreach (var bundle in Bundle.AllOpen.ToArray())
            bundle.Close(true);
        Game.Dispose();
    }

    (string Text, string File)? ITemplateSource.FindTemplate(string name) => (template, name);

    IReadOnlyDictionary<string, string>? ITemplateSource.FindStyle(string name) => null;

    Asset? ITemplateSource.FindAsset(Type kind, string path) => null;

    string ITemplateSource.FindText(string idName) => idName;

    private void AddNodes(BundleWriter writer, Type kind, string name, string xml)
    {
        // Must be set before Read, which calls back for the text.
        template = xml;
        var root = new TemplateReader(this).Read(name)!;
        writer.Add(kind, name, data => TemplateFormat.Write(data, root));
    }

    private BundledGame Add(string name, string[] needs, Action<BundleWriter> fill)
    {
        var writer = new BundleWriter(name);
        fill(writer);
        Save(name, writer);
        // Adding a name again replaces both its file and its needs.
        manifest[name] = needs;
        return this;
    }

    private void Save(string name, BundleWriter writer)
    {
        // File names are in lower case while the manifest keeps the spelling: atlas/uiMain is
        // saved as data/atlas/uimain. A slash in the name makes a subfolder.
        var path = Path.Combine(Game.Shipped, "data", name.ToLowerInvariant());
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, writer.ToBytes());
    }
}
