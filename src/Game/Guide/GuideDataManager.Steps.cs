using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>How a step is shown, and how the player goes on.</summary>
public sealed partial class GuideDataManager
{
    /// <summary>Steps that lead through the dock belong to this lesson.</summary>
    internal const int douckId = 100005;

    /// <summary>So many steps of a lesson that may be left aside hold nobody up; from then on he can end it.</summary>
    internal const int FreeSteps = 2;

    private GuideSteps guideSteps = null!;

    /// <summary>
    /// The present step is a few words about something new in the port. They disturb nobody who has begun something else, and
    /// come when he is done.
    /// </summary>
    private bool IsGreeting =>
        CurrentData is { Type: 0, IsUI: GuideStepKind.Talk, SceneName: GameScenes.Home };

    /// <summary>The player was led back to a lesson, and shall not be again if he doesn't want it.</summary>
    private bool hasGoneBack;

    /// <summary>Shows the present step, if its scene is there; one that needs a window waits for it.</summary>
    public void ShowNextGuideEx(bool isOption)
    {
        if (!HasStep)
            return;
        Skip();
        if (!HasStep)
            return;
        guideDataEventCtrl.LimitForceUI();
        guideDataEventCtrl.CheckSetpSetting();
        if (!IsInItsScene() && CurrentData.Model_type == douckId)
        {
            (GuideDataClass.GuideType, CurrentStep) = (douckId - 1, 1);
            guideDataCtrl.RefreshGuideData();
        }
        if (!IsInItsScene())
        {
            DebugHelp.LogApp(
                "[]Data invalid.scene:{0} UIPsuhEvent: GuideType{1},order:{2}",
                CurrentData.SceneName,
                CurrentData.Id,
                CurrentData.Order
            );
            DestoryGuidePanel();
        }
        else if (!IsAtItsPlace())
            DebugHelp.LogApp(
                "wait UIPsuhEvent: GuideType{0},order:{1}",
                CurrentData.Id,
                CurrentData.Order
            );
        else
            TriggerNextGuide();
    }

    /// <summary>The same, for scripts.</summary>
    public void AutoAddProcess() => ShowNextGuideEx(false);

    /// <summary>Shows the present step once more, after something else had the screen.</summary>
    public void ShowAgain()
    {
        if (!IsGreeting)
            ShowNextGuideEx(false);
    }

    /// <summary>Shows the present step after its delay.</summary>
    public void TriggerNextGuide() =>
        OrbekCore.Instance.DelayExecute(Internal_ShowNextGuide, CurrentData.DelayTime);

    /// <summary>The player has done what the present step asks for.</summary>
    public void NormalDelegateProcess()
    {
        if (!IsDropLineData.IsDropLine && !CompleteStep())
            return;
        guideDataCtrl.RefreshGuideData();
        guideDataEventCtrl.LimitForceUI();
        guideDataEventCtrl.CheckSetpSetting();
    }

    private bool CompleteStep()
    {
        Report();
        CurrentStep++;
        if (guideDataCtrl.currentGroupData is not { } rows)
            return false;
        if (CurrentStep > rows.Count)
        {
            if (CurrentData.Type == 0)
                guideDataUnforceCtrl.Leave();
            else
                BeginNextLesson();
        }
        return true;
    }

    /// <summary>The player has tapped the building or the island that the present step points at.</summary>
    /// <param name="open">Opens what the tap leads to.</param>
    public void GoOnAfterTap(Action? open = null)
    {
        var row = CurrentData;
        if (row.ShowNextGuideIm is not (1 or 2))
        {
            DestoryGuidePanel();
            open?.Invoke();
            return;
        }
        AddGuidePanel();
        open?.Invoke();
        if (row.IsUI is GuideStepKind.Island or GuideStepKind.OtherIsland)
            DropProcessAction();
        NormalDelegateProcess();
        ShowNextGuideEx(CurrentData.Type == 0);
    }

    /// <summary>The talk of the present step is over.</summary>
    public void DialoogueFinished()
    {
        if (!HasStep)
        {
            DebugHelp.LogApp("Guidetdata is over");
            return;
        }
        // The home screen's own buttons, which may come next, are away while a building is chosen.
        Object.World.FindFirst<MoveBuildGestures>()?.UnSelectBuild(false);
        NormalDelegateProcess();
        if (PrologueStateMgr.Instance.Prologue_OnDialogFinish())
            return;
        Object.World.FindFirst<FightReplayManager>()?.DialogueEnd();
        if (CurrentData.ShowNextGuideIm is 1 or 2)
            ShowNextGuideEx(false);
    }

    /// <summary>Ends all lessons that everybody has to go through.</summary>
    public void SetCompleteGuideEnd()
    {
        if (!ProfileSetting.Instance.bEnableGuide || !IsGuideSet)
            return;
        GuideDataClass.GuideForceEnd = true;
        (GuideDataClass.GuideType, CurrentStep) = (0, 1);
        guideDataCtrl.RefreshGuideData();
        guideDataEventCtrl.ReleaseGuideLimit();
        guideDataUnforceCtrl.OpenMissed();
    }

