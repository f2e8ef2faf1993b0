/*
 * Lets the player drag a not yet placed island over the map, cell by cell, and colours it by
 * whether the islands may lie so. SetIsland comes first; then a finger down on the island holds
 * it, drags move it, and lifting the finger gives the view back.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Carries a new island, which the server doesn't know yet, to its place.</summary>
public sealed class CreateIslandGestures : IslandGestures
{
    private IslandObject? createIslandObject;
    private bool isSelected;

    /// <summary>
    /// Replaces the base's test of ISInterrupt: drags pass only if the last handled touch hit the
    /// island.
    /// </summary>
    protected override bool MayDrag => isSelected;

    /// <summary>The island that is being placed.</summary>
    public IslandObject? GetIsland() => createIslandObject;

    public override void DisableFinger()
    {
        base.DisableFinger();
        createIslandObject?.UnSelect();
        createIslandObject = null;
        isSelected = false;
    }

    public void SetIsland(IslandObject islandObject)
    {
        createIslandObject = islandObject;
        islandObject.Select();
        CheckPath();
    }

    public void CheckPath() => Mark(createIslandObject);

    public void RotateSelectIsland() => createIslandObject?.Rotate();

    /// <summary>Ends it with the island, which the caller has taken off the loader's list.</summary>
    public void DestroyIsland()
    {
        createIslandObject?.IslandSceneObject.Destroy();
        createIslandObject = null;
    }

    protected override void OnFingerDownEvent(FingerDown finger)
    {
        var point = Ground(finger);
        isSelected =
            createIslandObject?.ContainCell(BuildPositionUtil.PositionToCell(point.X, point.Z))
            ?? false;
        if (!isSelected)
            return;
        // Keeps the grip: taken at (12, 7) with the island at (10, 5), a finger at (15, 7) puts it
        // at (13, 5).
        Hold(createIslandObject!, point);
        SetViewDrag(false);
    }

    protected override void OnDragEvent(DragGesture drag)
    {
        // Beyond the map's borders CellAt gives null, and the island stays on its last cell.
        if (createIslandObject is not { } island || CellAt(Ground(drag)) is not { } cell)
            return;
        if (cell != island.Cell)
            island.Move(cell);
        CheckPath();
    }

    protected override void OnFingerUpEvent(FingerUp finger) => SetViewDrag(true);
}
