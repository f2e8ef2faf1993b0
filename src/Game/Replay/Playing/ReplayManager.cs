using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Replay;

/// <summary>
/// Shows a recorded fight again. Each step of the game's clock plays one step of the recording, or more at a higher
/// speed, so that a replay lasts as long at any frame rate.
/// </summary>
public sealed partial class ReplayManager : Component, IOverlay
{
    private const int FightTime = 180;
    private const float SecondsToLeave = 2.5f;
    private const string CountDown = "fightcountdown";

    private readonly Dictionary<int, ReplayItem> RepleyItemTable = [];
    private readonly List<ReplayBullet> BulletList = [];
    private readonly List<ReplayCommandSkill> CommandSkillList = [];
    private readonly List<ReplayBuffEffect> BuffEffectList = [];

    /// <summary>Lends the pools to all that is shown.</summary>
    private readonly CommandContext context = new();

    private CameraManager? cameraManager;
    private FightView? view;
    private ReplayResult replay = new();
    private List<int> starFrames = [];
    private bool isLeaving;

    public Label? AccelerateText;
    public Label? TimeText;
    public Button? AccelerateBtn;
    public Button? SkipBtn;

    /// <summary>Holds what hangs over ships and buildings.</summary>
    public SceneObject? BloodParent;

    /// <summary>The bars that compare the sides.</summary>
    public BloodControl? BloodControl;

    /// <summary>The stars of a raid; an arena fight has none.</summary>
    [Derived]
    public IFightStars? FightStar { get; private set; }

    /// <summary>The last step of the recording that was played.</summary>
    [Derived]
    public int lastFrame { get; private set; }

    /// <summary>How many steps of the recording a step of the clock plays.</summary>
    [Derived]
    public int Multiple { get; private set; } = 3;

    public int TotalFrame => replay.ReplayInfoData.TotalFrame;

    public ReplayItem? GetItem(int replayId) => RepleyItemTable.GetValueOrDefault(replayId);

    /// <summary>Normal speed after the first press, then double speed and back.</summary>
    public void Accelerate()
    {
        Multiple = Multiple == 1 ? 2 : 1;
        AccelerateText?.Text = Multiple == 1 ? "" : "x2";
    }

