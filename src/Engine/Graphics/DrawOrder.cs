using System.Numerics;
using System.Runtime.CompilerServices;

namespace Saltmere.Engine;

/// <summary>
/// The order in which a pass draws: opaque surfaces first, those of one material together; then everything that
/// blends, and the canvases, by sorting order, queue and distance.
/// </summary>
public static class DrawOrder
{
    /// <summary>From this key on, things blend with what is behind them.</summary>
    public const long FirstBlended = 1L << 62;

    /// <param name="mesh">Copies of one that follow each other are drawn at once.</param>
    public static long Of(Renderer renderer, Material? material, Vector3 eye, Mesh? mesh = null)
    {
        if (material == null || material.IsOpaque)
            return (long)(material?.Queue ?? 2000) << 32
                | (uint)RuntimeHelpers.GetHashCode(material) << 16
                | (ushort)RuntimeHelpers.GetHashCode(mesh);
        var distance = Vector3.Distance(renderer.Bounds.Center, eye);
        return Of(renderer.SortingOrder, material.Queue)
            | (uint)(int.MaxValue - (int)Math.Min(distance * 64, int.MaxValue - 64));
    }

    public static long Of(int sortingOrder, int queue) =>
        FirstBlended
        | (long)(Math.Clamp(sortingOrder, -32768, 32767) + 32768) << 44
        | (long)Math.Clamp(queue, 0, 8191) << 31;
}
