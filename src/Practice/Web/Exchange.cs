using System.Net;
using System.Text;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Web;

/// <summary>Reads what was sent to a web server, and answers it.</summary>
internal static class Exchange
{
    private const int LongestText = 65536;

    private static readonly TimeSpan SendLimit = TimeSpan.FromSeconds(30);

    /// <exception cref="InvalidDataException">It is longer than any request.</exception>
    public static string ReadText(this HttpListenerContext context)
    {
        if (context.Request.ContentLength64 > LongestText)
            throw new InvalidDataException("The request is too long");
        using var limit = context.LimitSending();
        using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
        var block = new char[LongestText];
        var length = reader.ReadBlock(block);
        return new string(block, 0, length);
    }

    /// <summary>Hangs up on a client whose request doesn't come; to be ended when it has.</summary>
    public static IDisposable LimitSending(this HttpListenerContext context) =>
        new Timer(_ => context.Response.Abort(), null, SendLimit, Timeout.InfiniteTimeSpan);

    public static void WriteText(this HttpListenerContext context, string text, string type)
    {
        context.Response.ContentType = type;
        context.Response.OutputStream.Write(Encoding.UTF8.GetBytes(text));
    }

    public static void WriteJson(this HttpListenerContext context, JsonData reply) =>
        context.WriteText(reply.ToJson(), "application/json");

    /// <param name="path">Null, or one that leads to no file, answers that there is nothing.</param>
    public static void WriteFile(this HttpListenerContext context, string? path)
    {
        if (!File.Exists(path))
        {
            context.Response.StatusCode = (int)HttpStatusCode.NotFound;
            return;
        }
        using var file = File.OpenRead(path);
        context.Response.ContentLength64 = file.Length;
        file.CopyTo(context.Response.OutputStream);
    }
}
