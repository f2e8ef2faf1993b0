using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// What the groups, controls and clip areas above a part of a canvas allow: its opacity, touches, and a clip rectangle in
/// the units of the canvas.
/// </summary>
internal sealed class CanvasLimit(Group? group, ClipArea? area, Selectable? control, int parent)
{
    private static readonly Vector4 Everything = default;

    public float Alpha { get; private set; } = 1;
    public bool BlocksTouches { get; private set; } = true;
    public Vector4 Clip { get; private set; } = Everything;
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
        BlocksTouches = (!inherits || above.BlocksTouches) && (group?.BlocksTouches ?? true);
        var (clip, empty) = own ? (Everything, false) : (above.Clip, above.IsEmpty);
        if (area != null && !empty)
            (clip, empty) = Cut(clip, area.Object.Rect!, canvas);
        var (scale, shift) = own ? (1, Vector2.Zero) : (above.Scale, above.Shift);
        if (control is { Sink: > 0 })
        {
            var rect = control.Rect;
            var toCanvas = rect.Object.ToWorld * canvas.Object.ToLocal;
            var center = Vector3.Transform(new Vector3(rect.Center, 0), toCanvas);
            shift += new Vector2(center.X, center.Y) * (control.Sink * scale);
            scale *= 1 - control.Sink;
        }
        if (alpha == Alpha && clip == Clip && empty == IsEmpty && scale == Scale && shift == Shift)
            return false;
        (Alpha, Clip, IsEmpty, Scale, Shift) = (alpha, clip, empty, scale, shift);
        return true;
    }

    private static (Vector4 Clip, bool IsEmpty) Cut(Vector4 clip, Rect rect, Canvas canvas)
    {
        var toCanvas = rect.Object.ToWorld * canvas.Object.ToLocal;
        var a = Vector3.Transform(new Vector3(rect.Min, 0), toCanvas);
        var b = Vector3.Transform(new Vector3(rect.Max, 0), toCanvas);
        var cut = new Vector4(
            Math.Min(a.X, b.X),
            Math.Min(a.Y, b.Y),
            Math.Max(a.X, b.X),
            Math.Max(a.Y, b.Y)
        );
        if (clip != Everything)
            cut = new Vector4(
                Math.Max(cut.X, clip.X),
                Math.Max(cut.Y, clip.Y),
                Math.Min(cut.Z, clip.Z),
                Math.Min(cut.W, clip.W)
            );
        return (cut, cut.X >= cut.Z || cut.Y >= cut.W);
    }
}
