/*
 * Builds a round body from a profile of sections. Make sorts the sections from tail to nose, has
 * Ring turn each into a ring of corners, joins neighbouring rings by quads and closes both ends
 * with fans. Each ring has the same number of corners, so equal indices face each other.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// A long round body along z: an aircraft, a torpedo, a submarine. profile (z, radius for each section), tall (height
/// as a share of the width), rise (how much the tail end is lifted).
/// </summary>
public static class BodySolid
{
    public static Shape Make(SolidReader read)
    {
        var profile = read.Points("profile").OrderBy(point => point.X).ToArray();
        var tall = read.Number("tall", 1);
        var rise = read.Number("rise", 0);
        var sides = (int)read.Number("sides", 8);
        // Max would throw on an empty profile.
        if (profile.Length > 0)
            sides = read.Sides(sides, profile.Max(point => point.Y));
        var color = read.Color("color", Color.White);
        var belly = read.Color("belly", color);
        var isSmooth = read.Flag("smooth", true);
        var shape = new Shape();
        if (profile.Length < 2)
            return shape;
        var rings = profile
            .Select(point =>
            {
                // The lift starts at z = 0 and grows with the square: with the tail at -10, a
                // section at -5 gets a quarter of rise. A body that starts at 0 or before it isn't
                // lifted.
                var toTail = Math.Clamp(-point.X / MathF.Max(0.01f, -profile[0].X), 0, 1);
                return Ring(point, tall, rise * toTail * toTail, sides);
            })
            .ToArray();
        for (var i = 1; i < rings.Length; i++)
        for (var side = 0; side < sides; side++)
        {
            var next = (side + 1) % sides;
            // Compares the mean height of two corners with a fifth of rise. The 0.01 keeps upright
            // flanks, whose heights cancel out, from turning into belly through rounding.
            var isBelow = rings[i][side].Y + rings[i][next].Y < 2 * rise * 0.2f - 0.01f;
            shape.AddQuad(
                rings[i - 1][side],
                rings[i - 1][next],
                rings[i][next],
                rings[i][side],
                isBelow ? belly : color,
                isSmooth
            );
        }
        for (var i = 2; i < sides; i++)
        {
            // The two fans run in opposite order, so that tail and nose both face outward.
            shape.Add(rings[0][0], rings[0][i], rings[0][i - 1], color);
            shape.Add(rings[^1][0], rings[^1][i - 1], rings[^1][i], color);
        }
        return shape;
    }

    /// <summary>Seen from behind, against the clock.</summary>
    private static Vector3[] Ring(Vector2 point, float tall, float rise, int sides)
    {
        var ring = new Vector3[sides];
        for (var i = 0; i < sides; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * (i + 0.5f) / sides);
            ring[i] = new Vector3(cosine * point.Y, sine * point.Y * tall + rise, point.X);
        }
        return ring;
    }
}
