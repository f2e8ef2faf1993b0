using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Where a ray met something.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance)
{
    public SceneObject Object => Collider.Object;
}

/// <summary>Rays into the scenes. There are no dynamics; what moved or was switched on counts at once.</summary>
public static class Physics
{
    public const uint AllLayers = uint.MaxValue;

    /// <summary>The first thing that a ray meets within a length, on the layers of a mask.</summary>
    public static bool Cast(
        in Ray ray,
        out RayHit hit,
        float length = float.PositiveInfinity,
        uint layers = AllLayers
    ) => World.Current.Colliders.Cast(ray, length, layers, out hit);

    public static bool Cast(
        in Ray ray,
        float length = float.PositiveInfinity,
        uint layers = AllLayers
    ) => World.Current.Colliders.Cast(ray, length, layers, out _);

    /// <summary>Fills a list with everything that a ray meets, the nearest first.</summary>
    public static void CastAll(
        in Ray ray,
        List<RayHit> hits,
        float length = float.PositiveInfinity,
        uint layers = AllLayers
    )
    {
        hits.Clear();
        World.Current.Colliders.CastAll(ray, length, layers, hits);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }
}
