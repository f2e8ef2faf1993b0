using Saltmere.Core.Fights;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// Planes of one kind that are in the air together. For the rules they are one thing with one place; the planes that
/// are seen fly beside it when somebody watches.
/// </summary>
public abstract class SquadronBase : CommandTransform
{
    private readonly SceneObject body;
    private readonly bool isBorrowed;

    public ushort ReplayID;
    public bool IsCrash;
    public readonly PlaneData PlaneData;
    public readonly bool IsEnemy;
    public readonly CommandTransform Owner;
    public readonly PlaneCommand PlaneCommand;
    public int LastAttackTime = -999;

    /// <summary>What attacks for all of them.</summary>
    public readonly List<PlaneBase> PlaneList = [];

    public PlaneBlood? Blood;
    public AirMoveCommand PlaneMoveCommand = null!;

    /// <summary>The planes that are seen; none when nobody watches.</summary>
    public FlockController? FlockManager;

    /// <summary>Losses have made it ready for a suicide attack, which is to follow its ordinary one.</summary>
    public bool IsTriggr;

    /// <summary>It dives into its target.</summary>
    public bool IsBombardment;

    /// <summary>The captain's ability that made it ready.</summary>
    public CaptainBuffBase? CaptainBuff;

    /// <param name="look">The template of its object.</param>
    protected SquadronBase(in Launch launch, string look)
    {
        (PlaneCommand, Owner, PlaneData) = (launch.Wing, launch.Owner, launch.Entry);
        IsEnemy = launch.IsEnemy;
        PlaneData.IsTakeOff = true;
        var context = launch.Context;
        var borrowed = context.PlanePool?.GetTransform(look);
        isBorrowed = borrowed != null;
        // Below a parent its place would be rounded otherwise than when nobody watches.
        borrowed?.SetParent(null);
        borrowed?.GetOrAdd<StepGlide>();
        body = borrowed ?? new SceneObject(look);
        AiPath = body.GetOrAdd<SquadronAIPath>();
        AiPath.Begin();
        SceneObject = body;
        (Position, Rotation) = (Owner.Position, Owner.Rotation);
        Init(context, launch.IsCaptainBuff);
        InitBlood(context, launch.BloodColorType);
        StateMachineSystem = new StateMachine(new SquadronStateIdle(this));
        StateMachineSystem.RegState(new SquadronStateCrash(this));
        FrameContext = context;
    }

    public SquadronAIPath AiPath { get; }

    public virtual void Init(CommandContext context, bool isCaptainBuff)
    {
        PlaneList.Add(MakePlane(context));
        PlaneMoveCommand = MakeMove();
        AddCommand(PlaneMoveCommand);
        if (context.fightReplayDetail is { } recorder)
        {
            ReplayID = recorder.GetReplayID();
            recorder.CreateNewObject(
                ReplayItemType.Plane,
                ReplayID,
                PlaneData.Type,
                0,
                IsEnemy,
                false,
                ShareLeft,
                0,
                0,
                0,
                0
            );
        }
        if (context.PlanePool == null)
            return;
        FlockManager = new FlockController();
        FlockManager.Init(
            PlaneData.GetLetfPlaneNum(),
            PlaneData.Num,
            this,
            Position,
            PlaneData.Speed,
            isCaptainBuff
        );
        AddCommand(FlockManager);
    }

    /// <summary>The part of its planes that still fly.</summary>
    private float ShareLeft =>
        PlaneData.Num == 0 ? 0 : (float)PlaneData.GetLetfPlaneNum() / PlaneData.Num;

    public override void RefreshWithContext() => StateChange(FrameContext!);

    /// <summary>Attacks once; only some kinds do so by themselves.</summary>
    public virtual void AttackTarget(CommandContext context) { }

    public virtual void SetIsDeckDamage(bool isDamage) =>
        (PlaneMoveCommand as AttackMoveCommand)?.SetIsDeckDamage(isDamage);

    /// <summary>Nothing keeps it out any longer.</summary>
    public virtual bool IsBackShip() => false;

