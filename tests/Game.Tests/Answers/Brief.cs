using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Answers;

/// <summary>Tells a JSON value in a few words: of a list its first entries, of a time how far off it is.</summary>
internal static class Brief
{
    private const int Longest = 160;
    private const int LongestText = 40;

    /// <summary>Plain values of a list.</summary>
    private const int MostTold = 6;

    private const int Year = 366 * 86400;

    /// <summary>They come out otherwise each time.</summary>
    private static readonly string[] secrets =
    [
        "key",
        "token",
        "ticket",
        "password",
        "secret",
        "replay_id",
    ];

    public static string Tell(JsonData value)
    {
        var text = Write(value);
        return text.Length > Longest ? $"{text[..Longest]}…" : text;
    }

    private static string Write(JsonData value) =>
        value.Kind switch
        {
            JsonKind.Object =>
                $"{{{string.Join(", ", value.Members.Select(member => $"{member.Key} {(secrets.Any(member.Key.Contains) ? "(secret)" : Write(member.Value))}"))}}}",
            JsonKind.Array
                when value.Count <= MostTold && !value.Items.Any(each => each.Count > 0) =>
                $"[{string.Join(' ', value.Items.Select(Write))}]",
            JsonKind.Array => $"{value.Count}×[{Write(value[0]!)}]",
            JsonKind.Integer => TellNumber(value.ToInt64()),
            JsonKind.Double => value.ToDouble().ToString("G6", CultureInfo.InvariantCulture),
            JsonKind.Text when $"{value}" is { Length: > LongestText } text =>
                $"\"{text[..LongestText]}…\"",
            _ => value.ToJson(),
        };

    private static string TellNumber(long number)
    {
        var seconds = number - ServerTime.Now;
        return Math.Abs(seconds) > 4L * Year
            ? number.ToString(CultureInfo.InvariantCulture)
            : $"now{(seconds < 0 ? "-" : "+")}{TimeSpan.FromSeconds(Math.Abs(seconds)):g}";
    }
}
