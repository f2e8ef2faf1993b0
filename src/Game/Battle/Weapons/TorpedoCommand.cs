using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// A ship's torpedo tubes. They need no turret, only a target that isn't nearly astern, and launch each salvo as a fan
/// or side by side.
/// </summary>
public sealed class TorpedoCommand(
    ShipBase owner,
    JsonData data,
    int index,
    bool isEnemy,
    int power,
    float gunGap,
    int hit,
    float attackRange
) : GunBase(owner, data, null, isEnemy, false, power, gunGap, hit, attackRange)
{
    /// <summary>Torpedoes run this much further than their tubes look for targets.</summary>
    public const float Reach = 1.25f;

    private const int Astern = 161;

    public readonly int index = index;

    /// <summary>The list that the ship's radar fills in each step.</summary>
    public List<ShipBase>? targetShips;

    public ShipBase? recentlyShip;
    public bool IsSector;

    public override Vector3 Position
    {
        get => Ship.Position;
        set { }
    }

    private ShipBase Ship => (ShipBase)Owner!;

    public override float GetDistance(Vector3 position) => Ship.GetDistance(position);

    public override void InitFixBuffList() => FixBuffList = [2, 3];

    public override int GetWeaponType() => 3;

    public override void EnterRadarRange(List<ShipBase> ships) => targetShips = ships;

    /// <summary>The ship runs her tubes, so they have nothing to refresh by themselves.</summary>
    public override void RefreshWithContext() { }

    public override void Run(CommandContext context)
    {
        base.Run(context);
        CalculateTarget(context);
        var now = context.currentTime;
        if (
            !IsDamage
            && now - LastAttackTime >= AttackInterval
            && IsInAttackRange(context)
            && IsCanAttack()
            && LeftShootNum < 1
        )
            StateMachineSystem!.OnEvent(StateEvent.GunStartAttack, context);
        else if (LeftShootNum < 1 || now - ShootStartTime < ShootGap)
            StateMachineSystem!.OnEvent(StateEvent.GunIdle, null);
        else
            StateMachineSystem!.OnEvent(StateEvent.GunAttack, context);
    }

    public override void StartAttackTarget(CommandContext context)
    {
        IsSector = context.random.Range(0, 100) < 50;
        base.StartAttackTarget(context);
    }

    /// <summary>Without a target the torpedo is lost.</summary>
    public override void AttackTarget(CommandContext context)
    {
        if (!Targets.IsGone(recentlyShip) && !GetOwnerIsDestory())
            Shoot(recentlyShip!, context);
        LeftShootNum--;
        ShootStartTime = context.currentTime;
    }

    /// <summary>Keeps its ship, or takes the first one of the radar's list that it can reach.</summary>
    protected override bool IsInAttackRange(CommandContext context)
    {
        if (targetShips == null)
            return false;
        var range = ArtilleryData.AttackRange;
        if (Targets.IsGone(recentlyShip) || !targetShips.Contains(recentlyShip!))
            recentlyShip = null;
        else if (Ship.GetDistance(recentlyShip!) <= range)
            return true;
        recentlyShip = targetShips.Find(ship =>
            !Targets.IsGone(ship) && Ship.GetDistance(ship) <= range
        );
        AttackTransform = recentlyShip;
        return recentlyShip != null;
    }

    private bool IsCanAttack() =>
        recentlyShip != null
        && Course.WholeAngle(
            Vector3.Transform(Vector3.UnitZ, Ship.Rotation),
            recentlyShip.Position - Ship.Position
        ) < Astern;

    private void Shoot(ShipBase target, CommandContext context)
    {
        var from = Ship.Position;
        var aim = target.GetStandardPointWithoutBox(context);
        var run = IsSector
            ? TorpedoSpread.Fan(from, target.Position, aim, ShotIndex, ArtilleryData.ShootNum)
            : TorpedoSpread.Row(from, aim, ShotIndex);
        Launcher.Launch(
            Ship,
            new Torpedo(
                Ship,
                run,
                ArtilleryData.Atk,
                ArtilleryData.Speed,
                ArtilleryData.AttackRange * Reach,
                !Ship.IsEnemy,
                context,
                isSkill: false
            )
            {
                ConfigID = ConfigID,
                AttackIndex = ShotIndex,
                FixBuffList = FixBuffList,
            }
        );
    }
}