    /// <summary>Turns how it fares into events for its phases.</summary>
    public virtual void StateChange(CommandContext context)
    {
        if (IsCrash || IsRemove)
            return;
        CalculationTarget(context);
        if (PlaneData.Hp <= 0)
            StateMachineSystem!.OnEvent(StateEvent.SquadronCrash, context);
        else if (WantsAttack(context))
            StateMachineSystem!.OnEvent(StateEvent.SquadronAttack, context);
        else
            StateMachineSystem!.OnEvent(StateEvent.SquadronIdle, null);
    }

    public void ShowDamage(int damage, int hp)
    {
        if (IsRemove || FrameContext is not { } context)
            return;
        var before = PlaneData.GetLetfPlaneNum();
        damage = Math.Min(damage, PlaneData.Hp);
        PlaneData.Hp -= damage;
        var lost = before - PlaneData.GetLetfPlaneNum();
        Blood?.SetValue(ShareLeft);
        if (lost > 0)
            NoteLoss(lost, context);
        context.fightReplayDetail?.HurtObject(
            ReplayID,
            -damage,
            -damage,
            ShareLeft,
            WeaponType.Unknown,
            false,
            false
        );
    }

    /// <summary>It has landed, and waits for its next start.</summary>
    public virtual void ArriveShip(CommandContext context)
    {
        PlaneData.Retun(context.currentTime);
        PlaneCommand.ArriveShip(PlaneData.ID);
        Leave(context);
    }

    /// <summary>All are lost.</summary>
    public void Crash(CommandContext context)
    {
        if (IsCrash)
            return;
        IsCrash = true;
        PlaneCommand.RemovePlane(PlaneData);
        Leave(context);
        if (Owner is not ShipBase ship)
            return;
        ship.TriggerBuff(TriggerType.PlaneAnnihilation, context);
        ship.NotificeFriendlyPlaneAnnihilation(context);
    }

    /// <summary>The planes spread out into their formation.</summary>
    public void RefreshOffset() => FlockManager?.RefreshOffset();

    /// <summary>They fall in behind each other to land.</summary>
    public void ResumeOffset() => FlockManager?.ResumeOffset();

    protected abstract PlaneBase MakePlane(CommandContext context);

    protected abstract AirMoveCommand MakeMove();

    protected virtual void CalculationTarget(CommandContext context) { }

    protected virtual bool WantsAttack(CommandContext context) => false;

    private void InitBlood(CommandContext context, int bloodColorType)
    {
        if (context.PlanePool?.GetTransform("PlaneBlood") is not { } hung)
            return;
        Blood = hung.Get<PlaneBlood>();
        Blood?.Init(
            context.HurtValueParent,
            body,
            PlaneData.iPlaneType,
            PlaneData.Num,
            bloodColorType
        );
        Blood?.SetValue(ShareLeft);
    }

    /// <summary>One of those that are lost is seen to explode.</summary>
    private void NoteLoss(int lost, CommandContext context)
    {
        FlockManager?.Lose(lost, context);
        if (Owner is not ShipBase ship)
            return;
        ship.TriggerBuff(TriggerType.PlaneCrash, context);
        if (
            PlaneData.iPlaneType is not (PlaneType.Bombing or PlaneType.Torpedo)
            || ship.GetBuffByType(CaptainBuffType.KamikazeSpecialAttack) is not { } buff
        )
            return;
        IsBombardment = false;
        IsTriggr = true;
        CaptainBuff = buff;
    }

    /// <summary>Leaves the air, and gives back all that its start took.</summary>
    private void Leave(CommandContext context)
    {
        PlaneMoveCommand.SetRemove();
        PlaneList.Clear();
        FlockManager?.Clear(context);
        RemoveFromOwner();
        context.dataSources.RemoveSquadron(this, IsEnemy);
        context.PlanePool?.Despawn(Blood?.Object, 0.1f);
        body.SetActive(false);
        if (isBorrowed)
            context.PlanePool?.Despawn(body, 0.1f);
        else
            body.Destroy();
        context.fightReplayDetail?.DestroyObject(ReplayID, false, true);
    }
}
