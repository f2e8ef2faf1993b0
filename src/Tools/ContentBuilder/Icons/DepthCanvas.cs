/*
 * Turns triangles, already rotated towards the viewer, into a small picture by way of a finer grid
 * of points. Fit has to come first, because it sets the centre and scale with which Put moves
 * corners onto the canvas. Draw then fills points, and Shrink averages blocks of them into bytes.
 * Colours and depths lie in two arrays with one place for each point, so a nearer triangle wins
 * whether it is drawn earlier or later.
 */
using System.Numerics;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>A corner as the viewer sees it along +z, with its colour and its height above the water.</summary>
public readonly record struct SeenCorner(Vector3 Place, Vector3 Color, float Height);

/// <summary>Draws triangles without perspective, the nearest on top; what lies below the ground stays clear.</summary>
public sealed class DepthCanvas(int width, int height, float ground)
{
    /// <summary>
    /// W is 1 where a triangle was drawn and 0 elsewhere, so a sum of W counts the covered points.
    /// </summary>
    private readonly Vector4[] points = new Vector4[width * height];
    private readonly float[] depths = [.. Enumerable.Repeat(float.MaxValue, width * height)];
    private Vector2 center;
    private float scale = 1;

    /// <summary>Chooses the scale so that all of it fills the canvas.</summary>
    public void Fit(IEnumerable<SeenCorner> corners)
    {
        Vector2 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (var corner in corners)
        {
            if (corner.Height < ground)
                continue;
            var seen = new Vector2(corner.Place.X, corner.Place.Y);
            min = Vector2.Min(min, seen);
            max = Vector2.Max(max, seen);
        }
        var size = Vector2.Max(max - min, new Vector2(0.001f));
        center = (min + max) / 2;
        // The tighter side decides, and 2% stays free at both its ends: 10 by 3 units on 768 by
        // 576 points give min(76.8, 192) * 0.96, about 73.7 points for a unit.
        scale = 0.96f * MathF.Min(width / size.X, height / size.Y);
    }

    public void Draw(SeenCorner a, SeenCorner b, SeenCorner c)
    {
        Vector3 p = Put(a.Place),
            q = Put(b.Place),
            r = Put(c.Place);
        // Corners follow each other clockwise on what faces the viewer.
        var area = (q.X - p.X) * (r.Y - p.Y) - (q.Y - p.Y) * (r.X - p.X);
        // Zero is a triangle seen edge-on, by which the weights below would be divided; a negative
        // area faces away.
        if (area <= 0)
            return;
        var (left, right) = Range(p.X, q.X, r.X, width);
        var (top, bottom) = Range(p.Y, q.Y, r.Y, height);
        for (var y = top; y <= bottom; y++)
        for (var x = left; x <= right; x++)
        {
            float px = x + 0.5f,
                py = y + 0.5f;
            var u = ((q.X - px) * (r.Y - py) - (q.Y - py) * (r.X - px)) / area;
            var v = ((r.X - px) * (p.Y - py) - (r.Y - py) * (p.X - px)) / area;
            var w = 1 - u - v;
            // The height is blended like the colour, so a triangle is cut along the ground instead
            // of being dropped whole.
            if (u < 0 || v < 0 || w < 0 || a.Height * u + b.Height * v + c.Height * w < ground)
                continue;
            var depth = p.Z * u + q.Z * v + r.Z * w;
            var at = y * width + x;
            if (depth >= depths[at])
                continue;
            depths[at] = depth;
            points[at] = new Vector4(a.Color * u + b.Color * v + c.Color * w, 1);
        }
    }

    /// <summary>Blends blocks of points to pixels of four bytes, not premultiplied.</summary>
    public byte[] Shrink(int block)
    {
        int columns = width / block,
            rows = height / block;
        var pixels = new byte[columns * rows * 4];
        for (var y = 0; y < rows; y++)
        for (var x = 0; x < columns; x++)
        {
            var sum = Vector4.Zero;
            for (var i = 0; i < block * block; i++)
                sum += points[(y * block + i / block) * width + x * block + i % block];
            if (sum.W == 0)
                continue;
            // Dividing by the covered points alone keeps edges from darkening; coverage goes into
            // alpha, so 4 of 9 points give 113. Light can exceed 1, hence the clamp.
            var color = Vector4.Clamp(sum / sum.W, Vector4.Zero, Vector4.One) * 255;
            var at = (y * columns + x) * 4;
            pixels[at] = (byte)color.X;
            pixels[at + 1] = (byte)color.Y;
            pixels[at + 2] = (byte)color.Z;
            pixels[at + 3] = (byte)(sum.W / (block * block) * 255);
        }
        VectorPicture.SpreadColors(pixels, columns, rows);
        return pixels;
    }

    /// <summary>
    /// Clamping leaves an empty range for a triangle beyond the canvas: from 800 on a width of 768
    /// it runs from 800 to 767.
    /// </summary>
    private static (int, int) Range(float a, float b, float c, int end) =>
        (
            Math.Max(0, (int)MathF.Min(a, MathF.Min(b, c))),
            Math.Min(end - 1, (int)MathF.Max(a, MathF.Max(b, c)))
        );

    private Vector3 Put(Vector3 seen) =>
        new(
            width / 2f + (seen.X - center.X) * scale,
            height / 2f - (seen.Y - center.Y) * scale,
            seen.Z
        );
}
