using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>The scene that the game begins with: the loading screen and the application.</summary>
public static class FirstScene
{
    private const string Family = "scene_init";

    /// <summary>
    /// Reads what the scene needs first, and the letters. Another thread can do so while nobody else reads content.
    /// </summary>
    public static void Prepare()
    {
        ComponentTypes.Add(typeof(FirstScene).Assembly);
        _ = WaveMap.Ripples;
        _ = Font.Default;
        ContentFolder.Shipped.Open(Family)?.LoadAll(typeof(Mesh));
        ContentFolder.Shipped.FindAsset(typeof(Sprite), "symbols/Helm");
    }

    public static bool Open(World world)
    {
        ComponentTypes.Add(typeof(FirstScene).Assembly);
        return ContentFolder.Shipped.Open(Family) != null && world.Scenes.Load(GameScenes.First);
    }
}
