using System.Collections.Specialized;
using System.Net;
using System.Text;
using System.Web;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Web;

/// <summary>What somebody asks a web server, and what he gets.</summary>
public sealed class Exchange
{
    private const int LongestText = 65536;

    internal Exchange(RequestHead head, byte[] body) => (Head, Body) = (head, body);

    public string Method => Head.Method;

    public Uri Address => Head.Address;

    public NameValueCollection Query => HttpUtility.ParseQueryString(Address.Query);

    /// <summary>Whatever nobody answers isn't there.</summary>
    public HttpStatusCode Status { get; set; } = HttpStatusCode.NotFound;

    /// <summary>Headers of the answer.</summary>
    public Dictionary<string, string> Headers { get; } = [];

    internal RequestHead Head { get; }

    internal byte[] Body { get; }

    internal Stream Answer { get; private set; } = Stream.Null;

    /// <summary>Of the answer, in bytes.</summary>
    internal long Length { get; private set; }

    /// <exception cref="InvalidDataException">It is longer than any request.</exception>
    public string ReadText() =>
        Body.Length <= LongestText
            ? Encoding.UTF8.GetString(Body)
            : throw new InvalidDataException("The request is too long");

    public void WriteText(string text, string type)
    {
        Headers["Content-Type"] = type;
        var bytes = Encoding.UTF8.GetBytes(text);
        Write(new MemoryStream(bytes), bytes.Length);
    }

    public void WriteJson(JsonData reply) => WriteText(reply.ToJson(), "application/json");

    /// <param name="path">Null, or one that leads to no file, answers that there is nothing.</param>
    public void WriteFile(string? path)
    {
        if (!File.Exists(path))
            return;
        var file = File.OpenRead(path);
        Write(file, file.Length);
    }

    /// <param name="length">In bytes. Where the content has fewer, the line breaks behind them.</param>
    public void Write(Stream content, long length) =>
        (Answer, Length, Status) = (content, length, HttpStatusCode.OK);
}
