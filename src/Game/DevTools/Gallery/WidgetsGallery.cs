/*
 * Registers the component types of WidgetsWindow's assembly, then hangs the template under a new
 * canvas, which stays empty if the template does not load.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

public sealed class WidgetsGallery : GalleryScene
{
    public override string Summary =>
        "A window from a template: a list, text with colours, input, slider, dropdown, drag and drop.";

    public override void Build(World world)
    {
        ComponentTypes.Add(typeof(WidgetsWindow).Assembly);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        Template.Load("gallery/widgets")?.Create(canvas.Object);
    }
}
