/*
 * Settle keeps the ball's middle and reach in world units, taken from Bounds, so that Meets can
 * test the world ray without a transform.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A ball; an object stretched unevenly has one as large as its longest side.</summary>
public sealed class SphereCollider : Collider
{
    private float radius = 0.5f;
    private Vector3 middle;
    private float reach;

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    public override Bounds Bounds
    {
        get
        {
            var scale = Vector3.Abs(Object.WorldScale);
            var reach = radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
            return new Bounds(Object.PointToWorld(Center), new Vector3(reach));
        }
    }

    internal override void Settle()
    {
        var bounds = Bounds;
        middle = bounds.Center;
        reach = bounds.Extents.X;
    }

    internal override bool Meets(in Ray ray, ref float distance)
    {
        var toMiddle = middle - ray.Origin;
        var along = Vector3.Dot(toMiddle, ray.Direction);
        // Counts on a direction of length 1. With the middle 10 ahead and 3 aside and a reach of
        // 5, inside is 25 - 9 = 16 and enter is 10 - 4 = 6.
        var inside = reach * reach - (toMiddle - ray.Direction * along).LengthSquared();
        if (inside < 0)
            return false;
        var enter = along - MathF.Sqrt(inside);
        if (enter < 0 || enter > distance)
            return false;
        distance = enter;
        return true;
    }
}
