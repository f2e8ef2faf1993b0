using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Orders;

namespace Saltmere.Game.Battle.Ships;

/// <summary>Who steers her, and where others aim to meet her.</summary>
public abstract partial class ShipBase
{
    /// <summary>Faster ships are led no further than this one.</summary>
    private const float FullLead = 120;

    /// <summary>What ships that wait for an enemy see further.</summary>
    private const float WaitingRadar = 1.4f;

    public void InitShipAIType(int kind)
    {
        iShipAIType = kind;
        if (kind == ShipAIType.WaitAttack)
            ShipData.RadarRange *= WaitingRadar;
        IsWaitShipEnterRadar |= kind == ShipAIType.WaitAttack;
        IsAttackPatrolShip |= kind == ShipAIType.AttackShip;
        IsAttackProtectBuild |= kind == ShipAIType.AttackBuild;
        IsAttackProtectShip |= kind == ShipAIType.AttackProtectShip;
        InitShipSelect();
    }

    /// <summary>Ships that patrol or wait, and allies, take no orders.</summary>
    public virtual void InitShipSelect()
    {
        if (iShipAIType is ShipAIType.PatrolShip or ShipAIType.WaitAttack || IsFriend)
            return;
        SelectControl = SceneObject!.Add<ShipSelectControl>();
        SelectControl.SetMoveCommand(MoveCommand);
    }

    /// <summary>Gives her the helmsman of her kind.</summary>
    public virtual void InitMoveCommand(float speed, float currentSpeed) =>
        Steer(new AStarMoveCommand(this, speed), currentSpeed);

    public void SetOrderMoveCommand(float speed) => Steer(new ShipOrderMoveCommand(this, speed), 0);

    public virtual void ChangeToOrderMove()
    {
        if (IsOrderMove)
            return;
        IsOrderMove = true;
        MoveCommand?.RemoveFromOwner();
        SetOrderMoveCommand(ShipData.Speed);
        ShowNewHelm();
    }

    public virtual void ChangeToDefaultAIMove()
    {
        if (!IsOrderMove)
            return;
        IsOrderMove = false;
        var speed = MoveCommand?.GetCurrentSpeed() ?? 0;
        MoveCommand?.RemoveFromOwner();
        InitMoveCommand(ShipData.Speed, speed);
        ShowNewHelm();
    }

    public void AddOrderMoveIndex() => MoveIndex++;

    public void SetOrderMoveIndex(int index) => MoveIndex = index;

    public void SetShipSpeed(float speed) => MoveCommand?.SetSpeed(speed);

    public void StopMove() => MoveCommand?.StopMove(null);

    /// <summary>Lets her heel a little further toward an angle in degrees.</summary>
    public void SetRotation(float z)
    {
        if (ShipObject is not { } model)
            return;
        var upright = model.LocalRotation;
        // Hardly any heel left: ships on a straight course needn't move their hulls' boxes.
        if (z == 0 && MathF.Abs(upright.Z) < 0.0005f)
            model.LocalRotation = Quaternion.Identity;
        else
            model.LocalRotation = Quaternion.Slerp(upright, Angles.ToRotation(0, 0, z), 0.05f);
    }

    public void PlaySplash(bool stay) => SplashControl?.PlaySplash(stay);

    /// <summary>Where a gun aims at to meet her.</summary>
    /// <param name="speed">Of the gun's shells.</param>
    /// <param name="startPosition">The gun's muzzle.</param>
    public virtual Vector3 GetStandardPoint(
        CommandContext context,
        float speed,
        Vector3 startPosition
    )
    {
        var offset = CalculationStandardPoint(context);
        var pace = MoveCommand?.GetCurrentSpeed() ?? 0;
        // She may be braking, or held up by others.
        if (RVO is { } way)
            pace = Math.Min(pace, way.Velocity.Length());
        var lead = float.Lerp(0, 0.5f, Math.Clamp(pace / FullLead, 0, 1));
        var steps = (int)(lead * 1000 / context.standardTime);
        return Position
            + offset
            + SceneObject!.Forward * (steps * context.millisecondPerFrame / 1000f * pace);
    }

    /// <summary>How far a shot at her falls from her middle: ahead of it, and to a side.</summary>
    public Vector3 CalculationStandardPoint(CommandContext context)
    {
        var aside = context.random.Range(0, EffectX);
        var side = context.random.Range(0, 2) == 0 ? 1 : -1;
        var ahead = context.random.Range(EffectY / 3, EffectY);
        return SceneObject!.Forward * ahead + SceneObject.Right * (aside * side);
    }

    /// <summary>Where torpedoes aim at.</summary>
    public Vector3 GetStandardPointWithoutBox(CommandContext context) =>
        Position + SceneObject!.Forward * (EffectRadius / 3);

    protected void Steer(AStarMoveCommand helm, float currentSpeed)
    {
        MoveCommand = helm;
        helm.SetCurrentSpeed(currentSpeed);
        AddCommand(helm);
    }

    private void ShowNewHelm()
    {
        SelectControl?.SetMoveCommand(MoveCommand);
        SelectControl?.HideSelect();
    }
}
