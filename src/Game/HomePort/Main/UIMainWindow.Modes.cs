using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;

namespace Saltmere.Game.HomePort;

/// <summary>What the player's fingers do in the port: each mode has one gesture that listens, and its own panel.</summary>
public sealed partial class UIMainWindow
{
    /// <summary>Degrees by which the view looks down: to the horizon at rest, and onto the cells for work.</summary>
    private const float RestingView = 13;
    private const float WorkingView = 30;
    private const float TipSeconds = 0.6f;

    internal MoveBuildGestures? MoveBuildGestures;
    private MoveIslandGestures? MoveIslandGestures;
    private CreateIslandGestures? CreateIslandGestures;
    private ReCreateBuildPanel? reCreateBuildPanel;
    private CreateBuildPanel? createBuildPanel;
    private CreateIslandPanel? createIslandPanel;
    private SelectIslandPanel? selectIslandPanel;

    private enum Mode
    {
        /// <summary>Taps choose buildings.</summary>
        Normal,
        PlacingBuilding,
        Islands,
        PlacingIsland,

        /// <summary>Nothing listens.</summary>
        None,
    }

    public CreateBuildGestures? CreateBuildGestures { get; private set; }

    public SelectBuildPanel? SelectBuildPanel { get; private set; }

    public bool GetCreateBuildActive() => CreateBuildGestures?.GetBuild() != null;

    public void HideAllOperationPanel()
    {
        BuildLoader?.HideBuildVisibleGrid();
        BuildLoader?.HideIslandGrid();
        foreach (
            var panel in new Component?[]
            {
                createIslandPanel,
                createBuildPanel,
                reCreateBuildPanel,
                selectIslandPanel,
            }
        )
            panel?.Object.SetActive(false);
        cmex?.IsIslandEitorMode = false;
    }

    /// <summary>Back to the normal mode.</summary>
    public void DisableGestures()
    {
        HideAllOperationPanel();
        Set(Mode.Normal);
    }

    /// <summary>The same once the server has answered. What the player has begun since goes on, with its buttons.</summary>
    private void EndGestures()
    {
        if (!IsEditing && !GetCreateBuildActive())
            DisableGestures();
    }

    public void EnableBuildGestures() => DisableGestures();

    public void EnableIslandGestures()
    {
        HideAllOperationPanel();
        Set(Mode.Islands);
        BuildLoader?.ShowIslandGrid();
    }

    public void EnableCreateBuildGestures() => Set(Mode.PlacingBuilding);

    public void EnableCreateIslandGestures()
    {
        HideAllOperationPanel();
        Set(Mode.PlacingIsland);
    }

    public void OnDisableAllGesture() => Set(Mode.None);

    /// <summary>Takes back what the player has begun in the port: a placing, a choice or an open list.</summary>
    public override bool StepBack()
    {
        if (GetCreateBuildActive())
            OnBtnCreateBuildCancel(null);
        else if (GetBuildInfoCtrlSelfActive())
            CloseBuildInfoWindow(true);
        else if (MoveBuildGestures is { IsEditMode: true })
            OnBtnSelectMoveCancel();
        else if (IsSelectBuild())
            OnBuildUnSelect();
        else if (IsShowQueue)
            IsShowQueue = false;
        else if (AllBuildParentActiveEnable)
            AllBuildParentActiveEnable = false;
        else
            return false;
        return true;
    }

    private void Set(Mode mode)
    {
        Listen(MoveBuildGestures, mode == Mode.Normal);
        Listen(CreateBuildGestures, mode == Mode.PlacingBuilding);
        Listen(MoveIslandGestures, mode == Mode.Islands);
        Listen(CreateIslandGestures, mode == Mode.PlacingIsland);

        static void Listen(MainSceneGestureBase? gesture, bool isOn)
        {
            if (isOn)
                gesture?.EnableFinger();
            else
                gesture?.DisableFinger();
        }
    }

