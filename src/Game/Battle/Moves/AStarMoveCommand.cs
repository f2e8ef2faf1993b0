using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>
/// Sails a ship: to a point or a target that the player gave her, else to the nearest enemy. A ship has one at a time;
/// its kinds differ in how fast they sail and what they stay away from.
/// </summary>
public partial class AStarMoveCommand : CommandBase
{
    private const float MillisecondOfSpeedChangeTime = 2000;

    public ShipBase SelfShip;

    /// <summary>The ship or building that she attacks.</summary>
    public CommandTransform? RecentlyTarget;

    /// <summary>What her team lets her make until her first shot; 0 is no limit.</summary>
    public float Speed;

    /// <summary>She sails to a point that the player gave her.</summary>
    public bool IsUserControl;

    /// <summary>She sails to a target that the player, or her own orders, gave her.</summary>
    public bool IsMoveToAttackTarget;

    /// <summary>Nearer than this she has reached the player's point.</summary>
    public float StopDistance = 400;

    public bool IsStay = true;
    public bool IsTurbineDamage;
    public bool IsAccelerate;

    /// <summary>Enemies are in reach of her guns, and these need time.</summary>
    public bool IsSlowDown;

    /// <summary>For scripts; slows her like <see cref="IsSlowDown"/>.</summary>
    public bool IsRoundIsland;

    protected ShipAIPath aiPath;

    public AStarMoveCommand(ShipBase ship, float speed)
    {
        SelfShip = ship;
        Speed = speed;
        var hull = ship.SceneObject!;
        aiPath = hull.Get<ShipAIPath>()!;
        if (aiPath == null)
        {
            DebugHelp.LogError("AStarMoveCommand Ship AIPATH NIL :{0}", hull.Name);
            aiPath = hull.Add<ShipAIPath>();
        }
        aiPath.Ship = ship;
        aiPath.Speed = speed;
        ship.RVO?.Steering = Steer;
    }

    /// <summary>World units a second that she makes now.</summary>
    public float CurrentSpeed { get; set; }

    public void SetSpeed(float speed) => Speed = speed;

    public void SetCurrentSpeed(float speed) => CurrentSpeed = speed;

    public float GetCurrentSpeed() => CurrentSpeed;

    public void SetTurbineDamage(bool isDamage)
    {
        IsTurbineDamage = isDamage;
        IsAccelerate = !isDamage;
    }

    public void SetIsSlowDown(bool isSlowDown)
    {
        if (IsSlowDown == isSlowDown)
            return;
        IsSlowDown = isSlowDown;
        IsAccelerate = !isSlowDown;
    }

    public void SetMoveTarget(SceneObject marker)
    {
        aiPath.Target = marker;
        IsUserControl = true;
        IsMoveToAttackTarget = false;
    }

    public void SetAttackTarget(CommandTransform target)
    {
        RecentlyTarget = target;
        aiPath.Target = PlaceOf(target);
        IsUserControl = false;
        IsMoveToAttackTarget = true;
    }

    public override void Run(CommandContext context)
    {
        if (SelfShip.IsWaitShipEnterRadar)
            return;
        if (IsTurbineDamage)
            Drift(context);
        else if (IsUserControl)
            SailToPoint(context);
        else
            SailToTarget(context);
    }

    /// <summary>The speed that she makes in this step, on the way to what she could make.</summary>
    public virtual float GetSpeed(float baseSpeed, CommandContext context)
    {
        CurrentSpeed = GetSpeedByPercent(
            CurrentSpeed,
            IsTurbineDamage ? 0 : GetTargetSpeed(baseSpeed),
            context.millisecondPerFrame / MillisecondOfSpeedChangeTime
        );
        return CurrentSpeed;
    }

    public virtual float GetSpeedByPercent(float from, float to, float percent) =>
        float.Lerp(from, to, Math.Clamp(percent, 0, 1));

    public virtual float GetTargetSpeed(float baseSpeed) => baseSpeed;

    /// <summary>Whether there is nothing left to attack.</summary>
    public bool IsDestroy() =>
        RecentlyTarget switch
        {
            ShipBase ship => ship.IsRemove || ship.IsSink,
            BuildingBase building => building.IsRemove || building.IsBreakDown,
            _ => true,
        };

