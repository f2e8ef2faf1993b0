using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Something whose triangles are made anew for each picture: particles, trails, lines. All that share a material
/// are drawn together.
/// </summary>
public abstract class StreamRenderer : Renderer
{
    /// <summary>Null draws with the effects' own.</summary>
    public Material? Material { get; set; }

    /// <summary>Adds triangles as a camera sees them.</summary>
    protected internal abstract void Write(GeometryStream stream, in ViewAxes view);

    protected internal sealed override void Draw(Pass pass, FrameData frame, Camera camera) =>
        frame.Streams.Add(this, pass.Eye);
}

/// <summary>Where a picture is seen from.</summary>
public readonly struct ViewAxes
{
    public readonly Vector3 Eye;
    public readonly Vector3 Right;
    public readonly Vector3 Up;
    public readonly Vector3 Forward;

    /// <summary>World units to a pixel: at distance 1, or everywhere when the view has no perspective.</summary>
    public readonly float Pixel;
    public readonly bool IsFlat;

    internal ViewAxes(Pass pass, Vector2 screen)
    {
        var view = pass.View;
        Right = new Vector3(view.M11, view.M21, view.M31);
        Up = new Vector3(view.M12, view.M22, view.M32);
        Forward = new Vector3(view.M13, view.M23, view.M33);
        Eye = pass.Eye;
        IsFlat = pass.Projection.M44 == 1;
        var height = (pass.Target?.Height ?? screen.Y) * pass.Viewport.W;
        Pixel = 2 / (pass.Projection.M22 * Math.Max(1, height));
    }

    /// <summary>World units to a pixel at a place.</summary>
    public float PixelAt(Vector3 place) =>
        IsFlat ? Pixel : Pixel * Math.Max(0.001f, Vector3.Dot(place - Eye, Forward));
}
