using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Width, height, both or none.</summary>
[Flags]
public enum Axes
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = 3,
}

/// <summary>Places the active children of its object anew whenever one of them, or its own size, changed.</summary>
public abstract class LayoutGroup : Component, INeedsRect
{
    private static readonly Vector2 TopLeft = new(0, 1);

    private readonly List<Rect> members = [];
    private Margins padding;
    private Alignment align;
    private bool isArranging;

    /// <summary>What stays free along its edges.</summary>
    public Margins Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    /// <summary>Where the children stand in room that they don't fill.</summary>
    public Alignment Align
    {
        get => align;
        set => Set(ref align, value);
    }

    internal bool IsQueued { get; set; }

    protected List<Rect> Members => members;

    /// <summary>Has the children placed before the frame is drawn.</summary>
    public void Invalidate()
    {
        if (isArranging || !IsActiveAndEnabled)
            return;
        Object.World.Layouts.Add(this);
        Object.Rect!.Fitter?.Invalidate();
    }

    internal void ArrangeNow()
    {
        isArranging = true;
        try
        {
            CollectMembers();
            var rect = Object.Rect!;
            Arrange(
                rect.Size - new Vector2(padding.Left + padding.Right, padding.Bottom + padding.Top)
            );
        }
        finally
        {
            isArranging = false;
        }
    }

    /// <summary>The size that the children take together.</summary>
    internal Vector2 MeasureContent()
    {
        CollectMembers();
        return Measure() + new Vector2(padding.Left + padding.Right, padding.Bottom + padding.Top);
    }

    protected abstract Vector2 Measure();

    /// <summary>Places the members in a room inside the padding.</summary>
    protected abstract void Arrange(Vector2 room);

    /// <summary>Puts a child at a distance from the upper left corner of the room.</summary>
    protected void Put(Rect child, Vector2 at, Vector2 size)
    {
        child.AnchorMin = child.AnchorMax = TopLeft;
        child.Size = size;
        child.AnchoredPosition = new Vector2(
            padding.Left + at.X + size.X * child.Pivot.X,
            -padding.Top - at.Y - size.Y * (1 - child.Pivot.Y)
        );
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object != null)
            Invalidate();
    }

    protected override void OnEnabled()
    {
        Object.Rect!.Group = this;
        Invalidate();
    }

    protected override void OnDisabled()
    {
        if (Object.Rect != null)
            Object.Rect.Group = null;
    }

    private void CollectMembers()
    {
        members.Clear();
        foreach (var child in Object.ChildList)
            if (child.IsActive && child.Rect is { Element: not { IsIgnored: true } } rect)
                members.Add(rect);
    }
}
