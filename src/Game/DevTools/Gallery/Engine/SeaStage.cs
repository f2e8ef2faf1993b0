using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Open sea under the evening sun, with a camera and ships: where the scenes about movement play.</summary>
internal static class SeaStage
{
    public static Camera Build(Vector3 eye, Vector3 lookAt, float fieldOfView = 45)
    {
        var camera = new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Object.Position = eye;
        camera.Object.LookAt(lookAt);
        camera.FieldOfView = fieldOfView;
        camera.Far = 6000;
        // What the scene is about stays clear of the haze.
        var distance = Vector3.Distance(eye, lookAt);
        camera.Lighting = new Lighting
        {
            FogStart = Math.Max(150, distance * 1.1f),
            FogEnd = Math.Max(900, distance * 1.6f),
        };
        var sea = new SceneObject("Sea") { Layer = Layers.Find("Sea") };
        sea.Add<Sea>();
        sea.Add<SeaCollider>();
        return camera;
    }

    /// <summary>A ship with its guns mounted and its funnels smoking.</summary>
    public static SceneObject AddShip(string model, string mainGun, Vector3 place, float heading)
    {
        var ship = ContentFolder.Shipped.Create("ships/" + model);
        ship.Position = place;
        ship.Euler = new Vector3(0, heading, 0);
        foreach (var part in ship.Find("ShipObject")?.Children.ToArray() ?? [])
            if (part.Name.StartsWith("MainGun", StringComparison.Ordinal))
                ContentFolder.Shipped.Create("guns/" + mainGun, part);
            else if (part.Name.StartsWith("SecondaryGun", StringComparison.Ordinal))
                ContentFolder.Shipped.Create("guns/Gun127", part);
            else if (part.Name.StartsWith("Chimney", StringComparison.Ordinal))
                Template.Load("uifx/Fx_maoyan")?.Create(part);
        return ship;
    }
}
