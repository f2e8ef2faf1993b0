/*
 * Carries each ray into the object's own space, where the box lies along the axes, and crosses it
 * there by the matrix that Settle last stored.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A box that turns and stretches with its object.</summary>
public sealed class BoxCollider : Collider
{
    private Vector3 size = Vector3.One;
    private Matrix4x4 toLocal;

    public Vector3 Size
    {
        get => size;
        set => Change(ref size, value);
    }

    public override Bounds Bounds =>
        new Bounds(Center, Vector3.Abs(size) / 2).Transform(Object.ToWorld);

    internal override void Settle() => toLocal = Object.ToLocal;

    internal override bool Meets(in Ray ray, ref float distance)
    {
        var half = Vector3.Abs(size) / 2;
        // The direction is not made length 1 again after the transform, so enter stays in units of
        // the world ray even when the object is stretched.
        var (enter, leave) = Slabs.Cross(
            Center - half,
            Center + half,
            Vector3.Transform(ray.Origin, toLocal),
            Slabs.Pace(Vector3.TransformNormal(ray.Direction, toLocal))
        );
        if (enter < 0 || enter > leave || enter > distance)
            return false;
        distance = enter;
        return true;
    }
}
