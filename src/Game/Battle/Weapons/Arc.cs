using System.Numerics;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>The way of a shell: straight over the chart, in a low arc above it, the higher the further it goes.</summary>
public sealed class Arc
{
    private const float FurthestAngle = 3500;

    private readonly Vector3 aim;
    private float covered;

    public Arc(Vector3 start, Vector3 aim)
    {
        this.aim = aim;
        Direction = Course.Unit((aim - start) with { Y = 0 });
        Distance = Course.Flat(aim, start);
        var degrees = 5 + 20 * Math.Clamp(Distance / FurthestAngle, 0, 1);
        Height = Distance * 0.5f * MathF.Tan(degrees * MathF.PI / 180);
    }

    /// <summary>Where it goes over the chart.</summary>
    public Vector3 Direction { get; }

    public float Distance { get; }

    /// <summary>Twice the height of its highest point.</summary>
    public float Height { get; }

    /// <summary>The next place on it. Past its aim a shell is at height 0: in the sea.</summary>
    public Vector3 Next(Vector3 from, float travel)
    {
        var next = from + Direction * travel;
        var now = Distance - Course.Flat(aim, from);
        var share = now / Distance;
        next.Y = now > covered ? aim.Y + 2 * Height * share * (1 - share) : 0;
        covered = now;
        return next;
    }
}
