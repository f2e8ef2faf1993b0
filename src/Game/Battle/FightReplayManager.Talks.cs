using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Battle;

/// <summary>Talks and flights of the camera, for which the fight waits. One at a time; the others queue up.</summary>
public sealed partial class FightReplayManager
{
    /// <summary>From a place on the sea to where the camera stands that looks at it.</summary>
    internal static readonly Vector3 Behind = new(300, 0, -1100);

    private readonly Queue<FightDialogueData> dialogues = [];
    private bool isShowDialogue;
    private bool hasBegun;

    public void ShowEventDialogue(int talkId, int cameraPoint, int stage) =>
        ShowCarbonDialogue(talkId, cameraPoint, stage, isEvent: true);

    /// <param name="cameraPoint">A cell that the camera shows, or 0.</param>
    public void ShowCarbonDialogue(int talkId, int cameraPoint, int stage, bool isEvent)
    {
        if (isShowDialogue)
        {
            dialogues.Enqueue(new FightDialogueData(talkId, cameraPoint, stage, isEvent));
            return;
        }
        var isOpening = stage == 1 && !isEvent;
        if (talkId == 0)
        {
            CarbonCameraMove(cameraPoint, isOpening, isTalking: false);
            return;
        }
        isShowDialogue = true;
        StopFight(FightPause.Talk);
        HideUI();
        Action end = (cameraPoint != 0, isOpening) switch
        {
            (true, true) => MoveCameraToShipWithCountDown,
            (true, false) => MoveCameraToShip,
            (false, true) => InitCountDownWindow,
            _ => DialogueEnd,
        };
        if (cameraPoint != 0)
            CarbonCameraMove(cameraPoint, isOpening, isTalking: true);
        FightTalk.Show(talkId, end);
    }

    /// <summary>The fight begins, once its opening is over.</summary>
    public void InitCountDownWindow()
    {
        isShowDialogue = false;
        if (hasBegun)
            return;
        hasBegun = true;
        SendCarbonContinueRequest();
        StartFight();
        ShowUI();
        var guide = GuideDataManager.Instance;
        guide.guideDataEventCtrl.TriggerPveCarboneCountDownEndEvent();
        guide.ActiveAddProcess();
    }

    private void CarbonCameraMove(int cell, bool isOpening, bool isTalking)
    {
        if (cell == 0)
        {
            if (isOpening)
                InitCountDownWindow();
            return;
        }
        isShowDialogue = true;
        LookAt(FightMap.Instance.GetPositionByCell(cell), atOnce: isOpening, later: !isOpening);
        if (isTalking)
            return;
        StopFight(FightPause.Camera);
        cameraManager?.SetStartFightAction(
            isOpening ? MoveCameraToShipWithCountDown : MoveCameraToShip
        );
    }

    /// <summary>Whether something else shows now.</summary>
    private bool CheckDialogue()
    {
        if (dialogues.TryDequeue(out var next))
        {
            ShowCarbonDialogue(next.TalkId, next.CameraMovePoint, next.Stage, next.IsEvent);
            return isShowDialogue;
        }
        if (isEndFight)
            ShowDialogue(isStart: false);
        return isEndFight;
    }

    /// <summary>A talk is over, also one of the tutorial.</summary>
    public void DialogueEnd()
    {
        isShowDialogue = false;
        if (!CheckDialogue())
            GoOn();
    }

    private void MoveCameraToShip()
    {
        isShowDialogue = false;
        if (CheckDialogue())
            return;
        GoOn();
        LookAtOwn();
    }

    private void MoveCameraToShipWithCountDown()
    {
        cameraManager?.Enabled = true;
        LookAtOwn();
        CallLater(nameof(InitCountDownWindow), 1.5f);
    }

    private void GoOn()
    {
        cameraManager?.Enabled = true;
        ShowUI();
        ContinueFight(FightPause.Talk | FightPause.Camera);
        SendCarbonContinueRequest();
    }

    /// <summary>The campaign's own talk, after which the result shows.</summary>
    private void ShowDialogue(bool isStart)
    {
        Enabled = false;
        isEndFight = false;
        ExitBtn?.Object.SetActive(false);
        HideUI();
        var row = Campaigns.GetCarbonItemByID(Params.CarbonID);
        FightTalk.Show(
            (isStart ? row?.StartTalkID : row?.EndTalkID) ?? 0,
            isStart ? InitCountDownWindow : ShowResult
        );
    }

    private void StartFight()
    {
        Enabled = true;
        cameraManager?.Enabled = true;
        // The speed of the last fight, which the player chose.
        SetSpeed(Math.Clamp(PlayerLocalData.GetInt(ChosenSpeed, 1), 1, 2));
        ContinueFight(FightPause.Talk | FightPause.Camera);
        Params.FireGlobalBuffs();
        if (GuideDataManager.Instance.CurrentData is { Pause: GuideDataEventCtrl.Stops })
            HoldForLesson();
    }

    /// <summary>The fight waits for the order that a lesson asks for, but not for ever.</summary>
    public void HoldForLesson()
    {
        StopFight(FightPause.Tutorial);
        CancelCalls(nameof(GoOnAfterLesson));
        CallLater(nameof(GoOnAfterLesson), GuideDataManager.TIMEOUT_SECONDS_GUIDE_LOCK);
    }

    public void GoOnAfterLesson()
    {
        CancelCalls(nameof(GoOnAfterLesson));
        ContinueFight(FightPause.Tutorial);
    }

    /// <summary>Opens the view on the middle of the player's ships, or on the port that he defends.</summary>
    public void LookAtFleet()
    {
        if (Params.iFightType == FightType.HellDog)
            LookAtPort(fight!.DataSources);
        else
            view?.Show(fight!.DataSources, atOnce: true);
    }

    /// <summary>Has the view go with one of the player's ships from now on, or with all again.</summary>
    public void Watch(ShipBase? ship) => view?.Watch(ship, fight!.DataSources);

    /// <summary>The view goes with the fleet until the player looks elsewhere.</summary>
    private void FollowFleet()
    {
        if (Params.iFightType != FightType.HellDog)
            view?.Follow(fight!.DataSources);
    }

    private void LookAtPort(DataSources sources)
    {
        if (
            sources
                .GetBuildings(false)
                .Find(building => building.BuildType == BUILD_TYPE.COMMAND_POST) is
            { } post
        )
            LookAt(post.Position, atOnce: true, later: false);
    }

    private void LookAtOwn() => view?.Show(fight!.DataSources, atOnce: false);

    private void LookAt(Vector3 place, bool atOnce, bool later)
    {
        if (cameraManager is not { } camera)
            return;
        var from = (place + Behind) with { Y = camera.TargetPos_y };
        if (atOnce)
            camera.InitCamera(from);
        else if (later)
            camera.WaitForSecondMoveCamera(from, camera.CameraDistance);
        else
            camera.FixedCameraPosition(from, camera.CameraDistance);
    }
}
