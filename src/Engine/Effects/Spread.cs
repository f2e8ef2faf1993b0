/*
 * Turns text into a range and draws evenly from it, from Min up to Max.
 */
using System.Globalization;

namespace Saltmere.Engine;

/// <summary>A value between two others, drawn anew each time; content writes "2..4", or "3" for one that never changes.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    public float Draw(Random random) => Min + (Max - Min) * random.NextSingle();

    public static bool TryParse(string text, out Spread spread)
    {
        // Without dots both halves are the whole text, so "3" gives 3 to 3, while "2..4" splits
        // into "2" and "4".
        var dots = text.IndexOf("..", StringComparison.Ordinal);
        var first = dots < 0 ? text : text[..dots];
        var second = dots < 0 ? text : text[(dots + 2)..];
        // A text that fails to parse leaves 0 to 0.
        spread = default;
        if (
            !float.TryParse(first, CultureInfo.InvariantCulture, out var min)
            || !float.TryParse(second, CultureInfo.InvariantCulture, out var max)
        )
            return false;
        spread = new Spread(min, max);
        return true;
    }
}
