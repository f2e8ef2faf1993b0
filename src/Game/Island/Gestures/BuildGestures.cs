using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Base of the gestures that carry a building from cell to cell.</summary>
public abstract class BuildGestures : MainSceneGestureBase
{
    protected bool inDragBuild { get; set; }

    /// <summary>Puts a building over the cell at a place. A dock that comes to another island faces its water.</summary>
    protected void Carry(BuildObject build, Vector3 point)
    {
        var coordinate = Coordinate(point);
        if (coordinate.X < 0 || coordinate.Y < 0)
            return;
        var cell = BuildPositionUtil.CoordinateToCell(coordinate);
        if (buildLoader.GetIslandByCell(cell) is { } island)
        {
            if (build.IsNeedRotateBuild() && build.IslandIdBelong != island.IslandId)
                build.RotateBuild(island.GetDockRotateType());
            build.IslandIdBelong = island.IslandId;
        }
        // The middle of an odd number of cells lies in a cell, that of an even one between two.
        build.DragPosition(
            BuildPositionUtil.CoordinateToPosition(
                coordinate,
                build.GetRotateWidth() % 2,
                build.GetRotateHeight() % 2,
                0
            )
        );
        build.StandOnTheGroud();
        build.FloatInTheAir();
        Mark(build);
    }

    /// <summary>Shows whether it may stand where it is.</summary>
    protected void Mark(BuildObject? build) => build?.ValidationPath(buildLoader.CheckPath());

    /// <summary>A quarter turn; ornaments never turn.</summary>
    protected void Turn(BuildObject? build)
    {
        if (build is not { isBuffBuild: false })
            return;
        build.Rotate();
        build.ResetPosition();
        Mark(build);
    }

    /// <summary>The view moves again as soon as the finger lifts.</summary>
    protected override void OnFingerUpEvent(FingerUp finger)
    {
        inDragBuild = false;
        SetViewDrag(true);
    }
}
