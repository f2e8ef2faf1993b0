using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Places the children one behind the other.</summary>
public abstract class LineGroup : LayoutGroup
{
    private float gap;
    private Axes expand;

    /// <summary>Free room between neighbours.</summary>
    public float Gap
    {
        get => gap;
        set => Set(ref gap, value);
    }

    /// <summary>Along which edges the children grow to fill the room.</summary>
    public Axes Expand
    {
        get => expand;
        set => Set(ref expand, value);
    }

    /// <summary>0 places them from left to right, 1 from above.</summary>
    protected abstract int Axis { get; }

    protected override Vector2 Measure()
    {
        var along = Members.Count > 1 ? gap * (Members.Count - 1) : 0;
        var across = 0f;
        foreach (var child in Members)
        {
            along += Wanted(child, Axis);
            across = Math.Max(across, Wanted(child, 1 - Axis));
        }
        return Axis == 0 ? new Vector2(along, across) : new Vector2(across, along);
    }

    protected override void Arrange(Vector2 room)
    {
        float free = room[Axis] - gap * Math.Max(0, Members.Count - 1),
            shares = 0,
            slack = 0;
        foreach (var child in Members)
        {
            var wanted = Wanted(child, Axis);
            free -= wanted;
            shares += Share(child);
            slack += wanted - Least(child, wanted);
        }
        var pen = free > 0 && shares > 0 || free < 0 && slack > 0 ? 0 : free * Align.Share()[Axis];
        var squeeze = free < 0 && slack > 0 ? Math.Min(1, -free / slack) : 0;
        foreach (var child in Members)
        {
            var length = Wanted(child, Axis);
            length -= (length - Least(child, length)) * squeeze;
            if (free > 0 && shares > 0)
                length += free * Share(child) / shares;
            var breadth = Breadth(child, room[1 - Axis]);
            var beside = (room[1 - Axis] - breadth) * Align.Share()[1 - Axis];
            if (Axis == 0)
                Put(child, new Vector2(pen, beside), new Vector2(length, breadth));
            else
                Put(child, new Vector2(beside, pen), new Vector2(breadth, length));
            pen += length + gap;
        }
    }

    /// <summary>What a child shrinks to where room lacks; one that says nothing keeps its size.</summary>
    private float Least(Rect child, float wanted) =>
        child.Element is { } element && element.Preferred(Axis) >= 0
            ? Math.Clamp(element.Min(Axis), 0, wanted)
            : wanted;

    private bool Expands(int axis) => (expand & (axis == 0 ? Axes.Width : Axes.Height)) != 0;

    private float Wanted(Rect child, int axis)
    {
        var element = child.Element;
        if (
            element != null
            && Math.Max(element.Preferred(axis), element.Min(axis)) is >= 0 and var own
        )
            return own;
        return Expands(axis) || element?.Flexible(axis) > 0 ? 0 : child.Size[axis];
    }

    private float Share(Rect child) =>
        Math.Max(child.Element?.Flexible(Axis) ?? 0, Expands(Axis) ? 1 : 0);

    private float Breadth(Rect child, float room)
    {
        var across = 1 - Axis;
        if (Expands(across) || child.Element?.Flexible(across) > 0)
            return room;
        var wanted = Wanted(child, across);
        return child.Element?.Preferred(across) >= 0 ? Math.Min(wanted, room) : wanted;
    }
}

/// <summary>Children side by side, from left to right.</summary>
public sealed class Row : LineGroup
{
    protected override int Axis => 0;
}

/// <summary>Children one below the other.</summary>
public sealed class Column : LineGroup
{
    protected override int Axis => 1;
}
