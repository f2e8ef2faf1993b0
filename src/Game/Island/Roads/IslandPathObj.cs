using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>A piece of road on one cell of an island; its neighbours decide which piece, and how it is turned.</summary>
public sealed class IslandPathObj(int index, int size)
{
    public const string Straight = "Vosk_DaoLu_01";
    private const string Bend = "Vosk_DaoLu_GuaiJiao_01";
    private const string Fork = "Vosk_DaoLu_TXing_01";
    private const string Crossing = "Vosk_DaoLu_ShiZhi_01";

    private const int Left = 2;
    private const int Right = 4;
    private const int Up = 8;
    private const int Down = 16;

    private static readonly Dictionary<int, (string Model, int Angle)> Pieces = new()
    {
        [Left] = (Straight, 90),
        [Right] = (Straight, 90),
        [Left + Right] = (Straight, 90),
        [Up] = (Straight, 0),
        [Down] = (Straight, 0),
        [Up + Down] = (Straight, 0),
        [Left + Up] = (Bend, 0),
        [Left + Down] = (Bend, -90),
        [Right + Up] = (Bend, 90),
        [Right + Down] = (Bend, 180),
        [Left + Up + Down] = (Fork, 0),
        [Right + Up + Down] = (Fork, 180),
        [Left + Right + Up] = (Fork, 90),
        [Left + Right + Down] = (Fork, -90),
        [Left + Right + Up + Down] = (Crossing, 0),
    };

    /// <summary>The island's own cell, as it lies before the island turns.</summary>
    public int Index => index;

    public SceneObject? pathGo { get; private set; }

    /// <summary>The sum of the sides on which the road goes on.</summary>
    public int CalculatePathType(IReadOnlySet<int> allPath)
    {
        var x = (index - 1) % size;
        return (x > 0 && allPath.Contains(index - 1) ? Left : 0)
            + (x < size - 1 && allPath.Contains(index + 1) ? Right : 0)
            + (allPath.Contains(index + size) ? Up : 0)
            + (allPath.Contains(index - size) ? Down : 0);
    }

    public void Show(IReadOnlySet<int> allPath, SceneObject container)
    {
        var (model, angle) = Pieces[CalculatePathType(allPath)];
        pathGo = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.ISLANDPATH, model);
        if (pathGo == null)
            return;
        pathGo.SetParent(container, keepWorld: false);
        pathGo.LocalPosition = BuildPositionUtil.CellToLocalPos(index, size, 0);
        pathGo.LocalEuler = new Vector3(-90, angle, 0);
    }

    /// <summary>The cells of the island up to a distance away.</summary>
    public IEnumerable<int> GetSurround(int count)
    {
        var (x, y) = ((index - 1) % size, (index - 1) / size);
        for (var row = Math.Max(y - count, 0); row <= Math.Min(y + count, size - 1); row++)
        for (var column = Math.Max(x - count, 0); column <= Math.Min(x + count, size - 1); column++)
            yield return BuildPositionUtil.LocalXY2LocalCell(column, row, size);
    }
}
