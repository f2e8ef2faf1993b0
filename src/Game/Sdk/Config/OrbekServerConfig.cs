using System.Globalization;
using System.Text;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Sdk;

/// <summary>
/// What the service sets for all clients: maintenance, updates, the notice before the login, login servers. Parts that
/// the service leaves out are null.
/// </summary>
public sealed partial class OrbekServerConfig
{
    public Update? update;
    public LoginTip? loginTip;
    public List<Imgs>? imgs;
    public VersionUpdate? versionUpdate;
    public PackageUpdate? packageUpdate;
    public ForcedUpdate? forcedUpdate;
    public PageLink? pageLink;

    /// <summary>Only the first is used.</summary>
    public List<LoginServer>? loginServer;
    public Messages? messages;
    public LoginBox? loginBox;
    public ReviewCheck? reviewCheck;

    /// <summary>Whether an account may play during a maintenance.</summary>
    public bool IsInWhiteList(string? id)
    {
        if (string.IsNullOrEmpty(id))
            return false;
        DebugHelp.LogApp("check white List : {0}", id);
        return loginBox?.whiteList?.Exists(entry => entry.userList == id) ?? false;
    }

    public override string ToString()
    {
        var text = new StringBuilder(
            $"update:{update} loginTip:{loginTip} versionUpdate:{versionUpdate} promptUpdate{packageUpdate} forcedUpdate:{forcedUpdate} pageLink:{pageLink}"
        );
        text.Append("loginServers:");
        AppendAll(text, loginServer);
        text.Append("imgs:");
        AppendAll(text, imgs);
        return text.ToString();
    }

    private static void AppendAll<T>(StringBuilder text, List<T>? entries)
    {
        for (var i = 0; i < entries?.Count; i++)
            text.Append(CultureInfo.InvariantCulture, $"{i}:{entries[i]}");
    }
}
