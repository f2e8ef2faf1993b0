using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Island;

/// <summary>
/// Chooses a building by a tap and, in edit mode, carries it to another place. It is the one that listens when the port
/// opens.
/// </summary>
public sealed class MoveBuildGestures : BuildGestures
{
    /// <summary>The chosen building follows the finger, or goes where it taps.</summary>
    [Derived]
    public bool IsEditMode { get; set; }

    /// <summary>The type that the tutorial wants the player to tap; 0 for any.</summary>
    public int gbuildType;

    public Action<BuildObject>? onBuildSelect;
    public Action? onBuildUnSelect;

    /// <summary>Comes with each tap, before anything else.</summary>
    public Action? OnTapScreenAction;

    private BuildObject? selectBuildObject;
    private CreateBuildGestures? m_createBuildGestures;
    private bool isDrag;

    /// <summary>Whether a tap on a building chooses it now.</summary>
    public bool IsChoosing => IsListening && !IsPlacing && !IsEditMode;

    private bool IsPlacing =>
        (m_createBuildGestures ??= Object.World.FindFirst<CreateBuildGestures>())?.GetBuild()
        != null;

    private bool IsPanelHidden => Object.World.FindFirst<SelectBuildPanel>() == null;

    /// <summary>The chosen building.</summary>
    public BuildObject? GetBuild() => selectBuildObject;

    /// <summary>Forgets the selection without saving.</summary>
    public override void DisableFinger()
    {
        base.DisableFinger();
        selectBuildObject?.UnSelect();
        selectBuildObject = null;
        inDragBuild = IsEditMode = false;
    }

    /// <param name="isShowBuildVisibleGrid">Shows too where it may stand.</param>
    public void SelectBuild(BuildObject? build, Vector3 point, bool isShowBuildVisibleGrid)
    {
        if (build == null)
            return;
        // What the player was moving goes back first, or the layout would be wrong without a word.
        if (selectBuildObject != build && IsEditMode)
            UnSelectBuild(true);
        else if (selectBuildObject != build)
            selectBuildObject?.UnSelect();
        selectBuildObject = build;
        build.Select();
        if (isShowBuildVisibleGrid)
            ShowBuildVisibleGrid();
        onBuildSelect?.Invoke(build);
    }

    public void SelectBuildEx(
        BuildObject build,
        float x,
        float y,
        float z,
        bool isShowBuildVisibleGrid
    ) => SelectBuild(build, new Vector3(x, y, z), isShowBuildVisibleGrid);

    public void SetSelecBuildByBuildListBtn(BuildObject buildObject, bool isShowGrid)
    {
        UnSelectBuild(false);
        SelectBuild(buildObject, Vector3.Zero, isShowGrid);
    }

    public void ShowBuildVisibleGrid()
    {
        if (selectBuildObject != null)
            buildLoader.ShowBuildVisibleGrid(selectBuildObject);
    }

    public void CheckPath() => Mark(selectBuildObject);

    public void RotateSelectBuild() => Turn(selectBuildObject);

    /// <summary>Gives the building up.</summary>
    /// <param name="isResetOk">Puts it back; without it that happens only where it may not stand.</param>
    public void UnSelectBuild(bool isResetOk)
    {
        if (selectBuildObject is not { } build)
            return;
        if (isResetOk || !buildLoader.CheckPath())
        {
            build.ResetSetSelectionEffect();
            buildLoader.ResetBuild(build.BuildId);
        }
        Release(build);
    }

    /// <summary>Leaves the building where it is, if it may stand there.</summary>
    public void MoveToRightPosition()
    {
        if (selectBuildObject is { } build && buildLoader.CheckPath())
            Release(build);
    }

    /// <summary>The player is content; a building that can't stay goes back.</summary>
    public void SelectMoveOk()
    {
        if (!IsPlacing)
            UnSelectBuild(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        EnableFinger();
    }

    protected override void OnTapEvent(TapGesture tap)
    {
        OnTapScreenAction?.Invoke();
        if (IsPlacing || !tap.HasHit || IsEditMode)
            return;
        if ((GetWanted(tap) ?? GetBuild(tap)) is not { } build || build == selectBuildObject)
            return;
        UnSelectBuild(false);
        SelectBuild(build, tap.Hit.Point, false);
        GoOnWithGuide(build);
    }

    protected override void OnLongPressEvent(LongPressGesture press)
    {
        if (IsPlacing || IsEditMode || GetBuild(press) is not { } build)
            return;
        SelectBuild(build, press.Hit.Point, true);
        SetViewDrag(false);
    }

    protected override void OnFingerDownEvent(FingerDown finger)
    {
        isDrag = false;
        if (IsPlacing || selectBuildObject == null || GetBuild(finger) != selectBuildObject)
            return;
        inDragBuild = true;
        SetViewDrag(false);
    }

    protected override void OnDragEvent(DragGesture drag)
    {
        isDrag = true;
        if (!IsPlacing && inDragBuild && IsEditMode && selectBuildObject != null)
            Carry(selectBuildObject, Ground(drag));
    }

    protected override void OnFingerUpEvent(FingerUp finger)
    {
        base.OnFingerUpEvent(finger);
        if (IsPlacing || selectBuildObject is not { } build)
            return;
        if (IsEditMode)
        {
            if (!isDrag)
                Carry(build, Ground(finger));
        }
        else if (GetBuild(finger) != build || IsPanelHidden)
            MoveToRightPosition();
    }

    private void Release(BuildObject build)
    {
        if (!build.BuildSceneObject.IsDestroyed)
            build.UnSelect();
        buildLoader.HideBuildVisibleGrid();
        buildLoader.SaveBuild();
        // Whoever hears of it may call back.
        selectBuildObject = null;
        inDragBuild = IsEditMode = false;
        SetViewDrag(true);
        onBuildUnSelect?.Invoke();
    }

    /// <summary>The building that the tutorial points at, if the tap means it.</summary>
    private BuildObject? GetWanted(TapGesture tap)
    {
        var guide = GuideDataManager.Instance;
        return guide.IsClickBuild && gbuildType != 0 && guide.Screen.IsMeant(tap.Position)
            ? buildLoader.GetBuildByType(gbuildType).FirstOrDefault()
            : null;
    }

    /// <summary>Ends the tutorial's step that waits for a tap on such a building.</summary>
    private void GoOnWithGuide(BuildObject build)
    {
        var guide = GuideDataManager.Instance;
        if (
            !guide.IsClickBuild
            || (gbuildType != 0 && gbuildType != build.BuildType)
            || !guide.IsGuideSet
        )
            return;
        guide.IsClickBuild = false;
        gbuildType = 0;
        guide.GoOnAfterTap();
    }
}
