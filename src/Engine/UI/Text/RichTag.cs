using System.Globalization;

namespace Saltmere.Engine;

/// <summary>What a tag changes.</summary>
internal enum RichTagKind
{
    Color,
    Size,
    Bold,
    Italic,
    Room,
}

/// <summary>
/// A tag inside a text: "b", "i", "color=#RRGGBB", "size=20", or "quad size=20 width=1 /", which keeps room
/// for a picture. What is no proper pair of tags is text like any other.
/// </summary>
internal readonly record struct RichTag(
    RichTagKind Kind,
    bool IsEnd,
    int Length,
    Color Color = default,
    float Number = 0
)
{
    /// <summary>Texts of other players mustn't push everything else off the screen.</summary>
    private const float WidestRoom = 500;

    private static readonly (string Name, RichTagKind Kind)[] Pairs =
    [
        ("color", RichTagKind.Color),
        ("size", RichTagKind.Size),
        ("b", RichTagKind.Bold),
        ("i", RichTagKind.Italic),
    ];

    public static bool TryRead(string text, int at, out RichTag tag)
    {
        tag = default;
        var rest = text.AsSpan(at);
        var end = rest.IndexOf('>');
        if (end < 2)
            return false;
        var inner = rest[1..end];
        if (inner.StartsWith("quad ") && inner.EndsWith("/"))
        {
            var size = Attribute(inner, "size=");
            var width = Attribute(inner, "width=");
            tag = new RichTag(
                RichTagKind.Room,
                false,
                end + 1,
                default,
                Math.Clamp(float.IsNaN(width) ? size : size * width, 0, WidestRoom)
            );
            return !float.IsNaN(size);
        }
        var isEnd = inner[0] == '/';
        if (isEnd)
            inner = inner[1..];
        foreach (var (name, kind) in Pairs)
        {
            if (!inner.StartsWith(name, StringComparison.OrdinalIgnoreCase))
                continue;
            var value = inner[name.Length..];
            var takesValue = kind is RichTagKind.Color or RichTagKind.Size;
            if (isEnd || !takesValue)
            {
                tag = new RichTag(kind, isEnd, end + 1);
                return value.IsEmpty && (isEnd || HasEnd(rest, name));
            }
            if (!value.StartsWith("=") || !HasEnd(rest, name))
                return false;
            value = value[1..].Trim('"');
            var color = Color.Clear;
            var number = 0f;
            var isRead =
                kind == RichTagKind.Color
                    ? Color.TryParse(value, out color)
                    : TryReadNumber(value, out number);
            tag = new RichTag(kind, false, end + 1, color, number);
            return isRead;
        }
        return false;
    }

    private static bool HasEnd(ReadOnlySpan<char> text, string name)
    {
        while (text.IndexOf("</") is var at and >= 0)
        {
            text = text[(at + 2)..];
            if (
                text.Length > name.Length
                && text[name.Length] == '>'
                && text.StartsWith(name, StringComparison.OrdinalIgnoreCase)
            )
                return true;
        }
        return false;
    }

    private static float Attribute(ReadOnlySpan<char> tag, string name)
    {
        var at = tag.IndexOf(name);
        if (at < 0)
            return float.NaN;
        var value = tag[(at + name.Length)..].TrimStart('"');
        var end = value.IndexOfAny(" /\"%");
        return TryReadNumber(end < 0 ? value : value[..end], out var number) ? number : float.NaN;
    }

    private static bool TryReadNumber(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number)
        && float.IsFinite(number);
}
