using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Ships in the rain, with lightning; behind a slash "snow" lets it snow.</summary>
internal sealed class WeatherGallery : GalleryScene
{
    public override string Summary => "Rain with lightning over ships; weather/snow for snow.";

    public override void Build(World world)
    {
        var camera = SeaStage.Build(new Vector3(0, 40, -260), new Vector3(0, 12, 0), 42);
        // The weather brings its own light.
        camera.Lighting = null;
        SeaStage.AddShip("Cruiser01", "Gun203", Vector3.Zero, 70);
        SeaStage.AddShip("Destroyer01", "Gun127", new Vector3(120, 0, 120), 110);
        Template.Load(Choice == "snow" ? "scenery/snow" : "scenery/rain")!.Create();
    }
}
