using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Writes the quads of effects. What the shader must know beside colour and place it reads from the normal: how
/// much a quad shines by itself, below which height it fades into the water, and how much it only adds light.
/// </summary>
public static class Quads
{
    public const int Vertices = 4;

    /// <summary>Adds a quad around a middle, with its half sides as vectors.</summary>
    public static void Write(
        Span<MeshVertex> to,
        Vector3 middle,
        Vector3 right,
        Vector3 up,
        Vector4 place,
        uint color,
        float glow,
        float fadeHeight
    )
    {
        var normal = new Vector3(glow, fadeHeight, glow);
        to[0] = new MeshVertex(middle - right - up, normal, new Vector2(place.X, place.W), color);
        to[1] = new MeshVertex(middle - right + up, normal, new Vector2(place.X, place.Y), color);
        to[2] = new MeshVertex(middle + right + up, normal, new Vector2(place.Z, place.Y), color);
        to[3] = new MeshVertex(middle + right - up, normal, new Vector2(place.Z, place.W), color);
    }

    /// <summary>Adds a piece of a band from one cross line to the next.</summary>
    public static void WriteBand(
        Span<MeshVertex> to,
        in CrossLine from,
        in CrossLine next,
        Vector4 place,
        float glow,
        bool covers = false
    )
    {
        var normal = new Vector3(glow, 0, covers ? 0 : glow);
        to[0] = At(from.Left, place.X, from);
        to[1] = At(next.Left, place.X, next);
        to[2] = At(next.Right, place.Z, next);
        to[3] = At(from.Right, place.Z, from);

        MeshVertex At(Vector3 point, float across, in CrossLine line) =>
            new(
                point,
                normal,
                new Vector2(across, float.Lerp(place.W, place.Y, line.Along)),
                line.Color
            );
    }
}

/// <summary>The line across a band at one place, and how far along the picture it lies there.</summary>
public readonly record struct CrossLine(Vector3 Left, Vector3 Right, uint Color, float Along);
