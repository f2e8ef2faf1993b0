using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// Land that rises from the sea: radius (x, z), corners (from 0, round, to 1, nearly square), hills (their height),
/// seed, rough (of the coast, 0 to 1), flat (half the side of the level square for buildings, as a share of the radius,
/// and its height), cove (half the width of a cove in the shore toward +z, and how far from the middle it begins), rings
/// (how finely it is made), and the colours sand, grass, forest and rock.
/// </summary>
public static class IslandSolid
{
    private const float Beach = 1.8f;
    private const float Waterline = -0.4f;
    private const float Seabed = -9;

    /// <summary>Lower than the troughs of the waves by the shore.</summary>
    private const float Hidden = -1;

    /// <summary>How far out the ground goes on below the water, as a share of the way to the coast.</summary>
    private const float Reach = 1.25f;

    public static Shape Make(SolidReader read)
    {
        var land = Read(read);
        var sand = read.Color("sand", new Color(0.82f, 0.72f, 0.5f));
        var grass = read.Color("grass", new Color(0.42f, 0.53f, 0.28f));
        var forest = read.Color("forest", new Color(0.24f, 0.38f, 0.24f));
        var rock = read.Color("rock", new Color(0.46f, 0.43f, 0.42f));
        var rows = (int)read.Number("rings", 14);
        var shape = new Shape();
        for (var row = 1; row <= rows; row++)
        for (var side = 0; side < 6; side++)
        for (var i = 0; i < row; i++)
        {
            // Six wedges of even triangles.
            var (low, high) = (side * row + i, side * (row - 1) + i);
            // Sand ends between rings, in a line instead of in teeth.
            var angle = MathF.Tau * (low + 0.5f) / (row * 6);
            var isSand = IsSand(land.Point(angle, Reach * (row - 0.5f) / rows));
            Add(Corner(row, low), Corner(row - 1, high), Corner(row, low + 1), isSand);
            if (i < row - 1)
                Add(Corner(row, low + 1), Corner(row - 1, high), Corner(row - 1, high + 1), isSand);
        }
        return shape;

        bool IsSand(Vector3 place) =>
            place.Y < Beach + 0.8f + Noise.At(place.X / 40, place.Z / 40, land.Seed + 41);

        Vector3 Corner(int row, int number)
        {
            var count = Math.Max(1, row * 6);
            number %= count;
            // A little off their places, or the eye would find the rings.
            var off = row == 0 ? 0 : 0.34f;
            var angle = (number + off * Noise.At(row * 7.3f, number * 5.1f, land.Seed)) / count;
            var share = row + off * Noise.At(number * 3.7f, row * 9.1f, land.Seed + 1);
            return land.Point(MathF.Tau * angle, Reach * share / rows);
        }

        void Add(Vector3 a, Vector3 b, Vector3 c, bool isSand)
        {
            // From afar no water is clear.
            if (read.Error > 0 && MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < Hidden)
                return;
            var triangle = new Triangle(a, b, c, default, false);
            if (triangle.DoubleArea < 1e-3f)
                return;
            var middle = (a + b + c) / 3;
            var color =
                !isSand ? GroundAt(middle, triangle.Normal.Y)
                : middle.Y < 0.8f ? Mix(sand, rock, 0.35f)
                : sand;
            color = LandSolids.Vary(color, middle / 40, land.Seed);
            shape.Triangles.Add(triangle with { Color = color });
        }

        Color GroundAt(Vector3 place, float slope)
        {
            var patch = Noise.Rough(place.X / 70, place.Z / 70, land.Seed + 40, 2);
            if (slope < 0.78f)
                return rock;
            if (land.IsHill(place))
                return Mix(forest, grass, 0.3f + patch);
            // Meadows dry out in some places and stay lush in others.
            return patch > 0
                ? Mix(grass, sand, MathF.Min(0.45f, patch * 1.1f))
                : Mix(grass, forest, MathF.Min(0.5f, -patch * 1.3f));
        }
    }

