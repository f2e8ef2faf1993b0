using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Gives its object the size of what is on it: a text, a picture, or the children of a layout group.</summary>
public sealed class SizeFitter : Component, INeedsRect
{
    private Axes axes = Axes.Both;
    private Vector2 extra;

    public Axes Axes
    {
        get => axes;
        set
        {
            axes = value;
            if (Object != null)
                Invalidate();
        }
    }

    /// <summary>Added to the content's size.</summary>
    public Vector2 Extra
    {
        get => extra;
        set
        {
            extra = value;
            if (Object != null)
                Invalidate();
        }
    }

    internal bool IsQueued { get; set; }

    public void Invalidate()
    {
        if (IsActiveAndEnabled)
            Object.World.Layouts.Add(this);
    }

    /// <summary>Fits it now rather than before the next frame is drawn.</summary>
    public void Fit()
    {
        var rect = Object.Rect!;
        // The width comes first: the height of a text depends on it.
        if ((axes & Axes.Width) != 0)
            rect.Width = Measure(0) + extra.X;
        if ((axes & Axes.Height) != 0)
            rect.Height = Measure(1) + extra.Y;
    }

    protected override void OnEnabled()
    {
        Object.Rect!.Fitter = this;
        Invalidate();
    }

    protected override void OnDisabled()
    {
        if (Object.Rect != null)
            Object.Rect.Fitter = null;
    }

    private float Measure(int axis)
    {
        var size = Math.Max(0, Object.Rect!.Element?.Preferred(axis) ?? 0);
        foreach (var component in Object.ComponentList)
            size = Math.Max(
                size,
                component switch
                {
                    LayoutGroup group => group.MeasureContent()[axis],
                    Label label => axis == 0
                        ? MathF.Ceiling(label.PreferredWidth)
                        : label.PreferredHeight,
                    Image { Sprite: { } sprite, Kind: ImageKind.Plain } => sprite.NativeSize[axis],
                    _ => 0,
                }
            );
        return size;
    }
}
