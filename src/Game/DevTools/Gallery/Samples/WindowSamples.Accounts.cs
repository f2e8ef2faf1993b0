/*
 * Opens the windows for notices, maintenance, consent and web pages, and fills them with invented
 * content in place of a server's answers. Each method opens its window first and then hands it the
 * texts, with choice picking the state where there are several. The nameof in each call yields the
 * method's own name, which is also the name of the window to open, so the two must stay the same.
 */
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The windows of accounts and of the maker's service.</summary>
internal static partial class WindowSamples
{
    /// <summary>
    /// One configuration serves both the notice and the maintenance window, so a change here shows
    /// in both. The marks {0} and {1} leave room for the start and end of a period: maintenance has
    /// its own in isMaintain, the login notice in loginBox.
    /// </summary>
    private static readonly OrbekServerConfig Service = new()
    {
        messages = new OrbekServerConfig.Messages
        {
            content = new OrbekServerConfig.Content
            {
                maintain = "The harbour is closed.\nFrom {0}\nto {1}\nour shipwrights are at work.",
                update = "The Albatross class and eight new islands are ready for you.",
                forceUpdate = "This version of the game is too old for the servers.",
                login =
                    "<b>The regatta of the northern isles</b>\n\nFrom {0} to {1} every convoy that you escort brings twice its steel.\n\nThe docks were widened for it: ships of the Essex class now leave port without a tug.",
            },
        },
        loginBox = new OrbekServerConfig.LoginBox
        {
            startTime = "2026-12-24 03:00:00",
            endTime = "2027-01-06 03:00:00",
        },
        update = new OrbekServerConfig.Update
        {
            isMaintain = new OrbekServerConfig.isMaintain
            {
                state = 1,
                startAt = "2026-12-24 01:00:00",
                endAt = "2026-12-24 05:00:00",
            },
        },
    };

    /// <summary>
    /// If no window opens, or one of another type, the cast gives null and the call is skipped
    /// without an error.
    /// </summary>
    private static void NoticeWindown() =>
        (
            PermanentUIManager.Instance.PushWindow(
                AssetFamilyName.UIPLAYERSYSTEM,
                nameof(NoticeWindown)
            ) as UINoticeWindown
        )?.ShowNotice("", Service);

    private static void UIMaintainWindown(string choice)
    {
        var window = UIManager
            .Instance.ShowWindow(AssetFamilyName.UIPLAYERSYSTEM, nameof(UIMaintainWindown))!
            .Get<UIMaintainWindown>()!;
        // A fixed time inside the maintenance period makes the sample look the same on every run:
        // at 02:13:07 there are 2:46:53 left until 05:00.
        var now = ServiceTime.ToUtc("2026-12-24 02:13:07");
        switch (choice)
        {
            case "update":
                window.ShowSelectUpdateTip(Service, null, null);
                break;
            case "forced":
                window.ShowForceUpdateTip(Service, null);
                break;
            default:
                // DateTimeOffset goes by the Kind of the time it gets; only a time marked as UTC
                // gives the same seconds in every time zone.
                window.ShowMaintainTip(Service, new DateTimeOffset(now).ToUnixTimeSeconds(), null);
                break;
        }
    }

    private static void OrbekAgreeWindown()
    {
        var window = UIManager.Instance.PushWindow(
            AssetFamilyName.UIPLAYERSYSTEM,
            nameof(OrbekAgreeWindown)
        )!;
        // The last argument receives the player's answer and drops it, so agreeing or refusing has
        // no effect beyond the window itself.
        window
            .Get<AgreeWindow>()!
            .InitOrbekAgreeInfo(
                "Before you set sail",
                "Please read what holds between you and us. We can't let you play without your consent.",
                "",
                _ => { }
            );
        // Set after InitOrbekAgreeInfo, so that this text is the one that stays. The href values 0
        // and 1 are plain marks that tell the two links apart, not addresses.
        window.Find("Window/Bg/detail")!.Get<LinkImageText>()!.Text =
            "I agree to the <a href=0><color=#E9B42EFF>Terms of Service</color></a> and the <a href=1><color=#E9B42EFF>Privacy Policy</color></a>";
    }

    /// <summary>Takes an address to fetch; no servers run behind the samples.</summary>
    private static void UIWebViewWindow(string choice)
    {
        // Only a choice that names an address goes the way of a real fetch; an empty one shows the
        // page below.
        if (choice != "")
        {
            UIWebViewManager.Instance.OpenUrl(choice);
            return;
        }
        const string Page = """
            <title>Rules of the regatta</title>
            <p>Every spring the captains of the northern isles race their convoys home.</p>
            <h2>Who may sail</h2>
            <p>Whoever has a fleet of three ships, <b>one of them a freighter</b>. See <a href="ships">the list of ships</a>.</p>
            <h2>What counts</h2>
            <ul><li>Freight that arrives dry.</li><li>Time from lighthouse to lighthouse.</li><li>Nothing else.</li></ul>
            """;
        // Hands the parsed page straight to the control, so nothing is fetched. The address given
        // to Read serves as the base for relative links: "ships" takes the place of its last part,
        // "regatta".
        UIManager
            .Instance.ShowWindow(AssetFamilyName.UIWEBVIEW, nameof(UIWebViewWindow))!
            .Get<UIWebViewWindow>()!
            .WebViewControl!.Display(
                WebPage.Read(Page, new Uri("https://saltmere.example/regatta"))
            );
    }
}
