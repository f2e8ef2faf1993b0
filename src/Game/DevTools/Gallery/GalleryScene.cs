using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Shows one facility of the engine, started alone. A class named SeaGallery is found as "sea"; tests run it
/// without a window.
/// </summary>
public abstract class GalleryScene
{
    public virtual string Name => GetType().Name.Replace("Gallery", "").ToLowerInvariant();

    /// <summary>What there is to see and to try, in a sentence.</summary>
    public abstract string Summary { get; }

    /// <summary>What stood behind a slash after its name, for scenes that can show one thing or another.</summary>
    public string Choice { get; set; } = "";

    /// <summary>Fills the active scene.</summary>
    public abstract void Build(World world);

    /// <summary>All of them, by name.</summary>
    public static IReadOnlyList<GalleryScene> All { get; } =
    [
        .. typeof(GalleryScene)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GalleryScene)) && !type.IsAbstract)
            .Where(type => type.GetConstructor(Type.EmptyTypes) != null)
            .Select(type => (GalleryScene)Activator.CreateInstance(type)!)
            .OrderBy(scene => scene.Name, StringComparer.Ordinal),
    ];

    /// <summary>
    /// Lets the world load all scenes by name; the back key leads to their list. A window stands in a scene of the
    /// game, where the back key has its own meaning.
    /// </summary>
    public static void Open(World world, string name)
    {
        ComponentTypes.Add(typeof(GalleryScene).Assembly);
        if (Find(name) is WindowScene window)
        {
            world.Scenes.Register(window.SceneName, () => window.Build(world));
            world.Scenes.Load(window.SceneName);
            return;
        }
        foreach (var known in All.Select(scene => scene.Name).Append(name))
            world.Scenes.Register(known, () => Find(known)!.Build(world));
        world.Input.KeyPressed += key =>
        {
            // What leaves a text field or an open list doesn't count as pressed.
            if (
                key == Key.Back
                && world.Input.WasPressed(key)
                && world.Scenes.Active.Name != "menu"
            )
                world.Scenes.LoadLater("menu");
        };
        world.Scenes.Load(name);
    }

    /// <summary>The scene of a name such as "sea" or, with a choice, "models/ships"; or a window of the game.</summary>
    public static GalleryScene? Find(string name)
    {
        var parts = name.Split('/', 2);
        var found =
            All.FirstOrDefault(scene => scene.Name == parts[0]) ?? WindowScene.FindWindow(parts[0]);
        found?.Choice = parts.ElementAtOrDefault(1) ?? "";
        return found;
    }
}
