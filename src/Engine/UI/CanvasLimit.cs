using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// What the groups, controls and clip areas above a part of a canvas allow: its opacity, touches, and a clip rectangle in
/// the units of the canvas.
/// </summary>
internal sealed class CanvasLimit(Group? group, ClipArea? area, Selectable? control, int parent)
{
    private static readonly Vector4 Everything = default;

    /// <summary>Units over which a list that goes on fades.</summary>
    private const float Fading = 28;

    public float Alpha { get; private set; } = 1;

    /// <summary>The part of it that comes from controls that are off or idle.</summary>
    public float Faintness { get; private set; } = 1;

    /// <summary>Words fade less than what they stand on, so that they can still be read.</summary>
    public float WordAlpha => Alpha / MathF.Sqrt(Faintness);

    public bool BlocksTouches { get; private set; } = true;
    public Vector4 Clip { get; private set; } = Everything;

    /// <summary>The part of the clip rectangle where nothing fades.</summary>
    public Vector4 Inner { get; private set; } = Everything;
    public bool IsEmpty { get; private set; }

    /// <summary>Pressed controls shrink a little about their middle, with all that is on them.</summary>
    public float Scale { get; private set; } = 1;

    public Vector2 Shift { get; private set; }

    public bool Allows(Vector2 point) =>
        !IsEmpty
        && (
            Clip == Everything
            || (point.X >= Clip.X && point.Y >= Clip.Y && point.X < Clip.Z && point.Y < Clip.W)
        );

    public bool Refresh(List<CanvasLimit> all, Canvas canvas)
    {
        var above = all[parent];
        var own = above == this;
        var inherits = !own && !(group?.IgnoresParents ?? false);
        var alpha = (inherits ? above.Alpha : 1) * (group?.Alpha ?? 1) * (control?.Opacity ?? 1);
        Faintness = (inherits ? above.Faintness : 1) * (control?.Opacity ?? 1);
        BlocksTouches = (!inherits || above.BlocksTouches) && (group?.BlocksTouches ?? true);
        var (clip, inner, empty) = own
            ? (Everything, Everything, false)
            : (above.Clip, above.Inner, above.IsEmpty);
        if (area != null && !empty)
        {
            var seen = Place(area.Object.Rect!, canvas);
            var faded = Vector4.Min(area.Beyond, new Vector4(Fading));
            inner = Cut(inner, seen + faded * new Vector4(1, 1, -1, -1));
            clip = Cut(clip, seen);
            empty = clip.X >= clip.Z || clip.Y >= clip.W;
        }
        var (scale, shift) = own ? (1, Vector2.Zero) : (above.Scale, above.Shift);
        if (control is { Sink: > 0 })
        {
            var rect = control.Rect;
            var toCanvas = rect.Object.ToWorld * canvas.Object.ToLocal;
            var center = Vector3.Transform(new Vector3(rect.Center, 0), toCanvas);
            shift += new Vector2(center.X, center.Y) * (control.Sink * scale);
            scale *= 1 - control.Sink;
        }
        if (
            alpha == Alpha
            && clip == Clip
            && inner == Inner
            && empty == IsEmpty
            && scale == Scale
            && shift == Shift
        )
            return false;
        (Alpha, Clip, Inner, IsEmpty, Scale, Shift) = (alpha, clip, inner, empty, scale, shift);
        return true;
    }

    /// <summary>Left, lower, right and upper edge in the units of the canvas.</summary>
    private static Vector4 Place(Rect rect, Canvas canvas)
    {
        var toCanvas = rect.Object.ToWorld * canvas.Object.ToLocal;
        var a = Vector3.Transform(new Vector3(rect.Min, 0), toCanvas);
        var b = Vector3.Transform(new Vector3(rect.Max, 0), toCanvas);
        return new Vector4(
            Math.Min(a.X, b.X),
            Math.Min(a.Y, b.Y),
            Math.Max(a.X, b.X),
            Math.Max(a.Y, b.Y)
        );
    }

    private static Vector4 Cut(Vector4 clip, Vector4 by) =>
        clip == Everything
            ? by
            : new Vector4(
                Math.Max(clip.X, by.X),
                Math.Max(clip.Y, by.Y),
                Math.Min(clip.Z, by.Z),
                Math.Min(clip.W, by.W)
            );
}
