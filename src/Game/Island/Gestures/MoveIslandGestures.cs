using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The window in which islands are arranged, as far as the gesture needs it.</summary>
public interface IIslandEditor
{
    /// <summary>The island that the player has chosen; 0 for none.</summary>
    int currentSelectId { get; }

    /// <summary>Chooses an island, or gives up the chosen one.</summary>
    void OnOwnerIsland(int islandId);

    /// <summary>Brings back the controls that are hidden while an island moves.</summary>
    void ShowControls();
}

/// <summary>Carries an island with all that is on it to another place.</summary>
public sealed class MoveIslandGestures : IslandGestures
{
    /// <summary>An island is to be moved; else taps only choose one.</summary>
    [Derived]
    public bool IsMoveStaue { get; set; }

    public Action<IslandObject>? onIslandSelect;
    public Action? onIslandUnSelect;

    private IslandObject? selectIslandObject;
    private IslandObject? fingerDownisland;
    private bool inDragIsland;
    private bool isWrongPos;

    protected override bool MayLift => selectIslandObject != null;

    private IIslandEditor? Editor => Object.World.FindFirst<IIslandEditor>();

    /// <summary>The island that is being moved.</summary>
    public IslandObject? GetIsland() => selectIslandObject;

    public override void DisableFinger()
    {
        base.DisableFinger();
        UnSelectIsland();
        inDragIsland = false;
    }

    /// <summary>Takes up the island at a place, if it is the one that the player has chosen.</summary>
    public void GetSeleIslandByPosition(Vector3 point)
    {
        if (
            GetIsland(point) is not { } island
            || island == selectIslandObject
            || island.IslandId != Editor?.currentSelectId
        )
            return;
        UnSelectIsland();
        SelectIsland(island, point);
    }

    public void SelectIsland(IslandObject? island, Vector3 point)
    {
        if (island == null || island == selectIslandObject)
            return;
        Hold(island, point);
        selectIslandObject = island;
        island.Select();
        onIslandSelect?.Invoke(island);
    }

    /// <summary>A quarter turn with all that is on it.</summary>
    public void RotateSelectIsland()
    {
        if (selectIslandObject is not { } island)
            return;
        var size = island.GetSize();
        foreach (var build in On(island))
        {
            if (build.isBuffBuild)
                // Ornaments never turn: it takes the first of the cells that it covers then.
                build.Cell = build.GetAllCell().Select(Turned).Min();
            else
            {
                build.Cell = Turned(build.Cell);
                build.Rotate();
            }
            build.ResetPosition();
        }
        island.Rotate();

        int Turned(int cell)
        {
            var own = BuildPositionUtil.CellToCoordinate(cell) - island.GetCoordinate();
            var turned = BuildPositionUtil.GetRotatedPos(
                BuildPositionUtil.CoordinateToCell(own, size),
                1,
                size
            );
            return BuildPositionUtil.CoordinateToCell(
                island.GetCoordinate() + BuildPositionUtil.CellToCoordinate(turned, size)
            );
        }
    }

    /// <summary>Gives the island up; one that can't stay goes back.</summary>
    public void UnSelectIsland()
    {
        if (selectIslandObject is not { } island)
            return;
        selectIslandObject = null;
        island.UnSelect();
        island.SetActiveRedGrid(false);
        var isRight = BuildCheck.Instance.CheckIsland(buildLoader.GetIslandList());
        if (!isRight)
            buildLoader.ResetIsland(island.IslandId, false);
        UITipUtil.ShowEx(isRight ? Language.ISLAND_Move_Succeed : Language.ISLAND_Move_Failure);
        buildLoader.SaveBuild();
        onIslandUnSelect?.Invoke();
    }

    /// <summary>Leaves the island where it is, or marks that it can't stay there.</summary>
    public void CheackIslandPath()
    {
        if (selectIslandObject is not { } island)
            return;
        isWrongPos = !BuildCheck.Instance.CheckIsland(buildLoader.GetIslandList());
        if (isWrongPos)
            return;
        buildLoader.SaveBuild();
        UITipUtil.ShowEx(Language.ISLAND_Move_Succeed);
        Leave(island);
    }

    public void CheckPath() => Mark(selectIslandObject);

    protected override void OnTapEvent(TapGesture tap)
    {
        if (isWrongPos && selectIslandObject is { } island)
        {
            isWrongPos = false;
            buildLoader.ResetIsland(island.IslandId, false);
            Leave(island);
        }
        else if (!IsMoveStaue && GetIsland(Ground(tap)) is { } tapped)
        {
            Editor?.OnOwnerIsland(tapped.IslandId);
            return;
        }
        IsMoveStaue = false;
    }

    protected override void OnFingerDownEvent(FingerDown finger)
    {
        if (selectIslandObject is not { } island)
            return;
        var point = Ground(finger);
        fingerDownisland = GetIsland(point);
        if (fingerDownisland != island)
            return;
        inDragIsland = true;
        Hold(island, point);
        SetViewDrag(false);
    }

    protected override void OnDragEvent(DragGesture drag)
    {
        if (
            !inDragIsland
            || selectIslandObject is not { } island
            || CellAt(Ground(drag)) is not { } cell
            || cell == island.Cell
        )
            return;
        var way = BuildPositionUtil.CellToCoordinate(cell) - island.GetCoordinate();
        foreach (var build in On(island))
            build.Move(BuildPositionUtil.CoordinateToCell(build.GetCoordinate() + way));
        island.Move(cell);
        CheckPath();
    }

    protected override void OnFingerUpEvent(FingerUp finger)
    {
        inDragIsland = false;
        SetViewDrag(true);
        if (!IsMoveStaue || fingerDownisland != null)
            CheackIslandPath();
    }

    private IEnumerable<BuildObject> On(IslandObject island) =>
        buildLoader.GetBuildList().Where(build => build.IslandIdBelong == island.IslandId);

    private void Leave(IslandObject island)
    {
        selectIslandObject = null;
        island.SetActiveRedGrid(false);
        if (!island.IslandSceneObject.IsDestroyed)
            island.UnSelect();
        buildLoader.HideIslandGrid();
        Editor?.ShowControls();
        Editor?.OnOwnerIsland(island.IslandId);
    }
}
