using System.Numerics;

namespace Saltmere.Engine;

/// <summary>What a particle looks like.</summary>
public enum EffectShape
{
    /// <summary>A light that fades outward.</summary>
    Glow,

    /// <summary>A cloud, lit from above.</summary>
    Puff,

    /// <summary>A ring with a soft rim.</summary>
    Ring,

    /// <summary>The star of a muzzle.</summary>
    Flash,

    /// <summary>A drop that is drawn out at one end.</summary>
    Drop,

    /// <summary>A tongue of fire.</summary>
    Flame,

    /// <summary>Patches of foam.</summary>
    Foam,

    /// <summary>Full from edge to edge but for soft sides; lines and trails.</summary>
    Band,

    /// <summary>A thin line around a place that is hardly filled.</summary>
    Circle,

    /// <summary>Two crests that run apart, with torn foam between them.</summary>
    Wake,
}

/// <summary>The picture with all shapes and the material that draws them.</summary>
public static class EffectShapes
{
    private const int Cell = 128;
    private const int Columns = 4;
    private const int Rows = 3;

    /// <summary>Keeps the shapes from bleeding into each other.</summary>
    private const float Edge = 1.5f / Cell;

    /// <summary>What covers less of what is behind it isn't seen.</summary>
    internal const int LeastAlpha = 3;

    private static readonly ShapePart[] parts = new ShapePart[Columns * Rows];

    public static Material Material { get; } =
        new("Effects", "effect") { Queue = 3000, MainTexture = Draw() };

    /// <summary>Left, upper, right and lower edge of a shape as shares of the picture.</summary>
    public static Vector4 Place(EffectShape shape)
    {
        var left = (int)shape % Columns;
        var top = (int)shape / Columns;
        return new Vector4(
            (left + Edge) / Columns,
            (top + Edge) / Rows,
            (left + 1 - Edge) / Columns,
            (top + 1 - Edge) / Rows
        );
    }

    /// <summary>The part of a shape in which there is anything to see.</summary>
    internal static ShapePart Part(EffectShape shape) => parts[(int)shape];

