/*
 * Shows the actions for one chosen building and reports presses through the public callbacks; only
 * removing an ornament is carried out here. The owner sets BuildId and BuildType, then calls
 * SetTarget, which picks the buttons from the building's record and type, and uses IsActive to
 * show or hide the panel. The buttons' own active flags are the shared state: they decide the
 * width of the name's background, the clamping to the screen and whether the enter button may
 * show. MainWindow tells whether a building is being moved, which hides the actions.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// The buttons over a chosen building. Which ones there are depends on the building; what they do is up to those who
/// listen.
/// </summary>
public sealed class SelectBuildPanel : Component
{
    /// <summary>
    /// With fewer buttons than this the name's background keeps NarrowWidth; with the default
    /// btnCellOffset, 2 buttons give 280 and 3 give 330.
    /// </summary>
    private const int NarrowButtons = 3;
    private const float NarrowWidth = 280;
    private const float NameHeight = 34;

    /// <summary>Units that the home screen's buttons take at each side.</summary>
    private const float SideButtons = 124;

    /// <summary>Arrows end so far outside the name's background, and start in its middle.</summary>
    private static readonly Vector2 resetPosition = new(30, 0);
    private static readonly Vector2 resetVector2 = new(1, 0.5f);
    private static readonly Vector2 centerAnchorVector = new(0.5f);

    public Label? buildNameOrLv;
    public UIButtonAnimation? btnBuildRotate;
    public UIButtonAnimation? btnBuildEdit;
    public UIButtonAnimation? btnBuildUp;
    public UIButtonAnimation? btnBufffBuildRemove;
    public UIButtonAnimation? btnBuildFastUp;
    public UIButtonAnimation? btnBuildEnter;
    public UIButtonAnimation? btnBuildResearch;
    public SceneObject? buttonParent;
    public Image? leftBackButton;
    public Image? RightBackButton;
    public Image? BottomLeftBackButton;
    public Image? BottomRightBackButton;

    /// <summary>Units of the name's background for each button.</summary>
    public float btnCellOffset = 110;

    /// <summary>Seconds until the arrows beside the name slide out, and how long they take.</summary>
    public float arrowDelayTime = 0.3f;
    public float arrowDuaraionTime = 0.4f;

    public Button? btnSelectMoveOk;
    public Button? btnSelectMoveCancel;

    public Action? OnBtnSelectBuildEditEvent;
    public Action? OnBtnSelectBuildUpEvent;
    public Action? OnBtnSelectBuildEnterEvent;
    public Action? OnBtnSelectBuildResearchEvent;
    public Action? OnBtnSelectBuildRotateEvent;
    public Action? OnBtnSelectMoveOkEvent;
    public Action? OnBtnSelectMoveCancelEvent;
    public Action? BackBtnAction;
    public Action<int>? OnBtnSelectBuildFastUpEvent;

    private UIMainWindow? mainWindow;
    private SceneObject? btnHLayoutObject;
    private SceneObject? buildNameOrLvBgObject;
    /// <summary>
    /// Set by Hide and cleared by Show, so the callback at the end of the clip can tell whether the
    /// panel is still meant to go.
    /// </summary>
    private bool isHiding;

    /// <summary>The chosen building; set before <see cref="SetTarget"/>.</summary>
    [Derived]
    public int BuildId { get; set; }

    /// <summary>
    /// Needed by SetTarget as well, so it has to be set together with BuildId; the workshop, the
    /// ornament check and the name depend on it.
    /// </summary>
    [Derived]
    public int BuildType { get; set; }

    /// <summary>Shows or hides it; it comes only over the bare port, and stays while a new building is placed.</summary>
    [Derived]
    public bool IsActive
    {
        // Setting it is a request: Show and Hide both return without a change when their
        // conditions are not met.
        set
        {
            if (value)
                Show();
            else
                Hide();
        }
    }

    /// <summary>
    /// Searched for again once the remembered window is gone; it can still be null, so callers
    /// check.
    /// </summary>
    private UIMainWindow? MainWindow =>
        mainWindow.IsGone() ? mainWindow = Object.World.FindFirst<UIMainWindow>() : mainWindow;

    /// <summary>The building is being moved: only the answers to that show.</summary>
    private bool IsMoving => MainWindow?.MoveBuildGestures?.IsEditMode == true;

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    /// <summary>
    /// Looked up at each use, so it follows changes in the data and is null once the building has
    /// no record.
    /// </summary>
    private BuildItemData? Record => Records.GetBuildItemById(BuildId);

    /// <summary>
    /// OnEditMode hides these and OnSettle counts them, so a new action button has to be added here
    /// too.
    /// </summary>
    private UIButtonAnimation?[] Actions =>
        [
            btnBuildRotate,
            btnBuildEdit,
            btnBuildUp,
            btnBufffBuildRemove,
            btnBuildFastUp,
            btnBuildEnter,
            btnBuildResearch,
        ];

    private IEnumerable<Image> Areas =>
        new[]
        {
            leftBackButton,
            RightBackButton,
            BottomLeftBackButton,
            BottomRightBackButton,
        }.OfType<Image>();

    /// <summary>
    /// Chooses the buttons for the building to follow. The target is passed on even when it is
    /// null, but without a target or a record the buttons stay as they were.
    /// </summary>
    public void SetTarget(SceneObject? target)
    {
        Object.GetOrAdd<UIFollowWithoutScale>().SetTarget(target);
        if (target == null || Record is not { } record)
            return;
        // Clears what the previous building left behind, since the steps below mostly switch
        // buttons on.
        OnEditMode();
        if (IsMoving)
            return;
        Show(btnBuildEdit);
        var isOrnament = ConfigBuildService.Instance.IsBuffBuild(BuildType);
        // Running work comes first: even an ornament offers the speed-up while its UpEndTime is
        // set, and removal only afterwards.
        Show(
            record.UpEndTime != 0 ? btnBuildFastUp
            : isOrnament ? btnBufffBuildRemove
            : btnBuildUp
        );
        // Zero stands for a building without a production queue, which gets no research button.
        var queue = BuildType switch
        {
            BUILD_TYPE.DOCK => BuildQueueType.Ship,
            BUILD_TYPE.ARSENAL => BuildQueueType.Arms,
            BUILD_TYPE.TECHNOLOGY_CENTER => BuildQueueType.Skill,
            _ => 0,
        };
        if (queue != 0 && UIMainWindow.HasWorkshop(queue))
            Show(btnBuildResearch);
        Write(
            btnBuildResearch,
            BuildType == BUILD_TYPE.TECHNOLOGY_CENTER
                ? Language.MAIN_BTN_ENTER
                : Language.PRODUCE_DES
        );
        Write(btnBuildEnter, EnterText(record.Type));
        btnBuildEnter
            ?.Object.Find("Face/Back/Icon")
            ?.Get<Image>()
            .SetSprite(AssetFamilyName.UIMAIN, EnterIcon(record.Type));
        // Has to follow the lines that show the edit and research buttons: it requires the first
        // to be active and may hide the second again.
        ShowEnter(record);
        if (ConfigBuildService.Instance.GetBuildInfo(BuildType) is { } row)
            buildNameOrLv?.Text = $"{row.BuildName}  {LevelText.Loud(record.Lv)}";
        else if (ConfigManager.GetInstance().OrnamentBuild().GetItem(BuildType) is { } ornament)
            buildNameOrLv?.Text = ornament.BuildName;
        RefreshFastUpBtn();
        // Comes last because it counts the active buttons.
        AutoSetBGWidth();
    }

    /// <summary>While a building moves, fingers beside the panel are meant for the port.</summary>
    public void ShowSelectMoveBtn(bool isShow)
    {
        foreach (var area in Areas)
            area.Object.SetActive(!isShow);
        btnSelectMoveOk?.Object.SetActive(isShow);
        btnSelectMoveCancel?.Object.SetActive(isShow);
    }

    /// <summary>The building moves: nothing else may be done with it.</summary>
    public void OnEditMode()
    {
        foreach (var button in Actions)
            button?.Object.SetActive(false);
    }

    public void RefreshFastUpBtn() => Write(btnBuildFastUp, Language.SHARE_BTN_SPEEDUP);

    public void OnBtnSelectBuildUpClick() => HideAnd(OnBtnSelectBuildUpEvent);

    public void OnBuild()
    {
        // ShowEnter also tests the edit button, so a refresh during a move does not bring the
        // enter button back.
        if (Record is { } record)
            ShowEnter(record);
    }

    public void OnRole() => RefreshFastUpBtn();

    /// <summary>Fits the name's background to the buttons, and lets its arrows slide out.</summary>
    public void AutoSetBGWidth()
    {
        btnHLayoutObject ??= buttonParent?.Find("BtnHLaytou");
        buildNameOrLvBgObject ??= buttonParent?.Find("BuildNameOrLvBg");
        if (btnHLayoutObject == null || buildNameOrLvBgObject == null)
            return;
        // Counts the children of the layout, not Actions, so anything else active in there widens
        // the background too.
        var childActiveCount = btnHLayoutObject.Children.Count(button => button.IsActive);
        var width =
            childActiveCount < NarrowButtons ? NarrowWidth : childActiveCount * btnCellOffset;
        buildNameOrLvBgObject.Rect!.Size = new Vector2(width, NameHeight);
        if (
            buildNameOrLvBgObject.Find("LeftArrow") is not { Rect: { } leftArrowRectTransform }
            || buildNameOrLvBgObject.Find("RightArrow") is not { Rect: { } rightArrowRectTransform }
        )
            return;
        // Puts the arrow at its end point only to read the local X there; Slide then moves it back
        // to the middle and animates to that X, while the other arrow gets the same distance with
        // the opposite sign.
        Place(leftArrowRectTransform, resetVector2, resetPosition);
        var leftXoffset = leftArrowRectTransform.Object.LocalPosition.X;
        Slide(leftArrowRectTransform, leftXoffset);
        Slide(rightArrowRectTransform, -leftXoffset);
    }

    /// <summary>The clip in which it goes has ended. It may have been called back meanwhile.</summary>
    public void SelectBuildPanelAnimationDownCallback()
    {
        if (isHiding)
            Object.SetActive(false);
    }

    /// <summary>The buttons stay beside those of the home screen, wherever the building is.</summary>
    protected override void OnSettle()
    {
        if (buttonParent?.Rect is not { } buttons || Object.Parent is not { Rect: { } screen })
            return;
        // The row is taken as centred, so half its width has to stay free on each side. On a
        // screen from -640 to 640, 4 buttons of 110 give half = 220 and limits of -296 and 296; a
        // building at 400 shifts the row by -104.
        var half = Actions.Count(button => button?.Object.IsActive == true) * btnCellOffset / 2;
        var (least, most) = (screen.Min.X + SideButtons + half, screen.Max.X - SideButtons - half);
        var at = Object.Parent.PointToLocal(Object.Position).X;
        // The shift is relative to the panel, which itself follows the building. It is 0 during a
        // move or when the row does not fit; the comparison also keeps Math.Clamp from throwing on
        // reversed limits.
        buttons.AnchoredPosition = buttons.AnchoredPosition with
        {
            X = least < most && !IsMoving ? Math.Clamp(at, least, most) - at : 0,
        };
    }

    protected override void OnEnabled()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }

    /// <summary>
    /// Undoes both registrations of OnEnabled, so showing the panel repeatedly does not pile them
    /// up.
    /// </summary>
    protected override void OnDisabled() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);

    protected override void OnStarted()
    {
        Write(btnBuildEdit, Language.MAIN_BTN_MOVE);
        Write(btnBuildUp, Language.MAIN_BTN_UPGRADE);
        Write(btnBuildRotate, Language.MAIN_BTN_ROTATE);
        // The actions hang on the end of the button's animation, not on the press. The lambdas
        // read the callbacks only then, so owners may set them after this method has run.
        btnBuildEdit?.onEndAnimationEvent.Add(() => OnBtnSelectBuildEditEvent?.Invoke());
        btnBuildUp?.onEndAnimationEvent.Add(OnBtnSelectBuildUpClick);
        btnBuildFastUp?.onEndAnimationEvent.Add(() => OnBtnSelectBuildFastUpEvent?.Invoke(BuildId));
        btnBuildEnter?.onEndAnimationEvent.Add(() => HideAnd(OnBtnSelectBuildEnterEvent));
        btnBuildResearch?.onEndAnimationEvent.Add(() => HideAnd(OnBtnSelectBuildResearchEvent));
        btnBuildRotate?.onEndAnimationEvent.Add(() => OnBtnSelectBuildRotateEvent?.Invoke());
        btnBufffBuildRemove?.onEndAnimationEvent.Add(RemoveOrnament);
        btnSelectMoveOk.onClickAddListener(() => OnBtnSelectMoveOkEvent?.Invoke());
        btnSelectMoveCancel.onClickAddListener(() => OnBtnSelectMoveCancelEvent?.Invoke());
        foreach (var area in Areas)
            area.Object.GetOrAdd<PressArea>().Pressed = () => BackBtnAction?.Invoke();
    }

    private static int EnterText(int type) =>
        type switch
        {
            BUILD_TYPE.DOCK or BUILD_TYPE.ARSENAL => Language.WAREHOUSE,
            BUILD_TYPE.COMMAND_POST => Language.MAIN_BTN_CREW,
            BUILD_TYPE.RESOURCE_ISLAND_GUN => Language.MAIN_BTN_DEPLOY,
            _ => BUILD_TYPE.IsGunPlatform(type)
                ? Language.MAIN_BTN_DEPLOY
                : Language.MAIN_BTN_ENTER,
        };

    /// <summary>
    /// Its cases differ from those of EnterText: the two airports have an icon of their own but no
    /// text case, and RESOURCE_ISLAND_GUN has a text case but gets its icon through IsGunPlatform.
    /// A new building type needs a look at both.
    /// </summary>
    private static string EnterIcon(int type) =>
        type switch
        {
            BUILD_TYPE.DOCK or BUILD_TYPE.ARSENAL => "EnterStore",
            BUILD_TYPE.COMMAND_POST => "EnterCrew",
            BUILD_TYPE.AIRPORT => "EnterPlanes",
            BUILD_TYPE.MILITARY_AIRPORT => "EnterFleet",
            _ => BUILD_TYPE.IsGunPlatform(type) ? "EnterGuns" : "Enter",
        };

    private static void Show(UIButtonAnimation? button) => button?.Object.SetActive(true);

    /// <summary>
    /// Includes inactive labels, because texts are written while buttons may be hidden.
    /// </summary>
    private static void Write(UIButtonAnimation? button, int text) =>
        button
            ?.Object.GetInChildren<Label>(inactive: true)
            ?.Text = Localization.Instance.GetString(text);

    private static void Place(Rect arrow, Vector2 anchor, Vector2 position)
    {
        // Equal anchors tie the arrow to a single point, so its position is a plain offset from
        // there.
        arrow.AnchorMin = arrow.AnchorMax = anchor;
        arrow.AnchoredPosition = position;
    }

    private void Slide(Rect arrow, float to)
    {
        Place(arrow, centerAnchorVector, Vector2.Zero);
        Tween
            .MoveLocal(arrow.Object, new Vector3(to, 0, 0), arrowDuaraionTime)
            .With(Ease.Linear)
            .After(arrowDelayTime);
    }

    private void Show()
    {
        var windows = UIManager.Instance;
        // The home screen has to be the only open window, with its building info closed; otherwise
        // the request is dropped and not remembered.
        if (
            windows.CurrentWindowCount() != 1
            || windows.GetTopWndName() != AssetFamilyName.UIMAIN
            || MainWindow?.GetBuildInfoCtrlSelfActive() == true
        )
            return;
        // Cleared before the clip starts, so the end of an earlier hiding clip no longer switches
        // the panel off.
        isHiding = false;
        ShowSelectMoveBtn(IsMoving);
        Object.SetActive(true);
        buttonParent?.SetActive(true);
        Object.Get<Animation>()?.Play("UIPanelSelectBuildUp");
    }

    private void Hide()
    {
        if (MainWindow?.GetCreateBuildActive() == true || !Object.IsActive)
            return;
        isHiding = true;
        ShowSelectMoveBtn(false);
        buttonParent?.SetActive(false);
        // Normally the end of the clip deactivates the panel; without an Animation, or when the
        // clip does not play, no such call can be expected, so it happens here.
        if (Object.Get<Animation>()?.Play("UIPanelSelectBuildDown") != true)
            Object.SetActive(false);
    }

    private void HideAnd(Action? then)
    {
        // With no listener the panel stays open.
        if (then == null)
            return;
        // Hides first, so that a listener which shows the panel again has the last word.
        IsActive = false;
        then();
    }

    /// <summary>While it is built for the first time there is nothing to enter.</summary>
    private void ShowEnter(BuildItemData record)
    {
        // Level 0 with an end time is the first construction. A level 2 building under upgrade
        // still counts as ready, and so does level 0 without an end time.
        var isReady = record.Lv > 0 || record.UpEndTime == 0;
        btnBuildEnter?.Object.SetActive(
            isReady && UIMainWindow.HasInside(BuildType) && btnBuildEdit?.Object.IsActive == true
        );
        if (!isReady)
            btnBuildResearch?.Object.SetActive(false);
    }

    private void RemoveOrnament()
    {
        var loader = MainWindow?.BuildLoader;
        var request = new BuildingBuildRequest { Owner = loader };
        request.Always = _ => UITipUtil.ShowEx(Language.BUILD_REMOVE_SUCCEED);
        request.OnError = _ => loader?.ShowRecordsAgain();
        request.OnFail = () => loader?.ShowRecordsAgain();
        // The handlers above are set before this call, so they are in place whenever an answer
        // arrives.
        request.BuffBuildRecycling(BuildId);
        // The ornament leaves the port without waiting for the server; on an error or a failure
        // ShowRecordsAgain is called on the loader.
        loader?.RemoveBuildByID(BuildId);
        // Switches off directly, without the hiding clip and without the checks in Hide.
        Object.SetActive(false);
    }
}
