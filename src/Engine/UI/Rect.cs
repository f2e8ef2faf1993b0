using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Marks components that work on a rectangle; adding one to an object without gives it one.</summary>
public interface INeedsRect;

/// <summary>
/// The rectangle of a UI object. Anchors are shares of the parent's rectangle; where they lie apart, the
/// rectangle stretches with the parent. y grows upward.
/// </summary>
public sealed class Rect : Component
{
    private static readonly Vector2 Half = new(0.5f);

    private Vector2 anchorMin = Half;
    private Vector2 anchorMax = Half;
    private Vector2 pivot = Half;
    private Vector2 anchoredPosition;
    private Vector2 surplus = new(100, 100);
    private float depth;
    private Vector2 size;
    private bool isStale = true;
    private bool areChildrenStale = true;
    private bool isDriven;

    /// <summary>The lower left corner of the anchors, as shares of the parent.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value, true);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value, true);
    }

    /// <summary>The point that is placed, turned about and scaled from, as shares of its own size.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Change(ref pivot, value, true);
    }

    /// <summary>The pivot's place, measured from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Change(ref anchoredPosition, value, false);
    }

    /// <summary>What the size has over the distance of the anchors.</summary>
    public Vector2 Surplus
    {
        get => surplus;
        set => Change(ref surplus, value, true);
    }

    [Derived]
    public Vector2 Size
    {
        get
        {
            Resolve();
            return size;
        }
        set => Surplus = value - AnchorSpan;
    }

    [Derived]
    public float Width
    {
        get => Size.X;
        set => Size = new Vector2(value, Size.Y);
    }

    [Derived]
    public float Height
    {
        get => Size.Y;
        set => Size = new Vector2(Size.X, value);
    }

    public float Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            depth = value;
            NoteStale(false);
        }
    }

    /// <summary>The lower left corner, measured from the lower left anchor.</summary>
    [Derived]
    public Vector2 OffsetMin
    {
        get => anchoredPosition - surplus * pivot;
        set
        {
            var change = value - OffsetMin;
            Surplus -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>The upper right corner, measured from the upper right anchor.</summary>
    [Derived]
    public Vector2 OffsetMax
    {
        get => anchoredPosition + surplus * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            Surplus += change;
            AnchoredPosition += change * pivot;
        }
    }

    /// <summary>Its lower left corner as seen from its pivot.</summary>
    public Vector2 Min => -Size * pivot;

    /// <summary>Its upper right corner as seen from its pivot.</summary>
    public Vector2 Max => Size * (Vector2.One - pivot);

    public Vector2 Center => Size * (Half - pivot);

    /// <summary>The nearest canvas at or above it.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>The parts that lay out what is on this rectangle, as far as it has them.</summary>
    internal LayoutGroup? Group { get; set; }

    internal SizeFitter? Fitter { get; set; }

    internal LayoutElement? Element { get; private set; }

    private Rect? ParentRect => Object.Parent?.Rect;

    private Vector2 ParentSize => ParentRect?.Size ?? Vector2.Zero;

    private Vector2 AnchorSpan => (anchorMax - anchorMin) * ParentSize;

    /// <summary>Fills the parent but for margins: left, bottom, right, top.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = new Vector2(left, bottom);
        OffsetMax = new Vector2(-right, -top);
    }

    /// <summary>Puts anchors and pivot on one point of the parent, as shares.</summary>
    public void Pin(Vector2 at)
    {
        AnchorMin = AnchorMax = Pivot = at;
    }

    public bool Contains(Vector2 local) =>
        local.X >= Min.X && local.X < Max.X && local.Y >= Min.Y && local.Y < Max.Y;

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        Vector2 min = Min,
            max = Max;
        corners[0] = Object.PointToWorld(new Vector3(min, 0));
        corners[1] = Object.PointToWorld(new Vector3(min.X, max.Y, 0));
        corners[2] = Object.PointToWorld(new Vector3(max, 0));
        corners[3] = Object.PointToWorld(new Vector3(max.X, min.Y, 0));
    }

    /// <summary>The point of this rectangle's plane at a pixel of the window, as seen from the pivot.</summary>
    public Vector2 ScreenToLocal(Vector2 screen)
    {
        var root = Canvas?.Root;
        if (root == null)
            return screen;
        if (root.Camera.IsGone())
            return Flat(Object.PointToLocal(new Vector3(screen, 0)));
        var ray = root.Camera.ScreenRay(screen);
        var toLocal = Object.ToLocal;
        var origin = Vector3.Transform(ray.Origin, toLocal);
        var direction = Vector3.TransformNormal(ray.Direction, toLocal);
        return Flat(direction.Z == 0 ? origin : origin - direction * (origin.Z / direction.Z));
    }

    public Vector2 LocalToScreen(Vector2 local)
    {
        var world = Object.PointToWorld(new Vector3(local, 0));
        var camera = Canvas?.Root.Camera;
        return Flat(camera.IsGone() ? world : camera.WorldToScreen(world));
    }

    /// <summary>Gives a root its size from outside: a canvas does so for its own rectangle.</summary>
    internal void Drive(Vector2 to)
    {
        isDriven = true;
        if (surplus == to)
            return;
        surplus = to;
        NoteStale(true);
    }

    internal void PlaceAt(Vector3 local)
    {
        if (isDriven)
        {
            Object.SetLocalPosition(local);
            return;
        }
        Resolve();
        depth = local.Z;
        AnchoredPosition = new Vector2(local.X, local.Y) - AnchorPoint;
        NoteStale(false);
    }

    internal void Resolve()
    {
        if (!isStale)
            return;
        isStale = areChildrenStale = false;
        if (isDriven)
        {
            size = surplus;
            return;
        }
        size = AnchorSpan + surplus;
        Object.SetLocalPosition(new Vector3(AnchorPoint + anchoredPosition, depth));
    }

    internal void NoteParentChanged() => NoteStale(true);

    internal void NoteTreeChange()
    {
        Canvas?.Invalidate();
        ParentRect?.Group?.Invalidate();
    }

    internal void SetElement(LayoutElement? element)
    {
        Element = element;
        NoteWish();
    }

    /// <summary>The size that it asks of its layout group may be another one.</summary>
    internal void NoteWish()
    {
        Fitter?.Invalidate();
        ParentRect?.Group?.Invalidate();
    }

    /// <summary>What it shows takes another size now.</summary>
    internal void NoteContentChange() => Fitter?.Invalidate();

    protected override void OnCreated() => NoteStale(true);

    /// <summary>The anchors' point that the pivot is measured from, as seen from the parent's pivot.</summary>
    private Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect;
            return parent == null
                ? Vector2.Zero
                : parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot);
        }
    }

    private void Change(ref Vector2 field, Vector2 value, bool resizes)
    {
        if (field == value)
            return;
        field = value;
        NoteStale(resizes);
        if (resizes)
            ParentRect?.Group?.Invalidate();
    }

    private void NoteStale(bool resizes)
    {
        if (!isStale)
        {
            isStale = true;
            Object.NoteMoved();
        }
        if (!resizes)
            return;
        Group?.Invalidate();
        Fitter?.Invalidate();
        if (areChildrenStale)
            return;
        areChildrenStale = true;
        foreach (var child in Object.ChildList)
            child.Rect?.NoteStale(true);
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
