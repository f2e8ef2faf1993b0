using System.Text.RegularExpressions;
using Saltmere.Core.Json;

namespace Saltmere.Core.Logging;

/// <summary>Hides the values of keys, tokens and passwords in texts that go to the log.</summary>
public static partial class Secrets
{
    public const string Hidden = "***";

    public static string Mask(JsonData? json) => json == null ? "" : Mask(json.ToJson());

    public static string Mask(string? text) =>
        string.IsNullOrEmpty(text) ? "" : Member().Replace(text, $"$1\"{Hidden}\"");

    /// <summary>The same for the values behind the question mark of a web address.</summary>
    public static string MaskAddress(string url) => Parameter().Replace(url, $"$1{Hidden}");

    /// <summary>Whether a member of this name holds a secret.</summary>
    public static bool IsSecret(string name) => Member().IsMatch($"\"{name}\":0");

    /// <summary>A member of a JSON text whose name tells that its value is secret.</summary>
    [GeneratedRegex(
        """("[^"]*(?:signed_key|access_?key|token|password|passwd|secret|sign_key|private_key)[^"]*"\s*:\s*)(?:"(?:[^"\\]|\\.)*"|[^\s,}\]]+)""",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Member();

    [GeneratedRegex(
        "([?&][^=&#]*(?:key|token|password|secret|ticket)[^=&#]*=)[^&#]*",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Parameter();
}
