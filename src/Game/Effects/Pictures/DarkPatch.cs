/*
 * Builds a flat, slightly uneven disc whose darkness lies in the alpha of its vertices. OnCreated
 * gives the mesh to the renderer and adds the DarkAreaCell that fades it through the renderer's
 * tint. Radius and Seed are read just once, when the mesh is made.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>A round patch of a dark area, soft towards its rim. Where patches overlap, they darken together.</summary>
public sealed class DarkPatch : Component
{
    private const int Sides = 48;

    /// <summary>Shares of the radius and how dark it is there.</summary>
    private static readonly (float At, byte Dark)[] rings =
    [
        (0, 255),
        (0.62f, 255),
        (0.78f, 170),
        (0.9f, 60),
        (1, 0),
    ];

    private static readonly Material material = new("DarkPatch", "additive") { Queue = 3000 };

    public float Radius = 1500;

    /// <summary>Shapes its rim.</summary>
    public int Seed;

    protected override void OnCreated()
    {
        var shown = Object.GetOrAdd<MeshRenderer>();
        (shown.Mesh, shown.SharedMaterials, shown.ThrowsShadow) = (Make(), [material], false);
        Object.GetOrAdd<DarkAreaCell>();
    }

    private Mesh Make()
    {
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (var (ring, (at, dark)) in rings.Index())
            for (var side = 0; side < Sides; side++)
            {
                var angle = MathF.Tau * side / Sides;
                // Varies the radius by at most 9 percent. The whole-number factors 3 and 5 make
                // the waves meet again after a full turn, so the rim has no step.
                var rim =
                    1
                    + 0.05f * MathF.Sin(angle * 3 + Seed)
                    + 0.04f * MathF.Sin(angle * 5 - Seed * 2);
                var place =
                    new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * (Radius * at * rim);
                // The shift binds before the or: a darkness of 170 (0xAA) becomes 0xAAFFFFFF,
                // white with that alpha.
                vertices.Add(
                    new MeshVertex(place, Vector3.UnitY, Vector2.Zero, 0xFFFFFF | (uint)dark << 24)
                );
                // The innermost ring has nothing inside it to be joined to.
                if (ring == 0)
                    continue;
                // The remainder closes the ring: for ring 1 and side 47, here is 95 and next is
                // 48, not 96.
                var (here, next) = (ring * Sides + side, ring * Sides + (side + 1) % Sides);
                indices.AddRange([here - Sides, here, next, here - Sides, next, next - Sides]);
            }
        return new Mesh("DarkPatch", [.. vertices], [.. indices]);
    }
}
