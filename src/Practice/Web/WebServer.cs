using System.Net;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Practice.Web;

/// <summary>A web server on this machine only. Each request runs on a thread of its own.</summary>
public sealed class WebServer : IDisposable
{
    private readonly HttpListener listener;
    private readonly Action<HttpListenerContext> answer;

    /// <param name="answer">Writes the reply; it is closed afterwards. A failure becomes an error page.</param>
    public WebServer(Action<HttpListenerContext> answer)
    {
        this.answer = answer;
        (listener, Address) = LoopbackListener.Start();
        _ = Task.Run(Serve);
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address { get; }

    public void Dispose() => listener.Close();

    private async Task Serve()
    {
        while (listener.IsListening)
            try
            {
                var context = await listener.GetContextAsync();
                // Those of the pool are for the game server; many who send nothing would take them all.
                _ = Task.Factory.StartNew(
                    () => Answer(context),
                    CancellationToken.None,
                    TaskCreationOptions.LongRunning,
                    TaskScheduler.Default
                );
            }
            catch (Exception failure)
                when (failure is HttpListenerException or ObjectDisposedException)
            {
                // Closing the server ends the wait in this way, and so does a client that left at once.
            }
    }

    private void Answer(HttpListenerContext context)
    {
        try
        {
            if (IsFromElsewhere(context.Request))
                context.Response.StatusCode = (int)HttpStatusCode.Forbidden;
            else
                answer(context);
            context.Response.Close();
        }
        catch (Exception failure)
        {
            Log.Warning($"{context.Request.Url?.AbsolutePath}: {Log.Describe(failure)}");
            context.Response.Abort();
        }
    }

    /// <summary>Browsers say which site a page that sends something is from; the game says nothing.</summary>
    private bool IsFromElsewhere(HttpListenerRequest request) =>
        request.Headers["Origin"] is { } site && site != Address;
}
