using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Effects;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Ships;

/// <summary>
/// A ship in the fight: her values, weapons and crew's buffs, what she sees, how she sails and how she sinks. Her kinds
/// differ in their move commands; <see cref="NeutralShip"/> follows a way of her own.
/// </summary>
public abstract partial class ShipBase : CommandTransform, IFightShip
{
    /// <summary>The side of a ship's health bar and its like: 1 the player's, 2 the enemy's, 3 an ally's.</summary>
    protected const int Ally = 3;

    private static int enemyIndex;
    private static int playerIndex;

    public CaptainBuffManager CaptainBuffManager = new();

    /// <summary>Her number in the recording; 0 when nobody records.</summary>
    public ushort ReplayID;

    /// <summary>Her owner's number, in fights of guilds.</summary>
    public long Uid;

    /// <summary>The fleet of her owner that she belongs to, in fights of guilds.</summary>
    public int FleetIndex;

    /// <summary>Her kind, as buffs ask for it; one of <see cref="Core.Ships.BuffTriggerCondition"/>.</summary>
    public int iBuffTypeTriggerCondition;

    public ShipData ShipData = new();
    public bool IsSink;
    public bool IsEnemy;
    public ShipTeamCommand ShipTeam;

    /// <summary>The shortest reach of her main guns and torpedoes; 0 without any.</summary>
    public float MinRange;

    public AStarMoveCommand? MoveCommand;
    public BuffManager BuffManager = new();
    public DeBuffManager DeBuffManager = new();

    /// <summary>Moves her past the others.</summary>
    public AvoidanceAgent? RVO;

    public ShipAIPath? AIPath;

    /// <summary>Holds the effects of buffs; none when nobody watches.</summary>
    public SceneObject? BuffEffect;

    public PlaneCommand? PlaneCommand;
    public ShipBlood? Blood;

    /// <summary>An enemy is within <see cref="MinRange"/>.</summary>
    public bool IsInMinRange;

    public List<GunBase> GunList = [];
    public List<GunBase> TorpedoList = [];

    /// <summary>Hears in each step which ships the radar shows. The list goes on changing.</summary>
    public Action<List<ShipBase>>? enterRarderDelegate;

    /// <summary>She keeps to her team's pace until her first shot.</summary>
    public bool IsSameSpeed = true;

    /// <summary>Hears of each change of hit points, and on which side.</summary>
    public Action<int, bool>? HurtAction;

    public CaptainDialogue? Dialogue;
    public List<ShipBase> InRadarShips = [];
    public List<BuildingBase> InRadarBuilds = [];

    /// <summary>Half of her length.</summary>
    public float EffectRadius;

    /// <summary>How far shots at her spread to the sides.</summary>
    public int EffectX;

    /// <summary>How far shots at her spread along her.</summary>
    public int EffectY;

    /// <summary>Her model with all mounts. It heels; the ship's own object doesn't.</summary>
    public SceneObject? ShipObject;

    /// <summary>A ship on a way of her own that goes back and forth on it.</summary>
    public bool IsLoop;

    public SceneObject? CatchFireTransform;

    /// <summary>Lies still until an enemy is in her radar or hits her.</summary>
    public bool IsWaitShipEnterRadar;
    public bool IsAttackPatrolShip;
    public bool IsAttackProtectBuild;
    public bool IsAttackProtectShip;

    /// <summary>Null for ships that take no orders.</summary>
    public ShipSelectControl? SelectControl;

    /// <summary>One of <see cref="Moves.ShipAIType"/>.</summary>
    public int iShipAIType;

    /// <summary>The point of the campaign's route that she heads for.</summary>
    public int MoveIndex;

    /// <summary>She follows the campaign's route.</summary>
    public bool IsOrderMove;

    /// <summary>The campaign stage and the part in its missions that she counts for.</summary>
    public int CarbonStage;
    public int Target;

    /// <summary>An ally of the player's side, whom he can't command.</summary>
    public bool IsFriend;

    /// <summary>She has been below 30 per cent once.</summary>
    public bool IsBurn;

    /// <summary>Hears what is left of her, from 0 to 1.</summary>
    public Action<float>? ShowShipAction;

    /// <summary>Paints her hull; none for a model that has its own paint.</summary>
    public UIShipMaterialsControl? ShipSkinManager;

    public SplashControl? SplashControl;
    public ShipDisplayFXNumberCtrl shipDisplayFXNumberCtrl = new();

    /// <param name="type">Whose colours she shows: 1 the player's, 2 the enemy's, 3 an ally's.</param>
    protected ShipBase(
        ShipTeamCommand team,
        JsonData json,
        JsonData? fixBuff,
        bool isEnemy,
        CommandContext context,
        int buffTriggerCondition,
        SceneObject? teamTransform,
        int type
    )
        : this(team, json, buffTriggerCondition)
    {
        Init(json, fixBuff, isEnemy, context, team, teamTransform, ColourOf(type, isEnemy));
        FinishInit(json, context, default);
        InitSmoke(context);
    }

    /// <summary>The part that all ships share, those on ways of their own too.</summary>
    private protected ShipBase(ShipTeamCommand team, JsonData json, int buffTriggerCondition)
    {
        ShipTeam = team;
        iBuffTypeTriggerCondition = buffTriggerCondition;
        IsFriend = JsonUtil.GetInt32(json, "ship_camp", 0) == FightCampType.Friend;
        DeBuffManager.Init(this);
        StateMachineSystem = new StateMachine(new ShipStateIdle(this));
        StateMachineSystem.RegState(new ShipStateSmoke(this));
        StateMachineSystem.RegState(new ShipStateSink(this));
    }

    public int Hp => ShipData.Hp;

    /// <summary>Her class; she can't be made without one.</summary>
    protected ConfigItemShip Row => ShipData.config_ship!;

    public void SetSelectControl(ShipSelectControl? control) => SelectControl = control;

    public void SetHurtAction(Action<int, bool>? action) => HurtAction = action;

    /// <summary>Asked by the captain's buffs that count her planes.</summary>
    public virtual bool IsAllPlaneCrash() => false;

    protected int ColourOf(int type, bool isEnemy) => !isEnemy && IsFriend ? Ally : type;
}
