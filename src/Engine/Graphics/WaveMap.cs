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
        Noise swell = new(5, 1),
            waves = new(11, 2),
            chop = new(23, 3),
            ripples = new(47, 4);
        Noise patches = new(16, 7),
            streaks = new(37, 8),
            threads = new(71, 9);
        var heights = new float[Size * Size];
        var lace = new float[Size * Size];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var at = new Vector2(x, y) / Size;
            heights[y * Size + x] =
                swell.Ridge(at) * 0.45f
                + waves.Ridge(at) * 0.3f
                + chop.Ridge(at) * 0.17f
                + ripples.Ridge(at) * 0.08f;
            lace[y * Size + x] =
                patches.Value(at) * 0.5f + streaks.Value(at) * 0.3f + threads.Value(at) * 0.2f;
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

    private static byte Byte(float value) => (byte)Math.Clamp(value * 255 + 0.5f, 0, 255);

    /// <summary>Random values at the corners of a grid that repeats, and smooth ways between them.</summary>
    private readonly struct Noise
    {
        private readonly int cells;
        private readonly float[] corners;

        public Noise(int cells, int seed)
        {
            this.cells = cells;
            corners = new float[cells * cells];
            for (var y = 0; y < cells; y++)
            for (var x = 0; x < cells; x++)
            {
                var hash = unchecked((uint)(x * 374761393 + y * 668265263 + seed * 1274126177));
                hash = unchecked((hash ^ (hash >> 13)) * 1103515245);
                corners[y * cells + x] = ((hash ^ (hash >> 16)) & 0xFFFF) / 65535f;
            }
        }

        /// <summary>With crests instead of hills.</summary>
        public float Ridge(Vector2 at)
        {
            var value = 1 - MathF.Abs(Value(at) * 2 - 1);
            return value * value;
        }

        public float Value(Vector2 at)
        {
            var x = at.X * cells;
            var y = at.Y * cells;
            int left = (int)x,
                top = (int)y,
                right = left + 1 == cells ? 0 : left + 1,
                bottom = top + 1 == cells ? 0 : top + 1;
            var u = Smooth(x - left);
            var v = Smooth(y - top);
            return Between(
                Between(corners[top * cells + left], corners[top * cells + right], u),
                Between(corners[bottom * cells + left], corners[bottom * cells + right], u),
                v
            );
        }

        private static float Smooth(float t) => t * t * (3 - 2 * t);

        private static float Between(float from, float to, float share) =>
            from + (to - from) * share;
    }
}
