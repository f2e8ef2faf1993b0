using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The surface of the sea: flat, without end, at height 0 wherever its object is, and met from above only.</summary>
public sealed class SeaCollider : Collider
{
    private const float Endless = 1e9f;

    public override Bounds Bounds => new(Vector3.Zero, new Vector3(Endless, 0, Endless));

    internal override bool Meets(in Ray ray, ref float distance)
    {
        if (ray.Origin.Y < 0 || ray.Direction.Y >= 0)
            return false;
        var down = -ray.Origin.Y / ray.Direction.Y;
        if (down > distance)
            return false;
        distance = down;
        return true;
    }

    internal override Vector3 PointAt(in Ray ray, float distance) =>
        ray.At(distance) with
        {
            Y = 0,
        };
}
