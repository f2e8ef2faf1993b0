/*
 * Parses attribute text by the type of the member it is meant for. Types with a form of their own
 * are tried first, then single numbers, and what remains is read as a list of numbers that Combine
 * fits to a vector, rotation or margins. Null stands for failure throughout, and TryParse turns it
 * into false; nothing is logged here. Numbers are read with the invariant culture, so "1.5" means
 * the same on every machine.
 */
using System.Globalization;
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Turns the text of a template's attribute into a value of a member's type.</summary>
public static class TextValues
{
    public static bool TryParse(Type type, string text, out object? value)
    {
        // A nullable type is read as the type inside it, so text can't stand for null.
        value = Parse(Nullable.GetUnderlyingType(type) ?? type, text.Trim());
        return value != null;
    }

    private static object? Parse(Type type, string text)
    {
        if (type == typeof(string))
            return text;
        // Has to come before the test for primitives, since bool is one and would be read as a
        // number.
        if (type == typeof(bool))
            return text is "yes" or "true" or "1" ? true
                : text is "no" or "false" or "0" ? false
                : null;
        // Hyphens are dropped and case is ignored, so "upper-left" matches a member UpperLeft.
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace("-", ""), ignoreCase: true, out var named)
                ? named
                : null;
        if (type == typeof(Color))
            return Color.TryParse(text, out var color) ? color : null;
        if (type == typeof(Spread))
            return Spread.TryParse(text, out var spread) ? spread : null;
        if (type == typeof(Keys))
            return Keys.TryParse(text, out var keys) ? keys : null;
        if (type.IsPrimitive)
            return Number(type, text);
        return Numbers(text) is { } numbers ? Combine(type, numbers) : null;
    }

    private static object? Number(Type type, string text)
    {
        if (type == typeof(float) || type == typeof(double))
            return double.TryParse(
                text,
                NumberStyles.Float,
                CultureInfo.InvariantCulture,
                out var number
            )
                ? Convert.ChangeType(number, type, CultureInfo.InvariantCulture)
                : null;
        // Whole numbers go through long, so "1.5" fails for an int. The conversion then checks the
        // range: "300" for a byte overflows and counts as unreadable.
        if (!long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole))
            return null;
        try
        {
            return Convert.ChangeType(whole, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            return null;
        }
    }

    /// <summary>
    /// Commas and spaces both separate, so "24, 12" gives two numbers. One bad part spoils the
    /// whole list; empty text gives an empty array, which Combine refuses.
    /// </summary>
    private static float[]? Numbers(string text)
    {
        var parts = text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (
                !float.TryParse(
                    parts[i],
                    NumberStyles.Float,
                    CultureInfo.InvariantCulture,
                    out numbers[i]
                )
            )
                return null;
        return numbers;
    }

    /// <summary>
    /// The count must suit the type. A single "2" fills both parts of a Vector2, but for a Vector3
    /// the missing parts are 0, giving (2, 0, 0). For Margins "24,12" repeats as 24, 12, 24, 12.
    /// </summary>
    private static object? Combine(Type type, float[] n)
    {
        if (type == typeof(Vector2))
            return n.Length == 2 ? new Vector2(n[0], n[1])
                : n.Length == 1 ? new Vector2(n[0])
                : null;
        if (type == typeof(Vector3))
            return n.Length is >= 1 and <= 3 ? new Vector3(n[0], At(1), At(2)) : null;
        if (type == typeof(Vector4))
            return n.Length == 4 ? new Vector4(n[0], n[1], n[2], n[3])
                : n.Length == 1 ? new Vector4(n[0])
                : null;
        if (type == typeof(Quaternion))
            return n.Length == 3 ? Angles.ToRotation(n[0], n[1], n[2]) : null;
        if (type == typeof(Margins))
            return n.Length switch
            {
                1 => new Margins(n[0], n[0], n[0], n[0]),
                2 => new Margins(n[0], n[1], n[0], n[1]),
                4 => new Margins(n[0], n[1], n[2], n[3]),
                _ => null,
            };
        return null;

        float At(int index) => index < n.Length ? n[index] : 0;
    }
}