    private static Texture Draw()
    {
        var pixels = new byte[Cell * Columns * Cell * Rows * 4];
        foreach (var shape in Enum.GetValues<EffectShape>())
        {
            var (low, high) = (Vector2.One, -Vector2.One);
            for (var y = 0; y < Cell; y++)
            for (var x = 0; x < Cell; x++)
            {
                var at =
                    (new Vector2(x, Cell - 1 - y) + new Vector2(0.5f)) / Cell * 2 - Vector2.One;
                var (light, alpha) = Look(shape, at);
                var row = (int)shape / Columns * Cell + y;
                var place = (row * Columns * Cell + (int)shape % Columns * Cell + x) * 4;
                pixels.AsSpan(place, 3).Fill((byte)(Math.Clamp(light, 0, 1) * 255));
                pixels[place + 3] = (byte)(Math.Clamp(alpha, 0, 1) * 255);
                if (pixels[place + 3] >= LeastAlpha)
                    (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
            }
            parts[(int)shape] = ShapePart.Between(Place(shape), low, high);
        }
        return new Texture("Effects", Cell * Columns, Cell * Rows, pixels);
    }

    /// <summary>Brightness and opacity at a place, from -1 to 1 both ways.</summary>
    private static (float Light, float Alpha) Look(EffectShape shape, Vector2 at)
    {
        var away = at.Length();
        var angle = MathF.Atan2(at.Y, at.X);
        switch (shape)
        {
            case EffectShape.Glow:
                return (1, MathF.Pow(Math.Max(0, 1 - away), 2));
            case EffectShape.Puff:
                var lumps = Noise(at * 2.2f) * 0.65f + Noise(at * 5.1f) * 0.35f;
                var body = 0.72f - away + (lumps - 0.5f) * 1.1f;
                var light =
                    0.72f + at.Y * 0.22f + (Noise(at * 3.1f + new Vector2(7)) - 0.5f) * 0.5f;
                return (light, Smooth(0, 0.7f, body) * Smooth(1, 0.7f, away));
            case EffectShape.Ring:
                return (1, Smooth(0.55f, 0.85f, away) * Smooth(0.98f, 0.86f, away));
            case EffectShape.Flash:
                var rays = MathF.Pow(MathF.Abs(MathF.Cos(angle * 3.5f + 0.4f)), 3);
                var reach = 0.32f + 0.62f * rays * (0.75f + 0.25f * MathF.Cos(angle * 2));
                return (1, MathF.Pow(Smooth(reach, 0, away), 1.4f));
            case EffectShape.Drop:
                var width = 0.34f * Smooth(-1, 0.55f, at.Y) * Smooth(0.98f, 0.7f, at.Y);
                return (1, Smooth(width, width * 0.3f, MathF.Abs(at.X)));
            case EffectShape.Flame:
                var sway = at with { X = at.X + 0.16f * MathF.Sin(at.Y * 4.5f) };
                var girth = 0.62f * Smooth(1, -0.35f, at.Y) * Smooth(-1, -0.55f, at.Y);
                var heat = girth - MathF.Abs(sway.X) + (Noise(at * 3.4f) - 0.5f) * 0.3f * girth;
                return (0.75f + heat * 0.7f, Smooth(0, 0.28f, heat));
            case EffectShape.Foam:
                var lace = Noise(at * 3.3f) * 0.65f + Noise(at * 7.1f) * 0.35f;
                return (1, Smooth(0.42f, 0.62f, lace) * Smooth(1, 0.45f, away));
            case EffectShape.Circle:
                var line = Smooth(0.925f, 0.955f, away) * Smooth(0.99f, 0.96f, away);
                return (1, line + 0.07f * Smooth(0.2f, 0.9f, away) * Smooth(0.94f, 0.92f, away));
            case EffectShape.Wake:
                var (aside, torn) = (MathF.Abs(at.X), Noise(at * new Vector2(2.1f, 3)));
                var crest = Smooth(0.6f, 0.86f, aside) * Smooth(1, 0.9f, aside);
                return (
                    1,
                    crest * (0.3f + 0.7f * torn)
                        + 0.3f * Smooth(0.5f, 0.8f, torn) * Smooth(0.9f, 0.6f, aside)
                );
            default:
                return (1, Smooth(1, 0.45f, MathF.Abs(at.X)));
        }
    }

    private static float Smooth(float from, float to, float value)
    {
        if (from == to)
            return value < from ? 0 : 1;
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Even lumps of about one unit, from 0 to 1.</summary>
    private static float Noise(Vector2 at)
    {
        var corner = new Vector2(MathF.Floor(at.X), MathF.Floor(at.Y));
        var off = at - corner;
        off = off * off * (new Vector2(3) - 2 * off);
        var below = float.Lerp(Grain(corner), Grain(corner + Vector2.UnitX), off.X);
        var above = float.Lerp(Grain(corner + Vector2.UnitY), Grain(corner + Vector2.One), off.X);
        return float.Lerp(below, above, off.Y);
    }

    private static float Grain(Vector2 at)
    {
        var mixed = MathF.Sin(Vector2.Dot(at, new Vector2(127.1f, 311.7f))) * 43758.547f;
        return mixed - MathF.Floor(mixed);
    }
}

/// <summary>A part of a shape: where it lies in the picture, and in a quad whose half sides are 1.</summary>
internal readonly record struct ShapePart(Vector4 Place, Vector2 Middle, Vector2 Half)
{
    /// <summary>Neighbouring pixels blend at its edges.</summary>
    private const float Rim = 0.03f;

    public static ShapePart Between(Vector4 whole, Vector2 low, Vector2 high)
    {
        low = Vector2.Max(low - new Vector2(Rim), -Vector2.One);
        high = Vector2.Min(high + new Vector2(Rim), Vector2.One);
        var place = new Vector4(
            float.Lerp(whole.X, whole.Z, (low.X + 1) / 2),
            float.Lerp(whole.W, whole.Y, (high.Y + 1) / 2),
            float.Lerp(whole.X, whole.Z, (high.X + 1) / 2),
            float.Lerp(whole.W, whole.Y, (low.Y + 1) / 2)
        );
        return new ShapePart(place, (low + high) / 2, (high - low) / 2);
    }
}
