using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Stones and other natural lumps.</summary>
public static class LandSolids
{
    /// <summary>radius (one, or x, y, z), rough (0 to 1), sides, seed, top-color (where it faces up).</summary>
    public static Shape Rock(SolidReader read)
    {
        var radius = read.Vector("radius", new Vector3(1));
        var rough = read.Number("rough", 0.35f);
        var sides = (int)read.Number("sides", 7);
        var seed = (int)read.Number("seed", 1);
        var color = read.Color("color", new Color(0.45f, 0.43f, 0.42f));
        var topColor = read.Color("top-color", color);
        sides = read.Sides(sides, MathF.Max(radius.X, radius.Z));
        var rows = Math.Max(3, sides * 2 / 3);
        var rings = new Vector3[rows + 1][];
        for (var row = 0; row <= rows; row++)
        {
            var angle = MathF.PI * (row / (float)rows - 0.5f);
            rings[row] = BasicSolids.Ellipse(
                new Vector2(MathF.Max(MathF.Cos(angle), 0.001f)),
                sides,
                MathF.Sin(angle),
                Vector2.Zero
            );
            for (var i = 0; i < sides; i++)
                rings[row][i] *=
                    radius * (1 + rough * Noise.At(rings[row][i] * 1.7f + new Vector3(seed), seed));
        }
        var plain = BasicSolids.Stack(rings, color, color, false);
        var shape = new Shape();
        foreach (var triangle in plain.Triangles)
            shape.Triangles.Add(
                triangle with
                {
                    Color = Vary(triangle.Normal.Y > 0.6f ? topColor : color, triangle.A, seed),
                }
            );
        return shape;
    }

    /// <summary>The same colour a little lighter or darker, as natural surfaces are.</summary>
    public static Color Vary(Color color, Vector3 place, int seed, float strength = 0.06f)
    {
        var light =
            1 + strength * Noise.At(place.X * 3.1f + place.Y, place.Z * 3.1f, seed + 77) * 2;
        return new Color(color.R * light, color.G * light, color.B * light, color.A);
    }
}
