using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Small waves as a picture that repeats without a seam: slopes along x and z in red and green, height in blue,
/// lace of foam in alpha. The GPU's smaller copies of it keep the far sea calm.
/// </summary>
public static class WaveMap
{
    private static Texture? texture;

    private const int Size = 256;

    public static Texture Texture => texture ??= Make();

    private static Texture Make()
    {
        var heights = new float[Size * Size];
        var lace = new float[Size * Size];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var at = new Vector2(x, y) / Size;
            heights[y * Size + x] =
                Ridge(at, 5, 1) * 0.45f
                + Ridge(at, 11, 2) * 0.3f
                + Ridge(at, 23, 3) * 0.17f
                + Ridge(at, 47, 4) * 0.08f;
            lace[y * Size + x] =
                Value(at, 16, 7) * 0.5f + Value(at, 37, 8) * 0.3f + Value(at, 71, 9) * 0.2f;
        }
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var at = (y * Size + x) * 4;
            pixels[at] = Byte(0.5f + (Height(x + 1, y) - Height(x - 1, y)) * 5);
            pixels[at + 1] = Byte(0.5f + (Height(x, y + 1) - Height(x, y - 1)) * 5);
            pixels[at + 2] = Byte(Height(x, y));
            pixels[at + 3] = Byte(lace[at / 4]);
        }
        return new Texture("Waves", Size, Size, pixels) { Repeats = true };

        float Height(int x, int y) => heights[((y + Size) % Size * Size) + (x + Size) % Size];
    }

    /// <summary>Noise with crests instead of hills.</summary>
    private static float Ridge(Vector2 at, int cells, int seed)
    {
        var value = 1 - MathF.Abs(Value(at, cells, seed) * 2 - 1);
        return value * value;
    }

    private static float Value(Vector2 at, int cells, int seed)
    {
        var x = at.X * cells;
        var y = at.Y * cells;
        int left = (int)x,
            top = (int)y;
        var u = Smooth(x - left);
        var v = Smooth(y - top);
        var above = float.Lerp(Random(left, top), Random(left + 1, top), u);
        var below = float.Lerp(Random(left, top + 1), Random(left + 1, top + 1), u);
        return float.Lerp(above, below, v);

        float Random(int cellX, int cellY)
        {
            var hash = unchecked(
                (uint)(cellX % cells * 374761393 + cellY % cells * 668265263 + seed * 1274126177)
            );
            hash = unchecked((hash ^ (hash >> 13)) * 1103515245);
            return ((hash ^ (hash >> 16)) & 0xFFFF) / 65535f;
        }
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);

    private static byte Byte(float value) => (byte)Math.Clamp(value * 255 + 0.5f, 0, 255);
}
