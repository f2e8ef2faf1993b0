/*
 * Opens the windows that can come before the login (notice, maintenance, update, guest name) and
 * the views for web pages and links, and works them as a player would. WindowGame supplies the
 * scene, clicks buttons and runs frames for a given number of seconds, so countdowns and closing
 * windows are checked by game time. The tests for WebPage.Read need no window and look only at the
 * text it makes.
 */
using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Sdk;

/// <summary>What stands between the player and the login, and web pages.</summary>
public sealed class ServiceWindowTests : IDisposable
{
    private readonly WindowGame game = new("LoginScene");
    /// <summary>
    /// The offset is taken for the day of the notice and not for today, because summer time can
    /// make the two differ.
    /// </summary>
    private readonly TimeSpan zone = TimeZoneInfo.Local.GetUtcOffset(new DateTime(2026, 5, 1));

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A text is filled only if both times are given and it has places for them; otherwise it is
    /// shown as it is. Braces other than {0} and {1} must survive, which rules out string.Format,
    /// as that would throw on {braces}.
    /// </summary>
    [Theory]
    [InlineData("{0} to {1}, {2} {braces}", "2026-05-01 03:00", "2026-05-02 04:00", true)]
    [InlineData("{0} to {1}", "2026-05-01 03:00", "", false)]
    [InlineData("no place", "2026-05-01 03:00", "2026-05-02 04:00", false)]
    public void ANoticeShowsTheTimesOfThisDevice(
        string text,
        string begin,
        string end,
        bool isFilled
    )
    {
        var window = (UINoticeWindown)
            PermanentUIManager.Instance.PushWindow(
                AssetFamilyName.UIPLAYERSYSTEM,
                "NoticeWindown"
            )!;
        window.ShowNotice(
            "",
            new()
            {
                messages = new() { content = new() { login = text } },
                loginBox = new() { startTime = begin, endTime = end },
            }
        );
        var shown = window.Object.Find("Window/Bg/Scroll_View/Viewport/DesValue")!.Get<Label>()!;
        // The notice's 03:00 is 08:00 UTC, so its times are five hours behind UTC. On a device two
        // hours ahead of UTC, 10:00 is expected. The end, 04:00 on the next day, lies 25 hours
        // later.
        var first = new DateTime(2026, 5, 1, 8, 0, 0) + zone;
        Assert.Equal(
            isFilled
                ? $"{first:d MMM yyyy, HH:mm} to {first.AddHours(25):d MMM yyyy, HH:mm}, {{2}} {{braces}}"
                : text,
            shown.Text
        );

        var isClosed = false;
        window.OnCloseAction = () => isClosed = true;
        game.Click(window.ConfirmBtn);
        Assert.True(isClosed);
        // The close action has to come with the click itself, while the window gets a few frames
        // to disappear.
        game.Run(0.1);
        Assert.True(window.IsGone());
    }

    [Fact]
    public void AMaintenanceCountsDownAndThenGoesOn()
    {
        var ends = 0;
        var config = new OrbekServerConfig
        {
            update = new()
            {
                isMaintain = new() { startAt = "2026-05-01 03:00", endAt = "2026-05-01 04:00" },
            },
        };
        // Three seconds before the end, since 04:00 in the configuration is 09:00 UTC. The window
        // then shows 2 s and calls back after two seconds, between the checks at 1.9 and 2.1.
        var serverTime = new DateTimeOffset(2026, 5, 1, 8, 59, 57, TimeSpan.Zero);
        var window = Open();
        window.ShowMaintainTip(config, serverTime.ToUnixTimeSeconds(), () => ends++);
        Assert.Contains("2 s", window.LeftTime!.Text);
        game.Run(1.9);
        Assert.Equal(0, ends);
        game.Run(0.2);
        Assert.Equal(1, ends);
        Assert.False(UIManager.Instance.CheckWindowDic("uimaintainwindown"));

        // Needs a new window, as the first is gone with its countdown. The server time is now
        // exactly the end, and the callback still comes only after about one second.
        Open().ShowMaintainTip(config, serverTime.ToUnixTimeSeconds() + 3, () => ends++);
        game.Run(0.9);
        Assert.Equal(1, ends);
        game.Run(0.2);
        Assert.Equal(2, ends);

        // With a server time of 0 there is no countdown: the callback comes before ShowMaintainTip
        // returns, as no frame is run here.
        Open().ShowMaintainTip(config, 0, () => ends++);
        Assert.Equal(3, ends);
        Assert.False(UIManager.Instance.CheckWindowDic("uimaintainwindown"));
    }

    [Fact]
    public void AnUpdateLeavesTheWindowOpenAndLaterClosesIt()
    {
        var told = new List<string>();
        var window = Open();
        // The first action belongs to the left button and the second to the right one. The right
        // one is clicked first because the left one closes the window.
        window.ShowSelectUpdateTip(new(), () => told.Add("later"), () => told.Add("update"));
        game.Click(window.RightBtn);
        Assert.False(window.IsGone());
        game.Click(window.LeftBtn);
        Assert.True(window.IsGone());
        Assert.Equal(["update", "later"], told);
    }