    public bool TryGetTargetShip(List<ShipBase> ships, out ShipBase? ship, int fightTargetType) =>
        (ship = Nearest(ships, each => each.ShipData.FightTargetType == fightTargetType)) != null;

    public bool TryGetProtectBuild(List<BuildingBase> buildings, out BuildingBase? building) =>
        (
            building = Nearest(
                buildings,
                each => each.BuildingData.FightTargetType == FightTargetType.ProtectBuild
            )
        ) != null;

    /// <summary>Picks the nearest enemy, ships before buildings, unless her orders name others.</summary>
    /// <returns>False when she was given a target by her orders and is done for this step.</returns>
    protected bool ChooseTarget(DataSources sources, bool followsOrders)
    {
        var ships = sources.GetShips(!SelfShip.IsEnemy);
        var buildings = sources.GetBuildings(!SelfShip.IsEnemy);
        if (
            followsOrders
            && (
                SelfShip.IsAttackProtectShip
                    && TryGetTargetShip(ships, out var wanted, FightTargetType.ProtectShip)
                || SelfShip.IsAttackPatrolShip
                    && TryGetTargetShip(ships, out wanted, FightTargetType.LeavingShip)
            )
        )
            return Assign(wanted!);
        TakeNearer(ships);
        if (
            followsOrders
            && SelfShip.IsAttackProtectBuild
            && TryGetProtectBuild(buildings, out var guarded)
        )
            return Assign(guarded!);
        TakeNearer(buildings);
        if (!IsDestroy())
            aiPath.Target = PlaceOf(RecentlyTarget!);
        return true;
    }

    /// <summary>The target that the player or her orders gave her is gone.</summary>
    protected void LoseTarget()
    {
        if (!IsMoveToAttackTarget)
            return;
        SelfShip.SelectControl?.HideSelect();
        IsMoveToAttackTarget = false;
    }

    protected void ShowWhetherInRadar(bool tellsGuns)
    {
        var isInside = SelfShip.GetDistance(RecentlyTarget!) <= SelfShip.ShipData.RadarRange;
        if (SelfShip.SelectControl is not { } control)
            return;
        if (tellsGuns)
            control.SetTargetIsEnterRadar(isInside);
        if (isInside)
            control.SetGreen();
        else
            control.SetYellow();
    }

    /// <summary>Whether the player's point is reached; the ship then goes back to what she did.</summary>
    protected bool IsAtPoint()
    {
        if (
            !aiPath.Target.IsGone()
            && !aiPath.IsBesidePoint
            && SelfShip.GetDistance(aiPath.Target.Position) >= StopDistance
        )
            return false;
        IsUserControl = false;
        SelfShip.SelectControl?.HideSelect();
        aiPath.Target = IsDestroy() ? null : PlaceOf(RecentlyTarget!);
        return true;
    }

    /// <summary>Where a ship sails to attack something: buildings from the water around their island.</summary>
    protected static SceneObject? PlaceOf(CommandTransform target) =>
        target is BuildingBase building ? building.Anchorage : target.SceneObject;

    private void SailToPoint(CommandContext context)
    {
        Move(context);
        IsAtPoint();
    }

    private void SailToTarget(CommandContext context)
    {
        if (IsDestroy())
        {
            LoseTarget();
            if (!ChooseTarget(context.dataSources, followsOrders: true))
                return;
            if (IsDestroy())
            {
                Drift(context);
                return;
            }
        }
        if (IsMoveToAttackTarget)
            ShowWhetherInRadar(tellsGuns: true);
        Move(context);
        SelfShip.CkeckSceneObjectInCameraInsideLoopProcess(SelfShip);
    }

    private bool Assign(CommandTransform target)
    {
        SetAttackTarget(target);
        SelfShip.SelectControl?.SetAttackTargetWitchRedLine(target);
        return false;
    }

    private void TakeNearer<T>(List<T> list)
        where T : CommandTransform
    {
        foreach (var each in list)
            if (IsDestroy() || SelfShip.GetDistance(RecentlyTarget!) > SelfShip.GetDistance(each))
                RecentlyTarget = each;
    }

    private T? Nearest<T>(List<T> list, Predicate<T> suits)
        where T : CommandTransform
    {
        T? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var each in list)
            if (suits(each) && SelfShip.GetDistance(each) is var distance && distance < least)
                (nearest, least) = (each, distance);
        return nearest;
    }
}
