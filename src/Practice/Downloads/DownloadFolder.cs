using System.Net;
using Saltmere.Core.Files;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Downloads;

/// <summary>Serves a folder of releases, as the resource download server does: plain files, whatever the query says.</summary>
public sealed class DownloadFolder(string folder)
{
    public void Answer(Exchange context)
    {
        var name = Uri.UnescapeDataString(context.Address.AbsolutePath).TrimStart('/');
        var isRead = context.Method == "GET";
        context.WriteFile(isRead ? SafePath.Place(folder, name) : null);
    }
}
