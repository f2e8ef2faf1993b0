using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>Tells when the tutorial may close the game, and what windows and fights do to its steps.</summary>
public sealed class GuideDataEventCtrl(GuideDataManager guide)
{
    /// <summary>Values of a row's Pause.</summary>
    public const int Stops = 1;
    public const int GoesOn = 2;

    private NoviceFightResultData? noviceFightResultData;

    /// <summary>The home screen, while no building is chosen or placed.</summary>
    private static UIMainWindow? FreePort =>
        World.Current.Scenes.Active.Name == GameScenes.Home
        && World.Current.FindFirst<UIMainWindow>() is { } port
        && !port.GetBuildInfoCtrlSelfActive()
        && !port.GetCreateBuildActive()
            ? port
            : null;

    /// <summary>Whether the player has nothing else before him than his port.</summary>
    public bool IsPortFree =>
        FreePort is { } port
        && UIManager.Instance.GetTopWindowSceneObject() == port.Object
        && World.Current.FindFirst<IOverlay>() == null;

    /// <summary>A window has opened.</summary>
    public void UIPushEvent(string window) => ShowIfWanted(window);

    /// <summary>A window lies on top again.</summary>
    public void UIPopEvent(string window)
    {
        ShowIfWanted(window);
        if (FreePort?.GetUIWndAssetName() == window)
            guide.guideDataUnforceCtrl.TellNews();
    }

    /// <summary>Has the screen know whether the present step may have the game to itself.</summary>
    public void LimitForceUI()
    {
        var row = guide.CurrentData;
        var scene = World.Current.Scenes.Active.Name;
        guide.Screen.IsForced =
            !guide.GuideDataClass.GuideForceEnd
            && row.Type != 0
            && guide.IsInForcePeriod()
            && (
                scene != GameScenes.Fight
                || row is { IsUI: GuideStepKind.Button, ShowNextGuideIm: not 0 }
            );
        guide.Screen.Refresh();
    }

    /// <summary>Lets only those gestures work that the step asks for.</summary>
    public void LimitForceGesture() => guide.Screen.Refresh();

    /// <summary>Whether a skill must not be released there, as the step wants another building hit.</summary>
    public bool LimitSkillitem(TapGesture tap)
    {
        if (!guide.CurrentData.WantsBuildingHit())
            return false;
        if (tap.Selected?.Get<BuildGain>()?.BuildType != guide.CurrentData.ObjValue)
            return true;
        guide.DestoryGuidePanel();
        return false;
    }

    /// <summary>Stops the fight for a step, or lets it go on.</summary>
    public void CheckSetpSetting()
    {
        var row = guide.CurrentData;
        var isOfFight =
            row.Model_type == FunctionID.PVE_Battle_FunctionID
            || guide.GuideDataClass.FunctionID == FunctionID.Prologue_FunctionID;
        if (
            !isOfFight
            || !row.StopsFight()
            || row.SceneName != World.Current.Scenes.Active.Name
            || World.Current.FindFirst<FightReplayManager>() is not { } fight
        )
            return;
        if (row.Pause == Stops)
            fight.StopFight(FightPause.Tutorial);
        else if (row.Pause == GoesOn)
            fight.ContinueFight(FightPause.Tutorial);
    }

    /// <summary>A campaign's fight begins.</summary>
    public void TriggerPveCarboneCountDownEndEvent()
    {
        if (guide.IsFightStep && guide.CurrentData.ShowNextGuideIm is 1 or 2)
            guide.ShowNextGuideEx(false);
    }

    public void RefreshFightState(int result, bool isFinished, int fightType) =>
        noviceFightResultData = new NoviceFightResultData
        {
            FightResult = result,
            IsFinishFight = isFinished,
            FightType = fightType,
        };

    /// <summary>How the last fight went; for the scripts.</summary>
    public NoviceFightResultData? GetFightState() => noviceFightResultData;

    /// <summary>Forgets it, unless a fight comes.</summary>
    /// <param name="scene">The scene that comes; null for the present one.</param>
    public void ResetFightState(string? scene = null)
    {
        if ((scene ?? World.Current.Scenes.Active.Name) != GameScenes.Fight)
            noviceFightResultData = null;
    }

    /// <summary>Ends the present lesson, if the player may leave it aside; for the scripts.</summary>
    public void ResetUnforce() =>
        guide.guideDataUnforceCtrl.UnforceGuideFinishAction(
            guide.CurrentData.Id,
            UnForceDataClass.Finished,
            guide.CurrentData.Model_type
        );

    /// <summary>The question whether to quit must be answerable, whatever the tutorial points at.</summary>
    public void Trigger_ShowQuitGameMessage()
    {
        if (guide.IsGuideSet)
            guide.DestoryGuidePanel();
    }

    /// <summary>The player stays: the step shows again.</summary>
    /// <param name="windows">Changes nothing.</param>
    public void Trigger_CanceQuitGameMessage(UIManager? windows, FightReplayManager? fight)
    {
        if (guide.IsGuideSet)
            guide.ShowAgain();
        if (!fight.IsGone())
            fight.ContinueFight();
    }

    /// <summary>The lesson about the dock has told all with its first step.</summary>
    public static bool CheckOnekKeyEquipGuideType(int lesson, int step) =>
        (lesson, step) == (GuideDataManager.douckId, 1);

    public void ReleaseGuideLimit() => guide.DestoryGuidePanel();

    public void Listener_OnPlayerLogoout(string reason)
    {
        DebugHelp.LogApp("GuideLimit release reason:{0}", reason);
        ReleaseGuideLimit();
    }

    private void ShowIfWanted(string window)
    {
        if (
            guide.CurrentData.UIName is { Length: > 0 } wanted
            && string.Equals(wanted, window, StringComparison.OrdinalIgnoreCase)
        )
            guide.TriggerNextGuide();
    }
}
