using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>What one player writes, others have to load at each login.</summary>
internal static class Texts
{
    /// <summary>Letters. Most requests allow far fewer.</summary>
    public const int Longest = 4000;

    /// <summary>Whether no text in it is longer than any that a client has to send.</summary>
    public static bool AreFit(JsonData told)
    {
        // However deep it is.
        var open = new Stack<JsonData>([told]);
        while (open.TryPop(out var value))
        {
            if (value.Kind == JsonKind.Text && value.ToString().Length > Longest)
                return false;
            foreach (var part in value.Items)
                open.Push(part);
        }
        return true;
    }
}
