using System.Net;
using Saltmere.Core.Files;

namespace Saltmere.Practice.Downloads;

/// <summary>Serves a folder of releases, as the resource download server does: plain files, whatever the query says.</summary>
public sealed class DownloadFolder(string folder)
{
    public void Answer(HttpListenerContext context)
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