    [Fact]
    public void AGuestNeedsAName()
    {
        // Has to be set before the window opens, which takes its first text from here.
        Preferences.SetText("GuestName", "Jo");
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UILOGIN, "UI_Guest")!
            .Get<UIGuestWindow>()!;
        game.Run(0.05);
        Assert.Equal("Jo", window.inputFieldGuestName!.Text);
        var names = new List<string>();
        window.onGuestName = names.Add;
        // An empty name must neither close the window nor be reported; the list at the end holds
        // only "Ann" and so covers both clicks.
        window.inputFieldGuestName.Text = "";
        game.Click(window.btnLogin);
        Assert.False(window.IsGone());
        window.inputFieldGuestName.Text = "Ann";
        game.Click(window.btnLogin);
        game.Run(0.05);
        Assert.True(window.IsGone());
        Assert.Equal(["Ann"], names);
    }

    [Fact]
    public void APageShowsItsWordsAndNoneOfItsTricks()
    {
        var page = WebPage.Read(
            """
            <html><head><title>Terms &amp; more</title><style>p{}</style></head><body>
            <h1>Terms &amp; more</h1><script>alert("x < 3")</script>
            <p>One  <b>two</b>
               three &lt;a href=http://evil&gt;four&lt;/a&gt;</p>
            <ul><li>five</li><li><a href="help/six?a=1">six</a></li></ul>
            </body></html>
            """,
            new Uri("https://saltmere.example/pages/terms")
        );
        Assert.Equal("Terms & more", page.Title);
        // The heading is left out because it repeats the title, runs of blanks and line breaks
        // become one blank, and the relative link is resolved against the page's address. The
        // escaped link must stay plain words: a zero-width space after its "<", shown here as "#",
        // keeps it from being read as a tag.
        Assert.Equal(
            """
            One <b>two</b> three <#a href=http://evil>four<#/a>

            • five
            • <a href=https://saltmere.example/pages/help/six?a=1><color=#E9B42EFF>six</color></a>
            """,
            page.Text.Replace("\u200B", "#")
        );
    }

    [Theory]
    [InlineData("<script ")]
    [InlineData("<!-- ")]
    [InlineData("<title ")]
    [InlineData("words ")]
    public void APageThatNeverEndsIsReadToo(string piece)
    {
        // Looking for the end of each piece anew would take minutes.
        var html = "<p>Hello</p>" + string.Concat(Enumerable.Repeat(piece, 60000));
        var page = WebPage.Read(html, new Uri("https://saltmere.example"));
        Assert.StartsWith("Hello", page.Text);
        // The row of plain words alone has 60000 × 6 = 360000 characters, so the reader has to cut
        // the text and not merely finish in time.
        Assert.True(page.Text.Length < 61000);
    }

    [Fact]
    public void AFailedPageSaysSoAndABadLinkLeavesThePage()
    {
        // Nothing is expected to listen on port 1 of this machine, so the failure needs no
        // network.
        UIWebViewManager.Instance.OpenUrl("http://127.0.0.1:1/page");
        var view = game.World.FindFirst<WebView>()!;
        var failed = Localization.Instance.GetString(Language.PAGE_NOT_REACHED);
        game.Core.StepUntil(() => view.Status!.Text == failed);

        view.Display(new WebPage("Terms", "All of them"));
        // A mail address is no page to load. The view must clear its status and keep the shown
        // text instead of reporting a failure.
        view.Load("mailto:jo@saltmere.example");
        Assert.Equal(("", "All of them"), (view.Status!.Text, view.Text!.Text));
    }

    [Fact]
    public void ALinkThatWrapsIsHitOnBothLinesAndTellsItsNameOnce()
    {
        var text = game.Add<LinkImageText>();
        // Narrow enough to wrap the first link, and much taller than the text, which leaves empty
        // room at the bottom for the click that must miss.
        text.Rect.Size = new Vector2(120, 200);
        text.Align = Alignment.TopLeft;
        text.Text = "ab <a href=first>one link that takes two lines</a> <a href=second>x</a>";
        var clicked = new List<string>();
        text.onHrefClick.Add(clicked.Add);
        var frame = new FrameData();
        // The text is drawn once before the clicks, because where a link's lines lie depends on
        // the layout.
        game.World.Drawing.Draw(frame);

        var hits = new Dictionary<string, int>();
        // Goes down the left edge in steps of 12 units, from 5 to 197, and counts per link how
        // often its name was told. A first link that is never hit fails too, as its key would be
        // missing below.
        for (var y = 5; y < 200; y += 12)
        {
            clicked.Clear();
            Click(text, new Vector2(6, y));
            foreach (var name in clicked)
                hits[name] = hits.GetValueOrDefault(name) + 1;
        }
        Assert.True(hits["first"] >= 2);
        clicked.Clear();
        Click(text, new Vector2(100, 195));
        Assert.Empty(clicked);
    }

    /// <summary>A click so many units from the upper left corner.</summary>
    private void Click(LinkImageText text, Vector2 at)
    {
        // Distances are counted downwards but the rectangle's y grows upwards, so (6, 5) is 6
        // right of Min.X and 5 below Max.Y.
        var place = new Vector2(text.Rect.Min.X + at.X, text.Rect.Max.Y - at.Y);
        var screen = text.Rect.LocalToScreen(place);
        game.World.Pointers.Press(Pointers.Mouse, screen);
        game.World.Pointers.Release(Pointers.Mouse, screen);
    }

    private static UIMaintainWindown Open() =>
        UIManager
            .Instance.ShowWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIMaintainWindown")!
            .Get<UIMaintainWindown>()!;
}
