using System.Text;
using System.Text.RegularExpressions;

namespace Saltmere.Practice.Web;

/// <summary>A form with files, as browsers and the game post it.</summary>
internal sealed partial class FormData
{
    private readonly Dictionary<string, string> texts = [];

    public Dictionary<string, (string Name, byte[] Bytes)> Files { get; } = [];

    public string Text(string field) => texts.GetValueOrDefault(field, "");

    /// <exception cref="InvalidDataException">The request is no such form.</exception>
    public static FormData Read(Exchange context)
    {
        var boundary = Boundary().Match(context.Head["Content-Type"]).Groups[1].Value;
        if (boundary == "")
            throw new InvalidDataException("The request is no form that can be read");
        var form = new FormData();
        var separator = Encoding.ASCII.GetBytes("--" + boundary);
        ReadOnlySpan<byte> rest = context.Body;
        while (rest.IndexOf(separator) is var begin and >= 0)
        {
            rest = rest[(begin + separator.Length)..];
            var length = rest.IndexOf(separator);
            if (length < 0)
                break;
            form.Add(rest[..length]);
        }
        return form;
    }

    /// <summary>A part is a line end, its headers, an empty line, the content and a line end.</summary>
    private void Add(ReadOnlySpan<byte> part)
    {
        var headEnd = part.IndexOf("\r\n\r\n"u8);
        if (headEnd < 0 || !part.EndsWith("\r\n"u8))
            return;
        var head = Encoding.UTF8.GetString(part[..headEnd]);
        var content = part[(headEnd + 4)..^2];
        var field = Field().Match(head).Groups[1].Value;
        if (FileName().Match(head) is { Success: true } file)
            Files[field] = (file.Groups[1].Value, content.ToArray());
        else
            texts[field] = Encoding.UTF8.GetString(content);
    }

    [GeneratedRegex("multipart/form-data;.*boundary=\"?([^\";]+)")]
    private static partial Regex Boundary();

    [GeneratedRegex("[; ]name=\"?([^\";\r\n]+)")]
    private static partial Regex Field();

    [GeneratedRegex("[; ]filename=\"?([^\";\r\n]+)")]
    private static partial Regex FileName();
}
