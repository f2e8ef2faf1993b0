using System.Collections.Concurrent;
using System.Net;
using System.Text;

namespace Saltmere.Tests;

/// <summary>A web server on loopback that answers what the test lays out for each path.</summary>
public sealed class TestServer : IDisposable
{
    private readonly HttpListener listener;
    private readonly List<string> asked = [];

    public TestServer()
    {
        (listener, Address) = LoopbackListener.Start();
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    /// <summary>Answers by path, without the query.</summary>
    public ConcurrentDictionary<string, Action<HttpListenerContext>> Answers { get; } = [];

    /// <summary>The paths with their queries, in order.</summary>
    public string[] Asked
    {
        get
        {
            lock (asked)
                return [.. asked];
        }
    }

    public void Give(string path, string text) => Give(path, Encoding.UTF8.GetBytes(text));

    public void Give(string path, byte[] bytes) =>
        Answers[path] = context =>
        {
            context.Response.ContentLength64 = bytes.Length;
            context.Response.OutputStream.Write(bytes);
        };

    /// <summary>Announces more than it sends.</summary>
    public void BreakOff(string path, byte[] bytes) =>
        Answers[path] = context =>
        {
            context.Response.ContentLength64 = bytes.Length + 100;
            context.Response.OutputStream.Write(bytes);
            context.Response.OutputStream.Flush();
            context.Response.Abort();
        };

    public void Dispose() => listener.Close();

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await listener.GetContextAsync();
            }
            catch (Exception)
            {
                return;
            }
            lock (asked)
                asked.Add(context.Request.RawUrl!);
            _ = Task.Run(() => Answer(context));
        }
    }

    private void Answer(HttpListenerContext context)
    {
        try
        {
            if (Answers.TryGetValue(context.Request.Url!.AbsolutePath, out var answer))
                answer(context);
            else
            {
                context.Response.StatusCode = 404;
                context.Response.OutputStream.Write("<h1>Not here</h1>"u8);
            }
            context.Response.Close();
        }
        catch (Exception)
        {
            // The client may be gone, which is what some tests are about.
        }
    }
}
