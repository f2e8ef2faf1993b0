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
    private const int Waves = 48;

    public static Texture Texture => texture ??= Make();

    private static Texture Make()
    {
        var heights = MakeHeights();
        var lace = new float[Size * Size];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var at = new Vector2(x, y) / Size;
            lace[y * Size + x] =
                Value(at, 7, 7) * 0.3f
                + Value(at, 16, 8) * 0.3f
                + Value(at, 37, 9) * 0.25f
                + Value(at, 71, 10) * 0.15f;
        }
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var at = (y * Size + x) * 4;
            pixels[at] = Byte(0.5f + (Height(x + 1, y) - Height(x - 1, y)) * 1.9f);
            pixels[at + 1] = Byte(0.5f + (Height(x, y + 1) - Height(x, y - 1)) * 1.9f);
            pixels[at + 2] = Byte(0.5f + Height(x, y) * 0.3f);
            pixels[at + 3] = Byte(lace[at / 4]);
        }
        return new Texture("Waves", Size, Size, pixels) { Repeats = true };

        float Height(int x, int y) => heights[((y + Size) % Size * Size) + (x + Size) % Size];
    }

    /// <summary>Many waves of all lengths that run roughly one way, as a steady wind makes them.</summary>
    private static float[] MakeHeights()
    {
        var heights = new float[Size * Size];
        var random = new Random(5);
        for (var i = 0; i < Waves; i++)
        {
            var count = 3 * MathF.Pow(10, i / (float)Waves);
            var way = 0.5f + (random.NextSingle() + random.NextSingle() - 1) * 1.1f;
            var (across, along) = MathF.SinCos(way);
            // Whole waves only, or the picture would have a seam.
            var (x, y) = ((int)MathF.Round(across * count), (int)MathF.Round(along * count));
            var strength = 0.9f / MathF.Pow(count, 0.95f);
            var step = Complex.FromPolarCoordinates(1, Math.Tau * x / Size);
            var phase = random.NextSingle() * MathF.Tau;
            for (var row = 0; row < Size; row++)
            {
                var now = Complex.FromPolarCoordinates(strength, phase + Math.Tau * y * row / Size);
                for (var column = 0; column < Size; column++)
                {
                    heights[row * Size + column] += (float)now.Real;
                    now *= step;
                }
            }
        }
        return heights;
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
