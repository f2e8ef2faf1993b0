using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>The scene that the game begins with: the loading screen and the application.</summary>
public static class FirstScene
{
    private const string Family = "scene_init";
    private const string Name = "Update_Scene";

    public static bool Open(World world)
    {
        ComponentTypes.Add(typeof(FirstScene).Assembly);
        return ContentFolder.Shipped.Open(Family) != null && world.Scenes.Load(Name);
    }
}
