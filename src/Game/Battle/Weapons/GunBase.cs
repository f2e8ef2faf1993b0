using Saltmere.Core.Json;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// A gun of a ship or a shore battery. In each step it picks a target, turns to it and, once it is loaded and the way
/// is clear, fires the shots of a salvo one after the other.
/// </summary>
public abstract partial class GunBase : CommandTransform
{
    private const int LongAgo = -99999;
    private const int ShortestInterval = 500;

    /// <summary>How near a turret must point to its target to fire, in degrees.</summary>
    private const int Aimed = 15;

    /// <summary>When the last salvo began, on the fight's clock.</summary>
    public int LastAttackTime = LongAgo;

    public ArtilleryData ArtilleryData = null!;

    /// <summary>What it fires at: 1 ships, 2 buildings, 3 squadrons.</summary>
    public List<int> AttackTargetList = [];

    public CommandTransform? Owner;
    public CommandTransform? AttackTransform;
    public bool IsEnemy;

    /// <summary>Secondary guns stand still on the ship's model.</summary>
    public bool IsMainGun;

    /// <summary>One of <see cref="Core.Ships.GunType"/>.</summary>
    public int Attack_type;

    /// <summary>Milliseconds between two salvos.</summary>
    public int AttackInterval;

    public bool IsDamage;
    public AttackDelegate? attackDelegate;
    public bool IsShore;
    public bool IsGuildFight;
    public int LeftShootNum;

    /// <summary>The least time between two shots of a salvo.</summary>
    public int ShootGap = 50;

    public int ShootStartTime = LongAgo;
    public ushort ReplayID;

    /// <summary>The lasting harm that its hits may do.</summary>
    public List<int> FixBuffList = [];

    protected GunBase(
        CommandTransform owner,
        JsonData data,
        JsonData? attackTargets,
        bool isEnemy,
        bool isMainGun,
        int power,
        float gap,
        int hit,
        float attackRange
    )
    {
        IsEnemy = isEnemy;
        Owner = owner;
        Init(data, power, gap, hit, attackRange);
        AttackTargetList.AddRange(attackTargets?.Items.Select(item => item.ToInt32()) ?? []);
        InitMachineSystem();
        IsMainGun = isMainGun;
        IsGuildFight = FightSceneParams.Instance.iFightType == FightType.Guild;
        Attack_type = JsonUtil.GetInt32(data, "attack_type", 0);
        InitFixBuffList();
        Fight.Current?.Bind(this);
    }

    /// <summary>Told once, when the next salvo begins.</summary>
    public delegate void AttackDelegate();

    public virtual void Init(JsonData data, int power, float gap, int hit, float attackRange)
    {
        ArtilleryData = new ArtilleryData();
        ArtilleryData.Init(data, power, gap, hit, attackRange);
        RefreshCD();
    }

    public virtual void InitMachineSystem()
    {
        StateMachineSystem = new StateMachine(new GunStateIdle(this));
        StateMachineSystem.RegState(new GunStateAttackTarget(this));
        StateMachineSystem.RegState(new GunStateStartAttack(this));
    }

    public virtual void InitFixBuffList() => FixBuffList = [1, 3, 4, 5, 6, 7];

    public override void RefreshWithContext()
    {
        if (Targets.IsGone(Owner))
        {
            SetRemove();
            return;
        }
        var context = FrameContext!;
        CalculateTarget(context);
        var now = context.currentTime;
        if (
            !IsDamage
            && GunRotation(context)
            && now - LastAttackTime >= AttackInterval
            && IsInAttackRange(context)
            && LeftShootNum < 1
        )
            StateMachineSystem!.OnEvent(StateEvent.GunStartAttack, context);
        else if (LeftShootNum > 0 && now - ShootStartTime >= ShootGap)
            StateMachineSystem!.OnEvent(StateEvent.GunAttack, context);
        else
            StateMachineSystem!.OnEvent(StateEvent.GunIdle, null);
    }

    /// <summary>Begins a salvo.</summary>
    public virtual void StartAttackTarget(CommandContext context)
    {
        ResumeGunNum();
        ShootStartTime = LastAttackTime = context.currentTime;
        RefreshCD();
        var told = attackDelegate;
        attackDelegate = null;
        told?.Invoke();
    }

    /// <summary>Fires one shot; without a target it keeps the shot for later.</summary>
    public virtual void AttackTarget(CommandContext context)
    {
        if (Targets.IsGone(AttackTransform))
        {
            StateMachineSystem!.OnEvent(StateEvent.GunIdle, null);
            return;
        }
        switch (AttackTransform)
        {
            case ShipBase:
                ShowEffect(context);
                AttackSea(context);
                break;
            case BuildingBase:
                ShowEffect(context);
                AttackBuilding(context);
                break;
            default:
                ShowAirSmoke(context);
                AttackAir(context);
                break;
        }
        LeftShootNum--;
        ShootStartTime = context.currentTime;
    }

    /// <summary>Buffs on the interval hold from the next salvo on.</summary>
    public virtual void RefreshCD() =>
        AttackInterval = Math.Max(ShortestInterval, (int)(ArtilleryData.AttackInterval * 1000));

    /// <summary>What a buff makes of an interval; 0 for one that nobody has used.</summary>
    public float GetIntervalByBuff(float value, BuffBase? buff) =>
        buff is { IsTrigger: true } ? buff.GetValue(value) : 0;

    /// <summary>Drops the rest of the salvo and is loaded at once.</summary>
    public void AttackImmediately(CommandContext context)
    {
        LastAttackTime = LongAgo;
        LeftShootNum = 0;
    }

    /// <summary>Tells a launcher which ships its ship's radar shows.</summary>
    public virtual void EnterRadarRange(List<ShipBase> ships) { }

    public virtual int GetWeaponType() => IsMainGun ? 1 : 2;

    public virtual int GetOwnerID() =>
        Owner switch
        {
            ShipBase ship => ship.ShipData.ShipUid,
            BuildingBase building => building.BuildingData.BuildUid,
            _ => 0,
        };

    public void SetAttackDelegate(AttackDelegate? told) => attackDelegate = told;

    public void SetIsShore(bool isShore) => IsShore = isShore;

    public void SetGunDamage(bool isDamage) => IsDamage = isDamage;

    public void SetReplayID(ushort replayID) => ReplayID = replayID;

    public void SetAttackRangeDamage(int value, int valueType) =>
        ArtilleryData.SetAttackRangeDamage(value, valueType);

    public void AddBuffData(JsonData? data) => ArtilleryData.AddBuffData(data);

    public void AddBuffDataByPercen(JsonData? data) => ArtilleryData.AddBuffDataByPercen(data);

    public void AddRadarData(float range) => ArtilleryData.AddRadarData(range);

    public bool IsOnlyAttackAir() => AttackTargetList is [Targets.Squadrons];

    public bool IsMainGunEvent() => IsMainGun;

    public bool GetOwnerIsShip() => Owner is ShipBase;

    public bool GetOwnerIsDestory() => Targets.IsGone(Owner);

    public void ResumeGunNum() => LeftShootNum = ArtilleryData.ShootNum;

    /// <summary>Which shot of the salvo is fired now, from 0.</summary>
    protected int ShotIndex => ArtilleryData.ShootNum - LeftShootNum;

    protected virtual void ShowEffect(CommandContext context) { }

    protected virtual void ShowAirSmoke(CommandContext context) { }

    protected virtual void AttackSea(CommandContext context) { }

    protected virtual void AttackAir(CommandContext context) { }

    protected virtual void AttackBuilding(CommandContext context) { }
}
