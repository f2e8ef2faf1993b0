using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// Land that rises from the sea: radius (x, z), corners (from 0, round, to 1, nearly square), hills (their height),
/// seed, rough (of the coast, 0 to 1), flat (the share of the radius that is level ground for buildings, and its
/// height), sides and rings (how finely it is made), and the colours sand, grass, forest and rock.
/// </summary>
public static class IslandSolid
{
    private const float Beach = 1.6f;
    private const float Seabed = -9;

    public static Shape Make(SolidReader read)
    {
        var land = Read(read);
        var sand = read.Color("sand", new Color(0.82f, 0.72f, 0.5f));
        var grass = read.Color("grass", new Color(0.42f, 0.53f, 0.28f));
        var forest = read.Color("forest", new Color(0.24f, 0.38f, 0.24f));
        var rock = read.Color("rock", new Color(0.46f, 0.43f, 0.42f));
        var sides = (int)read.Number("sides", 40);
        var rows = (int)read.Number("rings", 14);

        var rings = new Vector3[rows + 1][];
        for (var row = 0; row <= rows; row++)
        {
            rings[row] = new Vector3[sides];
            for (var i = 0; i < sides; i++)
                rings[row][i] = land.Point(
                    MathF.Tau * (i + (row % 2) * 0.5f) / sides,
                    1.25f * (1 - row / (float)rows)
                );
        }
        var shape = new Shape();
        for (var row = 1; row <= rows; row++)
        for (var i = 0; i < sides; i++)
        {
            var next = (i + 1) % sides;
            var (low, high) = (rings[row - 1], rings[row]);
            if (row % 2 == 1)
            {
                Add(low[i], high[i], low[next]);
                Add(low[next], high[i], high[next]);
            }
            else
            {
                Add(low[i], high[i], high[next]);
                Add(low[i], high[next], low[next]);
            }
        }
        return shape;

        void Add(Vector3 a, Vector3 b, Vector3 c)
        {
            var triangle = new Triangle(a, b, c, default, false);
            if (triangle.DoubleArea < 1e-3f)
                return;
            var middle = (a + b + c) / 3;
            var slope = triangle.Normal.Y;
            var color =
                middle.Y < Beach + 1 + Noise.At(middle.X / 15, middle.Z / 15, 5) ? sand
                : slope < 0.72f ? rock
                : middle.Y > land.Height * 0.45f && !land.IsFlat(middle) ? forest
                : grass;
            shape.Triangles.Add(
                triangle with
                {
                    Color = LandSolids.Vary(color, middle / 40, land.Seed, 0.09f),
                }
            );
        }
    }

    /// <summary>The trees of an island with the same attributes: trees (how many), color.</summary>
    public static Shape Woods(SolidReader read)
    {
        var land = Read(read);
        var trees = (int)read.Number("trees", 40);
        var color = read.Color("color", new Color(0.24f, 0.38f, 0.24f));
        var shape = new Shape();
        var random = new Random(land.Seed);
        for (var tries = trees * 30; trees > 0 && tries > 0; tries--)
        {
            var place = land.Point(
                random.NextSingle() * MathF.Tau,
                MathF.Sqrt(random.NextSingle()) * 0.9f
            );
            if (
                place.Y < Beach + 1.5f
                || land.IsFlat(place)
                || Noise.At(place.X / 30, place.Z / 30, land.Seed + 3) < -0.2f
            )
                continue;
            trees--;
            var size = 3.5f + random.NextSingle() * 3;
            var leaves = LandSolids.Vary(color, place, land.Seed, 0.15f);
            for (var tier = 0; tier < 2; tier++)
            {
                var radius = size * (0.55f - 0.17f * tier);
                var bottom = place.Y + size * (0.15f + 0.55f * tier);
                var ring = BasicSolids.Ellipse(
                    new Vector2(radius),
                    5,
                    bottom,
                    new Vector2(place.X, place.Z)
                );
                var tip = new Vector3(place.X, bottom + size * 0.95f, place.Z);
                for (var i = 0; i < ring.Length; i++)
                    shape.Add(ring[i], tip, ring[(i + 1) % ring.Length], leaves);
            }
        }
        return shape;
    }

    private static Land Read(SolidReader read) =>
        new(
            read.Pair("radius", new Vector2(100)),
            read.Number("corners", 0),
            read.Number("hills", 30),
            read.Pair("flat", Vector2.Zero),
            read.Number("rough", 0.3f),
            (int)read.Number("seed", 1)
        );

    private sealed record Land(
        Vector2 Radius,
        float Corners,
        float Height,
        Vector2 Flat,
        float Rough,
        int Seed
    )
    {
        public bool IsFlat(Vector3 place) => Flat.X > 0 && ShareAt(place.X, place.Z) < Flat.X;

        /// <summary>The ground in a direction, at a share of the way from the middle to the coast.</summary>
        public Vector3 Point(float angle, float share)
        {
            var (sine, cosine) = MathF.SinCos(angle);
            var coast = 1 + Rough * Noise.Rough(cosine * 1.6f + 7, sine * 1.6f + 3, Seed, 3);
            var reach = share * coast * Outline(cosine, sine);
            float x = cosine * Radius.X * reach,
                z = sine * Radius.Y * reach;
            return new Vector3(x, HeightAt(x, z, share), z);
        }

        private float HeightAt(float x, float z, float share)
        {
            if (share > 1)
                return float.Lerp(-0.4f, Seabed, Math.Min(1, (share - 1) / 0.2f));
            // A beach, then a bank, then hills.
            var inland = Math.Clamp((1 - share) / 0.12f, 0, 1);
            var ground = -0.4f + (Beach + 0.4f) * inland;
            var span = MathF.Min(Radius.X, Radius.Y);
            var hills =
                Height
                * Math.Clamp((0.86f - share) / 0.6f, 0, 1)
                * (0.62f + 0.75f * Noise.Rough(x / span * 2.2f, z / span * 2.2f, Seed + 20, 4));
            ground += MathF.Max(0, hills);
            if (Flat.X <= 0)
                return ground;
            var toFlat = Math.Clamp(
                (Flat.X * 1.12f - new Vector2(x / Radius.X, z / Radius.Y).Length())
                    / (Flat.X * 0.12f),
                0,
                1
            );
            return float.Lerp(ground, Flat.Y, toFlat);
        }

        /// <summary>How far the smooth coast is in a direction: 1, and more toward the corners.</summary>
        private float Outline(float cosine, float sine) =>
            float.Lerp(1, MathF.Pow(MathF.Pow(cosine, 4) + MathF.Pow(sine, 4), -0.25f), Corners);

        private float ShareAt(float x, float z)
        {
            var off = new Vector2(x / Radius.X, z / Radius.Y);
            var length = off.Length();
            return length < 1e-4f ? 0 : length / Outline(off.X / length, off.Y / length);
        }
    }
}
