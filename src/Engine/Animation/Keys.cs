/*
 * Holds a curve of up to four numbers as two arrays of equal length, sorted by time and filled
 * once by the constructor. TryParse builds one from text; At finds the neighbours of a time and
 * blends them, holding the first value before the first time and the last one after the end.
 */
using System.Globalization;
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Values that change over time, as content writes them: "0: 1; 0.5: 2,3; 1: #FF8800". Between two times the
/// value goes from one to the other; a single value without a time always holds.
/// </summary>
public sealed class Keys
{
    private readonly float[] times;
    private readonly Vector4[] values;

    public Keys(params (float Time, Vector4 Value)[] keys)
    {
        if (keys.Length == 0)
            throw new ArgumentException("There must be a value", nameof(keys));
        // Sorts in place, so an array that the caller passes is reordered too. At and End rely on
        // this order.
        Array.Sort(keys, static (a, b) => a.Time.CompareTo(b.Time));
        times = [.. keys.Select(key => key.Time)];
        values = [.. keys.Select(key => key.Value)];
    }

    /// <summary>The time of the last value.</summary>
    public float End => times[^1];

    public static Keys Always(float value) => new((0, new Vector4(value, 0, 0, 0)));

    public static Keys Always(Color color) => new((0, color));

    public Vector4 At(float time, Ease ease = Ease.Linear)
    {
        var next = 0;
        while (next < times.Length && times[next] <= time)
            next++;
        if (next == 0)
            return values[0];
        if (next == times.Length)
            return values[^1];
        // Here times[next - 1] <= time < times[next], so the divisor is above zero. With "0: 1;
        // 0.5: 2", time 0.25 gives the share 0.5 and, with a linear ease, 1.5.
        var share = (time - times[next - 1]) / (times[next] - times[next - 1]);
        return values[next - 1] + (values[next] - values[next - 1]) * ease.At(share);
    }

    public static bool TryParse(string text, out Keys? keys)
    {
        keys = null;
        var found = new List<(float, Vector4)>();
        foreach (var part in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            // Without a colon this is -1, so the time stays 0 and the value begins at index 0.
            var colon = part.IndexOf(':');
            var time = 0f;
            if (colon >= 0 && !TryNumber(part.AsSpan(0, colon), out time))
                return false;
            if (!TryValue(part[(colon + 1)..], out var value))
                return false;
            found.Add((time, value));
        }
        if (found.Count == 0)
            return false;
        keys = new Keys([.. found]);
        return true;
    }

    private static bool TryValue(string text, out Vector4 value)
    {
        value = default;
        text = text.Trim();
        var place = 0;
        foreach (var range in text.AsSpan().Split(','))
        {
            // A fifth number, or anything that isn't one, sends the whole text to Color, whose
            // result replaces what was filled so far. Missing numbers stay 0: "2,3" is (2, 3, 0,
            // 0).
            if (place == 4 || !TryNumber(text.AsSpan()[range], out var number))
            {
                var isColor = Color.TryParse(text, out var color);
                value = color;
                return isColor;
            }
            value[place++] = number;
        }
        return true;
    }

    private static bool TryNumber(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
