using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Places the children in rows of cells of one size.</summary>
public sealed class Grid : LayoutGroup
{
    private Vector2 cell = new(100, 100);
    private Vector2 gap;
    private int columns;

    public Vector2 Cell
    {
        get => cell;
        set => Set(ref cell, value);
    }

    public Vector2 Gap
    {
        get => gap;
        set => Set(ref gap, value);
    }

    /// <summary>0 takes as many as fit.</summary>
    public int Columns
    {
        get => columns;
        set => Set(ref columns, value);
    }

    protected override Vector2 Measure()
    {
        var inner = Object.Rect!.Width - Padding.Left - Padding.Right;
        return Extent(Math.Min(ColumnsIn(inner), Math.Max(1, Members.Count)));
    }

    protected override void Arrange(Vector2 room)
    {
        var count = ColumnsIn(room.X);
        var start = (room - Extent(Math.Min(count, Math.Max(1, Members.Count)))) * Align.Share();
        for (var i = 0; i < Members.Count; i++)
            Put(Members[i], start + new Vector2(i % count, i / count) * (cell + gap), cell);
    }

    private int ColumnsIn(float width) =>
        columns > 0
            ? columns
            : Math.Max(1, (int)((width + gap.X + 0.01f) / Math.Max(1, cell.X + gap.X)));

    private Vector2 Extent(int across)
    {
        var down = (Members.Count + across - 1) / across;
        return new Vector2(across, down) * (cell + gap) - (down == 0 ? new Vector2(gap.X, 0) : gap);
    }
}
