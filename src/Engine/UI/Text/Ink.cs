namespace Saltmere.Engine;

/// <summary>What texts and bars look like that ask for a glaring or a murky colour: one that suits dark panels.</summary>
public static class Ink
{
    private static readonly Dictionary<uint, uint> softer = new()
    {
        [0xFF0000] = 0xF0705C,
        [0x00FF00] = 0x6BD09A,
        [0x08FF00] = 0x6BD09A,
        [0xFFFF00] = 0xF0C25A,
        [0xFFFF29] = 0xF0C25A,
        [0xFFFF26] = 0xF0C25A,
        [0xFFEB04] = 0xF0C25A,
        [0x00FFFF] = 0x6CB8F0,
        [0xCF49EF] = 0xBE94F2,
        [0x12ADFF] = 0x6CB8F0,
        [0xAB2BC9] = 0xBE94F2,
        [0xB67638] = 0xE6AE4C,
        [0xBC4444] = 0xF0806C,
        [0x0EF906] = 0x5CC08A,
        [0xFFD800] = 0xD9A441,
        [0x7A252F] = 0xE0533D,
    };

    public static Color Of(Color color)
    {
        var rgb =
            (uint)MathF.Round(color.R * 255) << 16
            | (uint)MathF.Round(color.G * 255) << 8
            | (uint)MathF.Round(color.B * 255);
        return softer.TryGetValue(rgb, out var soft)
            ? new Color((soft >> 16) / 255f, (soft >> 8 & 255) / 255f, (soft & 255) / 255f, color.A)
            : color;
    }
}
