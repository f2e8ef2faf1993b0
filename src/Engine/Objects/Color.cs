/*
 * Holds a colour as four floats and converts it to and from a packed uint, a Vector4 and text.
 * TryParse brings both names and hex digits to one uint with red in the top byte and alpha in the
 * lowest, which FromRgba splits into channels. Packed has the reverse layout, with red in the
 * lowest byte, so its result can't be handed to FromRgba.
 */
using System.Globalization;
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A colour with opacity, each channel from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>
    /// Values are laid out as FromRgba reads them: orange, 0xFFA500FF, gives R 1, G 165/255, B 0
    /// and A 1. Upper and lower case are alike in the names.
    /// </summary>
    private static readonly Dictionary<string, uint> Named = new(StringComparer.OrdinalIgnoreCase)
    {
        ["aqua"] = 0x00FFFFFF,
        ["black"] = 0x000000FF,
        ["blue"] = 0x0000FFFF,
        ["brown"] = 0xA52A2AFF,
        ["cyan"] = 0x00FFFFFF,
        ["darkblue"] = 0x0000A0FF,
        ["fuchsia"] = 0xFF00FFFF,
        ["green"] = 0x008000FF,
        ["grey"] = 0x808080FF,
        ["gray"] = 0x808080FF,
        ["lightblue"] = 0xADD8E6FF,
        ["lime"] = 0x00FF00FF,
        ["magenta"] = 0xFF00FFFF,
        ["maroon"] = 0x800000FF,
        ["navy"] = 0x000080FF,
        ["olive"] = 0x808000FF,
        ["orange"] = 0xFFA500FF,
        ["purple"] = 0x800080FF,
        ["red"] = 0xFF0000FF,
        ["silver"] = 0xC0C0C0FF,
        ["teal"] = 0x008080FF,
        ["white"] = 0xFFFFFFFF,
        ["yellow"] = 0xFFFF00FF,
    };

    /// <summary>The colour as bytes R, G, B, A in memory order.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// A t outside 0 to 1 is clamped, so 1.5 gives the same as 1.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) =>
        (Color)Vector4.Lerp(from, to, Math.Clamp(t, 0, 1));

    public static Color operator *(Color a, Color b) =>
        new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static explicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>Reads "#RGB", "#RRGGBB", "#RRGGBBAA" (the mark may lack) or a colour name.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.Trim();
        var marked = text.StartsWith("#");
        var digits = marked ? text[1..] : text;
        color = Clear;
        // A name counts only without the mark, and the span lookup needs no new string. Text that
        // is no name goes on to be tried as hex digits.
        if (
            !marked
            && Named.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var rgba)
        )
        {
            color = FromRgba(rgba);
            return true;
        }
        // At most 8 digits get through, so the value fits a uint. The style allows neither a sign
        // nor blanks, so "# F80" fails and color stays Clear.
        if (
            digits.Length is not (3 or 4 or 6 or 8)
            || !uint.TryParse(
                digits,
                NumberStyles.AllowHexSpecifier,
                CultureInfo.InvariantCulture,
                out var value
            )
        )
            return false;
        if (digits.Length <= 4)
        {
            // Three digits gain a full alpha, and then 0x11 doubles each digit: F80 becomes F80F,
            // then FF8800FF. Four digits bring their own alpha.
            if (digits.Length == 3)
                value = value << 4 | 0xF;
            value =
                (value >> 12 & 0xF) * 0x11000000
                | (value >> 8 & 0xF) * 0x110000
                | (value >> 4 & 0xF) * 0x1100
                | (value & 0xF) * 0x11;
        }
        else if (digits.Length == 6)
            value = value << 8 | 0xFF;
        color = FromRgba(value);
        return true;
    }

    private static Color FromRgba(uint value) =>
        new(
            (value >> 24) / 255f,
            (value >> 16 & 0xFF) / 255f,
            (value >> 8 & 0xFF) / 255f,
            (value & 0xFF) / 255f
        );

    /// <summary>
    /// Adding a half rounds to the nearest: 0.5 gives 127.5 + 0.5, so 128. The clamp keeps a
    /// channel above 1 from spilling into its neighbour's bits in Packed.
    /// </summary>
    private static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
}
