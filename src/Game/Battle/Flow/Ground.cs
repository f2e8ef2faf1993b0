/*
 * Tells land from sea by casting a ray straight down onto the island layer.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>What lies at a place of the map.</summary>
public static class Ground
{
    private const float Above = 200;

    /// <summary>
    /// The height of the place is ignored: the ray starts at 200 and reaches 300 down, to -100.
    /// </summary>
    public static bool IsIsland(Vector3 at) =>
        Physics.Cast(
            new Ray(at with { Y = Above }, -Vector3.UnitY),
            Above * 1.5f,
            LayerMaskEnum.LAYERMASK_ISLAND
        );
}
