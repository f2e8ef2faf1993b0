/*
 * Checks when the app turns to a review server or to a configured login server, and which
 * addresses it then builds. The test changes one shared server configuration step by step, so each
 * check rests on the changes before it.
 */
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Game.Net;

namespace Saltmere.Game.Tests.Net;

public sealed class ReviewPackageManagerTests : IDisposable
{
    private readonly TestApp app = new();

    [Fact]
    public void The_version_under_review_and_configured_logins_have_servers_of_their_own()
    {
        var config = LoginGame.Instance.GetOrbekServerConfig();
        var review = config.reviewCheck = new();
        var chooser = ReviewPackageManager.Instance;
        Assert.False(chooser.IsReview() || chooser.IsConfigurationLoginServer());
        (review.isOpen, review.version) = (1, CUtil.GetAppVersion());
        (review.server, review.port) = ("review.test", "8443");
        // A port that is no number does not rule the entry out; its host is still used.
        config.loginServer = [new() { host = "login.test", port = "x" }];
        Assert.True(chooser.IsReview() && chooser.IsConfigurationLoginServer());
        Assert.StartsWith("https://review.test/", chooser.GetReviewServer());
        Assert.StartsWith("https://login.test/", chooser.GetLoginServer());
        Assert.Equal(8443, chooser.GetReviewPort());
        // One more character and the version no longer equals the app's, which ends the review
        // although it is still open.
        review.version += "0";
        // The first entry decides: an empty host there switches the login server off even with a
        // good entry behind it.
        config.loginServer.Insert(0, new() { host = "" });
        Assert.False(chooser.IsReview() || chooser.IsConfigurationLoginServer());
        config.loginServer.RemoveAt(0);
        ProfileSetting.Instance.bDisableMaintain = true;
        Assert.False(chooser.IsConfigurationLoginServer());
        // The settings are shared with other tests, so the switch goes back to where it was.
        ProfileSetting.Instance.bDisableMaintain = false;
    }

    public void Dispose() => app.Dispose();
}
