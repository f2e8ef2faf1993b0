using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Battle;

/// <summary>Talks and flights of the camera, for which the fight waits. One at a time; the others queue up.</summary>
public sealed partial class FightReplayManager
{
    /// <summary>From a place on the sea to where the camera stands that looks at it.</summary>
    internal static readonly Vector3 Behind = new(350, 0, -1285);

    /// <summary>World units to the sides and ahead of the middle that are well seen from the usual distance.</summary>
    private static readonly Vector2 Seen = new(550, 480);

    /// <summary>Looks a little nearer, as cards and skills cover more of the picture below than the bars do above.</summary>
    private static readonly Vector3 BelowCards = Behind * 0.2f;

    /// <summary>From the camera to the middle of its picture.</summary>
    private const float ToMiddle = 1554;

    /// <summary>Ships still show their names there.</summary>
    private const float MostDistance = 640;

    private readonly FightFocus focus = new();
    private readonly Queue<FightDialogueData> dialogues = [];

    /// <summary>The distance that the fight gave its camera last.</summary>
    private float distance = CameraManager.StartDistance;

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
        LookAtFleet(atOnce: true, flies: true);
    }

    private void MoveCameraToShipWithCountDown()
    {
        cameraManager?.Enabled = true;
        LookAtFleet(atOnce: true, flies: true);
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
        TakeChosenSpeed();
        ContinueFight(FightPause.Talk | FightPause.Camera);
        Params.FireGlobalBuffs();
        if (GuideDataManager.Instance.CurrentData is not { Pause: GuideDataEventCtrl.Stops })
            return;
        StopFight(FightPause.Tutorial);
        // Nobody has to do what the lesson asks.
        CallLater(nameof(GoOnWithoutLesson), GuideDataManager.TIMEOUT_SECONDS_GUIDE_LOCK);
    }

    private void GoOnWithoutLesson() => ContinueFight(FightPause.Tutorial);

    /// <summary>Opens the view on the middle of the player's ships, or on the port that he defends.</summary>
    public void LookAtFleet()
    {
        if (Params.iFightType == FightType.HellDog)
            LookAtPort(fight!.DataSources);
        else
            LookAtFleet(atOnce: true);
    }

    /// <param name="atOnce">Chooses the best view now instead of gliding towards it.</param>
    /// <param name="flies">The camera takes its time to get there.</param>
    private void LookAtFleet(bool atOnce, bool flies = false)
    {
        if (cameraManager is not { } camera)
            return;
        var size = 1f;
        // The first look tells from how far away to take the second one.
        for (var look = atOnce ? 0 : 1; look < 2; look++)
        {
            size = (ToMiddle + camera.CameraDistance - CameraManager.StartDistance) / ToMiddle;
            if (!focus.Update(fight!.DataSources, Seen * size, atOnce))
                return;
            // Who has pinched has chosen a distance.
            if (camera.CameraDistance == distance)
                camera.CameraDistance = distance = FarEnough();
        }
        LookAt(focus.Place + BelowCards * size, atOnce && !flies, later: false);
    }

    /// <summary>The usual distance, or a little more where the action is wide.</summary>
    private float FarEnough()
    {
        var wide = Math.Max(focus.Reach.X / Seen.X, focus.Reach.Y / Seen.Y);
        return Math.Clamp(
            CameraManager.StartDistance + (wide - 1) * ToMiddle,
            CameraManager.StartDistance,
            MostDistance
        );
    }

    /// <summary>Takes the view back to the fleet.</summary>
    public void FollowAgain() => LookAtFleet(atOnce: false);

    /// <summary>The view goes with the fleet until the player looks elsewhere.</summary>
    private void FollowFleet()
    {
        if (Params.iFightType != FightType.HellDog && cameraManager?.TargetPos == aim)
            LookAtFleet(atOnce: false);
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

    private void LookAt(Vector3 place, bool atOnce, bool later)
    {
        if (cameraManager is not { } camera)
            return;
        var from = (place + Behind) with { Y = camera.TargetPos_y };
        aim = from;
        if (atOnce)
            camera.InitCamera(from);
        else if (later)
            camera.WaitForSecondMoveCamera(from, camera.CameraDistance);
        else
            camera.FixedCameraPosition(from, camera.CameraDistance);
    }
}
