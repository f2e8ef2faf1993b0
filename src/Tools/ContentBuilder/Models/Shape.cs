using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>A triangle with its colour. Seen from outside, its corners follow each other clockwise.</summary>
public readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C, Color Color, bool IsSmooth)
{
    public Vector3 Normal
    {
        get
        {
            var normal = Vector3.Cross(B - A, C - A);
            return normal == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(normal);
        }
    }

    public float DoubleArea => Vector3.Cross(B - A, C - A).Length();
}

/// <summary>Triangles on their way to becoming a mesh.</summary>
public sealed class Shape
{
    public List<Triangle> Triangles { get; } = [];

    public void Add(Vector3 a, Vector3 b, Vector3 c, Color color, bool isSmooth = false)
    {
        var triangle = new Triangle(a, b, c, color, isSmooth);
        if (triangle.DoubleArea > 1e-5f)
            Triangles.Add(triangle);
    }

    public void AddQuad(
        Vector3 a,
        Vector3 b,
        Vector3 c,
        Vector3 d,
        Color color,
        bool isSmooth = false
    )
    {
        Add(a, b, c, color, isSmooth);
        Add(a, c, d, color, isSmooth);
    }

    /// <summary>Joins two rows of points by a band of quads; the first row is the lower one, seen from outside it runs left.</summary>
    public void AddBand(
        ReadOnlySpan<Vector3> low,
        ReadOnlySpan<Vector3> high,
        Color color,
        bool isSmooth = false,
        bool isClosed = true
    )
    {
        for (var i = 0; i < low.Length - (isClosed ? 0 : 1); i++)
        {
            var next = (i + 1) % low.Length;
            AddQuad(low[i], high[i], high[next], low[next], color, isSmooth);
        }
    }

    /// <summary>Fills a flat outline that may have notches.</summary>
    public void AddOutline(IReadOnlyList<Vector3> outline, Vector3 normal, Color color)
    {
        var left = Enumerable.Range(0, outline.Count).ToList();
        for (var rounds = outline.Count * outline.Count; left.Count > 2 && rounds > 0; rounds--)
        {
            var ear = 0;
            while (ear < left.Count && !IsEar(outline, left, ear, normal))
                ear++;
            if (ear == left.Count)
                break;
            Vector3 before = outline[left[(ear + left.Count - 1) % left.Count]],
                after = outline[left[(ear + 1) % left.Count]];
            Add(before, outline[left[ear]], after, color);
            left.RemoveAt(ear);
        }
    }

    /// <summary>Takes in another shape at a place; a mirrored one stays right side out.</summary>
    public void Add(Shape other, Matrix4x4 place)
    {
        var isMirrored = place.GetDeterminant() < 0;
        foreach (var triangle in other.Triangles)
        {
            Vector3 a = Vector3.Transform(triangle.A, place),
                b = Vector3.Transform(triangle.B, place),
                c = Vector3.Transform(triangle.C, place);
            Triangles.Add(
                isMirrored
                    ? triangle with
                    {
                        A = a,
                        B = c,
                        C = b,
                    }
                    : triangle with
                    {
                        A = a,
                        B = b,
                        C = c,
                    }
            );
        }
    }

    private static bool IsEar(IReadOnlyList<Vector3> points, List<int> left, int at, Vector3 normal)
    {
        Vector3 a = points[left[(at + left.Count - 1) % left.Count]],
            b = points[left[at]],
            c = points[left[(at + 1) % left.Count]];
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), normal) <= 0)
            return false;
        foreach (var other in left)
        {
            var point = points[other];
            if (point == a || point == b || point == c)
                continue;
            if (
                Vector3.Dot(Vector3.Cross(b - a, point - a), normal) >= 0
                && Vector3.Dot(Vector3.Cross(c - b, point - b), normal) >= 0
                && Vector3.Dot(Vector3.Cross(a - c, point - c), normal) >= 0
            )
                return false;
        }
        return true;
    }
}
