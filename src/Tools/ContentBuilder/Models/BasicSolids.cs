/*
 * Builds simple solids from the attributes that a SolidReader hands out. Box, Cylinder and Sphere
 * make rings of corners from bottom to top, and Stack joins neighbouring rings by bands and closes
 * both ends. Beam does the same upright at the origin and then moves the result into place, while
 * Prism makes its own bands and ends from a free outline. All rings run from +x toward +z, and the
 * order of corners in the faces relies on that.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Boxes, cylinders, balls and beams. They stand on their place, in the middle of their lower side.</summary>
public static class BasicSolids
{
    /// <summary>size (width, height, length), top (width, length of the upper side), lean, bevel.</summary>
    public static Shape Box(SolidReader read)
    {
        var size = read.Vector("size", new Vector3(1));
        var top = read.Pair("top", new Vector2(size.X, size.Z));
        var lean = read.Pair("lean", Vector2.Zero);
        var bevel = read.Number("bevel", 0);
        var color = read.Color("color", Color.White);
        var rings = new List<Vector3[]> { Rectangle(size.X, size.Z, 0, Vector2.Zero) };
        // A bevel no larger than the error allowed is left out. Otherwise a middle ring keeps the
        // slope of the sides up to where the bevel starts. With size 4, 5, 4, top 2, 2 and bevel
        // 0.5, share is 0.9: the middle ring is 2.2 wide at height 4.5, and the top shrinks to 1.
        if (bevel > read.Error)
        {
            var share = 1 - bevel / size.Y;
            var below = Vector2.Lerp(new Vector2(size.X, size.Z), top, share);
            rings.Add(Rectangle(below.X, below.Y, size.Y - bevel, lean * share));
            top -= new Vector2(bevel * 2);
        }
        rings.Add(Rectangle(top.X, top.Y, size.Y, lean));
        return Stack(rings, color, read.Color("top-color", color), false);
    }

    /// <summary>radius, height, top (radius above), sides, lean, along (x, y or z), smooth.</summary>
    public static Shape Cylinder(SolidReader read)
    {
        var radius = read.Pair("radius", new Vector2(0.5f));
        var top = read.Pair("top", radius);
        var height = read.Number("height", 1);
        var sides = (int)read.Number("sides", 10);
        var lean = read.Pair("lean", Vector2.Zero);
        var color = read.Color("color", Color.White);
        // Decided by the sides as written, before read.Sides has its say, so the shading doesn't
        // change with the level of detail.
        var isSmooth = read.Flag("smooth", sides > 6);
        var shown = read.Sides(sides, MathF.Max(MathF.Max(radius.X, radius.Y), top.X));
        var shape = Stack(
            [Ellipse(radius, shown, 0, Vector2.Zero), Ellipse(top, shown, height, lean)],
            color,
            read.Color("top-color", color),
            isSmooth
        );
        return Along(shape, read.Text("along"));
    }

    /// <summary>radius (one, or x, y, z), sides, half (only what lies above its middle).</summary>
    public static Shape Sphere(SolidReader read)
    {
        var radius = read.Vector("radius", new Vector3(0.5f));
        var sides = read.Sides(
            (int)read.Number("sides", 10),
            MathF.Max(radius.X, MathF.Max(radius.Y, radius.Z)),
            6
        );
        var isHalf = read.Flag("half");
        var color = read.Color("color", Color.White);
        var isSmooth = read.Flag("smooth", true);
        var rows = Math.Max(2, sides / 2);
        var rings = new List<Vector3[]>();
        // Rows run from the lower pole to the upper one around a middle at height 0. With 8 sides
        // there are 4 steps, at -90, -45, 0, 45 and 90 degrees, and a half ball starts at the 0.
        for (var row = isHalf ? rows / 2 : 0; row <= rows; row++)
        {
            var angle = MathF.PI * (row / (float)rows - 0.5f);
            // At the poles the cosine is about 0 and may round to just below it; the small floor
            // keeps the corners of those rings apart and in order.
            var around = new Vector2(radius.X, radius.Z) * MathF.Max(MathF.Cos(angle), 1e-4f);
            rings.Add(Ellipse(around, sides, MathF.Sin(angle) * radius.Y, Vector2.Zero));
        }
        return Stack(rings, color, color, isSmooth);
    }

    /// <summary>from, to, width, end (width there), sides. For masts, booms, struts and ropes.</summary>
    public static Shape Beam(SolidReader read)
    {
        var from = read.Vector("from", Vector3.Zero);
        var to = read.Vector("to", Vector3.UnitY);
        var width = read.Number("width", 0.3f);
        var end = read.Number("end", width);
        var sides = (int)read.Number("sides", 4);
        var color = read.Color("color", Color.White);
        // Ellipse wants the distance to a corner, not to a side: a width of 0.3 with four sides
        // gives 0.212, which puts the corners at 0.15 on both axes.
        var round = MathF.Sqrt(2) / 2;
        // From afar three sides look as wide as four.
        var isThin = width < read.Error * 2 && sides <= 6;
        // Three sides at 0.77 are 1.33 widths long each, 4 together, the same girth as a square
        // beam. A thin beam also gets no ends, only the band.
        if (isThin)
            (sides, round) = (3, 0.77f);
        var low = Ellipse(new Vector2(width * round), sides, 0, Vector2.Zero);
        var high = Ellipse(new Vector2(end * round), sides, (to - from).Length(), Vector2.Zero);
        var shape = new Shape();
        if (isThin)
            shape.AddBand(low, high, color);
        else
            shape = Stack([low, high], color, color, sides > 6);
        // The matrices work from left to right: the upright beam is laid from +y to +z, turned to
        // its direction, and moved to its start last, since a turn after the move would swing it
        // around the origin.
        var place =
            Matrix4x4.CreateRotationX(MathF.PI / 2)
            * Matrix4x4.CreateFromQuaternion(Angles.Facing(to - from, Vector3.UnitY))
            * Matrix4x4.CreateTranslation(from);
        var placed = new Shape();
        placed.Add(shape, place);
        return placed;
    }

    /// <summary>points (x, z of the outline), height, inset (how much smaller the upper side is), top-color.</summary>
    public static Shape Prism(SolidReader read)
    {
        var points = read.Points("points");
        var height = read.Number("height", 1);
        var inset = read.Number("inset", 0);
        var color = read.Color("color", Color.White);
        var topColor = read.Color("top-color", color);
        var shape = new Shape();
        if (points.Length < 3)
            return shape;
        // Inward and the order of the faces both count on an outline that runs forward, so either
        // direction may be written.
        if (RunsBackward(points))
            Array.Reverse(points);
        var low = new Vector3[points.Length];
        var high = new Vector3[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            low[i] = new Vector3(points[i].X, 0, points[i].Y);
            var inner = points[i] + Inward(points, i) * inset;
            high[i] = new Vector3(inner.X, height, inner.Y);
        }
        shape.AddBand(low, high, color);
        // The upper outline is turned around because it is seen from above, the lower one from
        // below.
        shape.AddOutline([.. high.Reverse()], Vector3.UnitY, topColor);
        shape.AddOutline(low, -Vector3.UnitY, color);
        return shape;
    }

    /// <summary>Closes a pile of rings to a solid.</summary>
    public static Shape Stack(
        IReadOnlyList<Vector3[]> rings,
        Color color,
        Color topColor,
        bool isSmooth
    )
    {
        // Needs at least one ring, and the same number of corners in each, from bottom to top.
        var shape = new Shape();
        for (var i = 1; i < rings.Count; i++)
            shape.AddBand(rings[i - 1], rings[i], color, isSmooth);
        var (low, high) = (rings[0], rings[^1]);
        // Each end is a fan from corner 0, which fits only rings without dents; the two fans run
        // in opposite order so that both face outward.
        for (var i = 2; i < low.Length; i++)
        {
            shape.Add(low[0], low[i - 1], low[i], color);
            shape.Add(high[0], high[i], high[i - 1], topColor);
        }
        return shape;
    }

    /// <summary>Points around an ellipse, from left to right for those who look at it from outside.</summary>
    public static Vector3[] Ellipse(Vector2 radius, int sides, float height, Vector2 center)
    {
        var ring = new Vector3[Math.Max(3, sides)];
        for (var i = 0; i < ring.Length; i++)
        {
            // The half step turns a side, not a corner, toward +x; with four sides the corners
            // stand at 45 degrees.
            var (sine, cosine) = MathF.SinCos(MathF.Tau * (i + 0.5f) / ring.Length);
            ring[i] = new Vector3(center.X + cosine * radius.X, height, center.Y + sine * radius.Y);
        }
        return ring;
    }

    private static Vector3[] Rectangle(float width, float length, float height, Vector2 center)
    {
        float x = width / 2,
            z = length / 2;
        return
        [
            new(center.X + x, height, center.Y - z),
            new(center.X + x, height, center.Y + z),
            new(center.X - x, height, center.Y + z),
            new(center.X - x, height, center.Y - z),
        ];
    }

    /// <summary>
    /// Lays the upper end toward +z for "z" and toward +x for other text; the middle of the lower
    /// end stays at the origin.
    /// </summary>
    private static Shape Along(Shape upright, string? axis)
    {
        if (axis is null or "y")
            return upright;
        var laid = new Shape();
        laid.Add(
            upright,
            axis == "z"
                ? Matrix4x4.CreateRotationX(MathF.PI / 2)
                : Matrix4x4.CreateRotationZ(-MathF.PI / 2)
        );
        return laid;
    }

    /// <summary>
    /// Sums up twice the signed area: (0, 0), (1, 0), (1, 1) gives 1 and runs forward, the reverse
    /// gives -1.
    /// </summary>
    private static bool RunsBackward(Vector2[] points)
    {
        var area = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            area += a.X * b.Y - b.X * a.Y;
        }
        return area < 0;
    }

    /// <summary>From a corner of an outline to its inside, so long that both edges move by 1.</summary>
    private static Vector2 Inward(Vector2[] points, int at)
    {
        // Neighbouring points must differ, as an edge without length has no direction.
        var before = Vector2.Normalize(
            points[at] - points[(at + points.Length - 1) % points.Length]
        );
        var after = Vector2.Normalize(points[(at + 1) % points.Length] - points[at]);
        var inward = new Vector2(-before.Y - after.Y, before.X + after.X);
        var length = inward.LengthSquared();
        // At a square corner inward is (-1, 1) with a squared length of 2, so it is returned as it
        // is. Where the outline nearly turns back on itself the step would grow without limit, so
        // such a corner stays in place.
        return length < 0.1f ? Vector2.Zero : inward * (2 / length);
    }
}
