/*
 * Fill samples two Keys into tables that At then only indexes, so a change to the keys shows after
 * the next Fill.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Colours and sizes over a life, read once for each particle and frame and therefore worked out before.</summary>
internal sealed class Ramp
{
    private const int Steps = 64;

    private readonly Vector4[] colors = new Vector4[Steps + 1];
    private readonly float[] sizes = new float[Steps + 1];

    public float Largest { get; private set; } = 1;

    public void Fill(Keys color, Keys size)
    {
        for (var i = 0; i <= Steps; i++)
        {
            colors[i] = color.At(i / (float)Steps) * 255;
            sizes[i] = size.At(i / (float)Steps).X;
        }
        Largest = sizes.Max();
    }

    public (float Size, uint Color) At(float share, float shade)
    {
        // Rounds down: a share of 0.5 reads entry 32, and 1 or more reads entry 64, which the
        // extra slot holds.
        var at = (int)(Math.Clamp(share, 0, 1) * Steps);
        var color = colors[at];
        // Shade scales the colour but leaves alpha, in the top byte, as it is.
        var packed =
            (uint)(color.X * shade)
            | (uint)(color.Y * shade) << 8
            | (uint)(color.Z * shade) << 16
            | (uint)color.W << 24;
        return (sizes[at], packed);
    }
}
