using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Guild;

/// <summary>
/// The course that both fleets of a recorded fight steer: a long oval, on which all ships turn together. So they are under way, and the
/// distances of the record stay true.
/// </summary>
public static class UnionFightCourse
{
    /// <summary>World units a second.</summary>
    private const float Speed = 40;

    private const float Leg = 800;
    private const float Radius = 140;
    private const float HalfCircle = MathF.PI * Radius;

    /// <summary>How far everybody has come by then, and the heading in radians.</summary>
    public static (Vector3 Way, float Heading) At(float seconds)
    {
        const float half = Leg + HalfCircle;
        var covered = Math.Max(0, seconds) * Speed % (2 * half);
        var isBack = covered >= half;
        var along = isBack ? covered - half : covered;
        var heading = Math.Max(0, along - Leg) / Radius;
        var way = new Vector3(
            Radius * (1 - MathF.Cos(heading)),
            0,
            Math.Min(along, Leg) + Radius * MathF.Sin(heading)
        );
        return isBack
            ? (new Vector3(2 * Radius, 0, Leg) - way, heading + MathF.PI)
            : (way, heading);
    }
}

/// <summary>Keeps a ship in her place of the line while the fleets are under way.</summary>
public sealed class UnionShipSail : Component
{
    /// <summary>Seconds by which the last ship turns later than the first.</summary>
    private const float Latest = 2;

    private const float HeelInTurn = 30;

    /// <summary>How far she strays from the line, and how fast.</summary>
    private const float Stray = 9;
    private const float Pace = 0.23f;

    private UnionInitData? fight;
    private Vector3 berth;
    private float late;

    /// <param name="ship">Her number; no two ships steer alike.</param>
    public void Begin(UnionInitData fight, int ship)
    {
        this.fight = fight;
        berth = Object.LocalPosition;
        late = ship * 0.618f % 1 * Latest;
    }

    protected override void OnFrame()
    {
        if (fight == null)
            return;
        var time = fight.Seconds - late;
        var (way, heading) = UnionFightCourse.At(time);
        var turn =
            UnionFightCourse.At(time + 0.5f).Heading - UnionFightCourse.At(time - 0.5f).Heading;
        if (turn < -MathF.PI)
            turn += 2 * MathF.PI;
        var swing = Math.Max(0, time) * Pace;
        Object.LocalPosition = berth + way + new Vector3(Stray * MathF.Sin(swing), 0, 0);
        Object.LocalEuler = new Vector3(
            0,
            float.RadiansToDegrees(heading + 0.05f * MathF.Cos(swing)),
            0
        );
        Object.Child(0).LocalEuler = new Vector3(0, 0, HeelInTurn * turn);
    }
}
