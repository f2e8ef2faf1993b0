/*
 * Answers two questions for the login, whether this app version is under review and whether all
 * logins are redirected, and supplies the address and port for each case. Everything comes from
 * the service's settings, read afresh through Config on each call. Callers ask IsReview or
 * IsConfigurationLoginServer first, then use the getters of the same case, since the getters don't
 * repeat those checks. One profile setting, bDisableMaintain, turns both answers to false.
 */
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Net;

/// <summary>
/// Chooses the account server where the service's settings name another: for a version that a store reviews, or for
/// all logins.
/// </summary>
public sealed class ReviewPackageManager : Singleton<ReviewPackageManager>
{
    private const string Address = "https://{0}/account/sdk_login";
    private const int Port = 443;
    /// <summary>
    /// Added to a server's id to form its review id, so 12 becomes 1000012.
    /// </summary>
    private const long ReviewServerIdBase = 1000000;

    private ReviewPackageManager() { }

    private static OrbekServerConfig Config => LoginGame.Instance.GetOrbekServerConfig();

    public void OnInit() { }

    /// <summary>Whether this is the version under review.</summary>
    public bool IsReview()
    {
        if (ProfileSetting.Instance.bDisableMaintain)
            return false;
        DebugHelp.LogApp("ReviewPackageManager IsReview");
        // The switch is tested first, so without a reviewCheck section the answer is false and no
        // versions are compared.
        return IsOpenReview()
            && VersionCompare.IsEqual(CUtil.GetAppVersion(), Config.reviewCheck?.version);
    }

    public bool IsOpenReview() => Config.reviewCheck?.IsOpenReview() ?? false;

    public string GetReviewServer()
    {
        // A missing section gives null, which formats as empty text and leaves the address without
        // a host.
        var host = Config.reviewCheck?.server;
        DebugHelp.LogApp("ReviewPackageManager GetReviewServer:{0}", host);
        return string.Format(CultureInfo.InvariantCulture, Address, host);
    }

    public int GetReviewPort()
    {
        var port = Config.reviewCheck?.port;
        DebugHelp.LogApp("ReviewPackageManager GetReviewPort:{0}", port);
        return ToPort(port, "Review port error: {0}");
    }

    public long GetReviewServerId(long serverId)
    {
        DebugHelp.LogApp("ReviewPackageManager GetReviewServerId:{0}", serverId);
        return serverId + ReviewServerIdBase;
    }

    /// <summary>Whether all logins go to a server that the settings name.</summary>
    public bool IsConfigurationLoginServer()
    {
        if (ProfileSetting.Instance.bDisableMaintain)
            return false;
        // A missing list counts as an empty one. Only the first entry decides, and it needs a
        // host; later entries are ignored.
        var servers = Config.loginServer ?? [];
        if (servers.Count == 0)
            DebugHelp.LogApp(
                "ReviewPackageManager IsConfigurationLoginServer length:{0}",
                servers.Count
            );
        else if (string.IsNullOrEmpty(servers[0].host))
            DebugHelp.LogApp(
                "ReviewPackageManager IsConfigurationLoginServer host: {0}",
                servers[0].host
            );
        else
        {
            DebugHelp.LogApp("ReviewPackageManager IsConfigurationLoginServer true");
            return true;
        }
        return false;
    }

    public string GetLoginServer()
    {
        var host = Config.loginServer?.FirstOrDefault()?.host;
        DebugHelp.LogApp("ReviewPackageManager GetLoginServer:{0}", host);
        return string.Format(CultureInfo.InvariantCulture, Address, host);
    }

    public int GetLoginPort()
    {
        var port = Config.loginServer?.FirstOrDefault()?.port;
        DebugHelp.LogApp("ReviewPackageManager GetLoginServer:{0}", port);
        return ToPort(port, "login port error: {0}");
    }

    /// <summary>
    /// Turns a port from the settings into a number: "8443" gives 8443. Null, empty text, or text
    /// with spaces or separators fails to parse; the player then sees the complaint with that text,
    /// and 443 is used.
    /// </summary>
    private static int ToPort(string? text, string complaint)
    {
        if (
            int.TryParse(
                text,
                NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture,
                out var port
            )
        )
            return port;
        UITipUtil.Show(string.Format(CultureInfo.InvariantCulture, complaint, text));
        return Port;
    }
}
