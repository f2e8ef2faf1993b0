using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Shows one facility of the engine, started alone. A class named SeaGallery is found as "sea"; tests run it
/// without a window.
/// </summary>
public abstract class GalleryScene
{
    public string Name => GetType().Name.Replace("Gallery", "").ToLowerInvariant();

    /// <summary>What there is to see and to try, in a sentence.</summary>
    public abstract string Summary { get; }

    /// <summary>Fills the active scene.</summary>
    public abstract void Build(World world);

    /// <summary>All of them, by name.</summary>
    public static IReadOnlyList<GalleryScene> All { get; } =
    [
        .. typeof(GalleryScene)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GalleryScene)) && !type.IsAbstract)
            .Select(type => (GalleryScene)Activator.CreateInstance(type)!)
            .OrderBy(scene => scene.Name, StringComparer.Ordinal),
    ];

    public static GalleryScene? Find(string name) =>
        All.FirstOrDefault(scene => scene.Name == name);
}
