/*
 * Puts the window of tweens on a canvas above the sea stage, and registers the assembly of
 * TweensWindow before creating the window, so that its component type is known by then.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class TweensGallery : GalleryScene
{
    public override string Summary =>
        "Movement over time: eases, cards that fly in, counters, turns.";

    public override void Build(World world)
    {
        SeaStage.Build(new Vector3(0, 30, -200), new Vector3(0, 30, 0));
        ComponentTypes.Add(typeof(TweensWindow).Assembly);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        ContentFolder.Shipped.Create("gallery/tweens", canvas.Object);
    }
}
