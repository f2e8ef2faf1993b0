using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Saltmere.Game.Sdk;

/// <summary>The words of an HTML page as a text that labels can show, with its links.</summary>
public sealed partial record WebPage(string Title, string Text)
{
    /// <summary>No agreement is longer; more would hold the game up.</summary>
    private const int LongestText = 60000;

    private const string Heading = "<size=22><b>";
    private const string HeadingEnd = "</b></size>";

    /// <summary>Keeps words of the page from being taken for tags of the label.</summary>
    private const string Bracket = "<\u200B";

    public static WebPage Read(string html, Uri address)
    {
        var body = Hidden().Replace(html, "");
        var title = TitleTag().Match(html).Groups[1].Value;
        var text = new StringBuilder();
        var at = 0;
        foreach (Match tag in Tag().Matches(body))
        {
            AddWords(text, body[at..tag.Index]);
            at = tag.Index + tag.Length;
            text.Append(Show(tag, address));
            if (text.Length > LongestText)
                break;
        }
        if (at < body.Length && text.Length <= LongestText)
            AddWords(text, body[at..]);
        var shown = Gaps().Replace(text.ToString(), "\n\n").Trim();
        title = Words(title).Trim();
        // The window's own title says it already.
        var heading = $"{Heading}{title}{HeadingEnd}";
        if (shown.StartsWith(heading, StringComparison.Ordinal))
            shown = shown[heading.Length..].TrimStart();
        return new WebPage(title, shown);
    }

    private static void AddWords(StringBuilder text, string html)
    {
        var words = Blanks().Replace(Words(html), " ");
        if (text.Length == 0 || text[^1] == '\n')
            words = words.TrimStart();
        text.Append(words, 0, Math.Min(words.Length, LongestText + 1 - text.Length));
    }

    private static string Words(string html) => WebUtility.HtmlDecode(html).Replace("<", Bracket);

    private static string Show(Match tag, Uri address)
    {
        var isEnd = tag.Groups["end"].Value != "";
        switch (tag.Groups["name"].Value.ToLowerInvariant())
        {
            case "h1" or "h2" or "h3":
                return isEnd ? HeadingEnd + "\n\n" : "\n\n" + Heading;
            case "b" or "strong":
                return isEnd ? "</b>" : "<b>";
            case "i" or "em":
                return isEnd ? "</i>" : "<i>";
            case "br":
                return "\n";
            case "li":
                return isEnd ? "\n" : "• ";
            case "p" or "div" or "ul" or "ol" or "table" or "section":
                return "\n\n";
            case "tr":
                return "\n";
            case "a":
                return isEnd ? "</color></a>" : StartLink(tag.Value, address);
            default:
                return "";
        }
    }

    private static string StartLink(string tag, Uri address)
    {
        var target = WebUtility.HtmlDecode(Target().Match(tag).Groups[1].Value);
        var absolute = Uri.TryCreate(address, target, out var found) ? found.AbsoluteUri : "-";
        return $"<a href={absolute}><color=#E9B42EFF>";
    }

    /// <summary>What isn't closed reaches to the end, as in browsers; that also keeps the search short.</summary>
    [GeneratedRegex(
        "<!--.*?(-->|\\z)|<(script|style|title)\\b.*?(</\\2\\s*>|\\z)",
        RegexOptions.Singleline | RegexOptions.IgnoreCase
    )]
    private static partial Regex Hidden();

    [GeneratedRegex(
        "<title[^>]*>(.*?)(</title>|\\z)",
        RegexOptions.Singleline | RegexOptions.IgnoreCase
    )]
    private static partial Regex TitleTag();

    [GeneratedRegex("<(?<end>/?)(?<name>[a-zA-Z][a-zA-Z0-9]*)[^>]*>|<![^>]*>")]
    private static partial Regex Tag();

    [GeneratedRegex("href\\s*=\\s*[\"']([^\"']*)[\"']", RegexOptions.IgnoreCase)]
    private static partial Regex Target();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();

    [GeneratedRegex(@"\n\s*\n")]
    private static partial Regex Gaps();
}
