using System.Net;
using Saltmere.Core.Files;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Downloads;

/// <summary>Serves a folder of releases, as the resource download server does: plain files, whatever the query says.</summary>
public sealed class DownloadServer : IDisposable
{
    private readonly string folder;
    private readonly WebServer server;

    public DownloadServer(string folder, int port = 0)
    {
        this.folder = folder;
        server = new WebServer(Answer, port);
    }

    /// <summary>What the setting "res_download_server_base" is to hold.</summary>
    public string Address => server.Address;

    public void Dispose() => server.Dispose();

    internal void Answer(HttpListenerContext context)
    {
        var name = Uri.UnescapeDataString(context.Request.Url!.AbsolutePath).TrimStart('/');
        var path = SafePath.Place(folder, name);
        if (context.Request.HttpMethod != "GET" || !File.Exists(path))
        {
            context.Response.StatusCode = (int)HttpStatusCode.NotFound;
            return;
        }
        using var file = File.OpenRead(path);
        context.Response.ContentLength64 = file.Length;
        file.CopyTo(context.Response.OutputStream);
    }
}
