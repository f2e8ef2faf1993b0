/*
 * Puts a camera and a canvas into the scene and creates on that canvas the template named after
 * the scene, so that a derived scene has to supply only its summary.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Shows a window from a template, on a canvas of its own before the sky.</summary>
public abstract class WindowGallery : GalleryScene
{
    public override void Build(World world)
    {
        ComponentTypes.Add(GetType().Assembly);
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // Name comes from the class unless overridden: WidgetsGallery is "widgets" and gets
        // gallery/widgets, so renaming the class calls for another template name.
        ContentFolder.Shipped.Create($"gallery/{Name}", canvas.Object);
    }
}

public sealed class WidgetsGallery : WindowGallery
{
    public override string Summary => "All controls: list, input, slider, dropdown, drag and drop.";
}

public sealed class TextsGallery : WindowGallery
{
    public override string Summary =>
        "Texts: styles, colours, other scripts, wrapping, nine places.";
}

public sealed class LayoutsGallery : WindowGallery
{
    public override string Summary =>
        "Rows, columns and grids, and a list whose entries fit their texts.";
}
