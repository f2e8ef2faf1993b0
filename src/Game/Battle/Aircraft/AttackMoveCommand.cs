using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// What fighters, bombers and torpedo planes share: they lean into their turns, and land by a pattern around the deck
/// from which they came.
/// </summary>
public abstract class AttackMoveCommand(
    CommandTransform owner,
    SquadronBase selfSquadron,
    float speed
) : AirMoveCommand(owner, selfSquadron, speed)
{
    /// <summary>Angles that a squadron changes its attitude by in a step.</summary>
    private const float Lean = 2;

    private const float Steepest = 45;

    /// <summary>The bank and pitch that are shown now.</summary>
    private float z;
    private float x;
    private SceneObject? fury;

    /// <summary>On its way to the stern, then to the middle of the deck.</summary>
    public bool IsMoveStern { get; private set; }

    public bool IsMoveMidPoint { get; private set; }

    /// <summary>The deck can't take anybody.</summary>
    public bool IsDeckDamage { get; private set; }

    /// <summary>Whom it attacks, while there is somebody.</summary>
    protected abstract CommandTransform? Prey { get; }

    /// <summary>How many steps before the back point the landing begins, and how sharply it turns there.</summary>
    protected virtual (float Steps, float Turning) Landing => (50, 25);

    public void SetIsDeckDamage(bool isDamage) => IsDeckDamage = isDamage;

    /// <summary>What its end leaves behind goes back to the pool.</summary>
    public override void SetRemove()
    {
        base.SetRemove();
        FrameContext?.PlanePool?.Despawn(fury, 0.1f);
        fury = null;
    }

    protected override void RotateTowards(Vector3 direction, CommandContext context)
    {
        if (direction.LengthSquared() < 1e-10f)
            return;
        var heading = Course.Heading(SelfSquadron.Rotation);
        var share = Math.Min(1, AiPath.TurningSpeed * context.millisecondPerFrame / 1000);
        // Straight up or down there is no heading to turn to.
        if (direction.X * direction.X + direction.Z * direction.Z > 1e-8f)
            heading += Course.Between(heading, Course.Heading(direction)) * share;
        x = GetX();
        z = GetZ();
        SelfSquadron.Rotation = Angles.ToRotation(x, heading, z);
    }

    /// <summary>Begins the dive into the prey itself, when losses have made the squadron ready for it.</summary>
    protected bool BeginsDive(CommandContext context)
    {
        if (!SelfSquadron.IsTriggr)
            return false;
        SelfSquadron.IsBombardment = true;
        fury = context.PlanePool?.GetTransform("air_plane_nu");
        fury?.SetParent(SelfSquadron.SceneObject, keepWorld: false);
        return true;
    }

    /// <summary>Dives on; at the end it does what the captain's ability says, and is lost.</summary>
    protected void Dive(CommandTransform prey, int weaponType, CommandContext context)
    {
        if (!Reaches(prey.Position, context))
        {
            FlyTo(prey.Position, context);
            return;
        }
        var (hp, buff) = (SelfSquadron.PlaneData.Hp, SelfSquadron.CaptainBuff!);
        var damage = (int)buff.GetValue(hp, buff.Value, buff.ValueType);
        if (prey is ShipBase ship)
        {
            ship.BeAttack(Here, context);
            ship.ShowMissType(MissType.Hit, damage, 0, Owner, weaponType, context);
        }
        else
            (prey as BuildingBase)?.ShowDamage(damage, 0, weaponType, Owner);
        SelfSquadron.Crash(context);
    }

    protected bool IsMissing(CommandTransform? target) => Targets.IsGone(target);

    /// <summary>Back to the deck. While that is damaged, the squadron circles.</summary>
    protected void MoveToShip(CommandContext context)
    {
        var back = Deck.NearestBack(Here);
        AiPath.Goal = back;
        var (steps, turning) = Landing;
        if (IsDeckDamage || Course.Flat(Here, back) > steps * StepLength(context))
        {
            FlyPath(context);
            return;
        }
        SelfSquadron.ResumeOffset();
        IsMoveStern = true;
        AiPath.TurningSpeed = turning;
        OnLanding();
    }

    protected virtual void OnLanding() { }

    protected void MoveStern(CommandContext context)
    {
        var stern = Deck.NearestStern(Here);
        if (Reaches(stern, context))
            (IsMoveStern, IsMoveMidPoint) = (false, true);
        else
            FlyTo(stern, context);
    }

    protected void MoveMiddle(CommandContext context)
    {
        if (Reaches(Deck.Mid, context))
            SelfSquadron.ArriveShip(context);
        else
            FlyTo(Deck.Mid, context);
    }

    /// <summary>Straight home, without the pattern, since there is nobody left to attack.</summary>
    protected void MoveToPoint(CommandContext context)
    {
        FlyTo(Owner.Position, context);
        if (SelfSquadron.GetDistance(Owner) < StepLength(context))
            SelfSquadron.ArriveShip(context);
    }

    /// <summary>A point beyond the prey, so that the squadron flies over it.</summary>
    protected void AimBeyond(CommandTransform prey, float distance)
    {
        var at = prey.Position;
        AiPath.Goal = at + Course.Unit((at - Here) with { Y = 0 }) * distance;
    }

    private static float Toward(float angle, float to) =>
        angle < to ? Math.Min(to, angle + Lean) : Math.Max(to, angle - Lean);

    /// <summary>High up it leans toward its prey, below it levels out.</summary>
    private float GetZ()
    {
        if (Here.Y < 490)
            return Toward(z, 0);
        return IsLeft() ? (z < Steepest ? z + Lean : z)
            : z > -Steepest ? z - Lean
            : z;
    }

    /// <summary>Nose up while it climbs out, nose down to the deck.</summary>
    private float GetX()
    {
        var height = Here.Y;
        if (height > 350)
            return Toward(x, 0);
        if (height > 30 && !IsTakeOff && x > -Steepest)
            return x - Lean;
        if (!IsMoveStern)
            return x;
        return height switch
        {
            < 100 when x > 0 => x - Lean,
            > 100 when x < Steepest => x + Lean,
            _ => x,
        };
    }

    private bool IsLeft() =>
        IsMissing(Prey)
        || Vector3.Dot(
            Vector3.Transform(Vector3.UnitX, SelfSquadron.Rotation),
            Course.Unit(Prey!.Position - Here)
        ) < 0;
}
