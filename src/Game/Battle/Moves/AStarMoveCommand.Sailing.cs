using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Moves;

/// <summary>How a ship turns, heels and keeps to her bow, past others and off the land.</summary>
public partial class AStarMoveCommand
{
    /// <summary>How far from her bow a ship can move, in radians.</summary>
    private const float Drifting = 20 * MathF.PI / 180;

    /// <summary>A slow ship still turns with this share of her rudder.</summary>
    private const float LeastTurning = 0.5f;

    /// <summary>The course that others left her in the last step.</summary>
    private Vector3 chosen;

    /// <summary>How far the model heels now, in degrees.</summary>
    public float RotationZ { get; private set; }

    /// <summary>How far it heels at most at her speed.</summary>
    public int Angle { get; private set; }

    /// <summary>Sails on for a step on the way to her goal.</summary>
    public void Move(CommandContext context)
    {
        var speed = GetSpeed(BaseSpeed, context);
        Angle = GetAngleBySpeed(speed);
        Advance(speed, context);
        var off = MathF.Round(AngleTo(aiPath.TargetDirection) * 180 / MathF.PI);
        SelfShip.SetRotation(off is >= 30 and <= 150 ? GetZ(aiPath.TargetDirection) : 0);
    }

    /// <summary>The same without heeling.</summary>
    public void MoveToPosition(SceneObject marker, CommandContext context) =>
        Advance(GetSpeed(BaseSpeed, context), context);

    public void StopMove(CommandContext? context)
    {
        SelfShip.RVO?.Move(Vector3.Zero);
        if (IsStay)
            return;
        IsStay = true;
        SelfShip.PlaySplash(true);
    }

    /// <summary>Degrees to which a ship heels in a turn.</summary>
    public static int GetAngleBySpeed(float speed) =>
        speed <= 80 ? 0 : Math.Min(25, (int)MathF.Ceiling((speed - 79) / 10) * 3);

    public float GetZ(Vector3 direction) =>
        RotationZ = float.Lerp(RotationZ, IsLeft(direction) ? -Angle : Angle, 0.05f);

    public bool IsLeft(Vector3 direction) =>
        Vector3.Dot(SelfShip.SceneObject!.Right, direction) < 0;

    public static float GetTurningSpeed(float turningSpeed, float percent) =>
        turningSpeed * Math.Clamp(percent, LeastTurning, 1);

    /// <summary>Turns the bow by what a step allows.</summary>
    public void RotateTowards(Vector3 direction, CommandContext context)
    {
        if (direction.X == 0 && direction.Z == 0)
            return;
        var full = SelfShip.ShipData.Speed;
        var share =
            GetTurningSpeed(aiPath.TurningSpeed, full > 0 ? CurrentSpeed / full : 0)
            * context.millisecondPerFrame
            / 1000;
        var bow = FromBow(OffBow(direction) * share);
        if (Hulls.MayTurn(SelfShip, bow))
            SelfShip.SceneObject!.Rotation = Quaternion.CreateFromAxisAngle(
                Vector3.UnitY,
                MathF.Atan2(bow.X, bow.Z)
            );
    }

    /// <summary>Loses way along her bow: her engines are out, or there is nowhere to go.</summary>
    protected void Drift(CommandContext context)
    {
        CurrentSpeed = GetSpeedByPercent(
            CurrentSpeed,
            0,
            context.millisecondPerFrame / MillisecondOfSpeedChangeTime
        );
        if (CurrentSpeed < 1)
            StopMove(context);
        else
            SelfShip.RVO?.Move(SelfShip.SceneObject!.Forward * CurrentSpeed);
        SelfShip.SetRotation(0);
    }

    /// <summary>Until her first shot she keeps to the pace of her team.</summary>
    private float BaseSpeed =>
        SelfShip.IsSameSpeed && Speed > 0
            ? Math.Min(Speed, SelfShip.ShipData.Speed)
            : SelfShip.ShipData.Speed;

    private void Advance(float speed, CommandContext context)
    {
        aiPath.TrySearchPath(context);
        var way = aiPath.CalculateVelocity(SelfShip.Position, speed);
        var pace = way.Length() * speed;
        if (pace < 1)
        {
            SelfShip.RVO?.Move(Vector3.Zero);
            return;
        }
        RotateTowards(chosen == Vector3.Zero ? way : PastOthers(way), context);
        SelfShip.RVO?.Move(NearBow(way) * pace);
        if (!IsStay)
            return;
        IsStay = false;
        SelfShip.PlaySplash(false);
    }

    /// <summary>Makes of the velocity that leads past the others one that a ship can sail, and that no land stops.</summary>
    private Vector3 Steer(Vector3 velocity, float seconds)
    {
        chosen = velocity;
        var speed = velocity.Length();
        // One that would have to go sideways or back loses speed instead.
        var off = MathF.Max(0, AngleTo(velocity) - Drifting);
        var sailed =
            speed == 0 ? velocity : NearBow(velocity) * (speed * MathF.Max(0, MathF.Cos(off)));
        sailed = Hulls.KeepApart(SelfShip, sailed);
        if (aiPath.Grid is not { } sea || MayGo(sea, sailed * seconds))
            return sailed;
        // She slips along the edge of the shallows rather than to lie there.
        var (along, across) = (sailed with { Z = 0 }, sailed with { X = 0 });
        if (MathF.Abs(sailed.X) < MathF.Abs(sailed.Z))
            (along, across) = (across, along);
        // Her way leads off the land; the one past others may not.
        chosen = Vector3.Zero;
        return MayGo(sea, along * seconds) ? along
            : MayGo(sea, across * seconds) ? across
            : Vector3.Zero;
    }

    /// <summary>No step leads further onto closed cells: a ship may lie moored there, or a hair over their edge.</summary>
    private bool MayGo(PathGrid sea, Vector3 step)
    {
        var place = SelfShip.Position;
        return FromWater(sea, place + step) <= MathF.Max(1, FromWater(sea, place));
    }

    private static float FromWater(PathGrid sea, Vector3 place) =>
        sea.TryFindNearest(place, out var open) ? Vector3.Distance(place, open) : 0;

    /// <summary>
    /// Where to turn to, as the others leave it. She asks them only for what lies near her bow: as much of that as they
    /// grant, she takes of a wider turn.
    /// </summary>
    private Vector3 PastOthers(Vector3 way)
    {
        var (wanted, granted) = (OffBow(way), OffBow(chosen));
        if (wanted * granted <= 0 || MathF.Abs(wanted) <= Drifting)
            return chosen;
        return FromBow(wanted * MathF.Min(1, MathF.Abs(granted) / Drifting));
    }

    /// <summary>The direction nearest to a wanted one in which she can move.</summary>
    private Vector3 NearBow(Vector3 direction) =>
        FromBow(Math.Clamp(OffBow(direction), -Drifting, Drifting));

    private float AngleTo(Vector3 direction) =>
        direction is { X: 0, Z: 0 } ? 0 : MathF.Abs(OffBow(direction));

    /// <summary>How far a direction lies to the right of her bow.</summary>
    private float OffBow(Vector3 direction)
    {
        var bow = SelfShip.SceneObject!.Forward;
        return MathF.IEEERemainder(
            MathF.Atan2(direction.X, direction.Z) - MathF.Atan2(bow.X, bow.Z),
            MathF.Tau
        );
    }

    private Vector3 FromBow(float angle)
    {
        var bow = SelfShip.SceneObject!.Forward;
        var (x, z) = MathF.SinCos(MathF.Atan2(bow.X, bow.Z) + angle);
        return new Vector3(x, 0, z);
    }
}
