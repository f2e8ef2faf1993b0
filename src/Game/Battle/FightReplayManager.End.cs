using System.Collections;
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>How a fight ends: by the server's word, by its clock, or because the player leaves.</summary>
public sealed partial class FightReplayManager
{
    private const float SecondsToStop = 0.5f;
    private const float SecondsToResult = 2.5f;

    private int result;
    private JsonData? resultData;
    private bool isFinished;
    private bool isEndFight;
    private UIMessageBoxWindow? question;

    /// <summary>The player gave the fight up.</summary>
    public bool HasLeft { get; private set; }

    /// <summary>The time is over; the server says what that means.</summary>
    public void EndFight()
    {
        Enabled = false;
        Params.FightTimeOut();
    }

    /// <summary>The server decided. Only the first word counts.</summary>
    public void FightFinish(object? data)
    {
        if (isFinished)
            return;
        isFinished = true;
        ExitBtn?.IsInteractable = false;
        question?.Drop();
        StartRoutine(WaitFightFinish(data as JsonData));
    }

    /// <summary>Shows the result a little later.</summary>
    public void ShowResult()
    {
        Clock.Scale = 1;
        if (result != FightResult.Success)
            Object.GetOrAdd<BattleLoseSpEnvironment>();
        StartRoutine(WaitShowResult(SecondsToResult));
        GuideDataManager.Instance.OnFightEnd();
    }

    /// <summary>Asks whether he really gives up, while the fight goes on. A raid with a star is won already.</summary>
    public void OnExitFight()
    {
        var texts = Localization.Instance;
        question = UIMessageUtil.ShowMsgBoxEx(
            texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
            texts.GetString(
                fight?.DataSources.GetStar() > 0
                    ? Language.RAID_END_NOW
                    : Language.CONFIRM_EXIT_FIGHT
            )
        );
        question?.SetBtnConfirmTitle(texts.GetString(Language.CONTINUE_FIGHT_TITLE));
        question?.SetBtnCancelTitle(texts.GetString(Language.EXIT_FIGHT_TITLE));
        question?.OnCancelCallBack = _ => SendExitFightRequest();
        GuideDataManager.Instance.OnFightLeft();
    }

    public void SendExitFightRequest()
    {
        HasLeft = true;
        Enabled = false;
        Params.ExitFight();
    }

    public void RemovePush() => EventEmitter.Instance.RemoveAllListenerByComponent(this);

    private IEnumerator WaitFightFinish(JsonData? data)
    {
        yield return Wait.Seconds(SecondsToStop);
        Enabled = false;
        resultData = JsonUtil.GetJsonObject(data, "result") ?? new JsonData();
        resultData["damage_list"] ??= fight!.Context.damage.ToResult(fight.DataSources);
        var winner = JsonUtil.GetInt64(resultData, "winner_cid", 0);
        if (winner != 0 && winner == FightVerificationManager.Instance.AtkID)
            result = FightResult.Success;
        var sources = fight!.DataSources;
        if (result == FightResult.Success && sources.GetBuildings(true).Count == 0)
        {
            DebugHelp.LogApp("[fight tag] pvp star finish star");
            sources.AddFightStar();
            var context = fight.Context;
            context.fightReplayDetail?.GetPvpData().SetWinFrame(context.currentFrame);
        }
        fight.Pause(FightPause.Ended);
        // Who released one now would lose a use for nothing.
        SkillManager?.HideSkill();
        SaveReplay();
        GuideDataManager.Instance.guideDataEventCtrl.RefreshFightState(
            result,
            true,
            Params.iFightType
        );
        var row = ConfigCarbonService.Instance.GetCarbonItemByID(Params.CarbonID);
        if (result == FightResult.Success && row is { EndTalkID: not 0 })
        {
            DebugHelp.LogDebug("fight log: show end dialogue");
            isEndFight = true;
            if (!isShowDialogue)
                ShowDialogue(isStart: false);
        }
        else
        {
            DebugHelp.LogDebug("fight log: end finish push");
            ShowResult();
        }
        Singleton<FightTipManager>.Destroy();
    }

    private void SaveReplay()
    {
        if (fight!.Context.fightReplayDetail is not { } recorder)
            return;
        if (Params.iFightType == FightType.Pvp)
            recorder.SetCameraIndex(fight.DataSources.StartCell);
        // From here on another thread reads the recording.
        fight.Context.fightReplayDetail = null;
        recorder.SaveDetail(Params.SceneID, Params.ReplayID, result, Params.iFightType);
    }

    private IEnumerator WaitShowResult(float waitTime)
    {
        yield return Wait.Seconds(waitTime);
        DebugHelp.LogDebug("fight log: show result");
        HideUI();
        ShowResult(result);
        RemovePush();
        Singleton<FightMap>.Destroy();
        BuildPositionUtil.ResetMapSize();
        ForgetMarks();
        Singleton<FightSceneParams>.Destroy();
        Singleton<FixBuffManager>.Destroy();
        FightFxNumbernManager.Instance.ResetAllInfo();
        HurtValueParent?.SetActive(false);
        BuffNameParent?.SetActive(false);
    }

    /// <summary>Marks and banners end with this fight's scene, and the next fight has its own.</summary>
    private static void ForgetMarks()
    {
        Singleton<FightTipManager>.Destroy();
        Singleton<FightTargetFactory>.Destroy();
        Singleton<FightMapSignManager>.Destroy();
        Singleton<FightTargetManager>.Destroy();
    }

    private void ShowResult(int fightResult)
    {
        SoundManager.PlaySoundEffect(
            Object,
            Vector3.Zero,
            fightResult == FightResult.Success ? "Victory" : "Fail",
            1,
            1,
            true
        );
        Params.EndFight(fightResult, fight!.DataSources, resultData);
        SoundManager.Instance.StopBackgroundMusic();
        cameraManager?.ShowRapidBlurEffect();
    }
}
