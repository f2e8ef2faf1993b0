using System.Numerics;

namespace Saltmere.ContentBuilder.Models;

/// <summary>Smooth chance: the same place and seed always give the same value, and near places similar ones.</summary>
public static class Noise
{
    /// <summary>From -1 to 1, changing over a distance of 1.</summary>
    public static float At(float x, float y, int seed)
    {
        float left = MathF.Floor(x),
            low = MathF.Floor(y);
        float u = Ease(x - left),
            v = Ease(y - low);
        int column = (int)left,
            row = (int)low;
        return float.Lerp(
            float.Lerp(Chance(column, row, seed), Chance(column + 1, row, seed), u),
            float.Lerp(Chance(column, row + 1, seed), Chance(column + 1, row + 1, seed), u),
            v
        );
    }

    /// <summary>Several layers of it, each finer and weaker than the one before.</summary>
    public static float Rough(float x, float y, int seed, int layers = 4)
    {
        float sum = 0,
            weight = 1,
            total = 0;
        for (var i = 0; i < layers; i++)
        {
            sum += At(x, y, seed + i) * weight;
            total += weight;
            weight /= 2;
            x *= 2.03f;
            y *= 2.03f;
        }
        return sum / total;
    }

    public static float At(Vector3 place, int seed) =>
        (
            At(place.X + place.Y * 0.7f, place.Z - place.Y * 0.7f, seed)
            + At(place.Y, place.X, seed + 9)
        ) / 2;

    private static float Chance(int x, int y, int seed)
    {
        var mixed = (uint)(x * 374761393 + y * 668265263 + seed * 1442695041);
        mixed = (mixed ^ (mixed >> 13)) * 1274126177;
        return (mixed ^ (mixed >> 16)) / (float)uint.MaxValue * 2 - 1;
    }

    private static float Ease(float share) => share * share * (3 - 2 * share);
}
