using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>
/// Small waves as a picture that repeats without a seam: slopes along x and z in red and green, height in blue,
/// lace of foam in alpha. The GPU's smaller copies of it keep the far sea calm.
/// </summary>
public static class WaveMap
{
    /// <summary>The window and the first scene are prepared side by side.</summary>
    private static readonly Lazy<Texture> Made = new(Make);

    private static readonly Lazy<Texture> MadeRipples = new(MakeRipples);

    private const int Size = 256;
    private const int Waves = 48;

    public static Texture Texture => Made.Value;

    /// <summary>The same with smaller waves over it, in twice as many pixels each way; only their slopes and foam.</summary>
    public static Texture Ripples => MadeRipples.Value;

    private static Texture Make()
    {
        Noise swells = new(7, 7),
            patches = new(16, 8),
            streaks = new(37, 9),
            threads = new(71, 10);
        var heights = MakeHeights();
        var lace = new float[Size * Size];
        for (var y = 0; y < Size; y++)
        for (var x = 0; x < Size; x++)
        {
            var at = new Vector2(x, y) / Size;
            lace[y * Size + x] =
                swells.Value(at) * 0.3f
                + patches.Value(at) * 0.3f
                + streaks.Value(at) * 0.25f
                + threads.Value(at) * 0.15f;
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

    /// <summary>Turned by whole numbers, the small waves meet at the picture's edges like the large ones.</summary>
    private static Texture MakeRipples()
    {
        var waves = Texture.Pixels;
        const int size = Size * 2;
        var pixels = new byte[size * size * 4];
        for (var y = 0; y < size; y++)
        for (var x = 0; x < size; x++)
        {
            var large = At(waves, x, y);
            var small = At(waves, 3 * x + 2 * y, 3 * y - 2 * x);
            var half = new Vector4(127.5f);
            var slopes = half + (large - half) * 0.5f + (small - half) * 0.6f;
            var at = (y * size + x) * 4;
            pixels[at] = (byte)Math.Clamp(slopes.X + 0.5f, 0, 255);
            pixels[at + 1] = (byte)Math.Clamp(slopes.Y + 0.5f, 0, 255);
            pixels[at + 2] = (byte)(large.Z + 0.5f);
            pixels[at + 3] = (byte)((large.W + small.W) / 2 + 0.5f);
        }
        return new Texture("Ripples", size, size, pixels) { Repeats = true };
    }

    /// <summary>The waves' picture between its pixels, in halves of them.</summary>
    private static Vector4 At(ReadOnlySpan<byte> waves, int x, int y)
    {
        int left = x >> 1,
            top = y >> 1;
        var sum =
            Pixel(waves, left, top)
            + Pixel(waves, left + (x & 1), top)
            + Pixel(waves, left, top + (y & 1))
            + Pixel(waves, left + (x & 1), top + (y & 1));
        return sum / 4;
    }

    private static Vector4 Pixel(ReadOnlySpan<byte> waves, int x, int y)
    {
        var at = ((y & (Size - 1)) * Size + (x & (Size - 1))) * 4;
        return new Vector4(waves[at], waves[at + 1], waves[at + 2], waves[at + 3]);
    }

    /// <summary>Many waves of all lengths that run roughly one way, as a steady wind makes them.</summary>
    private static float[] MakeHeights()
    {
        var heights = new float[Size * Size];
        var (sines, cosines) = (new float[Size], new float[Size]);
        var random = new Random(5);
        for (var i = 0; i < Waves; i++)
        {
            var count = 3 * MathF.Pow(10, i / (float)Waves);
            var way = 0.5f + (random.NextSingle() + random.NextSingle() - 1) * 1.1f;
            var (across, along) = MathF.SinCos(way);
            // Whole waves only, or the picture would have a seam.
            var (x, y) = ((int)MathF.Round(across * count), (int)MathF.Round(along * count));
            var strength = 0.9f / MathF.Pow(count, 0.95f);
            var phase = random.NextSingle() * MathF.Tau;
            for (var column = 0; column < Size; column++)
                (sines[column], cosines[column]) = MathF.SinCos(MathF.Tau * x * column / Size);
            for (var row = 0; row < Size; row++)
            {
                var (sine, cosine) = MathF.SinCos(phase + MathF.Tau * y * row / Size);
                var line = Vectors(heights.AsSpan(row * Size, Size));
                var up = Vectors(cosines);
                var down = Vectors(sines);
                for (var part = 0; part < line.Length; part++)
                    line[part] += strength * (cosine * up[part] - sine * down[part]);
            }
        }
        return heights;

        static Span<Vector<float>> Vectors(Span<float> values) =>
            MemoryMarshal.Cast<float, Vector<float>>(values);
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
