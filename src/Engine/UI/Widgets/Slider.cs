using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The way in which a value grows along a slider or scroll bar.</summary>
public enum Growth
{
    Right,
    Left,
    Up,
    Down,
}

/// <summary>Places and shares along a way of growing.</summary>
internal static class Growths
{
    public static int Axis(this Growth growth) => growth is Growth.Up or Growth.Down ? 1 : 0;

    public static bool IsReversed(this Growth growth) => growth is Growth.Left or Growth.Down;

    /// <summary>The share of a rectangle at which a point lies, seen from where the value is smallest.</summary>
    public static float ShareAt(this Growth growth, Rect rect, Vector2 local)
    {
        var axis = growth.Axis();
        var share = (local[axis] - rect.Min[axis]) / Math.Max(0.001f, rect.Size[axis]);
        return growth.IsReversed() ? 1 - share : share;
    }

    /// <summary>Stretches a rectangle over a part of its parent, given as shares.</summary>
    public static void Span(this Growth growth, Rect rect, float from, float to)
    {
        if (growth.IsReversed())
            (from, to) = (1 - to, 1 - from);
        Vector2 min = rect.AnchorMin,
            max = rect.AnchorMax;
        min[growth.Axis()] = from;
        max[growth.Axis()] = to;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
    }
}

/// <summary>Chooses a number by dragging a handle.</summary>
public class Slider : Selectable, IDrag
{
    private float minimum;
    private float maximum = 1;
    private float value;
    private bool isWhole;

    public float Minimum
    {
        get => minimum;
        set
        {
            minimum = value;
            Adapt();
        }
    }

    public float Maximum
    {
        get => maximum;
        set
        {
            maximum = value;
            Adapt();
        }
    }

    /// <summary>Takes whole numbers only.</summary>
    public bool IsWhole
    {
        get => isWhole;
        set
        {
            isWhole = value;
            Set(this.value, true);
        }
    }

    public float Value
    {
        get => value;
        set => Set(value, true);
    }

    /// <summary>The value as a share of the way from the least to the greatest.</summary>
    [Derived]
    public float Share
    {
        get => maximum == minimum ? 0 : Math.Clamp((value - minimum) / (maximum - minimum), 0, 1);
        set => Value = minimum + (maximum - minimum) * value;
    }

    public Growth Growth
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Grows with the value, inside its parent.</summary>
    public Rect? Bar { get; set; }

    /// <summary>Moves with the value, inside its parent.</summary>
    public Rect? Handle { get; set; }

    public Signal<float> Changed { get; } = new();

    public void SetQuietly(float value) => Set(value, false);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public virtual void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private void Follow(PointerEvent pointer)
    {
        if (!Answers)
            return;
        var track = (Handle ?? Bar)?.Object.Parent?.Rect ?? Rect;
        Share = Math.Clamp(Growth.ShareAt(track, track.ScreenToLocal(pointer.Position)), 0, 1);
    }

    /// <summary>The same value lies elsewhere between other ends.</summary>
    private void Adapt()
    {
        Set(value, true);
        Show();
    }

    private void Set(float wanted, bool tells)
    {
        wanted = Math.Clamp(wanted, Math.Min(minimum, maximum), Math.Max(minimum, maximum));
        if (isWhole)
            wanted = MathF.Round(wanted);
        if (wanted == value)
            return;
        value = wanted;
        Show();
        if (tells)
            Changed.Raise(value);
    }

    private void Show()
    {
        if (!Bar.IsGone())
            Growth.Span(Bar, 0, Share);
        if (!Handle.IsGone())
            Growth.Span(Handle, Share, Share);
    }
}
