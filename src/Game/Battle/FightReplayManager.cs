using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>Runs the fight of its scene: sets it up, steps it, and knows its time limit, stages, talks and end.</summary>
public sealed partial class FightReplayManager : Component
{
    private const int UsualLimit = 180;

    public Label? TimeText;
    public Button? ExitBtn;
    public Button? AccelerateBtn;
    public FightConditionManager? FightConditionManager;
    public FightBarriers? Barriers;

    /// <summary>Where numbers of lost hit points and names of buffs are shown.</summary>
    public SceneObject? HurtValueParent;
    public SceneObject? BuffNameParent;

    private Fight? fight;
    private Label? accelerateText;
    private CameraManager? cameraManager;
    private int limit;
    private int limitBegan;

    private FightView? view;

    /// <summary>The root of each type of fight; each feature adds its own.</summary>
    public static Dictionary<int, Func<FightCommand>> DicFightCommand { get; } =
        new()
        {
            [FightType.Carbon] = () => new CarbonFightCommand(),
            [FightType.Pvp] = () => new PvpFightCommand(),
            [FightType.ResIsland] = () => new ResIslandFightCommand(),
            [FightType.HellDog] = () => new HellDogFightCommand(),
            [FightType.Arena] = () => new ArenaFightCommand(),
        };

    /// <summary>2 at double speed.</summary>
    [Derived]
    public int Multiple { get; private set; } = 1;

    public bool IsStop => fight?.IsPaused ?? isStoppedEarly;

    private bool isStoppedEarly;

    private static FightSceneParams Params => FightSceneParams.Instance;

    public DataSources? GetDataSources() => fight?.DataSources;

    public CommandContext? GetCommandContext() => fight?.Context;

    /// <summary>Pauses the fight until every reason is gone.</summary>
    public void StopFight(FightPause why = FightPause.QuitBox)
    {
        isStoppedEarly = true;
        fight?.Pause(why);
        FightTipManager.Instance.Pause();
    }

    public void ContinueFight(FightPause why = FightPause.QuitBox)
    {
        isStoppedEarly = false;
        fight?.Continue(why);
        if (!IsStop)
            FightTipManager.Instance.Resume();
    }

    /// <summary>Whether a weapon's demonstration holds the fight.</summary>
    public void SetIsPlay(bool isPlay)
    {
        if (isPlay)
            StopFight(FightPause.Demonstration);
        else
            ContinueFight(FightPause.Demonstration);
    }

    /// <summary>Seconds that are left.</summary>
    public int GetFightTime() => limit - ((fight?.Context.currentTime ?? 0) - limitBegan) / 1000;

    /// <summary>Begins a new limit.</summary>
    public void SetFightTime(int time)
    {
        limit = time;
        limitBegan = fight?.Context.currentTime ?? 0;
    }

    public int GetResult() => GetFightTime() < 1 ? FightResult.TimeOut : FightResult.Continue;

    public void ShowTime() =>
        TimeText?.Text = Timestamp.SecondToCountDown(Math.Max(GetFightTime(), 0));

    public void OnAccelerate()
    {
        Multiple = Multiple == 1 ? 2 : 1;
        accelerateText?.Text = Multiple == 1 ? "" : "x2";
        Clock.Scale = Multiple;
    }

