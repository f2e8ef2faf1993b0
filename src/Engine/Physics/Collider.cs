using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A shape that rays meet, on its object's layer. Rays that begin inside of it pass through.</summary>
public abstract class Collider : Component
{
    private Vector3 center;

    /// <summary>Its middle as seen from the object.</summary>
    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    /// <summary>The box along the axes around it, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Takes its object's present place over for the rays to come.</summary>
    internal virtual void Settle() { }

    /// <summary>Shortens the distance to where the ray meets it, when that is nearer.</summary>
    internal abstract bool Meets(in Ray ray, ref float distance);

    internal virtual Vector3 PointAt(in Ray ray, float distance) => ray.At(distance);

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        if (IsActiveAndEnabled)
            Object.World.Colliders.NoteChange();
    }

    protected override void OnEnabled() => Object.World.Colliders.Add(this);

    protected override void OnDisabled() => Object.World.Colliders.Remove(this);
}
