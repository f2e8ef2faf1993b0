using System.Globalization;
using System.Text;

namespace Saltmere.Practice.Web;

/// <summary>What stands before the body of a web request.</summary>
internal sealed class RequestHead
{
    public const int Longest = 16 << 10;

    private readonly Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="server">Its address, without a slash at the end.</param>
    /// <exception cref="InvalidDataException">It is none, or is meant for another server.</exception>
    private RequestHead(string text, string server)
    {
        var lines = text.Split("\r\n");
        if (
            lines[0].Split(' ') is not [var method, ['/', ..] target, "HTTP/1.1" or "HTTP/1.0"]
            || !Uri.TryCreate(server + target, UriKind.Absolute, out var address)
        )
            throw new InvalidDataException("This is no web request");
        foreach (var line in lines.Skip(1))
            if (line.Split(':', 2) is [var name, var value])
                headers[name] = value.Trim();
        // A page of another site may have that site's name lead here.
        if (this["Host"] != address.Authority)
            throw new InvalidDataException("The request is meant for another server");
        (Method, Address) = (method, address);
        Length = long.TryParse(
            this["Content-Length"],
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out var length
        )
            ? length
            : 0;
    }

    public string Method { get; }

    public Uri Address { get; }

    /// <summary>Of the body, in bytes.</summary>
    public long Length { get; }

    /// <summary>Empty for a header that isn't there.</summary>
    public string this[string header] => headers.GetValueOrDefault(header, "");

    /// <summary>The head of what has come so far, and the bytes that it takes; null while its end is still to come.</summary>
    public static (RequestHead Head, int Size)? Find(ReadOnlySpan<byte> received, string server)
    {
        var end = received.IndexOf("\r\n\r\n"u8);
        if (end > Longest || end < 0 && received.Length > Longest)
            throw new InvalidDataException("The request has no end");
        return end < 0
            ? null
            : (new RequestHead(Encoding.Latin1.GetString(received[..end]), server), end + 4);
    }
}
