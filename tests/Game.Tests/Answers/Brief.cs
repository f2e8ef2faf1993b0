using System.Globalization;
using System.Security.Cryptography;
using System.Text;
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
        var (text, whole) = (Write(value, isWhole: false), Write(value, isWhole: true));
        return text == whole && text.Length <= Longest
            ? text
            : $"{(text.Length > Longest ? text[..Longest] + "…" : text)} {Sum(whole)}";
    }

    /// <summary>Four letters that stand for what has no room: they are others when any of it is.</summary>
    public static string Sum(params IEnumerable<object> things) =>
        Convert.ToHexStringLower(
            SHA256.HashData(
                Encoding.UTF8.GetBytes(
                    string.Join(
                        '\n',
                        things.Select(each =>
                            each is JsonData json ? Write(json, isWhole: true) : each
                        )
                    )
                )
            )
        )[..4];

    private static string Write(JsonData value, bool isWhole)
    {
        return value.Kind switch
        {
            JsonKind.Object =>
                $"{{{string.Join(", ", value.Members.Select(member => $"{member.Key} {(secrets.Any(member.Key.Contains) ? "(secret)" : Tell(member.Value))}"))}}}",
            JsonKind.Array
                when isWhole
                    || value.Count <= MostTold && !value.Items.Any(each => each.Count > 0) =>
                $"[{string.Join(' ', value.Items.Select(Tell))}]",
            JsonKind.Array => $"{value.Count}×[{Tell(value[0]!)}]",
            JsonKind.Integer => TellNumber(value.ToInt64()),
            JsonKind.Double => value.ToDouble().ToString("G6", CultureInfo.InvariantCulture),
            JsonKind.Text when !isWhole && $"{value}" is { Length: > LongestText } text =>
                $"\"{text[..LongestText]}…\"",
            _ => value.ToJson(),
        };

        string Tell(JsonData part) => Write(part, isWhole);
    }

    private static string TellNumber(long number)
    {
        var seconds = number - ServerTime.Now;
        return Math.Abs(seconds) > 4L * Year
            ? number.ToString(CultureInfo.InvariantCulture)
            : $"now{(seconds < 0 ? "-" : "+")}{TimeSpan.FromSeconds(Math.Abs(seconds)):g}";
    }
}
