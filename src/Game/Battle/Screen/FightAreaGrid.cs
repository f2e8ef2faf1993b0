using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Screen;

/// <summary>A part of the fight's map, from one column and row of cells to another.</summary>
public record struct IslandArea(int MinX, int MaxX, int MinY, int MaxY)
{
    /// <summary>Takes an island in, by its corner cell and its side.</summary>
    public void CalculateArea(int position, int size)
    {
        var width = FightMap.Instance.MapWidth;
        var (x, y) = ((position - 1) % width, (position - 1) / width);
        var isFirst = MaxX == 0;
        (MinX, MinY) = isFirst ? (x, y) : (Math.Min(MinX, x), Math.Min(MinY, y));
        (MaxX, MaxY) = (Math.Max(MaxX, x + size), Math.Max(MaxY, y + size));
    }

    /// <summary>Adds the margin, as far as the map reaches.</summary>
    public void AddConstArea()
    {
        var (margin, width) = (Const.ISLAND_UNSELECT_AREA, FightMap.Instance.MapWidth);
        (MinX, MinY) = (Math.Max(0, MinX - margin), Math.Max(0, MinY - margin));
        (MaxX, MaxY) = (Math.Min(width, MaxX + margin), Math.Min(width, MaxY + margin));
    }

    public readonly bool IsInArea(int x, int y) => x >= MinX && x < MaxX && y >= MinY && y < MaxY;
}

/// <summary>Draws a green grid over the sea around an area: there a fleet may enter.</summary>
public sealed class FightAreaGrid : Component
{
    private const float Height = 6;

    public Color Green = new(0.36f, 0.85f, 0.55f, 0.35f);

    [Derived]
    public SceneObject? AreaParent { get; private set; }

    /// <summary>Covers the map but for the area.</summary>
    public void CreateArea(IslandArea area)
    {
        Destroy();
        AreaParent = new SceneObject("AreaGrid");
        var width = FightMap.Instance.MapWidth;
        SetAera("Left", 0, area.MinX, 0, width);
        SetAera("Top", area.MinX, area.MaxX, area.MaxY, width);
        SetAera("Right", area.MaxX, width, 0, width);
        SetAera("Down", area.MinX, area.MaxX, 0, area.MinY);
    }

    public void Destroy()
    {
        AreaParent?.Destroy();
        AreaParent = null;
    }

    private void SetAera(string objName, int left, int right, int low, int high)
    {
        if (left >= right || low >= high)
            return;
        var lines = new SceneObject(objName, AreaParent).Add<Lines>();
        (lines.Color, lines.Width) = (Green, 3);
        for (var x = left; x <= right; x++)
            lines.Add(At(x, low), At(x, high));
        for (var y = low; y <= high; y++)
            lines.Add(At(left, y), At(right, y));
    }

    private static Vector3 At(int x, int y) =>
        FightMap.Instance.GetAreaPosition(x, y) with
        {
            Y = Height,
        };
}
