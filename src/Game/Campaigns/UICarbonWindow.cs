/*
 * Runs the window of a campaign island, from the flight of the camera to the reward boxes. Open
 * pushes the window and hands it the island's map name; OnChangeSceneDataStart finds the island,
 * moves the camera and calls ShowIsland, which fills boxes, chart and talk. CloseAction holds what
 * undoes the camera move, and both ways out run it through LeaveIsland. Progress is read from
 * CarbonDataManager, and a change there refreshes only the count, the bar and the boxes.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// A campaign island: its stages on a chart over the map, in the normal or the hard form, and the boxes that cleared
/// stages open.
/// </summary>
public sealed partial class UICarbonWindow : UIWindow
{
    private const float SecondsToFly = 0.8f;
    private const float StageWidth = 36;
    private const float BarHeight = 14;
    /// <summary>
    /// Each box asks for three more cleared stages than the one before.
    /// </summary>
    private const int StagesToBox = 3;

    public SceneObject? CarbonParent;
    public Label? SynopsisText;
    public UIPVETopControl? TopControl;
    public Button? btnNromalMode;
    public Button? btnHardMode;

    /// <summary>Cleared stages of both forms.</summary>
    public Label? isCompleteCarbonNum;

    /// <summary>Lies over the hard form's button until that form opens.</summary>
    public Image? imgLock;
    public Image? ProgressLine;
    public List<UICarbonRewardCell> RewardCells = [];

    private Action? CloseAction;
    /// <summary>
    /// Kept to be handed on to the stage window in ClickCarbon.
    /// </summary>
    private object? changeSceneParameter;
    private SceneObject? islandUI;
    private int currentCarbonId;

    /// <summary>The form that is shown.</summary>
    public int CurrentMode { get; private set; }

    private static CarbonDataManager Cleared => DataPool.Instance.carbonDataMgr;

    private ConfigItemCarbonUi? Island =>
        ConfigCarbonService.Instance.GetCarbonUiItemByID(currentCarbonId);

    /// <summary>Opens the window for an island of the map.</summary>
    public static void Open(string island)
    {
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UICarbonInfoWindow")
            ?.Get<UICarbonWindow>()
            ?.OnChangeSceneData(island);
    }

    /// <summary>Takes the name that the island has on the map.</summary>
    public override void OnChangeSceneData(object data)
    {
        changeSceneParameter = data;
        OnChangeSceneDataStart(data.ToString()!);
    }

    public void OnChangeSceneDataStart(string targetName)
    {
        var loader = Object.World.FindFirst<ResIslandCarbonLoader>();
        // Covers a missing loader as well as an unknown name; the window then stays without an
        // island.
        if (loader?.DictCarbon.TryGetValue(targetName, out var island) != true)
            return;
        var camera = Object.World.FindFirst<CameraManagerEx>();
        // The distance is read before the camera moves, because closing goes back to it.
        var (target, distance) = (
            island!.Object.Position + loader.DeltaPosition,
            camera?.GetTargetDis() ?? 0
        );
        island.Name?.SetNameVisiable(false);
        camera?.SetTarget(target, loader.TargetDistance, Vector3.Zero, SecondsToFly);
        ShowIsland(island.carbonId);
        // Keeps the camera on the island but returns it to the old distance, and shows the name
        // again.
        CloseAction = () =>
        {
            island.Name?.SetNameVisiable(true);
            camera?.SetTarget(target, distance, Vector3.Zero, SecondsToFly);
        };
    }

    /// <summary>Shows an island without looking for it on the map.</summary>
    public void ShowIsland(int carbonId)
    {
        // Set first, because Choose draws this island and TellStory looks it up.
        currentCarbonId = carbonId;
        RefreshRewardInfo(carbonId);
        SetModeBtnState(carbonId);
        TellStory();
    }

    public void RefreshRewardInfo(int carbonId)
    {
        if (ConfigCarbonService.Instance.GetCarbonUiItemByID(carbonId) is not { } island)
            return;
        // Stages of both forms count towards the same boxes.
        var cleared = island
            .CarbonOrder.Elements()
            .Concat(island.HardCarbonOrder.Elements())
            .Count(stage => Cleared.IsComplete(stage.ToInt32()));
        isCompleteCarbonNum!.Text = $"{cleared}/12";
        // Five cleared stages make the bar 180 wide.
        ProgressLine!.Rect.Size = new Vector2(cleared * StageWidth, BarHeight);
        // Without states for this island the boxes keep their last look, which is shut in a new
        // window.
        if (!Cleared.GetCarbonRewardStateDic().TryGetValue(carbonId, out var boxes))
            return;
        // With 7 stages cleared, 7 / 3 gives 2, so the boxes for 3 and 6 light up if their state
        // is 0, and the one for 9 does not. State 1 shows a box as opened. The states need an
        // entry for each cell.
        foreach (var (at, cell) in RewardCells.Index())
            cell.SetRewardInfo(
                StagesToBox * (at + 1),
                boxes[at] == 1,
                at < cleared / StagesToBox && boxes[at] == 0,
                carbonId,
                at + 1
            );
    }

    /// <summary>
    /// Replaces the action set on arrival, so the camera's return is dropped unless the new action
    /// does it.
    /// </summary>
    public void SetCloseAction(Action? action) => CloseAction = action;

    /// <summary>The player's campaigns changed.</summary>
    public void OnCarbon() => RefreshRewardInfo(currentCarbonId);

    /// <summary>It comes from the map, and by itself after a fight.</summary>
    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnMap("CarbonWindowShow");
    }

    public void OnClose()
    {
        // Safe to repeat if OnExit follows, since LeaveIsland runs its action once.
        LeaveIsland();
        UIManager.Instance.PopWindow();
    }

    /// <summary>The back key ends the window without <see cref="OnClose"/>.</summary>
    public override void OnExit()
    {
        LeaveIsland();
        base.OnExit();
        PlayOnMap("CarbonWindowHide");
    }

    /// <summary>
    /// Closed stages open the window too; it is told their state and decides what to show.
    /// </summary>
    public void ClickCarbon(int carbonID, bool isOpen, bool isComplete)
    {
        var stage = UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UISubCarbonInfoWindow", false)
            ?.Get<UISubCarbonWindow>();
        stage?.ShowCarbonInfo(carbonID, isOpen, isComplete);
        stage?.SetChangeSceneParametr(changeSceneParameter);
    }

    /// <summary>
    /// Moves the guide on only if its current step asks for that with a 1 or 2.
    /// </summary>
    public void DialoogueFinished()
    {
        if (GuideDataManager.Instance.CurrentData is { ShowNextGuideIm: 1 or 2 })
            GuideDataManager.Instance.ShowNextGuideEx(false);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        // The map's own labels are hidden while this window is up, and OnDisabled brings them
        // back.
        islandUI = Object.World.Find("Ocean/UI");
        islandUI?.SetActive(false);
        SynopsisText!.Text = Localization.Instance.GetString(Language.PVE_SYNOPSIS);
        TopControl!.OnPopEvent = OnClose;
        btnNromalMode.onClickAddListener(OnclickbtnNormalMode);
        btnHardMode.onClickAddListener(OnclickbtnHardMode);
        imgLock!.Object.Get<Button>().onClickAddListener(OnBtnLockClick);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCarbon, this);
    }

    protected override void OnDisabled()
    {
        // The map may have been destroyed before this window, so the object is checked first.
        if (islandUI?.IsGone() == false)
            islandUI.SetActive(true);
    }

    /// <summary>
    /// Does nothing when the map's main window is not there, as the search then finds none.
    /// </summary>
    private static void PlayOnMap(string trigger) =>
        World
            .Current.FindAll<UIAnimationWindow>()
            .FirstOrDefault(window => window.GetUIWndAssetName() == "uiresislandmainwindow")
            ?.Play(trigger);

    private void LeaveIsland()
    {
        // The action is cleared before it runs, so a second call finds nothing to undo.
        var leave = CloseAction;
        CloseAction = null;
        leave?.Invoke();
    }

    /// <summary>An island's talk comes when the player first opens it; a lesson waits for its end.</summary>
    private void TellStory()
    {
        // The order matters: Add comes last and records the island only if it has a talk and no
        // cleared normal stage. Add gives false for an island already told, which stops a repeat.
        if (
            Island is not { TalkId: not 0 } island
            || Cleared.IsHaveSubCarbonComplete(island.CarbonOrder)
            || !ResIslandParams.Instance.ToldIslands.Add(island.Id)
        )
            return;
        BeginTalk(island);
    }

    private void BeginTalk(ConfigItemCarbonUi island)
    {
        var talk = UIManager
            .Instance.ShowWindow(AssetFamilyName.UIDIALOGUE, "UIDialogueWindow")
            ?.Get<UIDialogueWindown>();
        // Set before the talk is started, so that its end cannot be missed.
        talk?.OnDialogueEndAction = DialoogueFinished;
        talk?.SetDialogue(island.TalkId);
    }
}
