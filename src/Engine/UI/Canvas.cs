using System.Numerics;

namespace Saltmere.Engine;

/// <summary>How a canvas takes its place.</summary>
public enum CanvasPlace
{
    /// <summary>Fills the view of its camera, or the window when it has none.</summary>
    Screen,

    /// <summary>Stands in the world where its object is.</summary>
    World,
}

/// <summary>
/// Draws the UI objects below it in tree order. A canvas below another takes part in that one's place and
/// camera but has a sorting order of its own.
/// </summary>
public sealed class Canvas : Component, INeedsRect
{
    private readonly CanvasContent content;

    public Canvas() => content = new CanvasContent(this);

    /// <summary>Sees the canvas; without one it lies over everything.</summary>
    public Camera? Camera
    {
        get => Parent?.Root.Camera ?? field;
        set;
    }

    public CanvasPlace Place { get; set; }

    /// <summary>Canvases with a higher order lie above.</summary>
    public int SortingOrder { get; set; }

    /// <summary>The size in units that the UI is made for; 0 takes pixels as units.</summary>
    public Vector2 Reference { get; set; } = new(1136, 640);

    /// <summary>0 keeps the reference's width on every screen, 1 its height; null the one that shows all of it.</summary>
    public float? Match { get; set; }

    /// <summary>World units between the camera and the canvas.</summary>
    public float Distance { get; set; } = 100;

    /// <summary>Whether touches reach what is on it.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>Pixels of the window to a unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>How finely glyphs are drawn: as the window's pixels, or for a canvas in the world at a guess.</summary>
    internal float PixelScale => Root is { Place: CanvasPlace.Screen } root ? root.Scale : 2;

    /// <summary>The outermost canvas around it, or itself.</summary>
    public Canvas Root => Parent?.Root ?? this;

    public Rect Rect => Object.Rect!;

    private Canvas? Parent => Object.Parent?.GetInParents<Canvas>();

    /// <summary>Has it collect its graphics anew: something came, went or changed places.</summary>
    public void Invalidate() => content.Invalidate();

    /// <summary>What lies at a pixel of the window, the uppermost first.</summary>
    public void Hit(Vector2 screen, List<Graphic> hits)
    {
        try
        {
            content.Hit(screen, hits);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Touching {this}");
        }
    }

    /// <summary>Gives the canvas its size and place for the present window.</summary>
    public void Arrange()
    {
        if (Place == CanvasPlace.World || Parent != null)
            return;
        var camera = Camera.OrNull();
        var screen = camera?.TargetSize ?? Object.World.Drawing.ScreenSize;
        Scale = ScaleFor(screen);
        var rect = Rect;
        rect.Drive(screen / Scale);
        if (camera == null)
        {
            Object.Position = new Vector3(screen / 2, 0);
            Object.Rotation = Quaternion.Identity;
            Object.LocalScale = new Vector3(Scale);
            return;
        }
        var seen = camera.IsOrthographic
            ? camera.OrthographicSize * 2
            : 2 * Distance * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        Object.Position = camera.Object.Position + camera.Object.Forward * Distance;
        Object.Rotation = camera.Object.Rotation;
        Object.WorldScale = new Vector3(seen * Scale / Math.Max(1, screen.Y));
    }

    /// <param name="frustum">What the camera sees; a canvas in the world may stand beside it.</param>
    internal void Draw(Pass pass, in Frustum? frustum = null)
    {
        try
        {
            Arrange();
            content.RefreshToDraw();
            var toWorld = Object.ToWorld;
            if (
                Root.Place == CanvasPlace.World
                && frustum?.Sees(content.Bounds.Transform(toWorld)) == false
            )
                return;
            content.AddTo(pass, toWorld);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Drawing {this}");
        }
    }

    internal void DrawOverlay(FrameData frame)
    {
        var screen = Object.World.Drawing.ScreenSize;
        var pass = frame.AddPass();
        pass.Target = null;
        pass.Viewport = new Vector4(0, 0, 1, 1);
        pass.Clear = ClearKind.Depth;
        pass.Replacement = null;
        pass.View = Matrix4x4.Identity;
        pass.Projection = Matrix4x4.CreateOrthographicOffCenterLeftHanded(
            0,
            screen.X,
            0,
            screen.Y,
            -1000,
            1000
        );
        Draw(pass);
        pass.Sort();
    }

    protected override void OnEnabled()
    {
        Object.World.Drawing.Add(this);
        Parent?.Invalidate();
        Arrange();
    }

    protected override void OnDisabled()
    {
        Object.World.Drawing.Remove(this);
        Parent?.Invalidate();
    }

    private float ScaleFor(Vector2 screen)
    {
        if (Reference.X <= 0 || Reference.Y <= 0)
            return 1;
        // Between the two edges the scale moves evenly on a logarithmic measure.
        var width = MathF.Log2(Math.Max(1, screen.X) / Reference.X);
        var height = MathF.Log2(Math.Max(1, screen.Y) / Reference.Y);
        var match = Match ?? (width < height ? 0 : 1);
        return MathF.Pow(2, width + (height - width) * Math.Clamp(match, 0, 1));
    }
}
