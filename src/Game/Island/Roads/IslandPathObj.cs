using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>A piece of road on one cell of an island; its neighbours decide which piece, and how it is turned.</summary>
public sealed class IslandPathObj(int index, int size)
{
    public const string Straight = "Vosk_DaoLu_01";
    private const string Bend = "Vosk_DaoLu_GuaiJiao_01";
    private const string Fork = "Vosk_DaoLu_TXing_01";
    private const string Crossing = "Vosk_DaoLu_ShiZhi_01";

    private static readonly Dictionary<int, PathData> pathDic = new()
    {
        [PathType.Left] = new(Straight, 90),
        [PathType.Right] = new(Straight, 90),
        [PathType.Left_Right] = new(Straight, 90),
        [PathType.Up] = new(Straight, 0),
        [PathType.Down] = new(Straight, 0),
        [PathType.Up_Down] = new(Straight, 0),
        [PathType.Left_Up] = new(Bend, 0),
        [PathType.Left_Down] = new(Bend, -90),
        [PathType.Right_Up] = new(Bend, 90),
        [PathType.Right_Down] = new(Bend, 180),
        [PathType.Cross_Left] = new(Fork, 0),
        [PathType.Cross_Right] = new(Fork, 180),
        [PathType.Cross_Up] = new(Fork, 90),
        [PathType.Cross_Down] = new(Fork, -90),
        [PathType.Cross] = new(Crossing, 0),
    };

    /// <summary>One of <see cref="PathType"/>.</summary>
    public int pathType { get; private set; }

    /// <summary>The model and its turn.</summary>
    public PathData pathData { get; private set; }

    public SceneObject? pathGo { get; private set; }

    /// <summary>Chooses the piece by the cells beside it on which the road goes on.</summary>
    public void CalculatePathType(IReadOnlySet<int> allPath)
    {
        var x = (index - 1) % size;
        var neighbours = new List<int>();
        if (x > 0 && allPath.Contains(index - 1))
            neighbours.Add(NeiborType.Left);
        if (x < size - 1 && allPath.Contains(index + 1))
            neighbours.Add(NeiborType.Right);
        if (allPath.Contains(index + size))
            neighbours.Add(NeiborType.Up);
        if (allPath.Contains(index - size))
            neighbours.Add(NeiborType.Down);
        pathType = GetPathType(neighbours);
        pathData = pathDic[pathType];
    }

    public static int GetPathType(IEnumerable<int> neighbours) => neighbours.Sum();

    /// <summary>Lays the loaded piece, a child of the island's roads, on its cell.</summary>
    public void SetPathGo(SceneObject go)
    {
        pathGo = go;
        go.LocalPosition = BuildPositionUtil.CellToLocalPos(index, size, 0);
        go.LocalEuler = new Vector3(-90, pathData.yAngle, 0);
    }

    /// <summary>The cells of the island up to a distance away.</summary>
    public IEnumerable<int> GetSurround(int count)
    {
        var (x, y) = ((index - 1) % size, (index - 1) / size);
        for (var row = Math.Max(y - count, 0); row <= Math.Min(y + count, size - 1); row++)
        for (var column = Math.Max(x - count, 0); column <= Math.Min(x + count, size - 1); column++)
            yield return BuildPositionUtil.LocalXY2LocalCell(column, row, size);
    }

    /// <param name="yAngle">Degrees about the vertical axis.</param>
    public readonly record struct PathData(string blueprintName, int yAngle);

    /// <summary>Where a neighbour lies, a bit each.</summary>
    public static class NeiborType
    {
        public const int Left = 2;
        public const int Right = 4;
        public const int Up = 8;
        public const int Down = 16;
    }

    /// <summary>The sides on which a road goes on. A crossing of three roads is named after the side of the middle one.</summary>
    public static class PathType
    {
        public const int Left = NeiborType.Left;
        public const int Right = NeiborType.Right;
        public const int Up = NeiborType.Up;
        public const int Down = NeiborType.Down;
        public const int Left_Right = Left + Right;
        public const int Up_Down = Up + Down;
        public const int Left_Up = Left + Up;
        public const int Left_Down = Left + Down;
        public const int Right_Up = Right + Up;
        public const int Right_Down = Right + Down;
        public const int Cross_Left = Left + Up_Down;
        public const int Cross_Right = Right + Up_Down;
        public const int Cross_Up = Up + Left_Right;
        public const int Cross_Down = Down + Left_Right;
        public const int Cross = Left_Right + Up_Down;
    }
}