    /// <summary>The player wants nothing of a lesson that he may leave aside. Answers whether there was one before him.</summary>
    public bool LeaveAside()
    {
        if (CurrentData.Type != 0 || CurrentStep <= FreeSteps || !Screen.IsPointing)
            return false;
        guideDataUnforceCtrl.Leave();
        return true;
    }

    /// <summary>What the present step points at doesn't come: the lesson counts as done, and the next one waits for a free port.</summary>
    internal void GiveUpLesson()
    {
        DebugHelp.LogWarning(
            "The tutorial goes on without step {1} of {0}",
            CurrentData.Id,
            CurrentData.Order
        );
        if (CurrentData.Type == 0)
            guideDataUnforceCtrl.Leave();
        else
        {
            CurrentStep = guideDataCtrl.currentGroupData?.Count ?? 1;
            Report();
            BeginNextLesson();
            StartRoutine(GoOnInFreePort(GuideDataClass.GuideType));
        }
        DestoryGuidePanel();
    }

    /// <summary>Begins a lesson once the player has nothing else before him than his port.</summary>
    private IEnumerator GoOnInFreePort(int lesson)
    {
        yield return Wait.Until(() =>
            GuideDataClass.GuideType != lesson || guideDataEventCtrl.IsPortFree
        );
        if (GuideDataClass.GuideType == lesson && CurrentStep == 1)
            ShowAgain();
    }

    private void Internal_ShowNextGuide()
    {
        var isPrologueTalk =
            GuideDataClass is { GuideType: GuideTypeNew.PrologueID, CurrentGuideSetp: 4 };
        // The player may have gone elsewhere since it was asked for.
        if (!IsAtItsPlace() || (isPrologueTalk && !GuideDataClass.CallBackState))
            return;
        if (IsGreeting && !guideDataEventCtrl.IsPortFree)
            return;
        DestoryGuidePanel();
        try
        {
            if (IsDropLineData.IsDropLine)
                FightDropLineProcess();
            else if (CurrentStep == 1 && !BeginLesson())
                return;
            if (HasStep)
                guideSteps.SetSwitchType(CurrentData);
            else
                SetCompleteGuideEnd();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "ShowNextGuide ex");
        }
    }

    private bool IsInItsScene() =>
        CurrentData is { SceneName: "", UIName: "" }
        || CurrentData.SceneName == Object.World.Scenes.Active.Name;

    /// <summary>Whether the player has the scene and the window before him that the present step is about.</summary>
    internal bool IsAtItsPlace()
    {
        var window = CurrentData.UIName;
        return IsInItsScene()
            && (
                window == ""
                || string.Equals(
                    UIManager.Instance.GetTopWndName(),
                    window,
                    StringComparison.OrdinalIgnoreCase
                )
            );
    }

    /// <summary>Reads the lesson's rows; one that needs a building goes back to the lesson that raises it.</summary>
    private bool BeginLesson()
    {
        if (GetCurrentGroupData() == null)
            return false;
        CurrentData = guideDataCtrl.GetCurrentGrounpIndex(CurrentStep) ?? new ConfigItemGuide();
        if (
            !hasGoneBack
            && CurrentData is { PreBuild: not 0 and var needed, PreGuide: not 0 and var before }
            && !Object.World.FindAll<BuildGain>().Exists(each => each.BuildType == needed)
        )
        {
            hasGoneBack = true;
            (GuideDataClass.GuideType, CurrentStep) = (before, 1);
            guideDataCtrl.RefreshGuideData();
            DebugHelp.LogApp("Guide_Build_Id is no success!");
        }
        return true;
    }

    /// <summary>Tells the server which step is done.</summary>
    private void Report()
    {
        var lesson = GuideDataClass.GuideType;
        if (lesson == 0 || CurrentData.Type == 0 || guideDataCtrl.currentGroupData is not { } rows)
            return;
        var step = Math.Min(CurrentStep, rows.Count + 1);
        new UserRoleRequest().SendCompleteGuideId(lesson, step);
        DebugHelp.LogApp("______Current Guide Data Change：{0}，{1}", lesson, step);
    }

    /// <summary>After the last lesson the tutorial is over.</summary>
    private void BeginNextLesson()
    {
        IsDropLineData.IsDropLine = false;
        if (GetNextGuideData() is not { Type: not 0 })
        {
            EndTutorial();
            return;
        }
        CurrentStep = 1;
        GuideDataClass.GuideType++;
        guideDataCtrl.RefreshGuideData();
    }

    private void EndTutorial()
    {
        new UserRoleRequest().SendCompleteGuideId(GuideTypeNew.ForceGuideENdID, LastStep);
        SetCompleteGuideEnd();
    }

    /// <summary>A lesson that leads through several scenes was left: it begins anew where it began.</summary>
    private bool IsBackWhereItBegan(string? scene) =>
        CurrentStep > 1
        && CurrentData.SceneName != scene
        && guideDataCtrl.GetCurrentGrounpIndex(1)?.SceneName == scene;
}
