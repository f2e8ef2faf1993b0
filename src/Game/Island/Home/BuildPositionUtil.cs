using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>
/// The square cells that every map is laid out on, counted from 1 in rows. A cell's lower left corner is its place; a
/// footprint of several cells turns about its first one. Rotations are quarter turns.
/// </summary>
public static class BuildPositionUtil
{
    /// <summary>World units along a cell's side.</summary>
    public const int WidthOneCell = 45;

    public const int BuildHeight = 1;
    public const int editorHeight = 50;
    public const int worldMapSize = 350;

    private const float AboveAll = 15000;
    private const float RayLength = 20000;

    /// <summary>What land is raised by, so that nothing stands in it.</summary>
    private const float AboveGround = 5;

    private static int maxCellNumber = Const.MAP_WIDTH;

    /// <summary>Cells in a row of the map in use.</summary>
    public static int MaxCellNumber
    {
        get
        {
            maxCellNumber = World.Current.Scenes.Active.Name switch
            {
                "ResIslandScene" => Const.RESISLAND_WIDTH,
                GameScenes.GuildWar => Const.UNION_WIDTH,
                _ => maxCellNumber,
            };
            return maxCellNumber;
        }
    }

    public static void SetMapSize(int size) => maxCellNumber = size;

    public static void ResetMapSize() => maxCellNumber = Const.MAP_WIDTH;

    public static Vector2 CellToCoordinate(int cell) => CellToCoordinate(cell, MaxCellNumber);

    public static Vector2 CellToCoordinate(int cell, int cellWidth) =>
        new((cell - 1) % cellWidth, (cell - 1) / cellWidth);

    public static int CoordinateToCell(int coordX, int coordY) =>
        CoordinateToCell(coordX, coordY, MaxCellNumber);

    public static int CoordinateToCell(int coordX, int coordY, int cellWidth) =>
        coordX + coordY * cellWidth + 1;

    public static int CoordinateToCell(Vector2 coordinate) =>
        CoordinateToCell(coordinate, MaxCellNumber);

    public static int CoordinateToCell(Vector2 coordinate, int cellWidth) =>
        CoordinateToCell((int)coordinate.X, (int)coordinate.Y, cellWidth);

    public static int LocalXY2LocalCell(int x, int y, int width) => CoordinateToCell(x, y, width);

    public static int PositionToCell(float x, float y) => PositionToCell(x, y, MaxCellNumber);

    public static int PositionToCell(float x, float y, int size) =>
        (int)x / WidthOneCell + (int)y / WidthOneCell * size + 1;

    public static int PositionToCell(Vector2 position) => PositionToCell(position.X, position.Y);

    public static int PositionToCell(Vector2 position, int size) =>
        PositionToCell(position.X, position.Y, size);

    public static Vector2 PositionToCoordinate(Vector2 position) =>
        PositionToCoordinate(position, MaxCellNumber);

    public static Vector2 PositionToCoordinate(Vector2 position, int size) =>
        CellToCoordinate(PositionToCell(position, size));

    /// <summary>A cell's corner in the world.</summary>
    public static Vector3 WorldCell2Position(int cell)
    {
        var corner = CellToCoordinate(cell) * WidthOneCell;
        return new Vector3(corner.X, 0, corner.Y);
    }

    /// <summary>The corner of a cell of a square, seen from the square's middle.</summary>
    public static Vector3 CellToLocalPos(int cell, int size, float height)
    {
        var half = size * WidthOneCell / 2;
        var corner = CellToCoordinate(cell, size) * WidthOneCell;
        return new Vector3(corner.X - half, height, corner.Y - half);
    }

    /// <summary>The world's x and z of a footprint's centre.</summary>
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

