using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Carries a new building, which the server doesn't know yet, to its place.</summary>
public sealed class CreateBuildGestures : BuildGestures
{
    private BuildObject? createBuildObject;

    /// <summary>The building that is being placed.</summary>
    public BuildObject? GetBuild() => createBuildObject;

    public override void DisableFinger()
    {
        base.DisableFinger();
        createBuildObject?.UnSelect();
        createBuildObject = null;
    }

    /// <summary>Begins with a building on the first free place.</summary>
    public void SetBuild(BuildObject buildObject)
    {
        createBuildObject = buildObject;
        buildObject.Select();
        buildLoader.ShowBuildVisibleGrid(buildObject);
        AutoSetBuild(buildObject);
    }

    public void AutoSetBuild(BuildObject buildObject)
    {
        buildLoader.SetBuildObjectInValidCell(buildObject);
        CheckPath();
    }

    public void CheckPath() => Mark(createBuildObject);

    public void RotateSelectBuild() => Turn(createBuildObject);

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
        if (createBuildObject == null || GetBuild(finger) != createBuildObject)
            return;
        inDragBuild = true;
        SetViewDrag(false);
    }

    protected override void OnDragEvent(DragGesture drag)
    {
        if (inDragBuild && createBuildObject != null)
            Carry(createBuildObject, Ground(drag));
    }
}
