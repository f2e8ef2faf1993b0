using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Battle;

/// <summary>Talks and flights of the camera, for which the fight waits. One at a time; the others queue up.</summary>
public sealed partial class FightReplayManager
{
    private readonly Queue<FightDialogueData> dialogues = [];

    /// <summary>Steps after which the view may go to another island of a defended port.</summary>
    private const int StepsToLookAround = 100;

    private const float SecondsToSeeOrder = 1.5f;
    private const int StepsToLook = 50;
    private const int StepsOfEmptySea = 200;

    private int stepsAway;

    /// <summary>Attackers that are nearer to a building than this are a danger to it.</summary>
    private const float Danger = 1500;

    /// <summary>A building of the island that needs the player's eye most; none while no attacker is near.</summary>
    private BuildingBase? attacked;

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
        var place = FightMap.Instance.GetPositionByCell(cell);
        if (isOpening)
            view?.LookAt(place, atOnce: true);
        else
            view?.LookAtLater(place);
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
        if (!isEndFight)
            return false;
        ShowDialogue(isStart: false);
        return true;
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
        // Who skipped the talk has left before the view could fly to what it was about.
        cameraManager?.StayHere();
        if (CheckDialogue())
            return;
        GoOn();
        LookAtAction(atOnce: true, flies: true);
    }

    private void MoveCameraToShipWithCountDown()
    {
        cameraManager?.Enabled = true;
        LookAtAction(atOnce: true, flies: true);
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
        // What a lesson still asks for can't be done any more.
        if (!isStart)
            GuideDataManager.Instance.DestoryGuidePanel();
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
            LookAtPort(atOnce: true);
        else
            LookAtAction(atOnce: true);
    }

    /// <summary>Takes the view back to the fleet, or to where a port is attacked that the player defends.</summary>
    public void FollowAgain()
    {
        var sources = fight!.DataSources;
        if (Params.iFightType != FightType.HellDog || view is { Focus.IsCalled: true })
        {
            LookAtAction(atOnce: false);
            return;
        }
        var isAway = view is { IsFollowing: false };
        if ((isAway || fight.Context.currentFrame % StepsToLookAround == 0) && !IsChoosing)
            LookAtPort(atOnce: false);
        if (attacked == null && sources.GetShips(false).Count > 0)
            LookAtAction(atOnce: false);
    }

    /// <summary>Flies to one of the player's ships, and soon goes with the fleet again.</summary>
    public void CallUp(ShipBase ship)
    {
        view?.Focus.Call(ship);
        LookAtAction(atOnce: true, flies: true);
    }

    /// <summary>Follows the ships that get an order now, also when the player had looked elsewhere to give it.</summary>
    /// <param name="atOnce">Else the place or the enemy that he has tapped stays in sight for a moment.</param>
    public void FollowOrder(bool atOnce)
    {
        view?.Focus.EndCall();
        if (atOnce)
            FollowAgain();
        else
            CallLater(nameof(FollowUnlessOver), SecondsToSeeOrder);
    }

    private void FollowUnlessOver()
    {
        if (Enabled && !IsChoosing)
            FollowAgain();
    }

    /// <summary>The player may look for as long as he likes for where to send the ships that he has chosen.</summary>
    private bool IsChoosing => Object.Get<ShipSelectManager>() is { IsChoosing: true };

    private void LookAtAction(bool atOnce, bool flies = false)
    {
        view?.Focus.See(fight!.DataSources);
        view?.LookAtAction(atOnce, flies);
    }

    /// <summary>The view goes with the fleet until the player looks elsewhere, and again once there is only sea for a while.</summary>
    private void FollowFleet()
    {
        if (view is not { } eye)
            return;
        if (!eye.IsFollowing)
        {
            if (IsChoosing || ++stepsAway % StepsToLook != 0)
                return;
            if (IsAnythingSeen(eye))
                stepsAway = 0;
            if (stepsAway < StepsOfEmptySea)
                return;
        }
        stepsAway = 0;
        FollowAgain();
    }

    private bool IsAnythingSeen(FightView eye)
    {
        var sources = fight!.DataSources;
        return new[] { false, true }.Any(side =>
                sources.GetShips(side).Exists(ship => eye.Sees(ship.Position))
                || sources.GetBuildings(side).Exists(building => eye.Sees(building.Position))
            ) || FightMapSignManager.Instance.Goals.Any(eye.Sees);
    }

    /// <summary>Looks at the island around which most attackers are, else at the one with the command post.</summary>
    private void LookAtPort(bool atOnce)
    {
        var sources = fight!.DataSources;
        var buildings = sources.GetBuildings(false);
        var post = buildings.Find(building => building.BuildType == BUILD_TYPE.COMMAND_POST);
        attacked = buildings
            .GroupBy(building => building.OwnerIsland)
            .Select(island =>
                (
                    Place: island.Key == post?.OwnerIsland ? post : island.First(),
                    Foes: sources
                        .GetShips(true)
                        .Count(ship => island.Any(each => each.GetDistance(ship) < Danger))
                )
            )
            .Where(island => island.Foes > 0)
            .OrderByDescending(island => island.Foes)
            .FirstOrDefault()
            .Place;
        if ((attacked ?? (atOnce || view is { IsFollowing: false } ? post : null)) is { } shown)
            view?.LookAt(shown.Position, atOnce);
    }
}