    /// <summary>Ends it, a little later.</summary>
    public void Skip()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        Enabled = false;
        StartRoutine(WaitShowResult(SecondsToLeave));
    }

    /// <summary>The back key leaves, as the button does.</summary>
    public void OnBack() => Skip();

    public void StartFight() => Enabled = !isLeaving;

    /// <summary>Plays on at once up to a step, without waiting for the count-down.</summary>
    internal void PlayTo(int frame)
    {
        UIManager.Instance.HideWindow(CountDown);
        while (lastFrame < Math.Min(frame, TotalFrame))
            Play(++lastFrame);
        ShowTime();
    }

    protected override void OnStarted()
    {
        if (FightSceneParams.Instance.ReplayResult is not { } recorded)
        {
            Skip();
            return;
        }
        replay = recorded;
        AccelerateBtn.onClickAddListener(Accelerate);
        SkipBtn.onClickAddListener(Skip);
        cameraManager = Object.World.FindFirst<CameraManager>(inactive: true);
        var info = replay.ReplayInfoData;
        InitMapSize(info.MapSize);
        InitCamera(info.StartPosition);
        FightPools.Fill(context, Object.World.Find("Effect") ?? new SceneObject("Effect"));
        context.HurtValueParent = BloodParent;
        AccelerateText?.Text = $"X{Multiple}";
        InitBloodControl(info);
        if (info.FightType == FightType.Pvp)
            ShowStars(info);
        CreateSceneObject(0);
        RunReplayItem(0);
        Follow(atOnce: true);
        Enabled = false;
        ShowTime();
        SoundManager.Instance.PlayBackgroundMusic("Fight", true);
        if (
            UIManager.Instance.ShowWindow(AssetFamilyName.UIFIGHT, CountDown)?.Get<FightCountDown>()
            is not { } countDown
        )
        {
            StartFight();
            return;
        }
        countDown.SetPlayerInfo(
            replay.MyName ?? "",
            info.MyLv,
            replay.EnemyName ?? "",
            info.EnemyLv
        );
        countDown.OnEndCountDown = () =>
        {
            UIManager.Instance.HideWindow(CountDown);
            StartFight();
        };
    }

    protected override void OnPhysicsStep()
    {
        for (var i = 0; i < Multiple && lastFrame < TotalFrame; i++)
        {
            Play(++lastFrame);
            if (view is { IsFollowing: true })
                Follow(atOnce: false);
        }
        ShowTime();
        if (lastFrame >= TotalFrame)
            Skip();
    }

    protected override void OnDestroyed()
    {
        if (FightSceneParams.Instance.ReplayResult == replay)
            FightSceneParams.Instance.ReplayResult = null;
        SoundManager.Instance.StopBackgroundMusic();
        BuildPositionUtil.ResetMapSize();
    }

    private void InitMapSize(int size)
    {
        FightMap.Instance.SetMapWidth(size);
        BuildPositionUtil.SetMapSize(size);
        cameraManager?.InitMapSize(size);
    }

    private void InitCamera(int cell)
    {
        if (cameraManager is not { } camera)
            return;
        view = new FightView(camera, Object.World.Find("Canvas")?.Rect, Covered.Watched);
        view.LookAt(FightMap.Instance.GetPositionByCell(cell), atOnce: true);
        camera.Enabled = true;
    }

    /// <summary>The view goes with the action, as it did in the fight.</summary>
    private void Follow(bool atOnce)
    {
        if (view is not { Focus: var focus })
            return;
        focus.Forget();
        foreach (var item in RepleyItemTable.Values)
            if (item is { IsPresent: true, Transform.Position: var place })
                if (item.IsEnemy)
                {
                    if (item.iReplayItemType is ReplayItemType.Ship or ReplayItemType.Building)
                        focus.AddFoe(place);
                }
                else if (item.iReplayItemType == ReplayItemType.Ship)
                    focus.AddOwn(item, place, item.IsCarrier);
        view.LookAtAction(atOnce);
    }

    private void InitBloodControl(ReplayInfoData info)
    {
        BloodControl?.IsShowBlood(true);
        BloodControl?.Init(
            replay.MyName ?? "",
            info.MyLv,
            info.MyHp,
            info.MyTotalHp,
            false,
            FightBloodColorType.Blue
        );
        BloodControl?.Init(
            replay.EnemyName ?? "",
            info.EnemyLv,
            // Whatever his fleet had lost before, his bar begins full.
            info.EnemyTotalHp,
            info.EnemyTotalHp,
            true,
            FightBloodColorType.Red
        );
    }

    private void ShowStars(ReplayInfoData info)
    {
        starFrames = replay.PvpData.GetStarFrameList();
        var stars = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFIGHT, "FightStar")
            ?.Get<FightStarControl>();
        stars?.IsReplay = true;
        stars?.InitInfo(replay.EnemyName ?? "", info.EnemyLv, GetPlunder(), 0);
        FightStar = stars;
    }

    /// <summary>As the fight itself listed it; the recording has an order of its own, and also what there was none of.</summary>
    private JsonData GetPlunder() =>
        JsonData.NewArray(
            replay
                .PvpData.ToRewardList()
                .Items.Where(each => each.Int("reward_num") > 0)
                .OrderBy(each =>
                    Array.FindIndex(
                        MinedResource.All,
                        resource => resource.Reward == each.Int("reward_type")
                    )
                )
        );

    private void ShowTime() =>
        TimeText?.Text = Timestamp.SecondToCountDown(
            FightTime - lastFrame * Fight.StepMilliseconds / 1000
        );

    private IEnumerator WaitShowResult(float waitTime)
    {
        yield return Wait.Seconds(waitTime);
        FightRoad.LeadHome();
    }
}