    /// <summary>The first cell of a footprint whose centre lies at a place.</summary>
    public static Vector2 PositionToCoordinateByRotate(
        Vector2 pos,
        int cellWidth,
        int cellHeight,
        int iBuildRotateType
    )
    {
        var (wide, high) = (cellWidth / 2f, cellHeight / 2f);
        var at = pos / WidthOneCell;
        var first = iBuildRotateType switch
        {
            0 => at - new Vector2(wide, high),
            1 => at + new Vector2(-high, wide - 1),
            2 => at + new Vector2(wide - 1, high - 1),
            3 => at + new Vector2(high - 1, -wide),
            _ => Vector2.Zero,
        };
        return new Vector2(MathF.Floor(first.X), MathF.Floor(first.Y));
    }

    public static (int Width, int Height) GetRotatedSize(
        int iBuildRotateType,
        int width,
        int height
    ) => iBuildRotateType % 2 == 1 ? (height, width) : (width, height);

    /// <summary>Where a cell of a square comes to when all that stands in the square turns.</summary>
    public static int GetRotatedPos(int cell, int rotation, int square_length)
    {
        var (x, y) = ((cell - 1) % square_length, (cell - 1) / square_length);
        var last = square_length - 1;
        (x, y) = rotation switch
        {
            1 => (y, last - x),
            2 => (last - x, last - y),
            3 => (last - y, x),
            _ => (x, y),
        };
        return CoordinateToCell(x, y, square_length);
    }

    /// <summary>The home map's cell of a cell of an island.</summary>
    public static int GetMapPosByRelativePos(int islandPos, int posInIsland, int islandSize) =>
        islandPos
        + (posInIsland - 1) % islandSize
        + (posInIsland - 1) / islandSize * Const.MAP_WIDTH;

    /// <summary>The home map's cells of a rectangle, in rows from below.</summary>
    public static List<int> GetPosListInMap(int lowerLeftPos, int buildWidth, int buildHeight)
    {
        var cells = new List<int>(buildWidth * buildHeight);
        for (var i = 0; i < buildHeight; i++)
        for (var j = 0; j < buildWidth; j++)
            cells.Add(lowerLeftPos + j + i * Const.MAP_WIDTH);
        return cells;
    }

    /// <summary>Whether a footprint lies on the map, give or take a cell.</summary>
    public static bool IsPosValidInMap(
        int position,
        int iBuildRotateType,
        int buildWidth,
        int buildHeight
    )
    {
        var (right, top) = (Const.MAP_WIDTH, MaxCellNumber);
        var (wide, high) = GetRotatedSize(iBuildRotateType, buildWidth, buildHeight);
        var at = CellToCoordinate(position);
        return iBuildRotateType switch
        {
            0 => at.X <= right - wide + 1 && at.Y <= top - high,
            1 => at.X <= right - wide + 1 && at.Y >= high && at.Y <= top,
            2 => at.X >= wide && at.X <= right && at.Y >= high && at.Y <= top,
            3 => at.X >= wide && at.X <= right && at.Y <= top - high + 1,
            _ => true,
        };
    }

    /// <summary>A little above the land or the sea at a place; its height doesn't matter.</summary>
    public static Vector3 GetGroudPosition(Vector3 worldPosition, float ydelta)
    {
        var above = worldPosition with { Y = AboveAll };
        var layers = Layers.Mask("Island", "Sea");
        return Physics.Cast(new Ray(above, -Vector3.UnitY), out var hit, RayLength, layers)
            ? worldPosition with
            {
                Y = hit.Point.Y + AboveGround + ydelta,
            }
            : above;
    }

    /// <summary>The cell of a square at a place seen from the square's middle.</summary>
    public static int PositionToCellForEditor(Vector3 pos, int size) =>
        PositionToCellForEditor(pos.X, pos.Z, size);

    public static int PositionToCellForEditor(float x, float y, int size)
    {
        var half = size * WidthOneCell / 2;
        return CoordinateToCell(Nearest(half + x), Nearest(half + y), size);

        static int Nearest(float way) => (int)MathF.Round(way / WidthOneCell - 0.4f);
    }
}
