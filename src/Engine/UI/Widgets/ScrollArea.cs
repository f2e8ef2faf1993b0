using System.Numerics;

namespace Saltmere.Engine;

/// <summary>What happens where the content ends.</summary>
public enum ScrollEdge
{
    /// <summary>Gives way beyond the end and springs back.</summary>
    Elastic,

    Clamped,

    Free,
}

/// <summary>
/// Moves a content larger than its view by dragging. Drags along an axis that it doesn't scroll go to the
/// area around it.
/// </summary>
public class ScrollArea : Component, INeedsRect, IPrepareDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private Vector2 grip;
    private Vector2 start;
    private Vector2 velocity;
    private Vector2 lastPosition;
    private Vector2 toldPosition = new(float.NaN);
    private Vector4 toldSizes;
    private SceneObject? forwardTo;
    private bool isDragging;

    public Rect? Content { get; set; }

    /// <summary>The rectangle through which the content is seen; by default its own.</summary>
    public Rect? View { get; set; }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    public ScrollEdge Edge { get; set; }

    /// <summary>Seconds that the way back from beyond the end takes, roughly.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Goes on when it is let go.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>The share of its speed that is left after a second.</summary>
    public float Deceleration { get; set; } = 0.135f;

    /// <summary>Units for a step of the wheel.</summary>
    public float WheelStep { get; set; } = 60;

    public ScrollBar? HorizontalBar { get; set; }

    public ScrollBar? VerticalBar { get; set; }

    /// <summary>Units a second.</summary>
    [Derived]
    public Vector2 Velocity
    {
        get => velocity;
        set => velocity = value;
    }

    /// <summary>
    /// Asked while a drag scrolls: whether it goes on to the area around this one. The content then returns to where the
    /// drag found it.
    /// </summary>
    [Derived]
    public Func<PointerEvent, bool>? LetsGo { get; set; }

    /// <summary>Tells the new position whenever the content moved or changed its size.</summary>
    public Signal<Vector2> Changed { get; } = new();

    /// <summary>0 shows the left and lower end, 1 the right and upper one.</summary>
    [Derived]
    public Vector2 Position
    {
        get => new(Share(0), Share(1));
        set
        {
            MoveTo(0, value.X);
            MoveTo(1, value.Y);
            Tell();
        }
    }

    [Derived]
    public float HorizontalPosition
    {
        get => Share(0);
        set
        {
            MoveTo(0, value);
            Tell();
        }
    }

    [Derived]
    public float VerticalPosition
    {
        get => Share(1);
        set
        {
            MoveTo(1, value);
            Tell();
        }
    }

    internal Rect Seen => View.OrNull() ?? Object.Rect!;

    public void Stop() => velocity = Vector2.Zero;

    public virtual void OnPrepareDrag(PointerEvent pointer) => velocity = Vector2.Zero;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        forwardTo = null;
        if (!Scrolls(way.X > way.Y ? 0 : 1) && Forward(pointer))
            return;
        if (!IsActiveAndEnabled || Content.IsGone())
            return;
        isDragging = true;
        grip = Seen.ScreenToLocal(pointer.Position);
        start = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (isDragging && !Content.IsGone() && LetsGo?.Invoke(pointer) == true)
        {
            isDragging = false;
            velocity = Vector2.Zero;
            Content.AnchoredPosition = start;
            Forward(pointer);
        }
        if (forwardTo != null)
        {
            Pointers.Tell<IDrag>(forwardTo, handler => handler.OnDrag(pointer));
            return;
        }
        if (!isDragging || Content.IsGone())
            return;
        var wanted = start + Seen.ScreenToLocal(pointer.Position) - grip;
        var beyond = Beyond(wanted - Content.AnchoredPosition);
        if (Edge != ScrollEdge.Free)
            wanted += beyond;
        if (Edge == ScrollEdge.Elastic)
            wanted -= new Vector2(Stretch(beyond.X, Seen.Size.X), Stretch(beyond.Y, Seen.Size.Y));
        Place(wanted);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        isDragging = false;
        var target = forwardTo;
        forwardTo = null;
        Pointers.Tell<IEndDrag>(target, handler => handler.OnEndDrag(pointer));
    }

    public virtual void OnScroll(PointerEvent pointer)
    {
        // A wheel that turns one way only moves an area that runs across.
        var turn = pointer.Scroll;
        if (!Scrolls(1) && Scrolls(0) && turn.X == 0)
            turn = new Vector2(-turn.Y, 0);
        if (!Scrolls(turn.X != 0 ? 0 : 1) || Content.IsGone())
        {
            var above = Pointers.Handler<IScroll>(Object.Parent);
            Pointers.Tell<IScroll>(above, handler => handler.OnScroll(pointer));
            return;
        }
        velocity = Vector2.Zero;
        var way = -turn * WheelStep;
        if (Edge != ScrollEdge.Free)
            way += Beyond(way);
        Place(Content.AnchoredPosition + way);
    }

    protected override void OnEnabled()
    {
        HorizontalBar?.Changed.Add(OnHorizontalBar);
        VerticalBar?.Changed.Add(OnVerticalBar);
    }

    protected override void OnDisabled()
    {
        HorizontalBar?.Changed.Remove(OnHorizontalBar);
        VerticalBar?.Changed.Remove(OnVerticalBar);
        isDragging = false;
        velocity = Vector2.Zero;
    }

    protected override void OnLateFrame()
    {
        if (Content.IsGone())
            return;
        var seconds = Clock.RealDelta;
        if (!isDragging)
            Glide(seconds);
        else if (HasInertia && seconds > 0)
            velocity = Vector2.Lerp(
                velocity,
                (Content.AnchoredPosition - lastPosition) / seconds,
                Math.Min(1, seconds * 10)
            );
        lastPosition = Content.AnchoredPosition;
        Tell();
    }

    private static float Stretch(float beyond, float size) =>
        (1 - 1 / (MathF.Abs(beyond) * 0.55f / Math.Max(1, size) + 1)) * size * MathF.Sign(beyond);

    /// <summary>Begins a drag anew on the area around this one; false when there is none.</summary>
    private bool Forward(PointerEvent pointer)
    {
        forwardTo = Pointers.Handler<IDrag>(Object.Parent);
        Pointers.Tell<IPrepareDrag>(forwardTo, handler => handler.OnPrepareDrag(pointer));
        Pointers.Tell<IBeginDrag>(forwardTo, handler => handler.OnBeginDrag(pointer));
        return forwardTo != null;
    }

    private void OnHorizontalBar(float value) => HorizontalPosition = value;

    private void OnVerticalBar(float value) => VerticalPosition = 1 - value;

    private bool Moves(int axis) => axis == 0 ? IsHorizontal : IsVertical;

    /// <summary>Whether a drag along an axis is its own; one with nothing to scroll leaves it to the area around it.</summary>
    private bool Scrolls(int axis)
    {
        if (!Moves(axis) || Content.IsGone())
            return false;
        var (min, max) = Extent();
        return max[axis] - min[axis] > Seen.Size[axis] + 0.5f
            || Pointers.Handler<IDrag>(Object.Parent) == null;
    }

    private void Glide(float seconds)
    {
        var beyond = Edge == ScrollEdge.Free ? Vector2.Zero : Beyond(Vector2.Zero);
        if (beyond == Vector2.Zero && velocity == Vector2.Zero)
            return;
        var position = Content!.AnchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Edge == ScrollEdge.Elastic && beyond[axis] != 0)
            {
                var speed = velocity[axis];
                position[axis] = Spring(
                    position[axis],
                    position[axis] + beyond[axis],
                    ref speed,
                    seconds
                );
                velocity[axis] = MathF.Abs(speed) < 1 && MathF.Abs(beyond[axis]) < 0.1f ? 0 : speed;
            }
            else
            {
                velocity[axis] *= HasInertia ? MathF.Pow(Deceleration, seconds) : 0;
                if (MathF.Abs(velocity[axis]) < 1)
                    velocity[axis] = 0;
                position[axis] += velocity[axis] * seconds;
            }
        }
        if (Edge == ScrollEdge.Clamped)
            position += Beyond(position - Content.AnchoredPosition);
        Place(position);
    }

    /// <summary>A step on the way to a target that neither swings past it nor starts abruptly.</summary>
    private float Spring(float at, float target, ref float speed, float seconds)
    {
        var rate = 2 / Math.Max(0.001f, Elasticity);
        var fading = MathF.Exp(-rate * seconds);
        var away = at - target;
        var pull = (speed + rate * away) * seconds;
        speed = (speed - rate * pull) * fading;
        return target + (away + pull) * fading;
    }

    private void Place(Vector2 position)
    {
        var now = Content!.AnchoredPosition;
        Content.AnchoredPosition = new Vector2(
            IsHorizontal ? position.X : now.X,
            IsVertical ? position.Y : now.Y
        );
    }

    /// <summary>The content's corners seen from the view.</summary>
    internal (Vector2 Min, Vector2 Max) Edges()
    {
        var toView = Content!.Object.ToWorld * Seen.Object.ToLocal;
        var a = Vector3.Transform(new Vector3(Content.Min, 0), toView);
        var b = Vector3.Transform(new Vector3(Content.Max, 0), toView);
        return (
            new Vector2(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y)),
            new Vector2(Math.Max(a.X, b.X), Math.Max(a.Y, b.Y))
        );
    }

    /// <summary>The same, but a content that is smaller than the view counts as filling it.</summary>
    private (Vector2 Min, Vector2 Max) Extent()
    {
        var (min, max) = Edges();
        var lacking = Vector2.Max(Vector2.Zero, Seen.Size - (max - min));
        var pivot = Content!.Pivot;
        return (min - lacking * pivot, max + lacking * (Vector2.One - pivot));
    }

    /// <summary>What a move must be mended by so that the content still fills the view.</summary>
    private Vector2 Beyond(Vector2 move)
    {
        var (min, max) = Extent();
        var mend = Vector2.Zero;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Moves(axis))
                continue;
            var low = Seen.Min[axis] - (min[axis] + move[axis]);
            var high = Seen.Max[axis] - (max[axis] + move[axis]);
            mend[axis] =
                low < -0.01f ? low
                : high > 0.01f ? high
                : 0;
        }
        return mend;
    }

    private float Share(int axis)
    {
        if (Content.IsGone())
            return axis;
        var (min, max) = Extent();
        var hidden = max[axis] - min[axis] - Seen.Size[axis];
        return hidden < 0.01f ? axis : (Seen.Min[axis] - min[axis]) / hidden;
    }

    private void MoveTo(int axis, float share)
    {
        if (Content.IsGone())
            return;
        var (min, max) = Extent();
        var hidden = max[axis] - min[axis] - Seen.Size[axis];
        if (hidden < 0.01f)
            return;
        velocity[axis] = 0;
        var position = Content.AnchoredPosition;
        position[axis] += Seen.Min[axis] - share * hidden - min[axis];
        Content.AnchoredPosition = position;
    }

    private void Tell()
    {
        if (Content.IsGone())
            return;
        var sizes = new Vector4(Content.Size, Seen.Size.X, Seen.Size.Y);
        if (Content.AnchoredPosition == toldPosition && sizes == toldSizes)
            return;
        toldPosition = Content.AnchoredPosition;
        toldSizes = sizes;
        var position = Position;
        var (min, max) = Edges();
        var view = Seen;
        view.Object.Get<ClipArea>()?.Beyond = new Vector4(
            IsHorizontal ? Hidden(view.Min.X - min.X) : 0,
            IsVertical ? Hidden(view.Min.Y - min.Y) : 0,
            IsHorizontal ? Hidden(max.X - view.Max.X) : 0,
            IsVertical ? Hidden(max.Y - view.Max.Y) : 0
        );
        ShowOn(HorizontalBar, 0, position.X);
        ShowOn(VerticalBar, 1, 1 - position.Y);
        Changed.Raise(position);
    }

    /// <summary>What is less than a pixel isn't worth a fade.</summary>
    private static float Hidden(float beyond) => beyond < 1 ? 0 : beyond;

    private void ShowOn(ScrollBar? bar, int axis, float value)
    {
        if (bar.IsGone())
            return;
        var part = Seen.Size[axis] / Math.Max(1, Content!.Size[axis]);
        bar.SetQuietly(value, part);
        bar.Object.SetActive(part < 0.999f);
    }
}
