/*
 * Puts the template "gallery/clips" on a canvas before a sea. The assembly's component types are
 * registered before that, so that the template can use ClipsWindow and its neighbours.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ClipsGallery : GalleryScene
{
    public override string Summary =>
        "Clips from a template: triggers, switches, and methods that they call.";

    public override void Build(World world)
    {
        SeaStage.Build(new Vector3(0, 30, -200), new Vector3(0, 30, 0));
        ComponentTypes.Add(typeof(ClipsWindow).Assembly);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        ContentFolder.Shipped.Create("gallery/clips", canvas.Object);
    }
}
