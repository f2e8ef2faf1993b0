/*
 * Turns what happens in a fight into progress of the tutorial. Static hooks on ships and skills
 * lead to private handlers, which compare the order given with the kind of the present step; the
 * public methods take the countdown's end, the result and the question about leaving. All of them
 * work on the shared CurrentData and GuideDataClass, and pass on to the methods that complete,
 * show or hide a step. ListenToFights and LeaveFights have to stay mirror images.
 */
using Saltmere.Core.Settings;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Island;

namespace Saltmere.Game.Guide;

/// <summary>Hears what the player does in a fight. Only a step of the fight is done by it.</summary>
public sealed partial class GuideDataManager
{
    public bool IsFightStep => HasStep && CurrentData.SceneName == GameScenes.Fight;

    /// <summary>A countdown has ended, or the player gave an order: steps that wait for that show now.</summary>
    public void ActiveAddProcess()
    {
        // An open optional lesson about these fights goes first. Only the numbers are set here:
        // CurrentData keeps the waiting row until the delayed display, finding step 1, reads the
        // new lesson's rows.
        if (
            CurrentData.WaitsForFight()
            && guideDataUnforceCtrl.FindOpen(FunctionID.PVE_Battle_FunctionID) is { } open
        )
        {
            (GuideDataClass.GuideType, CurrentStep) = (open.Guide_ID, 1);
            ShowNextGuideEx(true);
            return;
        }
        if (GuideDataClass.FunctionID != FunctionID.PVE_Battle_FunctionID)
            return;
        // The first case shows the present step without completing it; the second completes it and
        // leaves the next one unshown.
        if (CurrentData.ShowsAfterOrder(CurrentStep))
            ShowNextGuideEx(false);
        else if (CurrentData.EndsWithOrder(CurrentStep))
            NormalDelegateProcess();
    }

    /// <summary>The result is about to show.</summary>
    public void OnFightEnd()
    {
        var isTold =
            CurrentData.Model_type
            is FunctionID.PVE_Battle_FunctionID
                or FunctionID.Prologue_FunctionID;
        // Completes the step as the end of a talk would, so the next one shows only if its row has
        // ShowNextGuideIm 1 or 2.
        if (ProfileSetting.Instance.bEnableGuide && IsFightStep && !isTold)
            DialoogueFinished();
    }

    /// <summary>The player is asked whether to leave a fight: no lesson shall bring him back into it.</summary>
    public void OnFightLeft()
    {
        if (IsGuideSet && IsFightStep)
            guideDataUnforceCtrl.UnforceGuideFinishAction(
                GuideDataClass.GuideType,
                UnForceDataClass.Finished,
                CurrentData.Model_type
            );
    }

    private void ListenToFights()
    {
        ShipSelectControl.Chosen.Add(OnShipChosen);
        ShipSelectControl.Sent.Add(OnShipSent);
        ShipSelectControl.ToldToAttack.Add(OnShipSent);
        SkillItem.Released.Add(OnSkillReleased);
        SkillItem.LimitSkillitem = tap => guideDataEventCtrl.LimitSkillitem(tap);
    }

    /// <summary>
    /// The hooks are static, so a handler left in them would still be called after this manager has
    /// gone.
    /// </summary>
    private void LeaveFights()
    {
        ShipSelectControl.Chosen.Remove(OnShipChosen);
        ShipSelectControl.Sent.Remove(OnShipSent);
        ShipSelectControl.ToldToAttack.Remove(OnShipSent);
        SkillItem.Released.Remove(OnSkillReleased);
        SkillItem.LimitSkillitem = null;
    }

    private void OnShipChosen(ShipSelectControl ship) => OnOrder(ship, GuideStepKind.OwnShip);

    private void OnShipSent(ShipSelectControl ship) => OnOrder(ship, GuideStepKind.Region);

    private void OnOrder(ShipSelectControl ship, int kind)
    {
        // With a step of kind Region, for instance, choosing a ship changes nothing, while sending
        // it or telling it to attack does.
        if (!ProfileSetting.Instance.bEnableGuide || !IsFightStep || CurrentData.IsUI != kind)
            return;
        if (CurrentData.Pause == GuideDataEventCtrl.GoesOn)
            Object.World.FindFirst<FightReplayManager>()?.ContinueFight(FightPause.Tutorial);
        if (CurrentData.ShowNextGuideIm is 1 or 2)
            ship.NextGuide();
        else
            DestoryGuidePanel();
    }

    private void OnSkillReleased(SkillItem skill)
    {
        if (!IsFightStep || !PrologueStateMgr.Instance.SkillItem_OnTriggerGuidance())
            return;
        NormalDelegateProcess();
        DestoryGuidePanel();
    }
}
