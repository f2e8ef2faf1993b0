using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>
/// The square cells that every map is laid out on, counted from 1 in rows. A cell's lower left corner is its place; a
/// footprint of several cells turns about its first one.
/// </summary>
public static class BuildPositionUtil
{
    /// <summary>World units along a cell's side.</summary>
    public const int WidthOneCell = 45;

    private const float AboveAll = 15000;

    private static int maxCellNumber = Const.MAP_WIDTH;

    /// <summary>Cells in a row of the map in use.</summary>
    public static int MaxCellNumber => maxCellNumber;

    public static void SetMapSize(int size) => maxCellNumber = size;

    public static void ResetMapSize() => maxCellNumber = Const.MAP_WIDTH;

    public static Vector2 CellToCoordinate(int cell) => CellToCoordinate(cell, MaxCellNumber);

    public static Vector2 CellToCoordinate(int cell, int cellWidth) =>
        new((cell - 1) % cellWidth, (cell - 1) / cellWidth);

    /// <summary>The world's x and z of a footprint's centre; rotations are quarter turns.</summary>
    public static Vector2 CellToPosition(int cell, int cellWidth, int cellHeight, int rotate) =>
        CoordinateToPosition(CellToCoordinate(cell), cellWidth, cellHeight, rotate);

    public static Vector2 CoordinateToPosition(
        Vector2 coordinate,
        int cellWidth,
        int cellHeight,
        int iBuildRotateType
    )
    {
        var (wide, high) = (cellWidth / 2f, cellHeight / 2f);
        var centre = iBuildRotateType switch
        {
            0 => coordinate + new Vector2(wide, high),
            1 => coordinate + new Vector2(high, 1 - wide),
            2 => coordinate + new Vector2(1 - wide, 1 - high),
            3 => coordinate + new Vector2(1 - high, wide),
            _ => Vector2.Zero,
        };
        return centre * WidthOneCell;
    }

    /// <summary>The same place on the land or the sea there.</summary>
    public static Vector3 OnGround(Vector2 place)
    {
        var ray = new Ray(new Vector3(place.X, AboveAll, place.Y), -Vector3.UnitY);
        return Physics.Cast(ray, out var hit, layers: Layers.Mask("Island", "Sea"))
            ? hit.Point
            : new Vector3(place.X, 0, place.Y);
    }
}