    /// <summary>The trees of an island with the same attributes: trees (how many), color, leaf (of every third).</summary>
    public static Shape Woods(SolidReader read)
    {
        var land = Read(read);
        var trees = (int)read.Number("trees", 40);
        var color = read.Color("color", new Color(0.24f, 0.38f, 0.24f));
        var leaf = read.Color("leaf", color);
        var isFar = read.Error >= 0.8f;
        var shape = new Shape();
        var random = new Random(land.Seed);
        for (var tries = trees * 30; trees > 0 && tries > 0; tries--)
        {
            var place = land.Point(
                random.NextSingle() * MathF.Tau,
                MathF.Sqrt(random.NextSingle()) * 0.95f
            );
            if (
                place.Y < Beach + 0.8f
                || land.IsKeptFree(place)
                || Noise.At(place.X / 30, place.Z / 30, land.Seed + 3) < -0.15f
            )
                continue;
            trees--;
            var size = 4.5f + random.NextSingle() * 4;
            if (isFar)
                AddFar(place, size, random.Next(3) == 0);
            else if (random.Next(3) == 0)
                AddRound(place, size, LandSolids.Vary(leaf, place, land.Seed, 0.15f));
            else
                AddPointed(place, size, LandSolids.Vary(color, place, land.Seed, 0.15f));
        }
        return shape;

        // Only its outline and colour count.
        void AddFar(Vector3 place, float size, bool isRound)
        {
            var leaves = LandSolids.Vary(isRound ? leaf : color, place, land.Seed, 0.15f);
            var ring = Ring(place, size * 0.52f, size * 0.2f, 4);
            AddCone(ring, place + Vector3.UnitY * size * (isRound ? 1.3f : 1.65f), leaves);
        }

        void AddPointed(Vector3 place, float size, Color leaves)
        {
            for (var tier = 0; tier < 2; tier++)
            {
                var ring = Ring(place, size * (0.5f - 0.15f * tier), size * (0.15f + 0.55f * tier));
                AddCone(ring, place + Vector3.UnitY * size * (1.1f + 0.55f * tier), leaves);
            }
        }

        void AddRound(Vector3 place, float size, Color leaves)
        {
            var low = Ring(place, size * 0.42f, size * 0.3f);
            var high = Ring(place, size * 0.5f, size * 0.7f);
            shape.AddBand(low, high, leaves);
            AddCone(high, place + Vector3.UnitY * size * 1.15f, leaves);
        }

        void AddCone(Vector3[] ring, Vector3 tip, Color leaves)
        {
            for (var i = 0; i < ring.Length; i++)
                shape.Add(ring[i], tip, ring[(i + 1) % ring.Length], leaves);
        }

        static Vector3[] Ring(Vector3 place, float radius, float above, int sides = 5) =>
            BasicSolids.Ellipse(
                new Vector2(radius),
                sides,
                place.Y + above,
                new Vector2(place.X, place.Z)
            );
    }

    /// <summary>
    /// A band of water along the shore of an island with the same attributes, for the surf: its height falls from 1 at
    /// the beach to 0 where the open sea begins.
    /// </summary>
    public static Shape Surf(SolidReader read)
    {
        var land = Read(read);
        var width = read.Number("width", 34);
        var count = (int)read.Number("sides", 120) / (read.Error > 2 ? 2 : 1);
        var shape = new Shape();
        var (near, far) = (new Vector3[count], new Vector3[count]);
        for (var i = 0; i < count; i++)
        {
            var angle = -MathF.Tau * i / count;
            var coast = land.Point(angle, 0.985f);
            near[i] = coast with { Y = land.IsHarbour(coast) ? 0 : 1 };
            far[i] = (coast + Vector3.Normalize(coast with { Y = 0 }) * width) with { Y = 0 };
        }
        shape.AddBand(far, near, Color.White);
        return shape;
    }

