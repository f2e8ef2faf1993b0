using System.Text.RegularExpressions;

namespace Saltmere.Core.Util;

/// <summary>Capital letters and words of texts.</summary>
public static partial class StringExtension
{
    private const string Delimiters = " .,!@#$%^&*({[/\\";

    public static string UppercaseFirst(this string? s) =>
        string.IsNullOrEmpty(s) ? "" : char.ToUpperInvariant(s[0]) + s[1..];

    /// <summary>Gives the first letter, and each behind a blank, sign or opening bracket, a capital.</summary>
    public static string UppercaseWords(this string value)
    {
        var letters = value.ToCharArray();
        for (var i = 0; i < letters.Length; i++)
            if (i == 0 || Delimiters.Contains(letters[i - 1]))
                letters[i] = char.ToUpperInvariant(letters[i]);
        return new string(letters);
    }

    /// <summary>HelloWorldAgain becomes Hello world again.</summary>
    public static string ToSentenceCase(this string str) =>
        WordBorder()
            .Replace(str, match => $"{match.Value[0]} {char.ToLowerInvariant(match.Value[1])}");

    /// <summary>ShipAttackPower becomes Ship/Attack power.</summary>
    public static string ToPopupSentenceCase(this string str) =>
        WordBorder()
            .Replace(str, match => $"{match.Value[0]}/{match.Value[1]}", 1)
            .ToSentenceCase();

    [GeneratedRegex("[a-z][A-Z]")]
    private static partial Regex WordBorder();
}
