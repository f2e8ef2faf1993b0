/*
 * Stands in for the companion app's kit, so that the game's calls to it succeed without an app.
 * Initialize and the red-dot listener report back once through Background, and the life-cycle
 * calls do nothing. SdkParams and InComBat only keep what the game sets.
 */
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>The companion app exists on phones only: its kit starts, but offers no way in and has no news.</summary>
internal sealed class Companion
{
    private static readonly Companion only = new();

    public CompanionParams? SdkParams { get; set; }

    public bool InComBat { get; set; }

    public static Companion GetInstance() => only;

    /// <summary>
    /// The listener isn't stored: it hears a single 0 and nothing later.
    /// </summary>
    public void SetMurmurlyMsgReddotListener(JavaProxy listener) =>
        Background.Run(() => listener.Invoke("onMsgReddot", 0));

    public int Initialize(PlayerActivity activity, JavaProxy listener)
    {
        // Both calls share one job, so onInitComplete comes before onShowEntrance.
        Background.Run(() =>
        {
            listener.Invoke("onInitComplete");
            listener.Invoke("onShowEntrance", 0);
        });
        return 0;
    }

    public void StartBrowser(PlayerActivity activity) { }

    public void CheckNewNoticeMessage(PlayerActivity activity) { }

    public void OnPause() { }

    public void OnResume() { }

    public void OnDestroy() { }
}

internal sealed class CompanionParams
{
    public string GameAccountId { get; set; } = "";

    public bool Landscape { get; set; }

    public string NickName { get; set; } = "";

    public string SdkId { get; set; } = "";

    public string Sessionkey { get; set; } = "";

    public int SkinType { get; set; }
}