    /// <summary>Finds the port's gestures and panels, and listens to them. There are none without the port's scene.</summary>
    private void InitGesturesAction(SceneObject? port)
    {
        if (port == null)
            return;
        MoveBuildGestures = port.Get<MoveBuildGestures>()!;
        MoveIslandGestures = port.Get<MoveIslandGestures>()!;
        CreateBuildGestures = port.Get<CreateBuildGestures>()!;
        CreateIslandGestures = port.Get<CreateIslandGestures>()!;
        MoveBuildGestures.onBuildSelect = OnBuildSelect;
        MoveBuildGestures.onBuildUnSelect = OnBuildUnSelect;
        MoveBuildGestures.OnTapScreenAction = () => AllBuildParentActiveEnable = false;
        MoveIslandGestures.onIslandSelect = OnIslandGestureSelect;
        MoveIslandGestures.onIslandUnSelect = OnIslandUnSelect;

        SelectBuildPanel = Panel<SelectBuildPanel>(port)!;
        SelectBuildPanel.OnBtnSelectBuildEditEvent = OnBtnSelectBuildEdit;
        SelectBuildPanel.OnBtnSelectBuildUpEvent = OnBtnSelectBuildUpgrade;
        SelectBuildPanel.OnBtnSelectBuildFastUpEvent = OnBtnSelectBuildFastUpClick;
        SelectBuildPanel.OnBtnSelectBuildRotateEvent = OnBtnSelectBuildRotate;
        SelectBuildPanel.OnBtnSelectBuildEnterEvent = OnBtnSelectBuildEnter;
        SelectBuildPanel.OnBtnSelectBuildResearchEvent = OnBtnSelectBuildResearch;
        SelectBuildPanel.OnBtnSelectMoveOkEvent = OnBtnSelectMoveOk;
        SelectBuildPanel.OnBtnSelectMoveCancelEvent = OnBtnSelectMoveCancel;

        selectIslandPanel = Panel<SelectIslandPanel>(port)!;
        selectIslandPanel.onBtnSelectIslandRotate = OnBtnSelectIslandRotate;

        createBuildPanel = Panel<CreateBuildPanel>(port, panel => panel is not ReCreateBuildPanel)!;
        createBuildPanel.OnBtnCreateBuildOk = OnBtnCreateBuildOk;
        createBuildPanel.OnBtnCreateBuildCancel = OnBtnCreateBuildCancel;
        createBuildPanel.OnBtnCreateBuildRotate = OnBtnCreateBuildRotate;

        reCreateBuildPanel = Panel<ReCreateBuildPanel>(port)!;
        reCreateBuildPanel.OnBtnCreateBuildOk = OnBtnReCreateBuildOk;
        reCreateBuildPanel.OnBtnCreateBuildCancel = OnBtnReCreateBuildCancel;
        reCreateBuildPanel.OnBtnCreateBuildRotate = OnBtnReCreateBuildRotate;

        createIslandPanel = Panel<CreateIslandPanel>(port)!;
        createIslandPanel.OnCreateIslandOk = OnCreateIslandOk;
        createIslandPanel.OnCreateIslandCancel = OnCreateIslandCancel;
        createIslandPanel.OnCreateIslandRotate = OnCreateIslandRotate;
        SelectBuildPanel.Object.SetActive(false);
    }

    private static T? Panel<T>(SceneObject port, Func<T, bool>? isMeant = null)
        where T : Component =>
        port
            .World.Find("Canvas")
            ?.GetAllInChildren<T>(inactive: true)
            .Find(panel => isMeant?.Invoke(panel) ?? true);

    /// <summary>Tips the view while it keeps looking at the same place.</summary>
    /// <param name="distance">Where it goes for that; 0 keeps the present one.</param>
    private void LookDown(float degrees, float distance = 0, float seconds = TipSeconds)
    {
        if (cmex == null || SeenPlace() is not { } place)
            return;
        var tip = degrees - Angle(cmex.Object.Euler.X);
        if (distance != 0 || MathF.Abs(tip) > 1)
            cmex.SetTarget(place, distance, new Vector3(tip, 0, 0), seconds);

        static float Angle(float euler) => euler > 180 ? euler - 360 : euler;
    }

    /// <summary>The land or water in the middle of the screen.</summary>
    private static Vector3? SeenPlace()
    {
        if (Camera.Main is not { } camera)
            return null;
        var hasHit = Physics.Cast(
            camera.ScreenRay(camera.TargetSize / 2),
            out var hit,
            layers: LayerMaskEnum.LAYERMASK_ISLAND_SEA
        );
        return hasHit ? hit.Point : null;
    }
}