    private static Color Mix(Color from, Color to, float share) =>
        (Color)Vector4.Lerp(from, to, Math.Clamp(share, 0, 1));

    private static Land Read(SolidReader read) =>
        new(
            read.Pair("radius", new Vector2(100)),
            read.Number("corners", 0),
            read.Number("hills", 30),
            read.Pair("flat", Vector2.Zero),
            read.Pair("cove", Vector2.Zero),
            read.Number("rough", 0.3f),
            (int)read.Number("seed", 1)
        );

    private sealed record Land(
        Vector2 Radius,
        float Corners,
        float Height,
        Vector2 Flat,
        Vector2 Cove,
        float Rough,
        int Seed
    )
    {
        private float Span => MathF.Min(Radius.X, Radius.Y);

        /// <summary>Where nothing grows: room for buildings, and for docks by the cove.</summary>
        public bool IsKeptFree(Vector3 place) =>
            Flat.X > 0 && (Beyond(place.X, place.Z) < 0.02f || IsHarbour(place));

        public bool IsHarbour(Vector3 place) =>
            Cove.X > 0 && MathF.Abs(place.X) < 100 && place.Z > 0;

        public bool IsHill(Vector3 place) => place.Y > (Flat.X > 0 ? Flat.Y + 2 : Height * 0.45f);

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
                return float.Lerp(Waterline, Seabed, Math.Min(1, (share - 1) / 0.2f));
            var inland = (1 - share) * Span;
            if (Flat.X > 0)
                return Dig(x, z, Meadow(x, z, inland));
            // A beach, then a bank, then hills.
            var ground = float.Lerp(Waterline, Beach, Ramp(1 - share, 0, 0.12f));
            var hills = Height * Ramp(0.86f - share, 0, 0.6f) * (0.62f + 0.75f * Bumps(x, z));
            return ground + MathF.Max(0, hills);
        }

        /// <summary>Level ground behind the beach, and a ridge at the back, away from the cove.</summary>
        private float Meadow(float x, float z, float inland)
        {
            var beyond = Beyond(x, z);
            var ground = float.Lerp(Waterline, Beach, Ramp(inland, 0, 16));
            ground = float.Lerp(ground, Flat.Y, Ramp(inland, 16, 30));
            ground = float.Lerp(Flat.Y, ground, Ramp(beyond, 0, 0.04f));
            var ridge = Ramp(beyond, 0.03f, 0.12f) * Ramp(inland, 14, 40);
            var back = Ramp(-z / Radius.Y, -0.35f, 0.35f);
            return ground + Height * ridge * back * MathF.Max(0, 0.4f + Bumps(x, z));
        }

        private float Dig(float x, float z, float ground)
        {
            if (Cove.X <= 0)
                return ground;
            var open = Ramp(Cove.X + 14 - MathF.Abs(x), 0, 22) * Ramp(z, Cove.Y, Cove.Y + 20);
            return float.Lerp(ground, MathF.Min(ground, Seabed / 2), open);
        }

        private float Bumps(float x, float z) =>
            Noise.Rough(x / Span * 2.2f, z / Span * 2.2f, Seed + 20, 4);

        /// <summary>How far outside the level square a place is, as a share of the radius.</summary>
        private float Beyond(float x, float z) =>
            MathF.Max(MathF.Abs(x) / Radius.X, MathF.Abs(z) / Radius.Y) - Flat.X;

        /// <summary>How far the smooth coast is in a direction: 1, and more toward the corners.</summary>
        private float Outline(float cosine, float sine) =>
            float.Lerp(1, MathF.Pow(MathF.Pow(cosine, 4) + MathF.Pow(sine, 4), -0.25f), Corners);

        private static float Ramp(float value, float from, float to) =>
            Math.Clamp((value - from) / (to - from), 0, 1);
    }
}
