using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Writes the quads of effects. The shader reads how much one shines by itself from the normal.</summary>
internal static class Quads
{
    public const int Vertices = 6;

    /// <summary>Adds a quad around a middle, with its half sides as vectors.</summary>
    public static void Write(
        Span<MeshVertex> to,
        Vector3 middle,
        Vector3 right,
        Vector3 up,
        Vector4 place,
        uint color,
        float glow
    )
    {
        var normal = new Vector3(glow, 0, 0);
        var lowerLeft = new MeshVertex(
            middle - right - up,
            normal,
            new Vector2(place.X, place.W),
            color
        );
        var upperRight = new MeshVertex(
            middle + right + up,
            normal,
            new Vector2(place.Z, place.Y),
            color
        );
        to[0] = lowerLeft;
        to[1] = new MeshVertex(middle - right + up, normal, new Vector2(place.X, place.Y), color);
        to[2] = upperRight;
        to[3] = lowerLeft;
        to[4] = upperRight;
        to[5] = new MeshVertex(middle + right - up, normal, new Vector2(place.Z, place.W), color);
    }

    /// <summary>Adds a piece of a band from one cross line to the next.</summary>
    public static void WriteBand(
        Span<MeshVertex> to,
        (Vector3 Left, Vector3 Right, uint Color) from,
        (Vector3 Left, Vector3 Right, uint Color) next,
        Vector4 place,
        float glow
    )
    {
        var normal = new Vector3(glow, 0, 0);
        var height = (place.Y + place.W) / 2;
        Vector2 left = new(place.X, height),
            right = new(place.Z, height);
        to[0] = to[3] = new MeshVertex(from.Left, normal, left, from.Color);
        to[1] = new MeshVertex(next.Left, normal, left, next.Color);
        to[2] = to[4] = new MeshVertex(next.Right, normal, right, next.Color);
        to[5] = new MeshVertex(from.Right, normal, right, from.Color);
    }
}
