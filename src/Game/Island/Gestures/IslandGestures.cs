using System.Numerics;
using Saltmere.Core.Data;

namespace Saltmere.Game.Island;

/// <summary>Base of the gestures that carry an island, held where the finger took it.</summary>
public abstract class IslandGestures : MainSceneGestureBase
{
    /// <summary>From the island's first cell to the finger's.</summary>
    private Vector2 selectIslandCoordinate;

    /// <summary>The island at a place.</summary>
    public IslandObject? GetIsland(Vector3 point) =>
        buildLoader.GetIslandByCell(BuildPositionUtil.PositionToCell(point.X, point.Z));

    protected void Hold(IslandObject island, Vector3 point) =>
        selectIslandCoordinate = Coordinate(point) - island.GetCoordinate();

    /// <summary>The first cell of the held island with the finger at a place; null beyond the map's borders.</summary>
    protected int? CellAt(Vector3 point)
    {
        var first = Coordinate(point) - selectIslandCoordinate;
        var middle = BuildPositionUtil.CoordinateToPosition(first, 1, 1, 0);
        return
            first is { X: >= 0, Y: >= 0 }
            && middle.X >= Const.Map_Border_Left
            && middle.X <= Const.Map_Border_Right
            && middle.Y >= Const.Map_Border_Botton
            && middle.Y <= Const.Map_Border_UP
            ? BuildPositionUtil.CoordinateToCell(first)
            : null;
    }

    /// <summary>Shows whether the islands may lie so.</summary>
    protected void Mark(IslandObject? island)
    {
        if (island == null)
            return;
        var isRight = BuildCheck.Instance.CheckIsland(buildLoader.GetIslandList());
        island
            .IslandSceneObject.Get<BuildRange>()
            ?.SetLineColor(isRight ? BuildRange.Free : BuildRange.Forbidden);
        island.SetActiveGreenGrid(isRight);
        island.SetActiveRedGrid(!isRight);
    }
}
