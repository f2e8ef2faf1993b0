/*
 * Build puts a camera tagged MainCamera above the water, turned to a point 4 units over the
 * origin, then adds the sea with one shore and creates a destroyer from the shipped content.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class SeaGallery : GalleryScene
{
    public override string Summary => "The living sea with islands, buildings and a warship.";

    public override void Build(World world)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Object.Position = new Vector3(46, 20, -62);
        camera.Object.LookAt(new Vector3(0, 4, 0));
        camera.FieldOfView = 45;
        camera.Far = 3000;
        var sea = new SceneObject("Sea").Add<Sea>();
        sea.AddShore(new Vector3(30, 0, 60), 18);
        ContentFolder.Shipped.Create("ships/Destroyer01");
    }
}
