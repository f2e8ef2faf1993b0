using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Ships in the rain, with lightning; behind a slash "snow" lets it snow, "lost" shows the end of a lost fight.</summary>
internal sealed class WeatherGallery : GalleryScene
{
    public override string Summary =>
        "Rain with lightning over ships; weather/snow for snow, weather/lost for the gloom over a lost fight.";

    public override void Build(World world)
    {
        var camera = SeaStage.Build(new Vector3(0, 40, -260), new Vector3(0, 12, 0), 42);
        // The weather brings its own light.
        camera.Lighting = null;
        SeaStage.AddShip("Cruiser01", "Gun203", Vector3.Zero, 70);
        SeaStage.AddShip("Destroyer01", "Gun127", new Vector3(120, 0, 120), 110);
        var scenery = Choice switch
        {
            "snow" => "scenery/snow",
            "lost" => "scenery/battle",
            _ => "scenery/rain",
        };
        // Two seas would show through each other.
        if (Choice == "lost")
            world.FindFirst<Sea>()!.Object.DestroyNow();
        Template.Load(scenery)!.Create();
        if (Choice == "lost")
            new SceneObject("Gloom").Add<BattleLoseSpEnvironment>();
    }
}
