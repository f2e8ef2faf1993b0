namespace Saltmere.ContentBuilder.Building;

/// <summary>Something wrong in the content, in the form in which build tools report places.</summary>
public sealed record Complaint(string Where, string Text)
{
    /// <summary>
    /// Content and code don't fit each other yet. The game still runs, and shows placeholders; only the lint fails.
    /// </summary>
    public bool IsMisfit { get; init; }

    /// <summary>Takes "file:line: text" apart, the form of the engine's log.</summary>
    public static Complaint Parse(string line)
    {
        var at = 0;
        while ((at = line.IndexOf(": ", at + 1, StringComparison.Ordinal)) > 0)
            if (char.IsDigit(line[at - 1]) && line.LastIndexOf(':', at - 1) > 0)
                return new Complaint(line[..at], line[(at + 2)..]);
        return new Complaint("", line);
    }

    public override string ToString()
    {
        var colon = Where.LastIndexOf(':');
        var place = colon < 0 ? Where : $"{Where[..colon]}({Where[(colon + 1)..]})";
        var kind = IsMisfit ? "warning" : "error";
        return place == "" ? $"content: {kind}: {Text}"
            : place.StartsWith("../") ? $"{place[3..]}: {kind}: {Text}"
            : $"content/{place}: {kind}: {Text}";
    }
}