    protected override void OnCreated()
    {
        cameraManager = Object.World.FindFirst<CameraManager>(inactive: true);
        if (cameraManager is { } camera)
            view = new FightView(
                camera,
                Object.World.Find("Canvas")?.Rect,
                // In the arena fleets fight by themselves.
                Params.iFightType == FightType.Arena
                    ? Covered.Watched
                    : Covered.Fight
            );
        InitMapSize();
        ExitBtn.onClickAddListener(OnExitFight);
        accelerateText = AccelerateBtn?.Object.GetInChildren<Label>();
        AccelerateBtn.onClickAddListener(OnAccelerate);
        ShowShipsBtn.onClickAddListener(OnShowShips);
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.FIGHT_FINISH, this, nameof(FightFinish));
        events.AddEventListener(UIEventType.FIGHT_STAGE_CHANGE, this, nameof(FightStageChange));
        events.AddEventListener(UIEventType.FIGHT_EVENT_CHANGE, this, nameof(FightEventChange));
        events.AddEventListener(
            UIEventType.FIGHT_ADD_BATTLE_DATA,
            this,
            nameof(FightAddBattleData)
        );
    }

    protected override void OnStarted()
    {
        if (!DicFightCommand.TryGetValue(Params.iFightType, out var make))
        {
            DebugHelp.LogError("A fight of type {0} can't be set up", Params.iFightType);
            Enabled = false;
            return;
        }
        fight = new Fight(Params.SceneID);
        fight.DataSources.SetBloodControl(BloodControl);
        var context = fight.Context;
        FightPools.Fill(context, Object.World.Find("Effect") ?? new SceneObject("Effect"));
        (context.HurtValueParent, context.BuffNameParent) = (HurtValueParent, BuffNameParent);
        context.FightConditionManager = FightConditionManager;
        context.screen = this;
        if (Params.iFightType is FightType.Pvp or FightType.Arena)
        {
            context.fightReplayDetail = new FightReplayDetail();
            context.fightReplayDetail.SetFightType(Params.iFightType, Params.SceneID);
            context.fightReplayDetail.SetMapSize(FightMap.Instance.MapWidth);
        }
        // Islands and ships come first, so that the opening finds all of them.
        fight.Command = make();
        fight.Command.Init(fight.DataSources, context);
        MiniMapManager?.Init(fight.DataSources);
        fight.Last.Add(events = new FightEventManager(Params.CarbonID, this));
        fight.Last.Add(context.ShipOrderMovePointManager = new ShipOrderMovePointManager());
        if (Params.iFightType != FightType.Pvp)
            Join();
        InitFightType(Params.iFightType);
        // In the arena fleets fight by themselves.
        if (Params.iFightType == FightType.Arena)
            DownParent?.SetActive(false);
        SoundManager.Instance.PlayBackgroundMusic("Fight", true);
        ShowTime();
    }

    protected override void OnPhysicsStep()
    {
        if (fight is not { IsPaused: false })
            return;
        fight.Step();
        FollowFleet();
        ShowTime();
        if (GetResult() != FightResult.Continue)
            EndFight();
    }

    protected override void OnDestroyed()
    {
        RemovePush();
        Clock.Scale = 1;
        BuildPositionUtil.ResetMapSize();
        // Who was logged out has seen no result.
        ForgetMarks();
        fight?.End();
    }

    /// <summary>
    /// The player's side is there, with its ships and skills, and the server's word about a winner can be read. In a raid
    /// that is when he lands, else from the start.
    /// </summary>
    private void Join()
    {
        ShowNames(fight!.DataSources);
        if (Params.iFightType == FightType.HellDog)
            HideIdleButtons();
        else
            LookAtFleet();
        InitSkills(fight.Context);
        FightVerificationManager.Instance.Init(
            JsonUtil.GetInt64(Params.Own, "id", 0),
            JsonUtil.GetInt64(Params.Foe, "id", 0),
            Params.SceneID
        );
    }

    private void InitMapSize()
    {
        var size = Const.MAP_WIDTH;
        if (
            Params.iFightType == FightType.Carbon
            && ConfigCarbonService.Instance.GetCarbonItemByID(Params.CarbonID) is { } campaign
        )
            size = campaign.Size;
        if (
            Params.iFightType == FightType.ResIsland
            && ConfigManager.GetInstance().ResIsland().GetItem(Params.ResislandType) is { } island
        )
            size = island.Size;
        FightMap.Instance.SetMapWidth(size);
        BuildPositionUtil.SetMapSize(size);
        Barriers?.InitBarriers(size);
        cameraManager?.InitMapSize(size);
    }

    private void InitFightType(int fightType)
    {
        if (fightType == FightType.Carbon)
        {
            InitCarbon();
            return;
        }
        if (fightType == FightType.Pvp)
            InitPvpFight();
        else
            InitCountDownWindow();
        if (fightType == FightType.Arena)
            FightTipManager.Instance.ShowTip(
                Localization.Instance.GetString(Language.ARENA_NO_ORDERS),
                FightTipType.Neutral
            );
        SetFightTime(fightType == FightType.HellDog ? Const.MONSTERSIEGE_TIME : UsualLimit);
    }
}
