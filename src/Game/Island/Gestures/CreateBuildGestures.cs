using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Carries a new building, which the server doesn't know yet, to its place.</summary>
public sealed class CreateBuildGestures : BuildGestures
{
    private BuildObject? createBuildObject;

    /// <summary>The server is asked about the building at its place: it can't be carried on.</summary>
    [Derived]
    public bool IsOrdered { get; set; }

    /// <summary>The building that is being placed.</summary>
    public BuildObject? GetBuild() => createBuildObject;

    public override void DisableFinger()
    {
        base.DisableFinger();
        createBuildObject?.UnSelect();
        createBuildObject = null;
    }

    /// <summary>Begins with a building on a free place.</summary>
    public void SetBuild(BuildObject buildObject)
    {
        createBuildObject = buildObject;
        IsOrdered = false;
        buildObject.Select();
        buildLoader.ShowBuildVisibleGrid(buildObject);
        AutoSetBuild(buildObject);
    }

    public void AutoSetBuild(BuildObject buildObject)
    {
        if (!buildLoader.SetBuildObjectInValidCell(buildObject))
            UITipUtil.ShowEx(
                IslandLayout.UseOf(buildObject.BuildType) == CellUse.Docks
                    ? Language.PORT_NO_SHORE
                    : Language.PORT_NO_ROOM
            );
        CheckPath();
    }

    public void CheckPath() => Mark(createBuildObject);

    public void RotateSelectBuild() => Turn(IsOrdered ? null : createBuildObject);

    /// <summary>Ends it with the building, which the caller has taken off the loader's list.</summary>
    public void DestroyBuild()
    {
        createBuildObject?.Destroy();
        createBuildObject = null;
    }

    public void UnSelectBuild()
    {
        createBuildObject?.UnSelect();
        buildLoader.HideBuildVisibleGrid();
    }

    protected override void OnFingerDownEvent(FingerDown finger)
    {
        if (IsOrdered || createBuildObject == null || GetBuild(finger) != createBuildObject)
            return;
        inDragBuild = true;
        SetViewDrag(false);
    }

    protected override void OnDragEvent(DragGesture drag)
    {
        if (inDragBuild && !IsOrdered && createBuildObject != null)
            Carry(createBuildObject, Ground(drag));
    }
}
